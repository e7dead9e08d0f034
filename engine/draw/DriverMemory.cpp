#include "engine/draw/DriverMemory.h"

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
constexpr int FetchedAhead = 184 * Megabyte;  ///< the town and a few windows use as much
constexpr int Everything = 1024 * Megabyte;
/// Of the whole program. Above it the gaps in the heap are returned, which keeps its peak under 350 MB.
constexpr std::size_t MostResident = 304 * Megabyte;

/// Addresses between which memory is still to be fetched ahead.
std::uintptr_t Next = 0, End = 0;

std::uintptr_t EndOfHeap() { return reinterpret_cast<std::uintptr_t>(sbrk(0)); }
} // namespace

void DriverMemory::Reserve() {
    if (End != 0) return; // what an earlier start has fetched is still there
    constexpr int usualGrowth = Megabyte / 8;
    mallopt(M_TRIM_THRESHOLD, Everything);
    mallopt(M_TOP_PAD, Growth);
    const std::uintptr_t start = (EndOfHeap() + Megabyte - 1) / Megabyte * Megabyte;
    {
        const ForTextures inHeap;
        void* volatile piece = std::malloc(LargestTexture / 2); // makes it grow
        std::free(piece);
    }
    mallopt(M_TOP_PAD, usualGrowth);
    if (EndOfHeap() < start + FetchedAhead) return;
    Next = start;
    End = start + FetchedAhead;
}

void DriverMemory::FetchAhead() {
    constexpr int aFrame = 4 * Megabyte; // more than the textures that are sent in one
    constexpr int piece = 4096;
    if (Next == End) return;
    if (madvise(reinterpret_cast<void*>(Next), aFrame, MADV_POPULATE_WRITE) != 0) {
        Next = End; // this system cannot: each piece comes when it is used
        return;
    }
    // In a virtual machine the first touch still takes most of the time. Only read: some may be in use by now.
    for (const std::uintptr_t end = Next + aFrame; Next != end; Next += piece)
        static_cast<void>(*reinterpret_cast<const volatile char*>(Next));
}

DriverMemory::ForTextures::ForTextures() { mallopt(M_MMAP_THRESHOLD, LargestTexture); }
DriverMemory::ForTextures::~ForTextures() { mallopt(M_MMAP_THRESHOLD, LargestInHeap); }

void DriverMemory::ReturnGapsAboveLimit() {
    std::size_t size = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> size >> resident; // in pages
    if (resident * static_cast<std::size_t>(sysconf(_SC_PAGESIZE)) > MostResident) malloc_trim(Everything);
}

} // namespace Engine
