#pragma once
// The button that gives something for watching an advert.

#include "engine/ui/UiButton.h"
#include "game/Engine.h"
#include "game/net/publisher/SDKHelper.h"

#include <functional>
#include <string>

namespace Engine {
class UiText;
}

namespace Morvell {

class Btn_AD : public RefTarget {
public:
    using AdOver = std::function<void(ADBackType)>;
    using CheckState = std::function<bool()>;

    /// With `adOver` it takes the clicks itself, as long as `checkState` agrees.
    explicit Btn_AD(const Ref<UiComponent>& button, AdOver adOver = {}, CheckState checkState = {});
    Ref<UiButton> Btn;
    std::string AdName;

    /// Also has its state looked at once a second. `nameId`: a text; 0: as it was.
    void SetData(const std::string& adName, int haveCount, int maxCount, int nameId);
    void UpdateTitle();
    void SyncADState();
    /// For an owner that takes the clicks itself.
    void ClickPlayAD(const AdOver& adOver);
    bool OnLoad() const;
    /// The line below: a time that is left, or nothing.
    void RefreshTime(const std::string& data);
    void SetEmpty();

private:
    void OnClickMy();

    Ref<UiText> TextName, _title, Text_Item, Text_Count;
    Ref<UiController> IsLoad, Com_State;
    AdOver _adOver;
    CheckState _checkState;
    int _haveCount = 0, _maxCount = 0; ///< left today, and at most
};

} // namespace Morvell
