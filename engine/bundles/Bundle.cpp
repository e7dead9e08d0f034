/*
 * Reads and writes the bundle format. Both ways of opening put the whole content into one shared
 * block of bytes, and the index reader then fills the entry list with views into that block, so
 * the bundle must hold the block as long as it holds entries. A lookup by key goes through a small
 * index into the list. The writer gathers entries in memory and lays them out one after another,
 * just as the reader checks them.
 */
#include "engine/bundles/Bundle.h"

#include "engine/base/Json.h"
#include "engine/bundles/MappedFile.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>

namespace Engine {

namespace {
constexpr std::string_view Mark = "BMB1";
constexpr std::size_t HeadSize = 8; // the mark and the size of the index, little-endian
constexpr std::size_t IndexLimit = 16u << 20;

// Four bytes, lowest first: 300 becomes 2C 01 00 00. Bits above the 32nd are dropped.
std::string SizeBytes(std::size_t size) {
    std::string bytes;
    for (int shift = 0; shift < 32; shift += 8) bytes += static_cast<char>(size >> shift);
    return bytes;
}

std::size_t ReadSize(std::string_view bytes) {
    std::size_t size = 0;
    // Goes from the highest byte down. Without the unsigned cast a byte of 128 or more could turn
    // negative and spoil the bits above it.
    for (int i = 3; i >= 0; --i) size = size << 8 | static_cast<unsigned char>(bytes[static_cast<std::size_t>(i)]);
    return size;
}

bool Fail(std::string* error, const char* why) {
    if (error) *error = why;
    return false;
}
} // namespace

std::shared_ptr<Bundle> Bundle::Open(const Path& file, std::string* error) {
    const int handle = open(file.c_str(), O_RDONLY | O_CLOEXEC);
    struct stat facts {};
    // A directory can be opened for reading too, so the kind of file is checked as well.
    const bool isReadable = handle >= 0 && fstat(handle, &facts) == 0 && S_ISREG(facts.st_mode);
    const auto size = static_cast<std::size_t>(isReadable ? facts.st_size : 0);
    const std::shared_ptr<const void> mapped = MapFile(handle, size);
    // The mapping outlives the handle, so it is closed on success and failure alike.
    if (handle >= 0) close(handle);
    if (!mapped) {
        Fail(error, isReadable ? "the file is empty" : "the file is missing or unreadable");
        return nullptr;
    }
    const std::shared_ptr<Bundle> bundle(new Bundle);
    bundle->_storage = mapped;
    bundle->_name = file.filename().string();
    return bundle->ReadIndex({static_cast<const char*>(mapped.get()), size}, error) ? bundle : nullptr;
}

std::shared_ptr<Bundle> Bundle::OpenBytes(std::string bytes, std::string* error) {
    const std::shared_ptr<Bundle> bundle(new Bundle);
    // The bytes move to their lasting place before views of them are taken: a short string keeps
    // its characters inside itself, and views of the parameter would dangle.
    const auto kept = std::make_shared<const std::string>(std::move(bytes));
    bundle->_storage = kept;
    return bundle->ReadIndex(*kept, error) ? bundle : nullptr;
}

Bundle::~Bundle() = default;

bool Bundle::ReadIndex(std::string_view bytes, std::string* error) {
    // From here on the size is at least HeadSize, so the subtraction below cannot wrap around.
    if (!bytes.starts_with(Mark) || bytes.size() < HeadSize) return Fail(error, "this is no bundle");
    const std::size_t indexSize = ReadSize(bytes.substr(Mark.size()));
    if (indexSize > IndexLimit || indexSize > bytes.size() - HeadSize) return Fail(error, "the index is cut off");
    const std::string_view content = bytes.substr(HeadSize + indexSize);
    const std::optional<Json> index = ParseJson(bytes.substr(HeadSize, indexSize));
    if (!index || !index->is_array()) return Fail(error, "the index is unreadable");

    _entries.reserve(index->size());
    std::size_t end = 0;
    for (const Json& row : *index) {
        if (!row.is_array() || row.size() != 4 || !row[0].is_string() || !row[1].is_string() ||
            !row[2].is_number_unsigned() || !row[3].is_number_unsigned())
            return Fail(error, "the index is unreadable");
        const auto offset = row[2].get<std::size_t>(), size = row[3].get<std::size_t>();
        // Compared with what is left after the offset, because offset + size of a damaged row
        // could overflow.
        if (offset > content.size() || size > content.size() - offset) return Fail(error, "an entry is cut off");
        // Rows may come in any order, so the furthest end is kept, not the last.
        end = std::max(end, offset + size);
        _entries.push_back({row[0].get<std::string>(), row[1].get<std::string>(), content.substr(offset, size)});
    }
    if (end != content.size()) return Fail(error, "there is more in it than the index says");
    // Done when the list is complete, since the index holds views of the entries' own keys. Of
    // equal keys the first stays.
    for (std::size_t i = 0; i < _entries.size(); ++i) _index.try_emplace(_entries[i].Key, i);
    return true;
}

const BundleEntry* Bundle::Find(std::string_view key, std::string_view kind) const {
    const auto first = _index.find(key);
    if (first == _index.end()) return nullptr;
    // Entries of one key need not be neighbours, so the search runs on to the end of the list.
    for (std::size_t i = first->second; i < _entries.size(); ++i)
        if (_entries[i].Key == key && (kind.empty() || _entries[i].Kind == kind)) return &_entries[i];
    return nullptr;
}

void BundleWriter::Add(std::string key, std::string kind, std::string bytes) {
    _entries.push_back({std::move(key), std::move(kind), std::move(bytes)});
}

std::string BundleWriter::Finish() const {
    Json index = Json::array();
    std::string content;
    for (const Entry& entry : _entries) {
        // The offset is the content's size before the bytes are added: entries of 3 and 5 bytes
        // get offsets 0 and 3.
        index.push_back({entry.Key, entry.Kind, content.size(), entry.Bytes.size()});
        content += entry.Bytes;
    }
    const std::string text = CompactJson(index);
    return std::string(Mark) + SizeBytes(text.size()) + text + content;
}

} // namespace Engine
