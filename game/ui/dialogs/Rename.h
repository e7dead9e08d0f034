#pragma once
// The player's new name: asked for, sent and shown. UIServices::OepnChangeNick begins it.

namespace Morvell {

/// What is asked of Panel_Setting, which lies in another room.
class IShowsPlayerName {
public:
    virtual ~IShowsPlayerName() = default;
    virtual void RefreshName() = 0;
};

void AskForNewName();

} // namespace Morvell
