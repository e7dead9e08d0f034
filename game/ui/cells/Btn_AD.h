#pragma once
// The button that gives something for watching an advert.

#include "engine/ui/UiButton.h"
#include "game/Engine.h"

#include <functional>
#include <string>

namespace Morvell {

enum class ADBackType { Succeed, Fail, LoadOutTime };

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
    void SyncADState();

private:
    void OnClickMy();
    AdOver _adOver;
    CheckState _checkState;
    int _haveCount = 0, _maxCount = 0; ///< left today, and at most
};

} // namespace Morvell
