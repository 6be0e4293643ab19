/*
 * Checks that blocks for pixels are reused and that their memory returns to the system. Taking and
 * returning are tried on single blocks by address, with the address sanitizer also on the bytes
 * past the requested size, and then in bulk by the resident memory of the process. A block is
 * returned with the same size it was taken with.
 */
#include "engine/view/PixelMemory.h"

#include <cstring>

#include <unistd.h>

#include "engine/io/Files.h"

#if __has_feature(address_sanitizer)
#include <sanitizer/asan_interface.h>
#endif

namespace {
struct MemoryOfPixels : Game {
    static constexpr size_t megabyte = 1 << 20;

    static size_t Resident() {  // megabytes
        const List<std::string> pages = Split(Files::Read("/proc/self/statm").value(), ' ');
        // The second field of statm is the resident part, counted in pages.
        return std::stoul(pages[1]) * static_cast<size_t>(sysconf(_SC_PAGESIZE)) / megabyte;
    }
    static void UseAtOnce(int count, size_t bytes) {
        std::vector<void*> blocks;
        // Writing makes the pages resident, and no block is returned before all are taken, so they
        // cannot share memory.
        for (int i = 0; i < count; ++i) blocks.push_back(std::memset(PixelMemory::Take(bytes), 1, bytes));
        for (void* block : blocks) PixelMemory::Return(block, bytes);
    }
};
}  // namespace

TEST_F(MemoryOfPixels, ABlockServesTheNextPictureOfAboutThatSize) {
    void* first = PixelMemory::Take(megabyte);
    PixelMemory::Return(first, megabyte);
    void* next = PixelMemory::Take(megabyte - 1000);
    EXPECT_EQ(next, first);
    PixelMemory::Return(next, megabyte - 1000);
}

#if __has_feature(address_sanitizer)
TEST_F(MemoryOfPixels, IsWatchedByTheSanitizer) {
    auto isClosed = [](void* block, size_t at) { return __asan_address_is_poisoned(static_cast<char*>(block) + at); };
    constexpr size_t bytes = megabyte - 1000;
    void* block = PixelMemory::Take(bytes);
    EXPECT_FALSE(isClosed(block, bytes - 1));
    EXPECT_TRUE(isClosed(block, bytes));
    PixelMemory::Return(block, bytes);
    EXPECT_TRUE(isClosed(block, 0));
    EXPECT_EQ(PixelMemory::Take(megabyte), block);
    EXPECT_FALSE(isClosed(block, megabyte - 1));
    PixelMemory::Return(block, megabyte);
}
#endif

TEST_F(MemoryOfPixels, MostOfItGoesBackAtOnceAndTheRestWhenThePaintersRest) {
    const size_t before = Resident();
    // 100 MB here and 66 MB next; at most 20 may remain before GiveBack.
    UseAtOnce(50, 2 * megabyte);
    UseAtOnce(2, 33 * megabyte);
    EXPECT_LT(Resident(), before + 20);
    PixelMemory::GiveBack();
    EXPECT_LT(Resident(), before + 4);
}
