#include "game/runtime/VMinHeap.h"

namespace {
struct Item {
    int rank;
    char name;
    int Compare(const Item& other) const { return rank - other.rank; }
};
struct Containers : Game {};
}  // namespace

TEST_F(Containers, TheMinHeapGivesTheSmallestFirst) {
    Item items[] = {{5, 'a'}, {3, 'b'}, {3, 'c'}, {1, 'd'}, {3, 'e'}, {4, 'f'}, {2, 'g'}, {1, 'h'}, {0, 'i'}};
    VMinHeap<Item> heap;
    EXPECT_EQ(heap.Pop(), nullptr);
    EXPECT_EQ(heap.GetMin(), nullptr);
    for (Item& i : items) heap.Push(&i);
    EXPECT_EQ(heap.Count(), 9);
    heap.Traverse([](Item& i) { --i.rank; });
    EXPECT_EQ(heap.GetMin()->name, 'i');
    std::string order;
    while (Item* i = heap.Pop()) order += i->name;
    EXPECT_EQ(order, "idhgbecfa");
}
