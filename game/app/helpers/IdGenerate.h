#pragma once
// Numbers and texts that name things made while the game runs.

#include <string>

namespace Morvell {

class IdGenerate {
public:
    /// For saved things: hardly ever the same, also in another run.
    static int GenerateId();
    /// 1, 2, 3 ... within this run.
    static int GenerateGameId();
    static std::string GetOnlyIdWithGuidAndTime();
};

} // namespace Morvell
