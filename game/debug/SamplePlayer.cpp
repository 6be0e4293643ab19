#include "game/debug/SamplePlayer.h"

#include "game/activities/beginner/VBeginnerEventData.h"
#include "game/activities/pet/VPetData.h"
#include "game/activities/pet/VPetHelper.h"
#include "game/debug/DebugCommands.h"
#include "game/events/Ask.h"
#include "game/home/logic/VGameHomeLogic.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/level/modes/VEraseGameLogic.h"
#include "game/match3/game/M3LevelTableEntryExtension.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/playerdata/VValueKeyData.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/runtime/VGameRuntime.h"
#include "game/story/VStoryLogic.h"
#include "game/story/VStoryMailData.h"
#include "game/tables/VGameTableTools.h"

using Tools = VGameTableTools;

namespace {
constexpr int LEVELS_A_DAY = 5;

// For as long as it lives the game's rules are about this player.
class InHisPlace {
public:
    explicit InHisPlace(VUserData& player) { player.BecomeCurrent(); }
    ~InHisPlace() { _before->BecomeCurrent(); }
    InHisPlace(const InHisPlace&) = delete;
    InHisPlace& operator=(const InHisPlace&) = delete;

private:
    Ref<VUserData> _before = VUserData::Current();
};
}  // namespace

// ---- how he has played ----
void SamplePlayer::WinNextLevel(VUserData& player) {
    auto level = VTableManager::GetM3LevelByID(player.GetLevel());
    const int coins = VMatch3::VEraseGameLogic::GetTableLvRewardBasicCoin(level->Id);
    player.SetFinishedLevel(level->Id);
    player.ModifyCoins(coins * VMatch3::M3LevelTableEntryExtension::GetLevelCoinMult(*level), false);
    player.ModifyGems(VMatch3::M3LevelTableEntryExtension::GetLevelGemCount(*level), false);
    if (auto lesson = Tools::GetLevelIntro(level->Id, true)) player.SetLevelIntroTypePassed(lesson->Type);
    if (VTableManager::GetM3LevelByID(level->Id + 1)) player.SetLevel(level->Id + 1);
}

// The newest room, with the looks that cost nothing more.
void SamplePlayer::Furnish(VUserData& player) {
    VOwnedHousesData& houses = *player.ownedHouses;
    houses.currentRoom()->tryUnlockNextRoom();
    if (auto newest = houses.MainNewRoomData()) houses.setCurrentRoom(newest->entry());
    auto room = houses.currentRoom();
    room->MarkBlueprintDisplayed();
    HearStories(*room);
    for (auto& group : room->iconShowingFurnitureGroups()) {
        if (group->entry()->PriceNum > player.GetCoins()) return;
        player.ModifyCoins(-group->entry()->PriceNum, false);
        group->decorate();
        group->decorateWith(1 + group->id() % 2, false);
        HearStories(*room);
    }
}

void SamplePlayer::HearStories(const VRoomData& room) {
    for (auto& due :
         {Tools::GetUntriggeredStoryForHomeEntered(), Tools::GetUntriggeredStoryForRoomUnlocked(),
          Tools::GetUntriggeredStoryForRoomFurnitureOwned(), Tools::GetUntriggeredStoryForBlueprintShown(room.id()),
          Tools::GetUntriggeredStoryForDecorationAnimFinished(room.id())})
        for (auto story : due)
            if (story->RoomId == room.id()) VStoryLogic::DoSkipStory(story);
}

// What belongs to his first days, and the notices of what opened on his way, are behind him.
void SamplePlayer::BeOld(VUserData& player) {
    const int days = 1 + player.GetFinishedLevel() / LEVELS_A_DAY;
    player.BeginOn(LocalDate::Now().AddDays(-days));
    player.LoginDayCount = days;
    player.DebugSetAllFTEData();
    player.ValueKeyData->SetValue(VValueKeyData::KeyConst::KeyDecorationModel, false);  // he has followed that dot
    player.beginnerEventData->PassAll();
    for (const char* story : {VPetHelper::PRE_NOTICE_STORY_ID, VPetHelper::GET2_PET_STORY_ID})
        VStoryLogic::DoSkipStory(VTableManager::GetStoryByID(story));
    player.PetData->HasClaimed = true;
    VPetHelper::TryUnlockPetRoom();
    player.PetData->IsPetRoomUnlockShow = true;
    for (auto feature : VTableManager::GetNewFeature().entries)
        if (feature->UnlockLevel <= player.GetLevel()) player.AddPopedFeature(feature->Id);
    for (auto letter : VTableManager::GetStoryMail().entries)
        if (letter->Level <= player.GetLevel()) player.StoryMailData->AddClaimedId(letter->Id);
}

void SamplePlayer::Play(VUserData& player, int level) {
    const InHisPlace hisRules(player);
    player.ownedHouses->addFirstHouse();
    while (player.GetFinishedLevel() < level - 1 && !VUserData::IsM3Finished()) {
        WinNextLevel(player);
        Furnish(player);
    }
    for (auto& group : player.ownedHouses->currentRoom()->iconShowingFurnitureGroups())
        player.ModifyCoins(group->entry()->PriceNum, false);  // so that the visitor has something to choose
    BeOld(player);
}

// A new house is a grey ruin, which shows little of what it is about.
void SamplePlayer::FurnishHalf(VRoomData& room) {
    room.MarkBlueprintDisplayed();
    HearStories(room);
    while (room.FurnitureOwnedCount() < room.FurnitureNextRoom() / 2) {
        const auto waiting = room.iconShowingFurnitureGroups();
        if (waiting.empty()) return;
        waiting.front()->decorate();
        waiting.front()->decorateWith(1, false);
        HearStories(room);
    }
}

// ---- his entry ----
static void leaveWhatIsOpen() {
    if (auto panel = VCommonDebugDialog::Current(); panel && panel->IsOpen()) panel->OnShow();
    if (VGameRuntime::GetLogic<VGameHomeLogic>()->FriendInfo()) Send<GameEvents::GoBackToMySweetHome>();
    Send<GameEvents::UserDataLoadForceEnterHome>();
    Send(GameEvents::StoryForceFinishAll::Create(true));
    Send<GameEvents::FteForceFinishAll>();
    Send<GameEvents::EraseEndGame>();
    Send(GameEvents::PauseMusic::Create(false, VWhereSwitchMusic::game));
}

// A new installation has only the first room: the others are waited for. No dialog opens by itself on the way in.
static void goTo(int room) {
    constexpr bool showWaiting = true, showFade = true, blockPopDialog = true;
    auto enter = [room] {
        Send(GameEvents::GoToRoomForId::Create(room, showWaiting, showFade, {}, {}, {}, {}, blockPopDialog));
    };
    auto isThere = [room] { return Ask<GameEvents::CheckRoomBundleIsReadyForId>(room); };
    RoutineExtensions::DoUntil(loose(enter), loose(isThere));
}

// The timed events have already begun for the player before him. They follow his home, since both in one frame would
// take long.
static void beginTimedEvents() {
    RoutineExtensions::DoDelay([] { VGameNetwork::RequestDyncTables(0, 0); }, 0.2);
}

void SamplePlayer::BecomeOneAt(int level, int room) {
    const Own<VUserData> player = VUserData::Current()->CloneNewPlayerData();
    player->SetUserName(VUserData::Current()->GetUserName());
    Play(*player, level);
    leaveWhatIsOpen();
    VUserDataLogic::ReplaceRecord(*player);
    VUserData::Current()->NotifyDataChange();
    Send<GameEvents::ForceCheckFestivalRoom>();  // the house of the festival was that of the player before him
    const VOwnedHousesData& houses = *VUserData::Current()->ownedHouses;
    const auto other = houses.getUnlockedRoom(room);  // not every festival has a house
    if (other) FurnishHalf(*other);
    goTo((other ? other : houses.MainNewRoomData())->id());
    beginTimedEvents();
    if (VGameRuntime::HasLoggedIn())
        Send(GameEvents::UserDataStableFromServer::Create(true));  // no login brings another
}

static const DebugCommands showPlayerCommands(410, [](VCommonDebugDialog& dialog) {
    for (int level : {20, 40})
        dialog.AddButton(Format("玩家：第{0}关", level), [level] { SamplePlayer::BecomeOneAt(level); },
                         ItemGroup::GroupShow);
    dialog.AddButton("玩家：全部通关", [] { SamplePlayer::BecomeOneAt(std::numeric_limits<int>::max()); },
                     ItemGroup::GroupShow);
});
