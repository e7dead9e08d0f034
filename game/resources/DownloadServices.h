#pragma once
// What the game fetches from its content server, and the groups of bundles that screens and battles need (see
// DownLoadEntity). Where all bundles came with the game, a group is there at once: its bundles load on first use.

#include "engine/base/Http.h"
#include "engine/base/Routine.h"
#include "game/app/framework/Singleton.h"

#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

namespace Engine {
class Bundle;
}

namespace Morvell {

class DownLoadEntity;
struct AssetNeedConfig;

class DownloadServices : public Singleton<DownloadServices> {
public:
    /// Under it lie a folder for each version of the game. A setting of the build.
    static inline std::string ContentAddress;

    /// Hands over the text of the version list; an empty one when the game came without.
    void InitVersionInfo(std::function<void(const std::string&)> onComplete);
    /// The list that came with the game; empty, logged, when there is none.
    static std::string ReadLocalVersionInfo();

    // --- groups of bundles ---

    void DownLoadAssets(const DownLoadEntity& downLoadTask);
    /// Starts the loads of a group; false when there is no such group.
    bool LoadAssetsFromConfig(int loadAssetTypes);
    /// Starts the loads of bundles. UI packages, tables and the font are put to use as they arrive.
    void LoadAssets(const std::vector<std::string>& array);

    // --- downloads; they are made again without limit, a second after a failure. Who waits for one hears of it ---

    /// After so many seconds without a byte a connection counts as lost.
    int LongestSilence = 15;

    /// Starts the download of a bundle unless there is one.
    void Download(const std::string& assetName);
    bool IsHaveSameRequest(const std::string& assetName) const;
    /// Ends it; what has arrived is dropped.
    void RemoveRequest(const std::string& assetName);
    /// True when the download has ended, which forgets it. `bundle` stays none when the server has no such bundle or it
    /// arrived damaged.
    bool Take(const std::string& assetName, std::shared_ptr<Bundle>& bundle);
    /// Each frame: fetches one by one the groups that are wanted later.
    void Update();

private:
    struct Request {
        enum class State { Running, Failed, Ended };
        State Now = State::Running;
        double FailedAt = 0;
        std::string Body; ///< empty: there is no such bundle
        HttpHandle Handle;
    };
    void FetchVersionInfo();
    Routine LoadAndWait(DownLoadEntity task);
    void LoadPublic();
    std::string NextInBackground();
    void TellWhoWaits(int textId);

    std::function<void(const std::string&)> _onVersionInfo;
    std::map<std::string, Request> _requests; ///< by lower-case names
    std::set<int> _loadAssetTypes;            ///< groups that were asked for or are there
    bool _isLoadPublic = false, _isAllInBack = false;
    double _tellsAgainAt = 0; ///< of a connection that stays bad
};

} // namespace Morvell
