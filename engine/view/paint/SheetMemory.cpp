#include "engine/view/paint/SheetMemory.h"

#include <algorithm>
#include <bit>
#include <deque>
#include <mutex>
#include <new>
#include <vector>

#include <sys/mman.h>

namespace paint {
namespace {
constexpr size_t small = 64 << 10;  // the heap has such blocks at hand

struct Block {
    void* start;
    size_t size;
};

// A block that comes anew from the system takes longer than painting on it. Larger ones are rare, and go at once.
struct Kept {
    static constexpr size_t most = 8 << 20, largest = 4 << 20;
    std::mutex lock;
    std::deque<Block> blocks;
    size_t bytes = 0;
};
Kept& kept() {
    static Kept& all = *new Kept;  // sheets may end after all else
    return all;
}

// Pictures of nearly the same size share blocks.
size_t rounded(size_t bytes) {
    const size_t step = std::bit_floor(bytes) / 4;
    return (bytes + step - 1) / step * step;
}

void giveBack(const std::vector<Block>& blocks) {
    for (const Block& block : blocks) munmap(block.start, block.size);
}
}  // namespace

void* SheetMemory::Take(size_t bytes) {
    if (bytes < small) return ::operator new(bytes);
    const size_t size = rounded(bytes);
    {
        std::lock_guard hold(kept().lock);
        auto& blocks = kept().blocks;
        auto latest = std::find_if(blocks.rbegin(), blocks.rend(), [=](const Block& b) { return b.size == size; });
        if (latest != blocks.rend()) {
            void* start = latest->start;
            blocks.erase(std::next(latest).base());
            kept().bytes -= size;
            return start;
        }
    }
    void* start = mmap(nullptr, size, PROT_READ | PROT_WRITE, MAP_PRIVATE | MAP_ANONYMOUS, -1, 0);
    if (start == MAP_FAILED) throw std::bad_alloc();
    return start;
}

void SheetMemory::Return(void* block, size_t bytes) {
    if (bytes < small) return ::operator delete(block);
    const size_t size = rounded(bytes);
    if (size > Kept::largest) return giveBack({{block, size}});
    std::vector<Block> tooMany;
    {
        std::lock_guard hold(kept().lock);
        kept().blocks.push_back({block, size});
        kept().bytes += size;
        for (; kept().bytes > Kept::most; kept().blocks.pop_front()) {
            tooMany.push_back(kept().blocks.front());
            kept().bytes -= tooMany.back().size;
        }
    }
    giveBack(tooMany);
}

void SheetMemory::GiveBack() {
    std::vector<Block> all;
    {
        std::lock_guard hold(kept().lock);
        all.assign(kept().blocks.begin(), kept().blocks.end());
        kept().blocks.clear();
        kept().bytes = 0;
    }
    giveBack(all);
}
}  // namespace paint
