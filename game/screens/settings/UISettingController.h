#pragma once
// The settings: the player's name and id, switches, entries that lead to other windows, and the gift code. Which
// switches and entries there are depends on the build's channel; what each one does stands in a list in its source.

#include "game/ui/BaseUi.h"
#include "game/ui/dialogs/Rename.h"

#include <vector>

namespace Morvell {

class UISettingController : public BaseUi, public ICloseOther, public IShowsPlayerName {
public:
    enum class SettingContentType {
        // Switches: music, sounds, language, ad tickets, frame rate.
        YinYue = 0, YinXiao, YuYan, GuangGaoJuan, FrameRate,
        // Entries: feedback, privacy, rating, agreement, missing purchases, the account's end.
        FanKuiXinXi = 10, YinSiXieYi, YongHuPingJia, YongHuXieYi, GetFailOrder, DestroyUserData,
        // Entries that link another account.
        WeiXingDengLu = 100, GoogleDengLu
    };

    void RefreshName() override;
    void SetText() override;
    void UpdatePanel(bool isOpen) override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void DelEvent() override;
    void OpenPanel_Derive() override;

private:
    void ChooseContents();
    bool IsLoginBtn(int index) const;
    void RenderListState(int index, const Ref<UiComponent>& row);
    void RenderListOpen(int index, const Ref<UiButton>& row) const;
    void OnClickOpen(UiTouch& touch);
    void OpenChangeName();
    void OnClickBtn_Copy();
    void OnCodeChanged();
    void OnClickBtn_Confirm();

    Ref<UiList> ListState, ListOpen;
    Ref<UiComponent> Com_RoleID, Com_CDKEY;
    Ref<UiInput> Input_CDKEY;
    Ref<UiButton> Btn_Confirm;
    std::vector<SettingContentType> showState, showOpen;
};

} // namespace Morvell
