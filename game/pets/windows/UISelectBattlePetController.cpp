/*
 * Lets the player choose the pets for a player-made level and starts that level. Opening fills the
 * choice from CreationServer and clears its CanEditor, which closing sets again. The start button
 * first fetches the bundles of the chosen pets; only when they are there is the choice handed to
 * CreationServer, this window closed and the opener asked to start.
 */
#include "game/pets/windows/UISelectBattlePetController.h"

#include "game/creation/levels/CreationServer.h"
#include "game/pets/PetData.h"
#include "game/resources/DownLoadEntity.h"

#include <algorithm>

namespace Morvell {

void UISelectBattlePetController::AddEvent() {
    ListenClick<&UISelectBattlePetController::OnBackground>(ContentPane()->GetCom("BG"));
    ListenClick<&UISelectBattlePetController::OnClickBtn_Start>(ContentPane()->GetCom("Btn_Start"));
}

void UISelectBattlePetController::OpenPanel_Derive() {
    const PetList chosen = CreationServer::Instance().GetCurEquipedPets();
    PetList offered = PetServices::Instance().GetMaxGradePets();
    // A chosen pet that has been outgrown by another of its kind is listed too: it could not be put back otherwise.
    for (const PetPtr& pet : chosen)
        if (!std::ranges::count(offered, pet)) offered.push_back(pet);
    _choice->Show(chosen, offered);
    _choice->ShowCosts({});
    CreationServer::Instance().CanEditor = false;
}

void UISelectBattlePetController::DoClosePanel_Derive() { CreationServer::Instance().CanEditor = true; }

void UISelectBattlePetController::OnClickBtn_Start() {
    // The identities are captured at the click, together with the bundles to load, so a choice
    // altered during the download does not reach the level.
    DownLoadEntity::Create(CreationServer::GetNeedLoadPets(_choice->Chosen()))
        .AddComplete(Guard([this, identifies = _choice->ChosenIdentities()] {
            CreationServer::Instance().SetEquipedPets(identifies);
            ClosePanel();
            // An opener that is no IStartsEditorLevel gives null here, and the window just closes.
            if (auto* opener = dynamic_cast<IStartsEditorLevel*>(uiRoot.Get())) opener->StartChallengeCurEditorLevel();
        }))
        .Send();
}

} // namespace Morvell
