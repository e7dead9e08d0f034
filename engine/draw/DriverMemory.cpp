#include "engine/draw/DriverMemory.h"

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <cstdlib>
#include <fstream>
#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

namespace Engine {

namespace {
constexpr int Megabyte = 1 << 20;
constexpr int LargestInHeap = Megabyte;
constexpr int LargestTexture = 32 * Megabyte; ///< the allocator takes no more into the heap
constexpr int Growth = 192 * Megabyte;        ///< of addresses: only what is used takes memory
constexpr int FetchedAhead = 160 * Megabyte;  ///< the town and a few windows use as much
constexpr int Everything = 1024 * Megabyte;
/// Of the whole program. Above it the gaps in the heap are returned, which keeps its peak under 350 MB.
constexpr std::size_t MostResident = 290 * Megabyte;
constexpr std::uintptr_t LargePiece = 2 * Megabyte;

/// What is still to be fetched ahead.
std::uintptr_t NextPiece = 0, LastPiece = 0;

std::uintptr_t EndOfHeap() { return reinterpret_cast<std::uintptr_t>(sbrk(0)); }
} // namespace

void DriverMemory::Reserve() {
    constexpr int usualGrowth = Megabyte / 8;
    mallopt(M_TRIM_THRESHOLD, Everything);
    mallopt(M_TOP_PAD, Growth);
    const std::uintptr_t start = (EndOfHeap() + LargePiece - 1) / LargePiece * LargePiece;
    {
        const ForTextures inHeap;
        void* volatile piece = std::malloc(LargestTexture / 2); // makes it grow, unless there is room from the last start
        std::free(piece);
    }
    mallopt(M_TOP_PAD, usualGrowth);
    const std::uintptr_t end = EndOfHeap();
    if (end <= start) return;
    madvise(reinterpret_cast<void*>(start), end - start, MADV_HUGEPAGE);
    NextPiece = start;
    LastPiece = std::min(start + FetchedAhead, end - LargePiece);
}

void DriverMemory::FetchAhead() {
    constexpr std::uintptr_t aFrame = 2 * LargePiece;
    if (NextPiece >= LastPiece) return;
    madvise(reinterpret_cast<void*>(NextPiece), aFrame, MADV_POPULATE_WRITE);
    NextPiece += aFrame;
}

DriverMemory::ForTextures::ForTextures() { mallopt(M_MMAP_THRESHOLD, LargestTexture); }
DriverMemory::ForTextures::~ForTextures() { mallopt(M_MMAP_THRESHOLD, LargestInHeap); }

void DriverMemory::ReturnGapsAboveLimit() {
    std::size_t size = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> size >> resident; // in pages
    if (resident * static_cast<std::size_t>(sysconf(_SC_PAGESIZE)) > MostResident) malloc_trim(Everything);
}

} // namespace Engine
