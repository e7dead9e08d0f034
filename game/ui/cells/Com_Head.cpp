/*
 * Puts a player's picture into a loader. Heads that ship with the game are set at once, others go
 * through GameController::GetHeadIcon, which answers in a callback. Both ways raise _request, so
 * an answer that was overtaken changes nothing and its completion does not run.
 */
#include "game/ui/cells/Com_Head.h"

#include "game/app/root/GameController.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

Com_Head::Com_Head(const Ref<UiComponent>& component) : Com(component), Icon(component->GetLoader("Icon")) {}

void Com_Head::SetIcon(const std::string& head, std::function<void()> completion) {
    constexpr std::string_view lastOfTheGame = "touxiang8";
    // The length test is needed because strings compare letter by letter: "touxiang12" also lies
    // between "touxiang1" and "touxiang8", but has ten characters instead of nine.
    if (head.size() == lastOfTheGame.size() && head > DefaultURL && head <= lastOfTheGame) {
        ++_request;
        SetPart(Icon, PublicUrl(head));
        if (completion) completion();
        return;
    }
    GameController::GetHeadIcon(head.empty() ? DefaultURL : head, this,
                                [this, request = ++_request, completion = std::move(completion)](const auto& picture) {
                                    if (request != _request) return; // it shows another player now
                                    if (!picture)
                                        SetPart(Icon, PublicUrl(DefaultURL));
                                    else if (Icon)
                                        Icon->SetPicture(picture);
                                    if (completion) completion();
                                });
}

} // namespace Morvell
