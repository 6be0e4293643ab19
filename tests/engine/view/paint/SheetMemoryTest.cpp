#include "engine/view/paint/SheetMemory.h"

#include <cstring>

#include <unistd.h>

#include "engine/io/Files.h"

using paint::SheetMemory;

namespace {
struct OfSheets : Game {
    static constexpr size_t megabyte = 1 << 20;

    static size_t Resident() {  // megabytes
        const List<std::string> pages = Split(Files::Read("/proc/self/statm").value(), ' ');
        return std::stoul(pages[1]) * static_cast<size_t>(sysconf(_SC_PAGESIZE)) / megabyte;
    }
    static void UseAtOnce(int count, size_t bytes) {
        std::vector<void*> blocks;
        for (int i = 0; i < count; ++i) blocks.push_back(std::memset(SheetMemory::Take(bytes), 1, bytes));
        for (void* block : blocks) SheetMemory::Return(block, bytes);
    }
};
}  // namespace

TEST_F(OfSheets, ABlockServesTheNextSheetOfAboutThatSize) {
    void* first = SheetMemory::Take(megabyte);
    SheetMemory::Return(first, megabyte);
    void* next = SheetMemory::Take(megabyte - 1000);
    EXPECT_EQ(next, first);
    SheetMemory::Return(next, megabyte - 1000);
}

TEST_F(OfSheets, MostOfItGoesBackAtOnceAndTheRestWhenThePaintersRest) {
    const size_t before = Resident();
    UseAtOnce(50, 2 * megabyte);
    UseAtOnce(2, 33 * megabyte);
    EXPECT_LT(Resident(), before + 20);
    SheetMemory::GiveBack();
    EXPECT_LT(Resident(), before + 4);
}
