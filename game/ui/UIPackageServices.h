#pragma once
// Loads UI packages when they are first needed and counts who holds them. Half a minute after the last one has let go,
// a package's pictures are released with its bundle; its layouts stay, and the next holder brings the pictures back.

#include "game/app/framework/Singleton.h"

#include <string>
#include <vector>

namespace Morvell {

class UIPackageServices : public Singleton<UIPackageServices> {
public:
    static constexpr double ReleaseTime = 30; ///< seconds

    /// True when the package was loaded for the first time.
    bool AddPackage(const std::string& packageName);
    /// A package that was never loaded stays as it is.
    void RemovePackage(const std::string& packageName);
    /// Each frame: releases what nobody needs.
    void Update();

private:
    struct UIPackageItem {
        std::string Name;
        std::string Bundle;
        int Count = 0;
        bool IsHaveResource = false;
        bool IsKept = false; ///< the whole game needs it all the time
        double ReleaseAt = 0;
    };
    UIPackageItem* Find(const std::string& packageName);
    static UIPackageItem LoadPackage(const std::string& packageName);

    std::vector<UIPackageItem> _loadedPackage;
};

} // namespace Morvell
