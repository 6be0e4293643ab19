#include <latch>
#include <thread>

#include "engine/host/Input.h"
#include "engine/io/Files.h"
#include "engine/view/Painters.h"
#include "game/match3/game/VEraseRuntimeData.h"
#include "game/match3/model/VEraseMapData.h"
#include "game/platform/VelSocialWrapper.h"
#include "game/playerdata/VM3UserData.h"
#include "game/room/dialogs/VMainRoomPhotoDialog.h"
#include "game/runtime/VTimeUtils.h"
#include "game/social/sharing/VShareData.h"
#include "game/social/sharing/VShareLogic.h"
#include "game/social/sharing/VShareLogic2.h"
#include "game/start/VGameLogic.h"
#include "game/ui/VMainWaitingDialog.h"
#include "tests/RealGame.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/game/room/InARoom.h"

struct Sharing : InARoom {
    Sharing() {
        AddLogic<VShareLogic>();
        AddLogic<VShareLogic2>();
        VelSocial::VelSocialWrapper::Init(true);
        ReachLevel(45);
        EnterWith(6);
        VEventManager::Instance()->Listen<GameEvents::ShareCompleted>(
            [this](auto& e) { told += Format("{0} {1};", e.id, e.success); });
        VEventManager::Instance()->Listen<GameEvents::ShareDialogClose>(
            [this](auto& e) { told += Format("closed {0};", e.shareId); });
    }
    std::string Told() { return std::exchange(told, ""); }
    Shared<Texture> Picture() const { return Texture::Decode(Files::Read(pictureFile).value_or("")); }
    void ForgetPicture() const { Files::Delete(pictureFile); }
    const std::string pictureFile = dataFolder + "/share.jpg";
    std::string told;
};

TEST_F(Sharing, APlayerSendsThePictureOrThinksBetterOfIt) {
    auto shared = [this] { told += "paid;"; };
    Device().Called("customEvent");  // forgets what came before
    Send(GameEvents::ShareNormal::Create("settings", {}, loose(shared)));
    ASSERT_TRUE(WaitFor("Main_Share_Dialog"));
    EXPECT_EQ(Device().Called("customEvent"), "customEvent(gt_share_click, lev=45&share_type=settings)")
        << "the publisher hears of the tap, not of the player";
    World::Run(0.5);
    LookAtTop("share_dialog");
    TouchButton("OnClose");
    EXPECT_EQ(Told(), "closed settings;");
    EXPECT_FALSE(Picture());

    for (auto [button, outcome] : {std::pair{"OnCancel", "settings False;"}, {"OnSend", "settings True;"}}) {
        ForgetPicture();
        Send(GameEvents::ShareNormal::Create("settings", {}, loose(shared)));
        ASSERT_TRUE(WaitFor("Main_Share_Dialog"));
        World::Run(0.5);
        TouchButton("OnShareAnywhere");
        EXPECT_EQ(Told(), "paid;closed settings;");
        ASSERT_TRUE(Picture());
        EXPECT_EQ(Picture()->width, VShareLogic::IMAGE_WIDTH);
        Shot("share_sheet");
        TouchButton(button);
        EXPECT_EQ(Told(), outcome);
    }
}

TEST_F(Sharing, TheBackKeyLeavesThePhonesSheetAndNothingBelowIt) {
    AddLogic<VGameLogic>();
    Send(GameEvents::ShareNormal::Create("settings", {}, {}));
    ASSERT_TRUE(WaitFor("Main_Share_Dialog"));
    World::Run(0.5);
    TouchButton("OnShareAnywhere");
    Told();
    const std::string below = VUIManager::DumpUIStack();
    Input::PressBack();
    World::Run(0.5);
    EXPECT_EQ(Told(), "settings False;");
    EXPECT_EQ(VUIManager::DumpUIStack(), below);
}

TEST_F(Sharing, EachOccasionHasAPicture) {
    for (auto row : VTableManager::GetShare().entries) {
        if (VShareLogic::IsPhoto(row->Id)) continue;
        ForgetPicture();
        Send(GameEvents::ShareNormal::Create(row->Id, {"TID_UI_ANNUAL_REVIEW_TITLE", "TID_SHARE_HOME", "", "x"}));
        ASSERT_TRUE(WaitFor("Main_Share_Dialog")) << row->Id;
        World::Run(0.5);
        LookAtTop("share_" + row->Id);
        TouchButton("OnShareQQ");
        EXPECT_TRUE(Picture()) << row->Id;
        TouchButton("OnSend");
        if (VShareLogic::StaysOpenAfterSharing(row->Id)) TouchButton("OnClose");
    }
}

TEST_F(Sharing, InOtherStoresOnlyTheDevicesOwnSheetIsOffered) {
    Device().channel = "HuaWei";
    Send(GameEvents::ShareInviteNewer::Create({}));
    ASSERT_TRUE(WaitFor("Main_Share_Qudao_Dialog"));
    World::Run(0.5);
    LookAtTop("share_other_store");
    TouchButton("OnShareAnywhere");
    EXPECT_TRUE(Picture());
    TouchButton("OnSend");
    VUIManager::PushDialog<VGameDialogBase>("Main_Settings_Dialog");
    World::Run(1);
    EXPECT_FALSE(IsShown("分享我的家")) << "nothing would come of it";
}

TEST_F(Sharing, APhotoOfTheRoomGoesOutAsItWasSeen) {
    TouchButton("OnEnterDecortaionModel", 1.5);
    TouchButton("OnEnterPhotoMode", 2.5);
    ASSERT_EQ(Top(), "Main_Room_Photo_Dialog");
    LookAtTop("share_photo");
    World::Run(1);
    TouchButton("OnShareButton");
    ASSERT_TRUE(Picture());
    Shot("share_photo_sheet");
    TouchButton("OnSend");
    EXPECT_EQ(Told(), "room_photo_share True;");
}

TEST_F(Sharing, APhotoOfTheAlbumIsShownWhole) {
    auto photo = VTableManager::GetPhotoByID("lake");
    VUIManager::PushDialog<VMainRoomPhotoDialog>("Main_Room_Photo_Dialog")
        ->InitForStoryPhotoShare(true, photo->Resource, photo->Id);
    World::Run(2);
    LookAtTop("share_story_photo");
    TouchButton("OnShareButton");
    ASSERT_TRUE(Picture());
    Shot("share_story_photo_sheet");
    TouchButton("OnSend");
    EXPECT_EQ(Told(), "album_photo_share True;");
}

namespace {
// As long as this lives, the painters have all hands full, as after a level.
struct BusyPainters {
    BusyPainters() {
        Painters::Start();
        _work = Painting<int>::Order(Painters::OfPicturesAhead, [this] {
            _over.wait();
            return 0;
        });
    }
    ~BusyPainters() {
        _over.count_down();
        while (Painters::AreBusy()) std::this_thread::yield();
    }
    std::latch _over{1};
    Shared<Painting<int>> _work;
};
}  // namespace

// The sheet comes when the picture is painted. Who sees nothing until then presses again.
TEST_F(Sharing, WhoIsQuickerThanThePaintersSeesThatHeWaits) {
    auto sheetComes = [] {
        for (int frame = 0; frame < 2000 && !IsShown("发送"); ++frame) {
            World::Frame(0.001);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return IsShown("发送");
    };
    {
        BusyPainters busy;
        Send(GameEvents::ShareCaptureImage::Create("p.jpg", {}, false, 1920, 1080));
        World::Frame();
        Send(GameEvents::SharePhoto::Create("room_photo_share", ""));
        EXPECT_EQ(VMainWaitingDialog::waitingDepth, 1);
    }
    ASSERT_TRUE(sheetComes()) << "the photo";
    EXPECT_EQ(VMainWaitingDialog::waitingDepth, 0);
    TapOn("发送");
    Send(GameEvents::ShareNormal::Create("settings"));
    World::Run(1);
    {
        BusyPainters busy;
        TapOn("QQ");
        World::Frame();
        EXPECT_EQ(VMainWaitingDialog::waitingDepth, 1);
    }
    ASSERT_TRUE(sheetComes()) << "the picture of the home";
    Painters::Stop();
    TapOn("发送");
    World::Run(1);
}

namespace {
struct WonLevel {
    int wins, failures, movesLeft, gems;
};
struct WonLevels : Sharing {
    // The occasion to share it; empty when there is none.
    std::string OfferedFor(const WonLevel& level) {
        user->m3UserData->ClearComboWin();
        for (int i = 0; i < level.wins; ++i) user->m3UserData->IncreaseWinCount();
        auto play = Shared<VMatch3::VEraseRuntimeData>::Make(Shared<VMatch3::VEraseMapData>::Make());
        play->successMoveLeft = level.movesLeft;
        play->gemCost = level.gems;
        Send(GameEvents::ShareTryM3Win::Create(play, level.failures));
        World::Run(1);
        if (Top() == "Main_Share_Dialog") TouchButton("OnClose");
        return Replace(Replace(Told(), "closed ", ""), ";", "");
    }
};
}  // namespace

TEST_F(WonLevels, OnlyRareResultsAreOffered) {
    const std::pair<WonLevel, const char*> cases[] = {{{1, 0, 5, 0}, ""},
                                                      {{5, 0, 5, 0}, "m3_win_constant"},
                                                      {{5, 0, 5, 0}, ""},  // once in a while
                                                      {{7, 0, 5, 0}, ""},
                                                      {{1, 3, 5, 0}, "m3_win_challenge_times"},
                                                      {{1, 3, 0, 0}, "m3_win_challenge_times"},
                                                      {{1, 0, 0, 0}, "m3_win_few_steps"},
                                                      {{1, 0, 5, 100}, "m3_win_cost_gems"}};
    for (auto& [level, occasion] : cases) EXPECT_EQ(OfferedFor(level), occasion);
}

TEST_F(WonLevels, AStreakIsOfferedAlsoWhenTheDateWasWrongAtTheLastOne) {
    user->shareData->lastWinShareTime = PhoneTime::Now() + 30 * VTimeUtils::One_Day_Second;
    EXPECT_EQ(OfferedFor({5, 0, 5, 0}), "m3_win_constant");
}

TEST_F(Sharing, NewFurnitureIsToldOf) {
    Put(VTableManager::GetShare(), {{{"ID_ID", "get_group_furniture_1"},
                                     {"ID_PARAM", "112"},
                                     {"ID_RES_BUNDLE", "1"},
                                     {"ID_IMAGE", "scene_3"},
                                     {"ID_FR_RES", "sofa"}}});
    Buy(Rug);
    World::Run(3);
    EXPECT_EQ(Top(), "Main_Dialog") << "he first chooses a look";
    TouchButton("onConfirm", 1);
    EXPECT_NE(Top(), "Main_Share_Dialog") << "and sees it";
    ASSERT_TRUE(WaitFor("Main_Share_Dialog"));
    LookAtTop("share_rug");
    TouchButton("OnClose", 5);
    EXPECT_EQ(Top(), "Main_Dialog") << "once";
}

struct SharedWins : RealGame {};

TEST_F(SharedWins, TheLastMoveWinsALevelAndIsToldOf) {
    Start();
    PassTheOpening();
    World::Run(3);
    ReachLevel(40);
    HearOfFeatures();
    Send(GameEvents::EraseDirectlyStart::Create(40));
    ASSERT_TRUE(RunUntil(LiveLevel::IsPlayable)) << VUIManager::DumpUIStack();
    LiveLevel::Play().CostMoveOrTime(LiveLevel::Play().moveLeft - 1);
    LiveLevel::ReachGoal();
    ASSERT_TRUE(LiveLevel::WaitFor("Main_Share_Dialog")) << VUIManager::DumpUIStack();
    World::Run(1);
    Shot("share_last_move");
    LiveLevel::Tap("OnShareAnywhere");
    World::Run(1);
    EXPECT_TRUE(Files::Exists(dataFolder + "/share.jpg"));
    TapOn("发送");
    World::Run(0.5);
    LiveLevel::Tap("OnClose");
    World::Run(1);
    LiveLevel::Tap("OnContinue");
    EXPECT_TRUE(RunUntil([] { return !LiveLevel::Controller() && IsOpen("Main_Dialog"); }))
        << VUIManager::DumpUIStack();
    World::Run(3);
    EXPECT_EQ(Player().GetLevel(), 41);
}
