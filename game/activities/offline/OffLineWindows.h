#pragma once
// What was earned while the player was away, and more of it at once. Both open with an OffLineTargetType.

#include "game/app/framework/GameModule.h"
#include "game/ui/BaseUi.h"
#include "game/ui/cells/List_Awards.h"

#include <optional>

namespace Morvell {

enum class ADBackType;
enum class OffLineTargetType;

/// Asks the server what a claim would bring, and shows it.
class EarningsWindow : public BaseUi {
public:
    Morvell::WinType WinType() const override { return Morvell::WinType::Dialog; }
    void SetValues(const Values& values) override { showType = Arg<OffLineTargetType>(values, 0); }

protected:
    void GetAllComponent() override;
    /// Draws the window again when they have come.
    void AskForEarnings(bool isFast);

    OffLineTargetType showType{};
    Ref<UiController> ComState;
    bool webBack = false;  ///< the earnings have come
    bool IsAsking = false; ///< meanwhile the other window's question would be dropped

private:
    std::optional<List_Awards> list_Awards;
};

class UIOffLineController : public EarningsWindow, public IUpdateTime {
public:
    void UpdatePanel(bool isOpen) override;
    void UpdateTime() override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void OpenPanel_Derive() override;

private:
    void OnClickBtn_LineGet();
    void OnClickBtn_LineFastGet();

    Ref<UiList> ListTitle;
    std::vector<ItemData> showTitle; ///< what a minute brings
};

class UIOffLineFastGetController : public EarningsWindow, public INewDayUpdateUI {
public:
    void SetText() override;
    void UpdatePanel(bool isOpen) override;

protected:
    void GetAllComponent() override;
    void OpenPanel_Derive() override { AskForEarnings(true); }
    void OnClickBtn_Close() override;

private:
    enum class BtnFuncType { AD, Expend, Share };
    static constexpr int ShareID = 1002;
    std::string GetBtnURL(int index) const;
    void RenderListBtns(int index, const Ref<UiObject>& item);
    void AD_End(ADBackType result);
    void OnClcikBtn_FastGetExpend();
    void OnClickShare();

    Ref<UiList> ListBtns;
    std::vector<BtnFuncType> btnFuncTypes;
};

} // namespace Morvell
