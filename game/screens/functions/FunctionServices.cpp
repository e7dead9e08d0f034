/*
 * Takes functions from closed through waiting to open. RefreshData sorts them into these groups at
 * login; after that, events only note which kinds of condition have changed, and Update tests the
 * functions concerned and opens the waiting ones one after another. OnOpened ends each opening: it
 * saves the id in the player's record, tells the listeners, queues the tutorial and gives touches
 * back. With ActivityEnable set, Update does nothing, since IsFunctionOpen then answers without
 * the record.
 */
#include "game/screens/functions/FunctionServices.h"

#include "engine/base/Log.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/EventServices.h"
#include "game/app/framework/TimerService.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/FunctionRows.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/screens/guides/GuideServices.h"
#include "game/ui/BaseUi.h"
#include "game/ui/UIServices.h"

#include <algorithm>

namespace Morvell {

namespace {
constexpr float TouchPause = 0.2f; ///< between an opening and the next touch

/// Functions that lead to payments.
constexpr int PaidFunctions[] = {7, 8, 9, 10, 17, 18, 19, 20, 21, 22, 23, 24, 26, 39};

} // namespace

FunctionServices::FunctionServices() = default;

bool FunctionServices::IsFunctionOpen(int functionId) const {
    if (functionId <= 0) return true;
    // Comes before the record and ActivityEnable, so a function in this set reads as closed even
    // if the player opened it earlier.
    if (_disOpenFunctions.contains(functionId)) return false;
    return Player().ActivityEnable || std::ranges::count(Player().CoustomData.OpenFuns, functionId) > 0;
}

bool FunctionServices::IsMainScreenIdle() {
    const UIServices& windows = UIServices::Instance();
    return windows.IsWindowOpen(UiEnum::Panel_Main) && !RestoreGameService::Instance().InBattle &&
           !windows.ExistsWindow([](BaseUi& window) {
               // A window already marked as closed no longer keeps the screen busy.
               const WinType type = window.WinType();
               return !window.IsClose &&
                      (type == WinType::Screen || type == WinType::PopWin || type == WinType::Dialog);
           });
}

Ref<Function> FunctionServices::GetFunction(int functionId) const {
    const auto found = m_AllFunctionDic.find(functionId);
    return found == m_AllFunctionDic.end() ? nullptr : found->second.get();
}

void FunctionServices::InitData() {
    // The sorted list holds bare pointers into the map, so both are emptied and filled together.
    m_AllFunctionDic.clear();
    m_SortFunctions.clear();
    for (const FunctionConfig* row : ConfigService::GetAll<FunctionConfig>()) {
        auto& function = m_AllFunctionDic[row->Id] = std::make_unique<Function>(*row);
        m_SortFunctions.push_back(function.get());
    }
    // Stable, so rows with the same Order keep the order in which the config gives them.
    std::ranges::stable_sort(m_SortFunctions, {}, [](const Function* function) { return function->Config.Order; });
    RefreshData();
    // Added here and not in RefreshData, which runs again at later logins and would register the
    // listener anew.
    EventServices::AddListener<&FunctionServices::OnFunctionConditionChhange>(CustomEventType::UpdateFunctionStatus,
                                                                              this);
}

void FunctionServices::Stop() {
    // Without its host the callback made in Open finds an empty reference and does nothing, so an
    // old window cannot record its function for the next account.
    _opening.reset();
    _currentOpenFunction = nullptr;
    waitOpenFunctions.clear();
}

void FunctionServices::RefreshData() {
    Stop();
    onOpen.Clear();
    unOpenFunctions.clear();
    unOpenConditionFunctions.clear();
    TriggerConditionTypes.clear();
    // Must come before the loop: IsFunctionOpen and IsReady both read the set that this fills.
    RefreshDisOpenFunctions();
    for (const Function* function : m_SortFunctions) {
        const int id = function->Config.Id;
        if (IsFunctionOpen(id)) {
            if (!Player().ActivityEnable) QueueGuide(*function);
        } else if (IsReady(id)) {
            AddWaitOpenFunction(id);
        } else {
            // Filed under the type of each condition: a function that asks for a level and a
            // chapter stands in both lists, and a change of either kind tests it again.
            unOpenFunctions.push_back(id);
            for (const Condition& condition : function->Conditions)
                unOpenConditionFunctions[condition.ConditionType].push_back(id);
        }
    }
}

/// The tutorial of an open function, or the one after it.
void FunctionServices::QueueGuide(const Function& function) const {
    const int id = function.Config.GuideId;
    if (id <= 0) return;
    if (!GuideServices::IsGuideComplete(id)) return GuideServices::Instance().AddToPlayGuide(id);
    const GuideConfig* guide = ConfigService::Get<GuideConfig>(id);
    // Follows one link only. If that tutorial is complete too, AddToPlayGuide drops it and nothing
    // further along is queued here.
    if (guide && guide->AfterGuide > 0) GuideServices::Instance().AddToPlayGuide(guide->AfterGuide);
}

bool FunctionServices::IsReady(int functionId) const {
    return !_disOpenFunctions.contains(functionId) && m_AllFunctionDic.at(functionId)->ChackOpen();
}

void FunctionServices::RefreshDisOpenFunctions() {
    _disOpenFunctions.clear();
    if (!SDKHelper::HavePayFunction) _disOpenFunctions.insert(std::begin(PaidFunctions), std::end(PaidFunctions));
    EventServices::Broadcast(CustomEventType::UpdateFunctionStatus, ConditionType::CarnivalID);
}

void FunctionServices::OnFunctionConditionChhange(ConditionType type) {
    // Only notes the kind. CheckShouldOpenFunction does the testing, so several changes of one
    // kind before it runs cost a single look.
    if (std::ranges::count(TriggerConditionTypes, type) == 0) TriggerConditionTypes.push_back(type);
}

void FunctionServices::Update() {
    if (Player().ActivityEnable) return;
    CheckShouldOpenFunction();
    CheckWaitOpenFunction();
}

void FunctionServices::CheckShouldOpenFunction() {
    for (const ConditionType type : TriggerConditionTypes) {
        // The ready ids are gathered first, because the erasing below changes the list that this
        // loop reads.
        _tempFunctions.clear();
        for (const int id : unOpenConditionFunctions[type])
            if (IsReady(id)) _tempFunctions.push_back(id);
        for (const int id : _tempFunctions) {
            AddWaitOpenFunction(id);
            std::erase(unOpenFunctions, id);
            // Taken out of all the lists, so that another changed type in the same pass does not
            // queue the function again.
            for (auto& [conditionType, ids] : unOpenConditionFunctions) std::erase(ids, id);
        }
    }
    TriggerConditionTypes.clear();
}

void FunctionServices::CheckWaitOpenFunction() {
    if (_currentOpenFunction || waitOpenFunctions.empty()) return;
    // The queue is left untouched while something else comes first, and is tried again in the next
    // frame.
    if (!IsMainScreenIdle() || UIServices::Instance().HaveWaitUI()) return;
    while (!waitOpenFunctions.empty()) {
        const int id = waitOpenFunctions.front();
        waitOpenFunctions.pop_front();
        // Unknown and disabled ids are dropped and the loop goes on; the first usable one ends it,
        // so a single function opens at a time.
        if (const Ref<Function> function = GetFunction(id); function && !_disOpenFunctions.contains(id))
            return Open(*function);
    }
}

void FunctionServices::Open(Function& function) {
    _currentOpenFunction = &function;
    _opening = std::make_unique<RefTarget>();
    const int id = function.Config.Id;
    if (!function.Config.PlayOpenEff) {
        // OnOpened gives touches back in both cases, so they are locked here as PlayFunctionOpen
        // does for the animated one.
        UIServices::Instance().TouchOff();
        return OnOpened(id);
    }
    LogInfo("播放功能表现：ID {}", id);
    // After another login its window must not open anything for the new account.
    StartRoutine(_opening.get(), function.PlayFunctionOpen([opening = Ref<RefTarget>(_opening.get()), id] {
        if (opening) Instance().OnOpened(id);
    }));
}

void FunctionServices::OnOpened(int functionId) {
    LogInfo("功能 {} 开放", functionId);
    // Recorded before the signal, so that handlers asking IsFunctionOpen find the new id in the
    // record.
    Player().CoustomData.OpenFuns.push_back(functionId);
    Player().CoustomData.SaveToServer();
    onOpen(functionId);
    // Cleared after the handlers, which still see IsFunctionOpening as true; from here on Update
    // may start the next one.
    const Ref<Function> function = std::exchange(_currentOpenFunction, nullptr);
    if (function->Config.GuideId > 0) GuideServices::Instance().AddToPlayGuide(function->Config.GuideId);
    TimerService::Instance().Decrease(this, TouchPause, [] { UIServices::Instance().TouchOn(); });
}

} // namespace Morvell
