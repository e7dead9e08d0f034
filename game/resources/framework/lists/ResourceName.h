#pragma once
// What a resource, which is a bundle's file, is known by, and how it is stored.

#include "game/resources/framework/FrameworkError.h"

#include <cstdint>
#include <span>

namespace Morvell::Framework {

class ResourceName {
public:
    /// An empty variant is none; it sorts first.
    ResourceName(std::string name, std::string variant = "") : _name(std::move(name)), _variant(std::move(variant)) {
        CheckValid(!_name.empty(), "Resource name");
    }

    const std::string& Name() const { return _name; }
    const std::string& Variant() const { return _variant; }
    bool IsVariant() const { return !_variant.empty(); }
    std::string FullName() const { return IsVariant() ? _name + '.' + _variant : _name; }
    /// Whether it is used while this variant is the current one.
    bool BelongsTo(const std::string& currentVariant) const { return !IsVariant() || _variant == currentVariant; }
    auto operator<=>(const ResourceName&) const = default;

private:
    std::string _name, _variant;
};

enum class LoadType : std::uint8_t {
    LoadFromFile,
    LoadFromMemory,
    LoadFromMemoryAndQuickDecrypt, ///< its first bytes are stored XOR-ed with its hash code
    LoadFromMemoryAndDecrypt       ///< all are
};

/// Two files are the same when these are.
struct ResourceFile {
    Framework::LoadType LoadType = {};
    int Length = 0;
    int HashCode = 0; ///< the CRC-32 of its bytes before they were scrambled
    bool operator==(const ResourceFile&) const = default;

    /// How many of its first bytes are scrambled; -1: all.
    int ScrambledLength() const;
    /// Scrambles its bytes, or undoes that.
    void Scramble(std::span<char> bytes) const;
};

} // namespace Morvell::Framework
