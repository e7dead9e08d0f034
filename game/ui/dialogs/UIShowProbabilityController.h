#pragma once
// What may come out of something, with the chances. UIServices::OpenShowProbability opens it.

#include "game/ui/BaseUi.h"
#include "game/ui/WindowShortcuts.h"

namespace Morvell {

class UIShowProbabilityController : public BaseUi {
public:
    void SetValues(const Values& values) override;
    void UpdatePanel(bool isOpen) override;

protected:
    void GetAllComponent() override;

private:
    Ref<UiText> Text_Title, TextQualityMegTitle;
    Ref<UiList> ListQualityMegs;
    std::string _title;
    std::vector<ProbabilityMeg> _probabilityMegs;
};

} // namespace Morvell
