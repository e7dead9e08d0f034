#pragma once
// Red dots: which of them are lit. A hint (row of HintConfig) is lit when its function is open and one of its
// conditions holds, or that of a child.
//
//     AddHint(std::make_shared<HintController>(...));   // a window's dot, see HintController.h
//     HintServices::Instance().GetHintStatus(1016);     // only the answer
//
// Hints are looked at three times a second, never during a battle; those that depend on the server's data only after a
// reply.

#include "game/app/framework/Singleton.h"
#include "game/screens/hints/HintConditions.h"

#include <map>
#include <memory>
#include <vector>

namespace Morvell {

class HintController;
struct HintConfig;

class HintServices : public Singleton<HintServices>, public HintConditions {
public:
    HintServices();

    /// False for an id without a row.
    bool GetHintStatus(int hintId) const;

    void InitData();    ///< the first login of a run
    void RefreshData(); ///< the later ones
    void Update();      ///< each frame
    /// The server has answered: hints that depend on its data are due.
    void NotifyNetworkCheck() { m_networkCheck = true; }

    /// The first view of a hint gets its changes; others are left out until it is gone. Windows do this themselves.
    void RegisterController(const std::shared_ptr<HintController>& view);
    void UnRegisterController(const std::shared_ptr<HintController>& view);

private:
    struct Hint {
        const HintConfig* Config = nullptr;
        std::weak_ptr<Morvell::HintController> HintController;
        bool CurStatus = false; ///< as it is shown
        bool OwnStatus = false; ///< its conditions alone
        bool IsFuncOpen = false;
        std::vector<const Hint*> Dependencys; ///< itself and all hints below it

        void RefreshStatus(bool result);
    };

    void Depend(Hint& hint, const Hint& on);
    void CheckHints(int checkType);
    static bool CheckHint(Hint& hint);
    void RefreshHintStatus();

    std::map<int, Hint> Hints;
    bool m_networkCheck = false;
    bool m_mustShow = false; ///< something has changed since the dots were shown
    float m_NextCheckCoolTime = 0;
};

} // namespace Morvell
