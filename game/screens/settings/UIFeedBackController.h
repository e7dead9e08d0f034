#pragma once
// Tells the player where he can write to us.

#include "game/ui/BaseUi.h"

namespace Morvell {

/// Puts a text on the clipboard and says so.
void CopyForPlayer(const std::string& text);

class UIFeedBackController : public BaseUi {
public:
    void SetText() override;

protected:
    void AddEvent() override;

private:
    void OnClickBtn_Copy();
};

} // namespace Morvell
