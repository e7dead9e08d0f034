#pragma once
// What unlocks when, tutorials and red dots.

#include "game/config/Row.h"

#include "engine/base/Math.h"

namespace Morvell {

/// One game function that unlocks.
struct FunctionConfig : IConfig {
    int Name = 0; ///< text id of the function's name
    std::string Icon; ///< icon of the opening show, package Main
    int Order = 0; ///< order in which waiting opening shows play, ascending
    int PosIndex = 0; ///< guide target of its button in the main window
    bool PlayOpenEff = false; ///< true: the opening show plays when the function opens
    std::vector<int> ConditionTypes; ///< kinds of its conditions (ConditionType)
    std::vector<int> ConditionArgs; ///< the value of each condition, same order
    std::vector<std::string> BlackPanels; ///< windows while any of which is open the opening show waits
    int GuideId = 0; ///< guide played once the function is open; 0 or less: none
    ROW_COLUMNS(Name, Icon, Order, PosIndex, PlayOpenEff, ConditionTypes, ConditionArgs, BlackPanels, GuideId)
};

/// One guide.
struct GuideConfig : IConfig {
    std::string Name; ///< unused
    std::vector<int> GuideSteps; ///< the guide's steps (GuideStepConfig rows), played in list order
    std::vector<std::string> BlockPanels; ///< windows while any of which is open the guide does not start
    int PreGuide = 0; ///< guide that must be complete before this one starts; 0 or less: none
    int AfterGuide = 0; ///< guide queued when a function's guide (GuideId) is already complete and this one is not
    ROW_COLUMNS(Name, GuideSteps, BlockPanels, PreGuide, AfterGuide)
};

/// One step of a guide.
struct GuideStepConfig : IConfig {
    std::string Name; ///< unused
    int StepType = 0; ///< 1: function-opening effect, 2: click mask on the target
    std::string Panel; ///< window that must be open (UiEnum name)
    std::vector<int> Target; ///< arguments of the window's guide-target look-up
    std::vector<int> TargetFailStep; ///< steps played when the target is not there
    int ScollTarget = 0; ///< above 0: scroll to this index first
    std::string RemoteMethod; ///< request whose reply completes the step; or empty
    std::string CompleteWhenPanel; ///< window whose opening completes the step; or empty
    Engine::Vec2 MaskScale{0}; ///< final scale of the click mask's opening
    ROW_COLUMNS(Name, StepType, Panel, Target, TargetFailStep, ScollTarget, RemoteMethod, CompleteWhenPanel,
                MaskScale)
};

/// One red-dot hint.
struct HintConfig : IConfig {
    int FunctionId = 0; ///< function that must be open before the hint can show
    int CheckType = 0; ///< checked 0 after server changes, 1 all the time
    std::vector<int> HintConditions; ///< on when any of these is true
    std::vector<int> ChildHints; ///< hints that depend on this one; refreshing a hint refreshes them too, recursively
    ROW_COLUMNS(FunctionId, CheckType, HintConditions, ChildHints)
};

} // namespace Morvell
