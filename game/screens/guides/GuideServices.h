#pragma once
// Tutorials: they lead the player's taps through a new feature. Those that wait are played one after the other when the
// player is idle on the main screen; while one runs, only what it points at can be touched. What was played, to its end
// or skipped, is kept in the player's own record.
//
// A window takes part by answering GetGuideTarget (and GuideScroll), see BaseUi.
//
// When a step's window or reply does not come, the tutorial ends for this session and starts again after the next
// login.

#include "engine/base/Signal.h"
#include "game/app/framework/Singleton.h"
#include "game/screens/guides/Guide.h"

#include <deque>
#include <map>
#include <memory>

namespace Morvell {

class GuideServices : public Singleton<GuideServices> {
public:
    GuideServices();

    bool ArePlayed = true; ///< tests of other things switch them off

    static bool IsGuideComplete(int guideId);
    /// One that waits already or is complete is left out.
    void AddToPlayGuide(int guideId);
    /// The one that runs, or none.
    Ref<Guide> CurrentGuide() const { return m_CurrentGuide; }
    Signal<int> onStart, onComplete;
    /// Skips the one that runs; it counts as complete.
    void InteruputGuide();

    void InitData();    ///< the first login of a run
    void RefreshData(); ///< the later ones
    void Update();      ///< each frame
    /// Back to the login: the one that runs ends, and nothing waits any more.
    void Stop();

private:
    static bool IsScreenReady();
    void StartNext();
    Routine Play(Ref<Guide> guide);
    void OnComplete(int guideId);
    void Complete(int guideId);
    void Finish();
    void GiveUp();

    std::map<int, std::unique_ptr<Guide>> Guides;
    std::deque<int> waitPlayGuide;
    Ref<Guide> m_CurrentGuide;
    RefTarget routineHelper; ///< host of all that belongs to the tutorial that runs
    RoutineHandle _playing;
    bool _isLocked = false; ///< the tutorial that runs keeps touches locked
};

} // namespace Morvell
