#include "engine/view/PixelMemory.h"

#include <algorithm>
#include <bit>
#include <deque>
#include <mutex>
#include <new>
#include <vector>

#include <sys/mman.h>

// The address sanitizer watches over the heap only. So it is told what nobody may touch: what of a block lies behind
// its picture, and blocks that are kept.
#if __has_feature(address_sanitizer)
#include <sanitizer/asan_interface.h>
#else
#define ASAN_POISON_MEMORY_REGION(start, size) static_cast<void>(0)
#define ASAN_UNPOISON_MEMORY_REGION(start, size) static_cast<void>(0)
#endif

namespace {
constexpr size_t small = 64 << 10;  // the heap has such blocks at hand

struct Block {
    void* start;
    size_t size;
};

// A block that comes anew from the system takes longer than painting on it. Larger ones are rare, and go at once.
struct KeptBlocks {
    static constexpr size_t most = 4 << 20, largest = 4 << 20;
    std::mutex lock;
    std::deque<Block> blocks;
    size_t bytes = 0;
};
KeptBlocks& kept() {
    static KeptBlocks& all = *new KeptBlocks;  // pictures may end after all else
    return all;
}

// Pictures of nearly the same size share blocks, those of a whole screen have their own.
size_t rounded(size_t bytes) {
    constexpr size_t page = 4096;
    const size_t step = bytes > KeptBlocks::largest ? page : std::bit_floor(bytes) / 4;
    return (bytes + step - 1) / step * step;
}

// In large pages, as thousands of small ones take longer than a frame to come or to go. The system only gives them
// where a block begins with one.
void* takeAnew(size_t size) {
    constexpr size_t largePage = 2 << 20;
    const size_t spare = size < largePage ? 0 : largePage;
    void* all = mmap(nullptr, size + spare, PROT_READ | PROT_WRITE, MAP_PRIVATE | MAP_ANONYMOUS, -1, 0);
    if (all == MAP_FAILED) throw std::bad_alloc();
    if (!spare) return all;
    char* const first = static_cast<char*>(all);
    const size_t before = -reinterpret_cast<uintptr_t>(all) % largePage;
    if (before > 0) munmap(first, before);
    munmap(first + before + size, spare - before);
    madvise(first + before, size, MADV_HUGEPAGE);
    return first + before;
}

void* takeKept(size_t size) {  // none when there is none of that size
    std::lock_guard hold(kept().lock);
    auto& blocks = kept().blocks;
    auto latest = std::find_if(blocks.rbegin(), blocks.rend(), [=](const Block& b) { return b.size == size; });
    if (latest == blocks.rend()) return nullptr;
    void* start = latest->start;
    blocks.erase(std::next(latest).base());
    kept().bytes -= size;
    ASAN_UNPOISON_MEMORY_REGION(start, size);
    return start;
}

void giveBack(const std::vector<Block>& blocks) {
    for (const Block& block : blocks) {
        ASAN_UNPOISON_MEMORY_REGION(block.start, block.size);
        munmap(block.start, block.size);
    }
}
}  // namespace

void* PixelMemory::Take(size_t bytes) {
    if (bytes < small) return ::operator new(bytes);
    const size_t size = rounded(bytes);
    void* start = takeKept(size);
    if (!start) start = takeAnew(size);
    ASAN_POISON_MEMORY_REGION(static_cast<char*>(start) + bytes, size - bytes);
    return start;
}

void PixelMemory::Return(void* block, size_t bytes) {
    if (bytes < small) return ::operator delete(block);
    const size_t size = rounded(bytes);
    if (size > KeptBlocks::largest) return giveBack({{block, size}});
    ASAN_POISON_MEMORY_REGION(block, size);
    std::vector<Block> tooMany;
    {
        std::lock_guard hold(kept().lock);
        kept().blocks.push_back({block, size});
        kept().bytes += size;
        for (; kept().bytes > KeptBlocks::most; kept().blocks.pop_front()) {
            tooMany.push_back(kept().blocks.front());
            kept().bytes -= tooMany.back().size;
        }
    }
    giveBack(tooMany);
}

void PixelMemory::GiveBack() {
    std::vector<Block> all;
    {
        std::lock_guard hold(kept().lock);
        all.assign(kept().blocks.begin(), kept().blocks.end());
        kept().blocks.clear();
        kept().bytes = 0;
    }
    giveBack(all);
}
