// Rooms of the palace, with the demo's living room in the part of one.
#include "engine/view/Painters.h"
#include "game/palace/logic/VPalaceLogic.h"
#include "game/palace/logic/VPalaceMapLogic.h"
#include "game/palace/logic/VPalaceRoomsLogic.h"
#include "game/ui/ProtectScreen.h"
#include "game/ui/VUIManager.h"
#include "tests/game/palace/Season.h"
#include "tests/game/room/InARoom.h"

using State = VPalaceTimeState;

namespace {
constexpr int PalaceRoom = 1, HomeRoom = 2;

// Turns the demo's room 1 into a room of the palace and leaves room 2 as the home, where the
// player starts. Visit() goes to the palace room by message and waits for its callback; the tests
// then buy, decorate or restart there and compare stars, gems and keys. Callbacks write into
// heard, and Heard() hands the text over and empties it.
struct InAPalaceRoom : InARoom {
    InAPalaceRoom() {
        Put(VTableManager::GetRoom(), {{{"ID_ID", "1"}, {"ID_TYPE", "palace"}}});
        Put(VTableManager::GetHouse(), {{{"ID_ID", "1"}, {"ID_HOUSE_TYPE", "palace"}}});
        // The sofa, the plant and the rug cost 5 each, which the test of the prices reckons with.
        for (const char* group : {"101", "102", "112"})
            Put(VTableManager::GetFurnitureGroup(), {{{"ID_ID", group}, {"ID_PRICE_NUM", "5"}}});
        season.emplace(State::Running, Cells{{"ID_COLLECTION_OTA_BUNDLE", "collection"}}, Cells{{"ID_HOUSE_ID", "1"}});
        AddLogic<VPalaceLogic>();
        AddLogic<VPalaceMapLogic>();
        AddLogic<VPalaceRoomsLogic>();
        GiveRooms({{PalaceRoom, {{Sofa}, {Plant}, {Rug}}}, {HomeRoom}});
        // The home has to be the current room before Enter(), as it is the one a restart is
        // expected to lead back to.
        Houses().setCurrentRoom(VTableManager::GetRoomByID(HomeRoom));
        Enter();
    }
    void Visit() {
        Send(PalaceEvents::ShowPalaceRoom::Create(PalaceRoom, true, loose([this] { heard += "shown"; })));
        World::Run(2);
        // Also clears the text, so what a test hears later does not begin with this visit.
        ASSERT_EQ(Heard(), "shown");
        ASSERT_EQ(View()->RoomData(), Houses().getUnlockedRoom(PalaceRoom));
    }
    static constexpr int StarsOfALook = 3;
    // Whoever chooses the first look of this furniture gets a chest with these stars.
    static void PutStarsOnFirstLookOf(int groupId) {
        // The chest hangs on the look and not on the group: the first look's row names reward 77,
        // and chest 77 holds three of item 402. The texts are kept in variables because the cells
        // just point into them.
        const std::string look = std::to_string(VTableManager::GetFurnitureGroupByID(groupId)->SelectShow[0]);
        const std::string stars = std::to_string(StarsOfALook);
        Put(VTableManager::GetFurniture(), {{{"ID_ID", look.c_str()}, {"ID_IS_PALACE", "1"}, {"ID_REWARD", "77"}}});
        Put(VTableManager::GetChest(), {{{"ID_ID", "77"}, {"ID_ITEM_ID_1", "402"}, {"ID_NUM_1", stars.c_str()}}});
    }
    // A side line has come out on the map and wants keys; they lie on furniture that stands.
    void PutKeysIntoTheHome() {
        auto& progress = Season::Record().ProgressData;
        // The side line hangs on level 2, so two wins bring it out, and erasing its flag puts it
        // in wait for keys. Furniture has to stand before Enter(), since the keys are laid on
        // decorated pieces.
        for (int level = 1; level <= 2; ++level) progress.PassedMainLevel(Season::Chapter);
        progress.EraseNewestFlags(Season::Chapter, {1, 2, 1, -1});
        Furnish(Room(), 3);
        Enter();
    }
    // Optional because it has to be built after the tables above have been changed; a plain member
    // would be ready before the constructor's body runs.
    std::optional<Season> season;
};

// The same room with painters running, so that the work of showing it spreads over frames. They
// are stopped before the rest of the fixture is taken down.
struct PalaceRoomInAWindow : InAPalaceRoom {
    PalaceRoomInAWindow() { Painters::Start(); }
    ~PalaceRoomInAWindow() override { Painters::Stop(); }
};
}  // namespace

TEST_F(PalaceRoomInAWindow, TakesNoTouchUntilItStands) {
    for (int visit = 0; visit < 2; ++visit) {  // the second one comes in the middle of the first
        Send(PalaceEvents::ShowPalaceRoom::Create(PalaceRoom, true, loose([this] { heard += "shown "; })));
        World::Frame();
        World::Frame();
    }
    int framesBefore = 0;
    // Reads heard directly, because Heard() would empty it. As long as the screen is protected,
    // both visits must not have been answered yet; ten frames are the limit so that a screen that
    // stays locked ends the loop.
    for (; IsScreenProtected() && framesBefore < 10; ++framesBefore) {
        EXPECT_NE(heard, "shown shown ");
        World::Frame();
    }
    // If the screen had never been protected the loop would have checked nothing.
    EXPECT_GT(framesBefore, 0);
    World::Run(1);
    EXPECT_EQ(Heard(), "shown shown ");
    EXPECT_FALSE(IsScreenProtected());
    EXPECT_EQ(View()->RoomData(), Houses().getUnlockedRoom(PalaceRoom));
}

TEST_F(InAPalaceRoom, ALevelLeadsBackToItAndARestartToTheHomeThatHeCameFrom) {
    Visit();
    std::string order;
    Send(GameEvents::GameToHome::Create(false, false, loose([&] { order += "covered "; }),
                                        loose([&] { order += "finished"; })));
    World::Run(2);
    EXPECT_EQ(order, "covered finished") << "a level that ends there waits for both";
    EXPECT_EQ(View()->RoomData()->id(), PalaceRoom);
    Restart();
    // He was last in the palace room, but the home is what counts as his current room. The palace
    // room stays unlocked all the same.
    EXPECT_EQ(ShownRoomId(), HomeRoom);
    EXPECT_TRUE(Houses().getUnlockedRoom(PalaceRoom));
}

TEST_F(InAPalaceRoom, ItsFurnitureCostsStarsAndAfterTheSeasonGemsForThoseThatLack) {
    // The cases build on each other, so their order matters. At a price of 5, 3 stars buy nothing
    // and 6 leave 1, and a sofa that is already his costs nothing more. After the season a missing
    // star costs 2.5 gems: the plant lacks 2, which makes 5 gems, and the rug lacks 5, which makes
    // 12.5, cut to 12.
    struct {
        int group;
        State state;
        int stars, starsLeft, gems;
        bool isHis;
    } cases[] = {{Sofa, State::Running, 3, 3, 0, false},
                 {Sofa, State::Running, 6, 1, 0, true},
                 {Sofa, State::Running, 6, 6, 0, true},  // it was before
                 {Plant, State::Expired, 3, 0, 5, true},
                 {Rug, State::Expired, 0, 0, 12, true}};
    Send(GameEvents::UserAddItem::Create(VItemType::GEM, 50, "test"));
    Visit();
    Hear<GameEvents::VGH_ProtectMainDialogFromInterrupting>([](auto& e) { return e.protecting ? "locked" : "free"; });
    auto& stars = Season::Record().StarData;
    for (auto& c : cases) {
        SCOPED_TRACE(Format("group {0} {1} with {2} stars", c.group, NameOf(c.state), c.stars));
        Season::Is(c.state);
        // Sets the stars to the number of the case; the difference may be negative, as from 6 down
        // to 3 for the plant.
        stars.IncreaseStar(c.stars - stars.StarNum());
        const int64_t gems = user->GetGems();
        Heard();
        Send(PalaceEvents::TryBuyPalaceFurnitureGroup::Create(true, View()->GetFurnitureGroupView(c.group)));
        World::Run(4);
        EXPECT_EQ(stars.StarNum(), c.starsLeft);
        EXPECT_EQ(gems - user->GetGems(), c.gems);
        EXPECT_EQ(Group(c.group)->decorated(), c.isHis);
        // The main dialog is locked and freed again in each case, also when nothing is bought.
        EXPECT_EQ(Heard(), "locked; free");
    }
}

TEST_F(InAPalaceRoom, ALookCanComeWithAChestOnce) {
    Visit();
    auto group = Group(Plant);
    group->decorate();
    group->decorateWith(1, false);
    // The look is chosen before it has a chest, so the stars counted below come from the messages
    // and not from decorating.
    PutStarsOnFirstLookOf(Plant);
    auto close = [&] {
        Send(PalaceEvents::TryPalaceFurReceiveCollectionChestReward::Create(0.5f, group.get(),
                                                                            loose([this] { heard += "closed"; })));
    };
    // Sent twice in a row, yet the chest gives its 3 stars once. The second call finds nothing to
    // give and is answered straight away, while the answer to the first waits until its dialog is
    // closed.
    close();
    close();
    World::Run(2);
    EXPECT_EQ(Season::Record().StarData.StarNum(), StarsOfALook);
    EXPECT_EQ(Heard(), "closed") << "for the first the home waits until he has seen it";
    VUIManager::GetTop()->OnClose();
    World::Run(2);
    EXPECT_EQ(Heard(), "closed");
    close();
    EXPECT_EQ(Heard(), "closed");
    EXPECT_EQ(Season::Record().StarData.StarNum(), StarsOfALook);
}

TEST_F(InAPalaceRoom, AFirstLookShowsTheProgressAndThenGivesItsChest) {
    Visit();
    Season::Record().StarData.IncreaseStar(20);
    PutStarsOnFirstLookOf(Sofa);
    Buy(Sofa);
    TouchButton("onConfirm");
    ASSERT_TRUE(WaitFor("Main_Furnitrue_Rate_Reward_Dialog", 5));
    Shot("palace_progress");
    // Read after the purchase and while the progress is still shown, so the price is already off
    // and just the chest's 3 stars can be added.
    const int stars = Season::Record().StarData.StarNum();
    World::Run(5);
    EXPECT_EQ(Season::Record().StarData.StarNum(), stars + StarsOfALook) << Top();
}

TEST_F(InAPalaceRoom, KeysLieInTheNewestRoomOfTheHome) {
    VPalaceData& palace = Season::Record();
    PutKeysIntoTheHome();
    EXPECT_EQ(palace.KeyData.RoomRemainKeyNum(), 2) << "as many as the side line wants";
    // Goes over a copy, because taking the keys from a piece changes the collection that is being
    // read.
    for (int group : List<int>(palace.KeyData.KeyBindFurnitures())) {
        EXPECT_TRUE(Group(group)->decorated());
        palace.KeyData.RemoveFurnitureByID(group);
        palace.KeyData.RefreshRoomRemainKeyNum(1);
    }
    Enter();
    EXPECT_EQ(palace.KeyData.RoomRemainKeyNum(), 0) << "the next ones take a while";
}

// Runs twice: once as it is, and once with a piece of the next room already his before that room
// is unlocked.
struct KeysOfTheRoomBefore : InAPalaceRoom, testing::WithParamInterface<bool> {};
INSTANTIATE_TEST_SUITE_P(WithAndWithoutAPieceOfAPack, KeysOfTheRoomBefore, testing::Bool());

TEST_P(KeysOfTheRoomBefore, AreHisInTheNextOne) {
    constexpr int nextRoom = 3, itsFence = 301;
    VPalaceData& palace = Season::Record();
    PutKeysIntoTheHome();
    ASSERT_EQ(palace.KeyData.RoomRemainKeyNum(), 2);
    if (GetParam()) Houses().obtainFurnitureGroup(VTableManager::GetFurnitureGroupByID(itsFence));
    Houses().forceUnlockRoom(nextRoom, false, false);
    Houses().setCurrentRoom(VTableManager::GetRoomByID(nextRoom));
    Enter();
    // The two keys still lay in the room that he has left. They are credited to him instead of
    // being lost, and none remain to be found in the new room.
    EXPECT_EQ(palace.KeyData.KeyNum(), 2) << "nothing leads back to them";
    EXPECT_EQ(palace.KeyData.RoomRemainKeyNum(), 0);
}
