/*
 * Works out the dots in two passes: CheckHints stores the result of each due hint's own
 * conditions, then RefreshHintStatus combines these over Dependencys and passes differences on to
 * the views. The second pass runs only when m_mustShow is set, by a changed result or by
 * RefreshData. InitData must have built the table before the passes have anything to work on.
 */
#include "game/screens/hints/HintServices.h"

#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "game/battle/core/BattleServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/FunctionRows.h"
#include "game/screens/functions/FunctionServices.h"
#include "game/screens/hints/HintController.h"
#include "game/ui/BaseUi.h"

#include <algorithm>

namespace Morvell {

namespace {
constexpr float CheckPause = 0.33f;
constexpr int AfterReply = 0, Always = 1; ///< HintConfig.CheckType
} // namespace

void HintServices::Hint::RefreshStatus(bool result) {
    // Views hear only of real changes, so callbacks don't run at each check.
    if (result == CurStatus) return;
    CurStatus = result;
    if (const auto view = HintController.lock()) view->SetStatus(result, true);
}

HintServices::HintServices() = default;

bool HintServices::GetHintStatus(int hintId) const {
    const auto found = Hints.find(hintId);
    return found != Hints.end() && found->second.CurStatus;
}

void HintServices::InitData() {
    Hints.clear();
    for (const HintConfig* row : ConfigService::GetAll<HintConfig>()) Hints[row->Id].Config = row;
    // Runs after all rows are in, so that children can be found. The stored pointers stay valid
    // because a std::map doesn't move its elements.
    for (auto& [id, hint] : Hints) Depend(hint, hint);
    RefreshData();
}

void HintServices::Depend(Hint& hint, const Hint& on) {
    // Two ways may lead to the same child, and a table may lead in a circle.
    if (std::ranges::count(hint.Dependencys, &on) > 0) return;
    // Added before its children are visited, which is what ends a circle: with 1 leading to 2 and
    // 2 back to 1, hint 1 collects 1 and 2 and stops.
    hint.Dependencys.push_back(&on);
    for (const int id : on.Config->ChildHints) {
        if (const auto child = Hints.find(id); child != Hints.end())
            Depend(hint, child->second);
        else
            LogError("无效的 HintId : {}", id);
    }
}

void HintServices::RefreshData() {
    m_NextCheckCoolTime = 0;
    m_networkCheck = m_mustShow = true; // what another account has left is still lit
    for (auto& [id, hint] : Hints) hint.IsFuncOpen = hint.OwnStatus = false;
}

void HintServices::Update() {
    m_NextCheckCoolTime -= Time::Delta();
    // The countdown goes on during a battle, so the first frame after it checks at once; a noted
    // reply stays noted until then.
    if (m_NextCheckCoolTime > 0 || BattleServices::Instance().InBattle()) return;
    m_NextCheckCoolTime = CheckPause;
    if (std::exchange(m_networkCheck, false)) CheckHints(AfterReply);
    CheckHints(Always);
    if (std::exchange(m_mustShow, false)) RefreshHintStatus();
}

void HintServices::CheckHints(int checkType) {
    for (auto& [id, hint] : Hints)
        if (hint.Config->CheckType == checkType && CheckHint(hint)) m_mustShow = true;
}

bool HintServices::CheckHint(Hint& hint) {
    const bool wasOpen = hint.IsFuncOpen;
    // Once open, a function isn't asked about again until RefreshData clears the flag.
    if (!wasOpen) hint.IsFuncOpen = FunctionServices::Instance().IsFunctionOpen(hint.Config->FunctionId);
    if (!hint.IsFuncOpen) return false;
    const bool status = std::ranges::any_of(hint.Config->HintConditions, Check);
    // The exchange stands on the left so that it is carried out in every case, also when the hint
    // has just opened.
    return status != std::exchange(hint.OwnStatus, status) || !wasOpen; // its children may be lit already
}

void HintServices::RefreshHintStatus() {
    // A hint whose function is closed stays dark even when a child's conditions hold.
    for (auto& [id, hint] : Hints)
        hint.RefreshStatus(hint.IsFuncOpen &&
                           std::ranges::any_of(hint.Dependencys, [](const Hint* on) { return on->OwnStatus; }));
}

void HintServices::RegisterController(const std::shared_ptr<HintController>& view) {
    const auto found = Hints.find(view->Id);
    if (found == Hints.end() || !found->second.HintController.expired()) return;
    found->second.HintController = view;
    // A new view gets the present status at once, as RefreshStatus would report only the next
    // change.
    view->SetStatus(found->second.CurStatus, true);
}

void HintServices::UnRegisterController(const std::shared_ptr<HintController>& view) {
    const auto found = Hints.find(view->Id);
    // A view that was left out at registration must not remove the one that is registered.
    if (found != Hints.end() && found->second.HintController.lock() == view) found->second.HintController.reset();
}

} // namespace Morvell
