#pragma once
// A message box: title, text, an OK button and perhaps a NO button.
//
//     PopWindowTask::Create(title, text)
//         .SetBtnOk([] { SceneServices::Instance().ReturnToLogin(); }, 110001)
//         .SetBtnNo(110002)
//         .OpenUI();

#include "engine/base/Routine.h"
#include "engine/draw/Text.h"
#include "game/app/items/ItemData.h"
#include "game/ui/UiEnum.h"
#include "game/ui/UiLayer.h"

#include <functional>
#include <string>
#include <vector>

namespace Morvell {

class PopWindowTask {
public:
    using Action = std::function<void()>;
    static PopWindowTask Create(std::string title, std::string content, UiLayer uiLayer = UiLayer::Highest,
                                bool autoSize = false);

    std::string Title, Content;
    TextAlign ContentAlignType = TextAlign::Centre;
    std::vector<ItemData> ItemDatas; ///< rewards to show; with them the text is left out
    std::string TitleOK, TitleNo;    ///< without TitleNo there is one button
    Action AC_BtnOK, AC_BtnNO;
    bool OkCloseUI = true;
    bool NoLoses = false; ///< NO gives something up for good: it is red

    PopWindowTask& SetContentAlign(TextAlign alignType);
    PopWindowTask& SetBtnOk(Action btnYes, int titleID);
    PopWindowTask& SetBtnNo(int titleID, Action btnNo = {});
    /// A NO that gives something up for good.
    PopWindowTask& SetBtnGiveUp(int titleID, Action btnNo);
    PopWindowTask& SetAwards(int awardID);
    PopWindowTask& SetAwards(std::vector<ItemData> awards);
    /// OK leaves it open: whoever opened it closes it.
    PopWindowTask& NoClockOKCloseUI();

    /// Opens the box as soon as its font is loaded and the message before it has gone. What is on screen already is not
    /// said twice.
    void OpenUI();
    bool IsOnScreen() const; ///< this message, whoever has opened it

private:
    UiEnum Window() const;
    static Routine OpenInTurn(PopWindowTask task);

    UiLayer _layer = UiLayer::Highest;
    bool _autoSize = false;
};

} // namespace Morvell
