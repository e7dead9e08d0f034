#pragma once
// The opening story: lines of text rise slowly over the screen. Whoever opens it hands it what follows
// (std::function<void(bool)>).

#include "game/app/framework/TimerService.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class UIStorylineController : public BaseUi {
public:
    void SetValues(const Values& values) override { _onComplete = Arg<std::function<void(bool)>>(values, 0); }
    void SetText() override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void OpenPanel_Complete() override;
    void DoClosePanel_Derive() override;

private:
    void ShowLine();
    void TakeAway(const Ref<UiComponent>& line);
    void End();

    static constexpr int StartID = 401001, EndID = 401019; ///< texts
    Ref<UiButton> Btn_Skip;
    int _curID = StartID;
    std::vector<Ref<UiComponent>> _lines; ///< on screen
    std::shared_ptr<Clock> _clock;
    std::function<void(bool)> _onComplete;
};

} // namespace Morvell
