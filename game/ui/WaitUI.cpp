/*
 * Makes the entries that open a window once its moment has come. SetData keeps the values for the
 * window, CheckOpen tells whether it may open now, and DoOpen opens it at once, after loading
 * assets, or after an answer from the server. MyUi names the window, and in one entry it depends
 * on the data, so SetData has to come first there. Callbacks that run later hold a Ref to the
 * entry and test it before use.
 */
#include "game/ui/WaitUI.h"

#include "engine/base/Log.h"
#include "game/app/items/ItemData.h"
#include "game/app/root/BattleRoads.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/net/requests/FightRequests.h"
#include "game/resources/DownLoadEntity.h"
#include "game/shop/offers/TimeOperateGiftServices.h"
#include "game/ui/BaseUi.h"
#include "game/ui/PopWindowTask.h"
#include "game/ui/UIServices.h"

#include <optional>

namespace Morvell {

namespace {
/// One that opens its window, perhaps after loading what the window needs.
class WaitUI : public WaitOpenUIBase {
public:
    using WaitOpenUIBase::WaitOpenUIBase;

protected:
    void Open(UiLayer layer, UiPackageEnum package, WindowAnimationType animation, Values values = {}) {
        // A refused window is reported through Fail, so a caller of Open need not check anything.
        if (!UIServices::Instance().OpenWindow(MyUi(), layer, package, false, animation, std::move(values))) Fail();
    }
    void OpenAfterLoading(int group, UiLayer layer, UiPackageEnum package, Values values = {}) {
        DownLoadEntity::Create({group})
            .AddComplete([entry = Ref<WaitUI>(this), layer, package, values] {
                if (entry) entry->Open(layer, package, WindowAnimationType::None, values);
            })
            .Send();
    }
    static bool IsOnHomeOrBattleTab() {
        return UIServices::Instance().InMainUI({MainMenuType::Home, MainMenuType::MainBattle});
    }
};

class WaitUI_Receive : public WaitUI {
    using WaitUI::WaitUI;
    UiEnum MyUi() const override { return UiEnum::Panel_Receive; }
    // The data must hold exactly std::vector<ItemData>. Any other type is logged, and the window
    // gets an empty list.
    void SetData(const Values& data) override { _awards = Arg<std::vector<ItemData>>(data, 0); }
    void DoOpen() override { Open(UiLayer::Highest, UiPackageEnum::Public, WindowAnimationType::Scale, {_awards}); }
    std::vector<ItemData> _awards;
};

class WaitUI_GradeUp : public WaitUI {
    using WaitUI::WaitUI;
    UiEnum MyUi() const override { return UiEnum::Panel_GradeUp; }
    bool CheckOpen() override {
        // Holds back while the Panel_Receive window is still open, so the two do not overlap.
        return !UIServices::Instance().IsWindowOpen(UiEnum::Panel_Receive) && IsOnHomeOrBattleTab();
    }
    void DoOpen() override {
        const Ref<WaitUI_GradeUp> entry = this;
        // The window waits for two steps: the server's answer brings the awards, then the battle
        // assets are loaded, and the awards become value 0 of the window. An error from the server
        // ends in Fail instead.
        ServerHelper::receiveLevelAward(
            [entry](const std::vector<ItemData>& awards) {
                if (entry)
                    entry->OpenAfterLoading(LoadAssetTypes::BattleUiAsset, UiLayer::High, UiPackageEnum::Battle,
                                            {awards});
            },
            [entry](std::int64_t, const std::string&) {
                if (entry) entry->Fail();
            });
    }
};

class WaitUI_Collect : public WaitUI {
    using WaitUI::WaitUI;
    // Index 0, also the value when none was given, means the game window; any other index means
    // the award window. DoOpen picks the layer by the same test.
    UiEnum MyUi() const override { return _index == 0 ? UiEnum::Panel_CollectGame : UiEnum::Panel_CollectGameAward; }
    void SetData(const Values& data) override { _index = Arg<int>(data, 0); }
    bool CheckOpen() override { return IsOnHomeOrBattleTab(); }
    void DoOpen() override {
        Open(_index == 0 ? UiLayer::Middle : UiLayer::Highest, UiPackageEnum::Main, WindowAnimationType::Scale);
    }
    int _index = 0;
};

/// Asks whether to go on with an interrupted battle.
class WaitUI_RestoreGame : public WaitUI {
    using WaitUI::WaitUI;
    UiEnum MyUi() const override { return UiEnum::Panel_PopWindow; }
    // Does not open again while a resume is still under way.
    bool CheckOpen() override { return !_onWaitBack && UIServices::Instance().InMainUI({MainMenuType::Home}); }
    void DoOpen() override {
        const Ref<WaitUI_RestoreGame> entry = this;
        _onWaitBack = false;
        constexpr int giveUp = 144002;
        PopWindowTask::Create(LanguageHelper::GetLanguage(110007), LanguageHelper::GetLanguage(110008))
            .SetBtnOk(
                [entry] {
                    if (entry) entry->Accept();
                },
                110001)
            .SetBtnGiveUp(giveUp,
                          [entry] {
                              // The save is kept while a resume is under way, as that resume was
                              // started from it.
                              if (entry && !entry->_onWaitBack) RestoreGameService::Instance().ClearSaveData(true);
                          })
            .NoClockOKCloseUI()
            .OpenUI();
    }
    void Accept() {
        // The exchange sets the flag and tells whether it was set before, so a second press does
        // nothing. The battle test stands first: if the flag were set on that path, no callback
        // would follow to clear it.
        if (BattleServices::Instance().InBattle() || std::exchange(_onWaitBack, true)) return;
        BattleRoads::ResumeBattle([entry = Ref<WaitUI_RestoreGame>(this)](bool isSettled) {
            // The window closes even when the entry is gone by now. If isSettled is false it stays
            // open, and the cleared flag lets the player choose again.
            if (isSettled) UIServices::Instance().CloseWindow(UiEnum::Panel_PopWindow);
            if (entry) entry->_onWaitBack = false;
        });
    }
    // True from an accepted press until ResumeBattle answers. CheckOpen, the give-up button and
    // Accept all look at it.
    bool _onWaitBack = false;
};

class WaitUI_PopGift : public WaitUI {
    using WaitUI::WaitUI;
    UiEnum MyUi() const override { return UiEnum::Panel_PopGift; }
    // Without a value the type is the zero one of PopGiftType.
    void SetData(const Values& data) override { _type = Arg<PopGiftType>(data, 0); }
    bool CheckOpen() override {
        // Waits until no gift request is pending, and then for the home or battle tab.
        return !TimeOperateGiftServices::Instance().HaveWaitWebBack() && IsOnHomeOrBattleTab();
    }
    void DoOpen() override { Open(UiLayer::Middle, UiPackageEnum::PopGift, WindowAnimationType::Scale, {_type}); }
    PopGiftType _type = {};
};

class WaitUI_CarnivalGift : public WaitUI {
    using WaitUI::WaitUI;
    UiEnum MyUi() const override { return UiEnum::Panel_CarnivalPop; }
    bool CheckOpen() override { return UIServices::Instance().InMainUI({MainMenuType::Home}); }
    // The season assets are loaded first, since the window's package belongs to them.
    void DoOpen() override { OpenAfterLoading(LoadAssetTypes::SeasonUiAsset, UiLayer::Middle, UiPackageEnum::Season); }
};

class WaitUI_PagodaSkillSelect : public WaitUI {
    using WaitUI::WaitUI;
    UiEnum MyUi() const override { return UiEnum::Panel_PagodaSkillSelect; }
    // Passed on as it came, without a look at its type. An empty std::any counts as missing in
    // FindArg, so the window gets its fallback and nothing is logged.
    void SetData(const Values& data) override { _skills = data.empty() ? std::any() : data[0]; }
    void DoOpen() override { Open(UiLayer::Middle, UiPackageEnum::Pagoda, WindowAnimationType::None, {_skills}); }
    std::any _skills; ///< std::vector<int>, or nothing
};

class WaitUI_NewPlayerGift : public WaitUI {
    using WaitUI::WaitUI;
    // The entry for NewPlayerGift shows the Panel_Recharge window; the type named Recharge has no
    // entry in MakeWaitUI.
    UiEnum MyUi() const override { return UiEnum::Panel_Recharge; }
    void DoOpen() override {
        OpenAfterLoading(LoadAssetTypes::RechargeUiAsset, UiLayer::Middle, UiPackageEnum::Recharge);
    }
};

class WaitUI_SignIn : public WaitUI {
    using WaitUI::WaitUI;
    UiEnum MyUi() const override { return UiEnum::Panel_SignIn; }
    // Stricter than IsOnHomeOrBattleTab: the battle tab does not count.
    bool CheckOpen() override { return UIServices::Instance().InMainUI({MainMenuType::Home}); }
    void DoOpen() override {
        OpenAfterLoading(LoadAssetTypes::SpecialUiAsset, UiLayer::Middle, UiPackageEnum::SpecialActivity);
    }
};
} // namespace

// Each entry is built with its own type, through the constructors inherited from WaitOpenUIBase.
std::shared_ptr<WaitOpenUIBase> MakeWaitUI(WaitOpenUIType type) {
    switch (type) {
    case WaitOpenUIType::Receive:
        return std::make_shared<WaitUI_Receive>(type);
    case WaitOpenUIType::GradeUp:
        return std::make_shared<WaitUI_GradeUp>(type);
    case WaitOpenUIType::Collect:
        return std::make_shared<WaitUI_Collect>(type);
    case WaitOpenUIType::RestoreGame:
        return std::make_shared<WaitUI_RestoreGame>(type);
    case WaitOpenUIType::PopGift:
        return std::make_shared<WaitUI_PopGift>(type);
    case WaitOpenUIType::CarnivalGift:
        return std::make_shared<WaitUI_CarnivalGift>(type);
    case WaitOpenUIType::PagodaSkillSelect:
        return std::make_shared<WaitUI_PagodaSkillSelect>(type);
    case WaitOpenUIType::NewPlayerGift:
        return std::make_shared<WaitUI_NewPlayerGift>(type);
    case WaitOpenUIType::SignIn:
        return std::make_shared<WaitUI_SignIn>(type);
    // These two make no entry: they are logged like an unknown number and give null, so callers
    // must test the result. They are named instead of covered by a default, which lets compilers
    // warn when a new type is left out.
    case WaitOpenUIType::Recharge:
    case WaitOpenUIType::Count:
        break;
    }
    LogError("设置检查界面，类型无效转换\n{}", static_cast<int>(type));
    return nullptr;
}

} // namespace Morvell
