#pragma once
// What a file from the content server goes through before it is believed. Each step throws the text of its failure.

#include <string>

namespace Morvell::Framework {

struct DownloadCheck {
    std::string Path;
    std::string What; ///< at the head of a message: "Resource"

    void RequireZipLength(int zipLength) const;
    void RequireZipHashCode(int zipHashCode) const;
    /// Replaces the file by what it unpacks to, which must have this length; little of it is in memory at a time.
    void Unpack(int length) const;
};

} // namespace Morvell::Framework
