#pragma once
// Lettering that windows share: the ribbon on top, the line over a group, a stamp.

#include "engine/ui/UiComponent.h"
#include "engine/ui/UiParts.h"
#include "engine/ui/UiTransition.h"
#include "game/Engine.h"

#include <string>

namespace Morvell {

class Com_Title : public RefTarget {
public:
    explicit Com_Title(const Ref<UiComponent>& component);
    Ref<UiTransition> MoveTitle;
    Ref<UiText> TextTitle;
    void SetData(const std::string& title, bool isAni = false);
    void DoAni();
};

class Com_GroupTitle : public RefTarget {
public:
    explicit Com_GroupTitle(const Ref<UiComponent>& component);
    Ref<UiText> Text_Reward;
    void SetData(const std::string& title);
};

class Com_Stamp : public RefTarget {
public:
    explicit Com_Stamp(const Ref<UiComponent>& component);
    Ref<UiText> TextContent;
    void SetData(int lid); ///< a text of the language table
};

} // namespace Morvell
