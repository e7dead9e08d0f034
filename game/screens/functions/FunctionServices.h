#pragma once
// Which features of the game are open to the player, and the opening of new ones.
//
//     if (FunctionServices::Instance().IsFunctionOpen(40)) ...
//     FunctionServices::Instance().onOpen.Add<&UIMainController::OnFunctionOpen>(this);
//
// A function is closed until its conditions hold, waits until the player is idle on the main screen, is opened with its
// animation, and stays open: its id is kept in the player's own record. Its tutorial follows.
//
// Conditions are looked at again when UpdateFunctionStatus says that something of their kind has changed.

#include "engine/base/Signal.h"
#include "game/app/framework/Singleton.h"
#include "game/screens/functions/Function.h"

#include <deque>
#include <map>
#include <memory>
#include <set>
#include <vector>

namespace Morvell {

class FunctionServices : public Singleton<FunctionServices> {
public:
    FunctionServices();

    /// 0 and less is always open.
    bool IsFunctionOpen(int functionId) const;
    /// One is being opened or waits for it: tutorials come later.
    bool IsFunctionOpening() const { return _currentOpenFunction || !waitOpenFunctions.empty(); }
    /// The player is on the main screen, no window of another kind than a plain one is open and no battle runs.
    static bool IsMainScreenIdle();
    /// None for an unknown id.
    Ref<Function> GetFunction(int functionId) const;
    /// After a function has been opened, with its id. Each login forgets the handlers: windows add theirs in AddEvent.
    Signal<int> onOpen;

    void InitData();    ///< the first login of a run
    void RefreshData(); ///< the later ones
    void Update();      ///< each frame
    /// Back to the login: an opening that runs is forgotten.
    void Stop();

    void OnFunctionConditionChhange(ConditionType type);
    void AddWaitOpenFunction(int functionId) { waitOpenFunctions.push_back(functionId); }
    /// Without payments the paid functions stay closed.
    void RefreshDisOpenFunctions();

private:
    void CheckShouldOpenFunction();
    void CheckWaitOpenFunction();
    void Open(Function& function);
    void OnOpened(int functionId);
    void QueueGuide(const Function& function) const;
    bool IsReady(int functionId) const;

    std::map<int, std::unique_ptr<Function>> m_AllFunctionDic;
    std::vector<Function*> m_SortFunctions; ///< in the order in which they open
    std::vector<int> unOpenFunctions;
    std::map<ConditionType, std::vector<int>> unOpenConditionFunctions;
    std::deque<int> waitOpenFunctions;
    std::vector<ConditionType> TriggerConditionTypes; ///< changed since the last look, each once
    Ref<Function> _currentOpenFunction;
    std::unique_ptr<RefTarget> _opening; ///< host of what belongs to the opening that runs
    std::set<int> _disOpenFunctions;
    std::vector<int> _tempFunctions;
};

} // namespace Morvell
