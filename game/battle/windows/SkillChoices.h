#pragma once
// The three ways to choose skills, one for each SelectSkillType. One is made for each opening of the window; its
// handlers end with it.

#include "game/battle/offers/BattleSkillServices.h"
#include "game/ui/WindowShortcuts.h"

namespace Engine {
class UiComponent;
}

namespace Morvell {

class Com_SelectSkillBase : public RefTarget {
public:
    /// Over the layout Com_SelectSkill_<type>.
    static std::unique_ptr<Com_SelectSkillBase> Create(SelectSkillType type, const Ref<UiComponent>& com);

    /// Shows the first offer.
    virtual void SetData() = 0;
    virtual void OnClose() = 0;

protected:
    Com_SelectSkillBase();

    /// The level in which the box of the pending choice was born; 0: the current one.
    int SkillLevel() const { return _skillSelectLevels.empty() ? 0 : _skillSelectLevels.front(); }
    static void SelectSkill(BattleSkillData* skill);
    /// One choice was made.
    void OnSelectedSkill();
    /// Heals a hero whom new skills heal.
    static void GetSkillRecover();
    /// Ends this object, too.
    static void CloseWindow();
    /// When no skill is left to offer.
    void CloseSoon();

    SkillOffer _curSkillDatas;

private:
    std::vector<int> _skillSelectLevels;
};

} // namespace Morvell
