#pragma once
// The player's own record: the game fills it, the server keeps it as one text and gives it back at the next login.

#include <string>
#include <vector>

namespace Morvell {

struct PlayerCoustomData {
    int HomeSkin = 1001; ///< the home town's look
    std::vector<int> OpenFuns;
    std::vector<int> CompleteGuide;
    int FightTime = 0;       ///< battles started
    bool FightGuide = false; ///< the guide through the first fight is done

    template <class F> void Fields(F&& f) {
        f("HomeSkin", HomeSkin), f("OpenFuns", OpenFuns), f("CompleteGuide", CompleteGuide), f("FightTime", FightTime),
            f("FightGuide", FightGuide);
    }

    /// Reads the text of the login reply. Empty or unreadable, it gives a new record.
    static PlayerCoustomData FromServer(const std::string& data);
    /// Sends the record after a change.
    void SaveToServer() const;
};

} // namespace Morvell
