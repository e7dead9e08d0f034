#pragma once
// The jigsaw: while it runs, battles drop pieces, each of which lights a part of a picture; so many lit parts earn a
// reward.

#include "game/app/framework/Singleton.h"
#include "game/config/RowRef.h"
#include "game/net/records/EventRecords.h"

#include <functional>
#include <optional>
#include <string>

namespace Morvell {

struct JigsawConfig;

/// One run of the jigsaw.
struct SpringFestival {
    RowRef<JigsawConfig> Config;
    std::int64_t BeginTime = 0, EndTime = 0;
    std::vector<int> UnlockAreas; ///< the lit parts, from 0
    std::vector<SpringFestivalTask_WebInfo> process;
};

class FragmentCollectServices : public Singleton<FragmentCollectServices> {
public:
    enum class Award { NotReached = -1, CanGet = 1, IsGet = 2 };

    std::optional<Morvell::SpringFestival> SpringFestival; ///< the last one that the server has named

    void InitSpringFestival(const JigsawInfo_Web& info);
    bool IsOpen() const;
    std::string GetCloseTime() const; ///< "-1" when it is closed
    int LitCount() const { return SpringFestival ? static_cast<int>(SpringFestival->UnlockAreas.size()) : 0; }
    bool IsLighMax() const;
    /// `index` is a place in `process`.
    Award CanGetAward(int index) const;

    void LightJigsaw(std::function<void()> completion);
    void AddFragment(int index);
    void ReceiveSpringFestival(int index, const SlotSelectMeg_Web& select, std::function<void()> completion);
    void ReceiveSpringFestivalComplete(int configId);

    /// Opens the jigsaw's window, or says that it is closed.
    void TryOpenWarSoulPanel();
};

} // namespace Morvell
