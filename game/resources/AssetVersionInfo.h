#pragma once
// The list "Version.txt": which bundles there are, and the hash that ends the name of each one's file.

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace Morvell {

class AssetVersionInfo {
public:
    static constexpr const char* FileName = "Version.txt";

    /// Reads the list; of entries with the same name the first counts. False, logged, when it is no list.
    bool Parse(std::string_view json);
    /// The file of a bundle; a bundle that is not in the list has one without a hash, which is logged.
    std::string GetAssetName(std::string_view assetBundleName) const;
    /// The names of all bundles that begin so, in lower case.
    std::vector<std::string> NamesWith(std::string_view beginning) const;

private:
    std::vector<std::string> _names;                      ///< in the order of the list
    std::unordered_map<std::string, std::string> _assets; ///< file names
};

} // namespace Morvell
