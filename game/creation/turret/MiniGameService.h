#pragma once
// The small games of the town, and the tries that the server still grants today.

#include "game/app/framework/Singleton.h"

#include <memory>
#include <typeinfo>
#include <vector>

namespace Morvell {

struct MiniGameConfig;

enum class MiniGameType { ShootBall = 1000 }; ///< the id of its row

class MiniGameDataBase {
public:
    MiniGameDataBase(const MiniGameConfig& miniGame, MiniGameType type) : GameType(type), Config(miniGame) {}
    virtual ~MiniGameDataBase() = default;

    const MiniGameType GameType;
    const MiniGameConfig& Config;
    int HaveJoinCount = 0; ///< tries left
    bool CountsRunningTry = false; ///< the one that is being played is still among them

    virtual bool IsLock() const = 0;
    virtual int CanBuyCount() const = 0;
    int JoinCount() const; ///< tries used
    void LeaveTry();
};

class ShootBallData : public MiniGameDataBase {
public:
    using MiniGameDataBase::MiniGameDataBase;
    bool IsLock() const override;
    int CanBuyCount() const override { return 0; }
};

class MiniGameService : public Singleton<MiniGameService> {
public:
    MiniGameService();

    /// The server allows small games, and one is open.
    bool HaveModel() const;
    bool HaveHint() const;
    std::vector<MiniGameType> GetUIShow() const;
    void SyncWebData(int configID, int haveJoinCout);
    template <class Records> void SyncWebData(const Records& miniGameWebDatas) {
        for (const auto& game : miniGameWebDatas) SyncWebData(game.miniGameConfigId, game.leftFightCount);
    }

    /// None, logged, when the table has no such game.
    template <class T> T* GetData() const {
        for (const auto& game : miniGames)
            if (T* found = dynamic_cast<T*>(game.get())) return found;
        LogMissing(typeid(T));
        return nullptr;
    }

private:
    static void LogMissing(const std::type_info& type);
    std::vector<std::unique_ptr<MiniGameDataBase>> miniGames;
};

} // namespace Morvell
