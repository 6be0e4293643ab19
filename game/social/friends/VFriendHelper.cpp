#include "game/social/friends/VFriendHelper.h"

#include "game/activities/achievements/VAchievementData.h"
#include "game/activities/pass/VBattlePassData.h"
#include "game/activities/pet/VPetData.h"
#include "game/brand/members/VBrandHelper.h"
#include "game/events/Ask.h"
#include "game/home/records/VHouseData.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/home/records/VRoomData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/social/friends/VUserFriendData.h"
#include "game/tournament/VTournamentData.h"

const FriendInfos VFriendHelper::none;

void VFriendHelper::InitReadOnlyDataList(const FriendInfos& recommend, const FriendInfos& friends,
                                         const FriendInfos& notify) {
    _recommendDataList = &recommend;
    _friendsDataList = &friends;
    _notifyDataList = &notify;
}

Shared<VSocialFriendInfo> VFriendHelper::SelfFriendInfo() {
    VUserData& player = *VUserData::Current();
    auto self = Shared<VSocialFriendInfo>::Make();
    self->Uid = player.GetUserId();
    self->UserName = player.GetUserName();
    self->Level = player.GetLevel();
    self->HeadIconId = player.PlayerHeadIconId();
    self->HeadFrameId = player.PlayerHeadFrameId();
    self->HasBattlePass = player.battlePassData->isBoughtCredit;
    self->HasClaimPet = player.PetData->HasClaimed;
    self->PetName = player.PetData->PetName();
    self->AchievementScore = player.AchievementData->AchievementScore();
    self->DivisionIndex = player.tournamentData->DivisionIndex;
    self->LikeNum = MyLikeNum;
    self->UpdatedAtTime = LoginServerTimeStamp;
    if (auto house = player.ownedHouses->SocialNewestHouse()) self->HouseId = house->id();
    if (auto room = player.ownedHouses->SocialNewestRoom()) {
        self->RoomId = room->id();
        self->FurnitureCount = room->FurnitureOwnedCount();
    }
    if (VBrandHelper::IsInBrand()) {
        self->GuildId = VBrandHelper::BrandData()->GuildId();
        if (const auto& brand = VBrandHelper::DetailData()) self->GuildName = brand->name.value_or("");
    }
    return self;
}

// ---- of today ----

bool VFriendHelper::IsSentToday(VFriendNotifyType type, const std::string& uid) {
    return Ask<FriendEvent::NotifyFriendCheckIsHandle>(type, uid);
}

int VFriendHelper::CalculateAfterNumForBi(VFriendNotifyType type) {
    return static_cast<int>(
        std::ranges::count_if(FriendList(), [type](auto& info) { return IsSentToday(type, info->Uid); }));
}

int VFriendHelper::EnergyLeftToday() {
    return VGameRuntime::GameConfig()->FriendEnergyPerDayNum - VUserData::Current()->FriendData->TodayReceivedEnergy();
}

// ---- in words ----

std::string VFriendHelper::LoginTimeText(const VSocialFriendInfo& info) {
    using GameUtils::Localization;
    const DateTime then = info.UpdatedAtTime.Utc(), now = ServerTime::Now().Utc();
    std::string when = Localization("TID_CODE_LOGIN_TIME_TODAY");
    if (now > then.AddMonths(12))
        when = Localization("TID_CODE_LOGIN_TIME_YEAR");
    else if (now > then.AddMonths(1))
        when = Localization("TID_CODE_LOGIN_TIME_MONTH", (now.Year() - then.Year()) * 12 + now.Month() - then.Month());
    else if (now > then.AddDays(1))
        when = Localization("TID_CODE_LOGIN_TIME_DAY", RoundToInt((now - then) / GameUtils::ONE_DAY));
    return Localization("TID_CODE_LOGIN_LAST_TIME", when);
}

template <class Entry> static std::string titleOf(Row<Entry> row) {
    if (!row || row->IsForeshow == 1) return {};
    const std::string title = GameUtils::Localization(row->Title);
    return title == row->Title ? "" : title;
}

std::string VFriendHelper::RoomText(const VSocialFriendInfo& info) {
    const std::string house = titleOf(VTableManager::GetHouseByID(info.HouseId));
    const std::string room = titleOf(VTableManager::GetRoomByID(info.RoomId));
    if (house.empty() || room.empty()) return GameUtils::Localization("TID_CODE_FRIEND_ROOM_ERROR");
    return GameUtils::Localization("TID_CODE_FRIEND_ROOM_NAME", house, room);
}

void VFriendHelper::ShowApplyErrorTip(ServerErrCode errorCode) {
    using enum ServerErrCode;
    static const Dict<ServerErrCode, const char*> tips{{SelfFriendNumMax, "TID_CODE_FRIEND_NUM_MAX_TIP1"},
                                                       {OtherFriendNumMax, "TID_CODE_FRIEND_NUM_MAX_TIP2"},
                                                       {AlreadyInFriendList, "TID_CODE_UID_SEARCH_FRIEND"},
                                                       {FriendNotifyAlreadySend, "TID_CODE_FRIEND_REQUEST_SENT_REPEAT"},
                                                       {NotInFriendList, "TID_CODE_FRIEND_NO_EXIST"}};
    if (errorCode != OK) GameUtils::Prompt(tips.Get(errorCode, "TID_CODE_FRIEND_NO_INTERNET"));
}
