#pragma once
// The chosen chapter: its place and monsters, what can be found there, and what it costs. From here the battle starts;
// a chapter that was passed can also be swept.

#include "game/ui/BaseUi.h"

#include <vector>

namespace Morvell {

class UIChapterController : public BaseUi {
public:
    std::vector<int> ShowTopRes() const override;
    void UpdatePanel(bool isOpen) override;
    /// With 1: the first start button.
    Ref<UiObject> GetGuideTarget(const std::vector<int>& targetArgs) override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void DelEvent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;
    void OnClickBtn_Close() override;

private:
    void InitRewardList();
    void InitChapterScene();
    void CloseChapterScene();
    void InitSweep();
    void InitBuffs();

    std::string GetURL(int index) const;
    void RenderListBtn(int index, const Ref<UiObject>& item);
    void RenderListBuff(int index, const Ref<UiObject>& item);
    void OnClickListBuff(UiTouch& touch);
    void OnClickListBtn(UiTouch& touch);
    /// Opens the purchase of energy when the player has less than this.
    static bool CheckEnergy(int value);
    void OnClickBtn_Start();

    Ref<UiComponent> Com_ChapterTitle, Com_ShowBuff;
    Ref<UiText> Text_Index, Text_Title, Text_LevelMax, Text_RewardTitle, TextSao;
    Ref<UiList> List_Reward, ListBtn, ListBuff;
    Ref<UiImage> Image_Scene;
    Ref<UiGroup> Group_Reward;
    bool _showsBoard = false;
    std::vector<int> buffs;
    int _power = 0, _power_AD = 0; ///< what a start and a sweep cost
    bool onlyStart = true;         ///< no sweep
};

} // namespace Morvell
