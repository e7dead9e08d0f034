/*
 * Steps the registered objects: IUpdate ones in each step, IUpdateTime ones in the steps where the
 * summed seconds reach 1. Each kind has its own Members pair of lists. Remove only notes the
 * object in Leaving, and DropLeaving takes it out of Registered before the next walk, so a removal
 * does not shift the entries being walked. Objects that die report themselves through Forget.
 */
#include "game/app/framework/GameModule.h"

#include "engine/base/Error.h"
#include "engine/base/Time.h"

#include <algorithm>

namespace Morvell {

template <class T> void GameModule::Members<T>::Add(T* member) {
    std::erase(Leaving, member); // a window that closes and opens again in the same step stays
    if (std::ranges::find(Registered, member) == Registered.end()) Registered.push_back(member);
}

template <class T> void GameModule::Members<T>::Remove(T* member) {
    if (std::ranges::find(Leaving, member) == Leaving.end()) Leaving.push_back(member);
}

// A hole instead of an erase keeps the indexes of a running walk right: were entry 1 of 3 erased
// while Step is at it, entry 2 would move to 1 and miss its turn.
template <class T> void GameModule::Members<T>::Forget(const T* member) {
    std::ranges::replace(Registered, const_cast<T*>(member), nullptr);
    std::erase(Leaving, member);
}

template <class T> bool GameModule::Members<T>::Has(const T* member) const {
    return std::ranges::find(Leaving, member) != Leaving.end() ||
           std::ranges::find(Registered, member) != Registered.end();
}

template <class T> void GameModule::Members<T>::DropLeaving() {
    std::erase_if(Registered,
                  [this](T* member) { return !member || std::ranges::find(Leaving, member) != Leaving.end(); });
    Leaving.clear();
}

IUpdate::~IUpdate() {
    // An object may die when there is no module, hence the test.
    if (GameModule* module = GameModule::_instance.Get()) module->_updates.Forget(this);
}
IUpdateTime::~IUpdateTime() {
    if (GameModule* module = GameModule::_instance.Get()) module->_updateTimes.Forget(this);
}

GameModule& GameModule::Instance() { return *_instance; }

void GameModule::AddIUpdate(IUpdate* update) { _updates.Add(update); }
void GameModule::RemoveIUpdate(IUpdate* update) { _updates.Remove(update); }
void GameModule::AddIUpdate(IUpdateTime* updateTime) { _updateTimes.Add(updateTime); }
void GameModule::RemoveIUpdate(IUpdateTime* updateTime) { _updateTimes.Remove(updateTime); }
bool GameModule::OnUse(const IUpdate* update) const { return _updates.Has(update); }
bool GameModule::OnUse(const IUpdateTime* updateTime) const { return _updateTimes.Has(updateTime); }

void GameModule::OnCreate() {
    _instance = this;
    ListenToFixedSteps();
}

void GameModule::OnFixedStep() { Step(Time::FixedDelta); }

void GameModule::Step(float seconds) {
    _seconds += seconds;
    // With 0.75 summed, a step of 0.5 gives 1.25: UpdateTime runs once and 0.25 is carried over.
    // _gameTime is raised after the calls, so they still read the old count.
    const bool isNewSecond = _seconds >= 1;
    // The lists may grow while they are walked.
    _updates.DropLeaving();
    for (std::size_t i = 0; i < _updates.Registered.size(); ++i)
        if (IUpdate* update = _updates.Registered[i]) Guarded([update] { update->DoUpdate(); });
    _updateTimes.DropLeaving();
    if (!isNewSecond) return;
    for (std::size_t i = 0; i < _updateTimes.Registered.size(); ++i)
        if (IUpdateTime* update = _updateTimes.Registered[i]) Guarded([update] { update->UpdateTime(); });
    _seconds -= 1;
    ++_gameTime;
}

} // namespace Morvell
