#include "game/home/logic/VVisitingLogic.h"

#include "engine/data/Json.h"
#include "game/activities/pet/VPetHelper.h"
#include "game/home/logic/VEnteringHomeLogic.h"
#include "game/network/UserBrief.h"
#include "game/network/VGameNetwork.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimerManager.h"
#include "game/social/friends/VSocialFriendInfo.h"
#include "game/story/VStoryLogic.h"
#include "game/ui/VMainWaitingDialog.h"

LOGIC(VVisitingLogic, 100);

namespace {
constexpr const char* HOUSES_FIELD = "_ownedHouses";

void tellWhenThePetComes() {
    if (auto story = VTableManager::GetStoryByID(VPetHelper::PET_ENTER_STORY_ID))
        Send(GameEvents::PromptShowTip::Create(GameUtils::Localization("TID_CODE_PET_ROOM_UNDOWNLOAD1", story->Level)));
    else
        Log::Error("<Friend> VGameHomeLogic.EnterFriendHome: Cannot Find Story Entry For `{0}'!",
                   VPetHelper::PET_ENTER_STORY_ID);
}

// Only who has a pet's room himself; the others are told why not.
bool mayVisitPetsOrTell() {
    using State = Pet::EPetUnlockState;
    const State state = VPetHelper::GetCurPetState();
    if (state == State::PreViewPet || state == State::PetUnlockAndUnreceive)
        GameUtils::Prompt("TID_CODE_PET_ROOM_UNDOWNLOAD2");
    else if (state == State::Lock)
        tellWhenThePetComes();
    else if (state == State::UnlockPetLockRoom || !VPetHelper::ResourcesAllDownloaded())
        GameUtils::Prompt("TID_CODE_PET_ROOM_UNDOWNLOAD3");
    else
        return true;
    return false;
}

const char* tipForRefusedLike(bool isAnswered, ServerErrCode code) {
    if (isAnswered && code == ServerErrCode::NotInFriendList) return "TID_CODE_FRIEND_NO_EXIST";
    if (isAnswered && code == ServerErrCode::FriendNotifyAlreadySend) return "TID_CODE_LIKED_TODAY";
    return "TID_CODE_FRIEND_NO_INTERNET";
}

Ref<VEnteringHomeLogic> entering() { return VGameRuntime::GetLogic<VEnteringHomeLogic>(); }

// With the name of the room, once it can be seen.
VEnteringHomeLogic::Entering withItsName() {
    return {.showWaiting = true, .onFinished = [] { Send<GameEvents::CheckShowRoomName>(); }};
}

void visit(Shared<VSocialFriendInfo> friendInfo, const Json& savedHouses) {
    auto houses = Own<VOwnedHousesData>::Make();
    try {
        houses->FromJson(savedHouses);
    } catch (const std::exception& error) {
        Log::Warning(error.what());
        return GameUtils::Prompt("TID_CODE_VERSION_NEED_UPDATE");
    }
    if (!houses->setCurrentRoom(VPetHelper::GetPetRoomEntry()))
        return GameUtils::Prompt("TID_CODE_PET_ROOM_UNDOWNLOAD4");
    entering()->EnterFriendsHome({friendInfo, std::move(houses)}, withItsName());
}
}  // namespace

void VVisitingLogic::On(GameEvents::EnterFriendPetRoom& e) {
    if (!mayVisitPetsOrTell()) return;
    auto friendInfo = e.FriendInfo;
    if (!friendInfo) return Log::Error("<Friend> VGameHomeLogic.EnterFriendHome: FriendInfo Is NULL!");
    if (!VPetHelper::GetPetRoomEntry())
        return Log::Error("<Friend> VGameHomeLogic.EnterFriendHome: Cannot Find Pet Room Entry!");

    auto onBriefs = [friendInfo, waiting = VMainWaitingDialog::Wait()](bool isAnswered,
                                                                       const VGameNetwork::Briefs& briefs) {
        waiting.End();
        if (!isAnswered) return Log::Info("<Friend> VGameHomeLogic.EnterFriendHome: Get User Brief Failed!");
        auto brief = briefs.Find(friendInfo->Uid);
        if (!brief)
            return Log::Info("<Friend> VGameHomeLogic.EnterFriendHome: UserId `{0}' Cannot Be Found!", friendInfo->Uid);
        if (!brief->Data->contains(HOUSES_FIELD))
            return Log::Info("<Friend> VGameHomeLogic.EnterFriendHome: Field `{0}' Cannot Be Found!", HOUSES_FIELD);
        visit(friendInfo, ChildOf(*brief->Data, HOUSES_FIELD));
    };
    VGameNetwork::GetUserBriefs(IdType::USERID, {friendInfo->Uid}, {HOUSES_FIELD}, loose(onBriefs));
}

void VVisitingLogic::On(GameEvents::GoToMyPetRoom&) {
    auto petRoom = VPetHelper::GetPetRoomEntry();
    if (!petRoom) return Log::Error("<Friend> VGameHomeLogic.EnterPetRoom: Cannot Find Pet Room Entry!");
    entering()->EnterOwnRoom(petRoom, withItsName());
}

// He is back in the list of friends, where he came from, unless a story awaits him at home.
void VVisitingLogic::On(GameEvents::GoBackToMySweetHome&) {
    auto showFriends = [] {
        VelSDK::VTimerManager::Instance()->ScheduleTimedCallback(0.25, [] {
            if (!VStoryLogic::IsRunningOrDue()) Send(FriendEvent::ShowFriendDialog::Create(VFriendTabType::Friend));
            return true;
        });
    };
    entering()->EnterOwnHome({.showWaiting = true, .onFinished = showFriends});
}

void VVisitingLogic::On(GameEvents::SendLikeInRoom&) {
    auto visited = VGameRuntime::GetLogic<VGameHomeLogic>()->FriendInfo();
    if (!visited) return Log::Error("<Friend> VGameHomeLogic.SendLike: Cannot SendLike!");
    auto onAnswer = loose([liked = visited](bool isAnswered, ServerErrCode code) {
        if (!isAnswered || code != ServerErrCode::OK) return GameUtils::Prompt(tipForRefusedLike(isAnswered, code));
        ++liked->LikeNum;
        Send(FriendEvent::NotifyFriendInfoChange::Create(VFriendNotifyType::LIKE, {liked}));
    });
    Send(FriendEvent::FriendRequestSendNotify::Create(VFriendNotifyType::LIKE, visited->Uid, onAnswer, {}, {}));
}
