#include "game/runtime/Comparers.h"
#include "game/runtime/DataPager.h"
#include "game/runtime/KVPair.h"
#include "game/runtime/ObjPools.h"
#include "game/runtime/PriorityQueue.h"
#include "game/runtime/VMinHeap.h"
#include "game/runtime/VRewardRecord.h"
#include "game/runtime/VSimpleObjectPool.h"
#include "game/runtime/WeakRef.h"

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

TEST_F(Containers, QueuesGiveWhatRanksFirst) {
    PriorityQueue<int> highest;
    VPriorityQueue<int> lowest;
    for (int i : {4, 1, 5, 3, 1}) {
        highest.Push(i);
        lowest.push(i);
    }
    EXPECT_TRUE(lowest.remove(5));
    EXPECT_FALSE(lowest.remove(7));
    EXPECT_EQ(lowest.toArray(), (List<int>{1, 1, 3, 4}));
    int sum = 0;
    lowest.forEach([&](int i) { sum += i + lowest.size(); });  // may ask it meanwhile
    EXPECT_EQ(sum, 25);
    for (int expected : {5, 4, 3, 1, 1}) EXPECT_EQ(highest.Pop(), expected);
    for (int expected : {1, 1, 3, 4}) EXPECT_EQ(lowest.pop(), expected);
    EXPECT_EQ(lowest.pop(), std::nullopt);
    EXPECT_THROW(highest.Pop(), Error);
}

TEST_F(Containers, PoolsGiveObjectsAgain) {
    struct Thing {
        void Reset() { log += "r"; }
        std::string log;
    };
    auto note = [](const char* what) { return loose([what](Thing& t) { t.log += what; }); };
    VObjPool<Thing> pool(note("again"), note("init"));
    Own<Thing> thing = pool.New();
    Thing* first = thing.get();
    pool.Store(std::move(thing));
    thing = pool.New();
    EXPECT_EQ(thing.get(), first);
    EXPECT_EQ(thing->log, "initragain");

    ObjPoolUniform<Thing> uniform(note("again"), note("init"));
    Thing *a = &uniform.New(), *b = &uniform.New();
    uniform.ResetAll();
    EXPECT_EQ(&uniform.New(), a);
    EXPECT_EQ(&uniform.New(), b);
    EXPECT_EQ(b->log, "initagain");

    std::string log;
    EasyPool<int> easy(
        2, [] { return 0; }, loose([&](int& i) { log += "clean" + std::to_string(i); }),
        loose([&](int& i) { log += "destroy" + std::to_string(i); }));
    for (int i : {1, 2, 3}) easy.Push(i);
    EXPECT_EQ(log, "clean1clean2clean3destroy3");
    for (int expected : {1, 2, 0}) EXPECT_EQ(easy.Pop(), expected);
}

TEST_F(Containers, ScenePoolsTakeBackOnlyTheirOwn) {
    auto parent = SceneObject::Make("idle"), sample = SceneObject::Make("star");
    VSimpleObjectPool pool(parent, sample), other(parent, sample);
    auto star = pool.GetObject(), stranger = other.GetObject();
    pool.ReturnObject(star);
    pool.ReturnObject(star);
    EXPECT_EQ(star->Parent(), parent);
    EXPECT_FALSE(star->Active());
    EXPECT_EQ(pool.GetObject(), star);
    EXPECT_TRUE(star->Active());
    EXPECT_NE(pool.GetObject(), star);
    pool.ReturnObject(stranger);
    EXPECT_FALSE(stranger);
    EXPECT_TRUE(Log::Has("star was returned to a pool it wasn't spawned from! Destroying."));
}

TEST_F(Containers, ListsComeInPages) {
    DataPager<int> pager{{0, 1, 2, 3, 4, 5, 6}, 3};
    EXPECT_EQ(pager.PageCount(), 3);
    EXPECT_EQ(pager.GetPageData(0), (List<int>{0, 1, 2}));
    EXPECT_EQ(pager.GetPageData(2), List<int>{6});
    for (int none : {-1, 3}) EXPECT_TRUE(pager.GetPageData(none).empty());
    EXPECT_EQ(DataPager<VRewardRecord>{}.PageCount(), 0);
}

TEST_F(Containers, ComparersPutNoNumberFirst) {
    double none = std::nan("");
    EXPECT_EQ(DoubleComparer::Compare(none, -1), -1);
    EXPECT_EQ(DoubleComparer::Compare(-1, none), 1);
    EXPECT_EQ(DoubleComparer::Compare(none, none), 0);
    EXPECT_FALSE(DoubleComparer::Equals(none, none));
    EXPECT_EQ(StringComparer::Compare("a", "b"), -1);
    EXPECT_EQ((KVPair<int, std::string>{1, "x"}.ToString()), "1: x");
}

TEST_F(Containers, ComparersTakeValuesOfWhichNobodyKnowsTheType) {
    const std::any none, five = 5, six = 6, text = std::string("5");
    struct Case {
        const std::any &x, &y;
        int order;
    } cases[] = {{none, five, -1}, {five, none, 1}, {none, none, 0}, {six, five, 1}, {five, five, 0}};
    for (auto& c : cases) {
        EXPECT_EQ(IntComparer::Compare(c.x, c.y), c.order);
        EXPECT_EQ(IntComparer::Equals(c.x, c.y), c.order == 0);
    }
    EXPECT_EQ(IntComparer::GetHashCode(five), IntComparer::GetHashCode(5));
    EXPECT_THROW(IntComparer::Compare(five, text), Error);
    EXPECT_EQ(DateTimeComparer::Compare(DateTime::Of(2026, 12, 27), DateTime::Of(2027, 1, 1)), -1);
}

TEST_F(Containers, WeakRefsTellWhoHoldsThem) {
    Ref<Object> object = SceneObject::Make("star");
    WeakRefEngine first, other;
    first.SetObject("dialog", object);
    other.SetObject("logic", object);
    {
        WeakRefEngine copy = first;
        EXPECT_EQ(copy.GetObject<SceneObject>()->name, "star");
        EXPECT_TRUE(copy.Equal(other));
        EXPECT_EQ(WeakRefEngine::GetRefCount(object), 3);
    }
    other.Clear();
    WeakRefEngine::DebugObjectReferents();
    EXPECT_TRUE(Log::Has(", Count: 1, Type: SceneObject, name: star"));
    EXPECT_TRUE(Log::Has("========: Ref by dialog, Count: 1"));
    EXPECT_FALSE(Log::Has("Ref by logic"));
    WeakRefEngine::ObjectReleased(object);
    EXPECT_TRUE(first.IsAlive());
    EXPECT_FALSE(first.GetObject());
}

TEST_F(Containers, APlainObjectLivesAsLongAsAWeakRefNamesIt) {
    WeakRef handle;
    handle.SetObject("dialog", Shared<MyObject>::Make());
    const int id = handle.ObjID();
    EXPECT_TRUE(handle.GetObject());
    EXPECT_FALSE(handle.Copy(handle).IsAlive());  // it is cleared first
    EXPECT_FALSE(WeakRef::GetItem(id));
}
