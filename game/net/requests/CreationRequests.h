#pragma once
// Player-made levels. Their lists are written into CreationServer.

#include "game/net/ServerHelper.h"
#include "game/net/records/CreationRecords.h"

namespace Morvell::ServerHelper {

using OnLevel = std::function<void(const LevelInfo&)>;

void getInEditActivity(Action OnSuccess, OnError onError = {});
/// `OnSuccess` runs when the lists have been asked for again.
void publish(const std::string& editorData, const std::string& editorName, OnLevel OnSuccess, OnError onError);
/// Likes a level; false when that did not count.
void suggest(std::int64_t editorId, std::function<void(bool)> OnSuccess);
void getEditor(std::int64_t editorId, OnLevel OnSuccess);
void delEditor(std::int64_t levelId, Action OnSuccess);
/// The best levels, and his own. Nothing keeps these two lists.
void getRecommend(Action OnSuccess);
void getEditors(Action OnSuccess);

} // namespace Morvell::ServerHelper
