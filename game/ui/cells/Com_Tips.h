#pragma once
// The bubbles of the tips window. Each places itself beside a point so that it stays on the screen.

#include "game/ui/cells/List_Awards.h"

namespace Morvell {

struct BuffShowUiConfig;

class Com_TIPSBase : public RefTarget {
public:
    explicit Com_TIPSBase(const Ref<UiComponent>& component); ///< hidden at first
    Ref<UiComponent> Com;
    void HideCom() { Com->SetVisible(false); }
    virtual void UpdatePos(Vec2 position) { Place(position); }
    /// Opens downwards.
    virtual void SetFlipVertical(bool /*isFlipped*/) {}

protected:
    void ShowAt(Vec2 pivot, Vec2 position);
    /// At a point, but never beyond the sides or the top of the screen.
    void Place(Vec2 position);
    bool FitsToTheRight(float x) const;
    Ref<UiImage> BG;
    bool _isLeft = false; ///< it lies to the right of the point
};

/// What is inside a box.
class Com_AwardsList : public Com_TIPSBase {
public:
    explicit Com_AwardsList(const Ref<UiComponent>& component);
    void SetData(std::vector<ItemData> awards, Vec2 position);
    void UpdatePos(Vec2 position) override;
    void SetFlipVertical(bool isFlipped) override;

private:
    List_Awards _awards;
    bool _isSingle = false;
};

/// A name and a text.
class Com_ItemMeg : public Com_TIPSBase {
public:
    explicit Com_ItemMeg(const Ref<UiComponent>& component);
    void SetData(const std::string& title, const std::string& content, Vec2 position);
    void UpdatePos(Vec2 position) override;

private:
    Ref<UiText> TextTitle, TextMeg;
};

/// What a buff does.
class Com_BuffInfo : public Com_TIPSBase {
public:
    explicit Com_BuffInfo(const Ref<UiComponent>& component);
    void SetData(const BuffShowUiConfig& buffShow, Vec2 position);

private:
    Ref<UiText> Text_Name, Text_Content;
};

} // namespace Morvell
