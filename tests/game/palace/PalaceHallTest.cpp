// The room of the demo's spring garden: from the map into it, furnished with a finger, and back.
#include "game/palace/VPalaceHelper.h"
#include "game/palace/dialogs/VMainPalaceRoomDialog.h"
#include "game/palace/logic/VPalaceLogic.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shell/popup/OfferNotice.h"
#include "tests/game/room/InARoom.h"

namespace {
constexpr int Hall = 2102, SpringGarden = 2;
constexpr int HallWall = 210201, HallWindow = 210204, HallThrone = 210205;

struct PalaceHall : InARoom {
    PalaceHall() {
        ReachLevel(45);
        AddLogic<VPalaceLogic>();
        Enter();
        LogIn();
    }
    static void LogIn() {
        VTimeUtils::SyncServerTime(static_cast<int>(Clock::Utc().Unix()));
        VGameRuntime::HasLoggedIn = true;
        Send<GameEvents::LoginFinished>();
        World::Run(2.1);
    }
    static VPalaceStarData& Stars() { return VPalaceHelper::PalaceData().StarData; }
    void EnterHall() {
        Send(PalaceEvents::EnterPalaceMain::Create(PalaceEvents::PalaceEnterReason::HOME, SpringGarden, {}, true));
        ASSERT_TRUE(WaitFor("Main_Palace_Dialog"));
        World::Run(6);
        TouchButton("OnBtnPalaceRoom", 3);
        ASSERT_EQ(Top(), VMainPalaceRoomDialog::TemplateName);
    }
    void Furnish(int groupId, int look) {
        Buy(groupId);
        TryLook(look);
        TouchButton("onConfirm", 4);
    }
};
}  // namespace

TEST_F(PalaceHall, IsFurnishedWithStarsAndStaysSo) {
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
    EXPECT_EQ(Group(HallWall)->selectShowId(), 2);
    EnterHall();
    EXPECT_EQ(View()->RoomData()->decoratedFurnitureGroups().Count(), 2);
}

TEST_F(PalaceHall, LeadsToTheMapWhenStarsAreShort) {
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

TEST_F(PalaceHall, WhenItIsFullItShines) {
    auto room = Houses().getUnlockedRoom(Hall);
    ASSERT_TRUE(room);
    while (!room->allDecorated()) {
        room->tryUnlockFurnitureGroup(true);
        for (auto& group : room->furnitureGroups())
            if (group->unlocked()) {
                group->decorate();
                group->decorateWith(1 + group->id() % 3, false);
            }
    }
    EnterHall();
    LookAtTop("hall_full");
}
