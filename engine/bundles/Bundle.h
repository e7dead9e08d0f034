#pragma once
// Asset bundles: one file with named entries, made from assets/ by the build.
//
//     std::shared_ptr<Bundle> sounds = Bundle::Open(folder / "sound_1f3a9c2e", &error);
//     std::shared_ptr<AudioClip> click = sounds->Load<AudioClip>("button");
//
// An entry has a key, a kind ("picture", "sound", "table", "unit", "layout", ...) and bytes. Load turns it into an
// object once and keeps it while somebody holds it or the bundle; a closed bundle's objects stay usable. The type's
// own room teaches Load how: it defines `std::shared_ptr<T> ReadBundleEntry(const Bundle&, const BundleEntry&, T*)`.
//
// The file: "BMB1", size of the index, the index as JSON [[key, kind, offset, size], ...], then the bytes. It is mapped
// into memory; a damaged file does not open.

#include "engine/base/Files.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <unordered_map>
#include <vector>

namespace Engine {

struct BundleEntry {
    std::string Key;
    std::string Kind;
    std::string_view Bytes; ///< valid while the bundle is held
};

class Bundle : public std::enable_shared_from_this<Bundle> {
public:
    /// None when the file is missing or damaged; `error` then says why.
    static std::shared_ptr<Bundle> Open(const Path& file, std::string* error = nullptr);
    static std::shared_ptr<Bundle> OpenBytes(std::string bytes, std::string* error = nullptr);
    ~Bundle();

    const std::string& Name() const { return _name; }
    const std::vector<BundleEntry>& Entries() const { return _entries; }
    /// Keeps the entries' bytes alive, also when the bundle is closed.
    const std::shared_ptr<const void>& Storage() const { return _storage; }
    /// The first entry of this key (and kind, when given).
    const BundleEntry* Find(std::string_view key, std::string_view kind = {}) const;

    template <class T>
    std::shared_ptr<T> Load(std::string_view key, std::string_view kind = {}) const {
        const BundleEntry* entry = Find(key, kind);
        if (!entry) return nullptr;
        std::shared_ptr<void>& kept = _objects[ObjectKey{entry, typeid(T*)}];
        if (!kept) kept = ReadBundleEntry(*this, *entry, static_cast<T*>(nullptr));
        return std::static_pointer_cast<T>(kept);
    }

private:
    Bundle() = default;
    bool ReadIndex(std::string_view bytes, std::string* error);

    struct ObjectKey {
        const BundleEntry* Entry;
        std::type_index Type;
        bool operator==(const ObjectKey&) const = default;
    };
    struct ObjectKeyHash {
        std::size_t operator()(const ObjectKey& key) const {
            return std::hash<const void*>()(key.Entry) ^ key.Type.hash_code();
        }
    };

    std::string _name;
    std::shared_ptr<const void> _storage; ///< the mapped file, or the bytes that it was opened with
    std::vector<BundleEntry> _entries;
    std::unordered_map<std::string_view, std::size_t> _index;
    mutable std::unordered_map<ObjectKey, std::shared_ptr<void>, ObjectKeyHash> _objects;
};

/// Puts a bundle together; used by the asset tool and by tests.
class BundleWriter {
public:
    void Add(std::string key, std::string kind, std::string bytes);
    std::string Finish() const;

private:
    struct Entry {
        std::string Key, Kind, Bytes;
    };
    std::vector<Entry> _entries;
};

} // namespace Engine
