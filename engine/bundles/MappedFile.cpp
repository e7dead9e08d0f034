/*
 * Maps a file read-only and ties the mapping to a shared pointer whose deleter unmaps it. The type
 * of that deleter later tells such storage from any other.
 */
#include "engine/bundles/MappedFile.h"

#include <sys/mman.h>

namespace Engine {

namespace {
struct Unmap {
    void* Start;
    std::size_t Size;
    void operator()(const void*) const { munmap(Start, Size); }
};
} // namespace

std::shared_ptr<const void> MapFile(int handle, std::size_t size) {
    // A length of zero is an error to mmap, so it fails here.
    void* start = size > 0 ? mmap(nullptr, size, PROT_READ, MAP_PRIVATE, handle, 0) : MAP_FAILED;
    if (start == MAP_FAILED) return nullptr;
    return {start, Unmap{start, size}};
}

void ReleaseReadPages(const std::shared_ptr<const void>& storage) {
    if (const Unmap* mapping = std::get_deleter<Unmap>(storage)) madvise(mapping->Start, mapping->Size, MADV_DONTNEED);
}

} // namespace Engine
