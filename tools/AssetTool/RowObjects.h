#pragma once
// Object templates for the rows of a table. Monsters, pets and effects differ in little more than their looks, so one
// pattern and the table make all of their templates. assets/bundles.json says so under "rows":
//
//     {"table": "MonsterConfig", "like": "objects/monster.xml", "makes": "objects/{Package}/{Model}.xml"}
//
// {Model} is the row's cell in that column; {Model.0} and {Model.1} are its parts where it is divided by ":", so that
// "slime:ice" can name a unit and its skin. A row with an empty cell in "makes" makes nothing, and a file of that name
// in assets/ counts instead.

#include "tools/AssetTool/BundlePlan.h"

#include "engine/base/Json.h"

namespace AssetTool {

void AddRowObjects(Assets& assets, const Engine::Json& rules, const Engine::Path& planFile);

} // namespace AssetTool
