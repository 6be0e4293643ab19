// The room of the demo's spring garden: from the map into it, furnished with a finger, and back.
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceHelper.h"
#include "game/palace/collection/VMainPalaceCollectionDialog.h"
#include "game/palace/dialogs/VMainPalaceRoomDialog.h"
#include "game/palace/logic/VPalaceLogic.h"
#include "game/palace/logic/VPalaceMapLogic.h"
#include "game/palace/logic/VPalaceRoomsLogic.h"
#include "game/palace/map/MainPalaceDialog.h"
#include "game/shell/popup/OfferNotice.h"
#include "game/ui/prompt/VFlyResIcon.h"
#include "tests/Finger.h"
#include "tests/game/palace/Season.h"
#include "tests/game/room/InARoom.h"

namespace {
// Ids of furniture groups are the room's id times 100 plus a place in it: 2102 * 100 + 1 is
// HallWall. The test of the looks builds its id the same way, 210205 for the throne here and
// 210105 for the sofa of room 2101.
constexpr int Hall = 2102, SpringGarden = 2;
constexpr int HallWall = 210201, HallWindow = 210204;
constexpr int Throne = 5;  // in its place the other room has a sofa

// Brings a player of level 45 into the game with the logics of the palace, its map and its rooms,
// and from there drives the real dialogs. The usual path is EnterMap(), the room button, then
// touches on the icons in the hall, with Stars() read before and after to see what was paid. Tests
// that restart the game have to call LogIn() again themselves.
struct PalaceHall : InARoom {
    PalaceHall() {
        ReachLevel(45);
        AddLogic<VPalaceLogic>();
        AddLogic<VPalaceMapLogic>();
        AddLogic<VPalaceRoomsLogic>();
        Enter();
        LogIn();
    }
    // Separate from the constructor because a Restart() needs it too: both tests that restart call
    // this before they look at the palace again.
    static void LogIn() {
        Season::LogIn();
        World::Run(2.1);
    }
    static VPalaceStarData& Stars() { return VPalaceHelper::PalaceData().StarData; }
    // An ASSERT that fails in a helper leaves the helper and not the test, so the test goes on and
    // later checks fail as well; the first failure is the one to read. This holds for EnterHall()
    // and OpenLooksOf() too.
    static void EnterMap(int chapterId) {
        Send(PalaceEvents::EnterPalaceMain::Create(PalaceEvents::PalaceEnterReason::HOME, chapterId));
        ASSERT_TRUE(WaitFor("Main_Palace_Dialog"));
        World::Run(6);
    }
    // Goes by way of the map on each call, also when the hall is already open. The test of the
    // looks counts on that to see the room again after its data has changed.
    void EnterHall(int chapterId = SpringGarden) {
        EnterMap(chapterId);
        TouchButton("OnBtnPalaceRoom", 3);
        ASSERT_EQ(Top(), VMainPalaceRoomDialog::TemplateName);
    }
    // Clicks the group's view directly, without a finger. If the room has no group of this id
    // nothing is clicked, and the check for Looks() reports it. A short thenWait lets a test see
    // the moment at which the looks open.
    static void OpenLooksOf(int groupId, double thenWait = 1) {
        for (auto& group : View()->GetFurnitureList())
            if (group->groupEntry()->Id == groupId) group->OnClickButton();
        World::Run(thenWait);
        ASSERT_TRUE(Looks());
    }
    // The short form of what the first test does by hand: buy the group, try a look, confirm it.
    // The stars have to be there beforehand; the wall costs 1 and the window 2.
    void Furnish(int groupId, int look) {
        Buy(groupId);
        TryLook(look);
        TouchButton("onConfirm", 4);
    }
};
}  // namespace

TEST_F(PalaceHall, IsFurnishedWithStarsAndStaysSo) {
    // Four stars pay for both pieces: 4 - 1 for the wall leaves 3, and 3 - 2 for the window leaves
    // 1.
    Stars().IncreaseStar(4);
    EnterHall();
    LookAtTop("hall_new");
    EXPECT_EQ(VPalaceHelper::GetMainPalaceRoomChapterId(), SpringGarden);
    EXPECT_TRUE(IsHomeCalm()) << "notices may come here too";
    Touch(IconOf(HallWall));
    LookAtTop("hall_buy");
    TouchButton("onBuy", 3);
    LookAtTop("hall_looks");
    TryLook(2);
    TouchButton("onConfirm", 4);
    EXPECT_TRUE(Group(HallWall)->decorated());
    EXPECT_EQ(Stars().StarNum(), 3);
    Furnish(HallWindow, 1);
    EXPECT_EQ(Stars().StarNum(), 1);
    LookAtTop("hall_begun");
    TouchButton("OnBtnGoBackToPalaceMap", 8);
    EXPECT_EQ(Top(), "Main_Palace_Dialog");
    Restart();
    LogIn();
    EXPECT_EQ(ShownRoomId(), 1) << "he starts in his own home";
    // Look 2 was confirmed before the restart, so this value has gone through saving and loading.
    EXPECT_EQ(Group(HallWall)->selectShowId(), 2);
    EnterHall();
    EXPECT_EQ(View()->RoomData()->decoratedFurnitureGroups().Count(), 2);
}

TEST_F(PalaceHall, RewardsOnTheirWayHaveLandedWhenItsLooksOpen) {
    Stars().IncreaseStar(1);
    EnterHall();
    Furnish(HallWall, 1);
    Send(GameEvents::UserAddItemWithAnim::Create(VItemType::GEM, 5, "chest"));
    // A tenth of a second is enough for the icons to appear and too short for them to arrive. The
    // ASSERT below makes sure that they are in flight; without it the last check would also pass
    // if nothing had ever flown.
    World::Run(0.1);
    ASSERT_FALSE(World::FindAll<VFlyResIcon>().empty());
    // Waits just 0.1 seconds, since during the usual full second the icons could land by
    // themselves and the test would prove nothing about the looks.
    OpenLooksOf(HallWall, 0.1);
    EXPECT_TRUE(World::FindAll<VFlyResIcon>().empty());
}

TEST_F(PalaceHall, StandsInTheListOfRooms) {
    EnterHall();
    TouchButton("OnBtnHomeList", 2);
    LookAtTop("hall_list");
    EXPECT_TRUE(IsShown("花园大厅")) << VUIManager::DumpUIStack();
    // The room that is chosen from the list is the one he stands in, so entering has to end in the
    // same dialog.
    TouchButton("OnClickEnter", 3);
    EXPECT_EQ(Top(), VMainPalaceRoomDialog::TemplateName) << "he is there";
}

TEST_F(PalaceHall, LeadsToTheMapWhenStarsAreShort) {
    // No stars are given in this test, so even the wall's price of one star is too high and the
    // purchase turns into the dialog about getting stars.
    EnterHall();
    Touch(IconOf(HallWall));
    TouchButton("onBuy", 3);
    ASSERT_EQ(Top(), "Main_Palace_Get_Star_Dialog");
    LookAtTop("hall_no_stars");
    TouchButton("OnBtnPlay", 8);
    EXPECT_EQ(Top(), "Main_Palace_Dialog");
    TouchButton("OnBtnPalaceRoom", 3);
    TapOn(World::Find<VMainPalaceRoomDialog>()->object->FindBelow("uiPalaceStar"));
    World::Run(1);
    EXPECT_EQ(Top(), "Main_Palace_Star_Help_Dialog");
    LookAtTop("hall_star_help");
}

TEST_F(PalaceHall, AndTheOtherChaptersRoomShowEachLookThatIsChosen) {
    for (auto [roomId, chapterId] : {std::pair{2101, 1}, {Hall, SpringGarden}}) {
        auto room = Houses().getUnlockedRoom(roomId);
        ASSERT_TRUE(room);
        // Works on the room's data without buying. Each round unlocks what can be unlocked by then
        // and decorates it, which may let further groups unlock in the next round; the loop relies
        // on each group getting its turn at some point.
        while (!room->allDecorated()) {
            room->tryUnlockFurnitureGroup(true);
            for (auto& group : room->furnitureGroups())
                if (group->unlocked()) {
                    group->decorate();
                    // Spreads looks 1 to 3 over the room so that neighbours differ: 210201 leaves
                    // 0 when divided by 3 and gets look 1, 210202 gets look 2, 210203 gets look 3.
                    group->decorateWith(1 + group->id() % 3, false);
                }
        }
        EnterHall(chapterId);
        LookAtTop(Format("hall_full_{0}", roomId));
        OpenLooksOf(roomId * 100 + Throne);
        LookAtTop(Format("hall_four_looks_{0}", roomId));
        for (int look = 1; look <= 3; ++look) {
            // The data is changed first and the hall entered afterwards, so the art compared below
            // is what the room shows on entry.
            for (auto& group : room->furnitureGroups()) group->decorateWith(look, false);
            EnterHall(chapterId);
            Shot(Format("hall_{0}_look_{1}", roomId, look));
            for (auto& group : room->furnitureGroups())
                EXPECT_EQ(View()->GetFurnitureGroupView(group->id())->ShownArt(),
                          VTableManager::GetFurnitureByID(group->entry()->SelectShow[look - 1])->ArtRes);
        }
    }
}

TEST_F(PalaceHall, AfterTheSeasonGemsMakeUpForStars) {
    Stars().IncreaseStar(1);
    // Has to be called again before each step that depends on the season being over.
    auto endSeason = [] {  // by its dates it goes on, so each second it would open again
        VPalaceHelper::PalaceData().ChangePalaceTime(VPalaceHelper::CurPalaceId(), VPalaceTimeState::Expired);
    };
    endSeason();
    Send(PalaceEvents::ShowPalaceRoom::Create(Hall, false, {}));
    World::Run(3);
    ASSERT_EQ(Top(), "Main_Dialog");
    // Set directly in the data, so the wall costs nothing and the single star is left for the
    // window.
    Group(HallWall)->decorate();
    Group(HallWall)->decorateWith(1, true);
    World::Run(1);
    const int64_t gems = user->GetGems();
    Touch(IconOf(HallWindow), 0.3);
    // The purchase was opened with the price in stars, and the season ends before he confirms. The
    // first press may therefore take nothing and just shows the new price; the second press pays
    // it.
    endSeason();
    TouchButton("onBuy", 0.3);
    Shot("hall_after_season");
    EXPECT_EQ(user->GetGems(), gems) << "he was shown a price in stars";
    EXPECT_TRUE(IsShown("2")) << "2.5 gems for the star that he lacks";
    endSeason();
    TouchButton("onBuy", 3);
    // The window costs two stars and he has one. The missing star is worth 2.5 gems, which is cut
    // to 2, and the star he had is spent as well.
    EXPECT_EQ(gems - user->GetGems(), 2);
    EXPECT_EQ(Stars().StarNum(), 0);
}

TEST_F(PalaceHall, WhoeverIsKilledThereLosesNothing) {
    // Puts what he could lose into one text, so that a failure shows at once which number differs.
    // The palace's data is fetched on each call and not kept across a Restart().
    auto state = [this] {
        const VPalaceData& palace = VPalaceHelper::PalaceData();
        return Format("{0} coins, {1} stars, {2} tickets, {3} pieces, {4} owned, passed {5}", user->GetCoins(),
                      palace.StarData.StarNum(), palace.TicketData.TicketNum(),
                      palace.CollectionData.OwnerCollectionCountByChapter(SpringGarden),
                      Houses().getUnlockedRoom(Hall)->decoratedFurnitureGroups().Count(),
                      VPalaceHelper::CalcPassedLevelCount(SpringGarden, {}, false));
    };
    Stars().IncreaseStar(6);
    // The steps run in this order on one player, each on top of what the earlier ones left behind.
    // They end after about 0.1 seconds, while rewards may still be on their way.
    const std::pair<const char*, Function<void()>> steps[] = {
        {"the levels of a section",
         [] {
             for (int level = 1; level <= 5; ++level) VPalaceHelper::Progress().PassedMainLevel(SpringGarden);
         }},
        {"its chest",
         [] {
             EnterMap(SpringGarden);
             auto map = VUIManager::GetTop().as<MainPalaceDialog>();
             Finger::Tap(map->NodeAt({1, -1, -1, 1})->object->WorldPosition());
             World::Run(0.1);
         }},
        {"furniture that is bought",
         [this] {
             EnterHall();
             Touch(IconOf(HallWall));
             TouchButton("onBuy", 0.1);
         }},
        {"a piece's chest", [] {
             VMainPalaceCollectionDialog::Open(VPalaceHelper::CurPalaceId(), SpringGarden);
             World::Run(1);
             TapOn(World::Find<VMainPalaceCollectionDialog>()->object->FindBelow("collectionChestItem"));
             World::Run(0.1);
         }}};
    for (auto& [name, step] : steps) {
        SCOPED_TRACE(name);
        const std::string before = state();
        step();
        World::Run(0.1);
        const std::string after = state();
        // Proves that the step has changed something already. If it had not, the comparison after
        // the restart would pass without saying anything.
        EXPECT_NE(before, after);
        Restart();
        LogIn();
        EXPECT_EQ(state(), after);
    }
}
