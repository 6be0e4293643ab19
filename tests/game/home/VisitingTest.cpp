#include "engine/data/Json.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/room/VFurnitureGroupView.h"
#include "game/social/friends/VSocialFriendInfo.h"
#include "game/story/VStoryLogic.h"
#include "game/ui/VMainWaitingDialog.h"
#include "tests/ScriptedTransport.h"
#include "tests/game/activities/pet/GivePet.h"
#include "tests/game/home/AtHome.h"
#include "tests/game/story/Telling.h"

using namespace GameEvents;

namespace {
struct Visiting : AtHome {
    Visiting() {
        GivePet();
        ann->Uid = "ann";
        WebTransport::Use(Own<WebTransport>(server));
        Enter();
        HearTips();
    }
    Json HomeWith(const List<GivenRoom>& rooms) {
        const Json own = ToJson(Houses());
        GiveRooms(rooms);
        const Json other = ToJson(Houses());
        Houses().FromJson(own);
        return other;
    }
    void Visit(const Json& houses) {
        server->When("batch_load_user_files",
                     PrintJson({{"briefs", {{"ann", {{"data", {{"_ownedHouses", houses}}}}}}}}));
        Send(EnterFriendPetRoom::Create(ann));
        World::Run(0.2);
        EXPECT_EQ(VMainWaitingDialog::waitingDepth, 0);
    }
    static std::string Words(const char* id) { return VLocalizationManager::Instance()->Translate(id); }

    ScriptedTransport* server = new ScriptedTransport;
    Shared<VSocialFriendInfo> ann = Shared<VSocialFriendInfo>::Make();
};
}  // namespace

TEST_F(Visiting, AFriendsRoomIsShownAndLikedAndLeavesNoTrace) {
    const Json annsHome = HomeWith({{1}, {PetRoomId, {{260101, Bought, 2}}}});
    const Json own = ToJson(Houses());
    Visit(annsHome);
    EXPECT_EQ(ShownRoomId(), PetRoomId);
    EXPECT_EQ(ViewOf(260101)->GetData()->selectShowId(), 2);
    EXPECT_FALSE(VRoomChapterHelper::IsInMySweetHome() || VRoomChapterHelper::OwnShownRoom());

    ServerErrCode answer = ServerErrCode::OK;
    VEventManager::Instance()->Listen<FriendEvent::FriendRequestSendNotify>([&](auto& e) { e.callBack(true, answer); });
    Send<SendLikeInRoom>();
    answer = ServerErrCode::FriendNotifyAlreadySend;
    Send<SendLikeInRoom>();
    EXPECT_EQ(ann->LikeNum, 1);
    EXPECT_EQ(Heard(), Words("TID_CODE_LIKED_SUCCESS") + "; " + Words("TID_CODE_LIKED_TODAY"));

    Hear<FriendEvent::ShowFriendDialog>("friends");
    Send<GoBackToMySweetHome>();
    World::Run(0.5);
    EXPECT_EQ(Heard(), "friends");
    EXPECT_EQ(ShownRoomId(), 1);
    EXPECT_EQ(ToJson(Houses()), own);
}

TEST_F(Visiting, EndsWithTheSaveInWhichItBegan) {
    Visit(HomeWith({{1}, {PetRoomId}}));
    ASSERT_EQ(ShownRoomId(), PetRoomId);
    VUserDataLogic::ReplaceRecord(*Own<VUserData>::Make());
    World::Run(1.5);
    EXPECT_TRUE(VRoomChapterHelper::IsInMySweetHome());
    EXPECT_EQ(ShownRoomId(), 1);
}

TEST_F(Visiting, AStoryThatAwaitsHimAtHomeIsNotCovered) {
    const auto talk = Telling::OnlyStory();
    auto story = AddLogic<VStoryLogic>();
    Visit(HomeWith({{1}, {PetRoomId}}));
    Hear<FriendEvent::ShowFriendDialog>("friends");
    Send<GoBackToMySweetHome>();
    ASSERT_TRUE(story->TryToTriggerStory(talk));
    World::Run(0.5);
    EXPECT_EQ(Heard(), "");
}

TEST_F(Visiting, ThePlayerIsToldWhyHeCannot) {
    Visit(HomeWith({{1}}));
    EXPECT_EQ(Heard(), Words("TID_CODE_PET_ROOM_UNDOWNLOAD4"));
    Visit({{"houses", Json::array()}});
    EXPECT_EQ(Heard(), Words("TID_CODE_VERSION_NEED_UPDATE"));
    user->PetData->OwnerPetFurniture = false;
    user->SetStoryPassed(VPetHelper::PRE_NOTICE_STORY_ID, 0, false);  // it comes tomorrow
    Visit(HomeWith({{1}, {PetRoomId}}));
    EXPECT_EQ(Heard(), Words("TID_CODE_PET_ROOM_UNDOWNLOAD2"));
    EXPECT_TRUE(VRoomChapterHelper::IsInMySweetHome());
}
