#include "game/activities/achievements/VAchievementLogic.h"

#include "game/activities/achievements/EAchievementType.h"
#include "game/activities/achievements/VAchievementData.h"
#include "game/activities/achievements/VAchievementHelper.h"
#include "game/activities/achievements/VMainAchievementNotificationDialog.h"
#include "game/activities/chests/VChestUtils.h"
#include "game/activities/pet/VPetData.h"
#include "game/activities/quests/PageRewards.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/CloudNotes.h"
#include "game/playerdata/VUserData.h"
#include "game/shell/popup/OfferNotice.h"
#include "game/shell/profile/VMainManageDialog.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

LOGIC(VAchievementLogic, 780);

namespace {
constexpr const char* ACHIEVEMENT_SLOT = "achievement";
constexpr int LAST_ORDER_OF_MAIN_HOUSES = 999;

void reportAchievement(Row<VTableAchievement::Entry> achievement, const char* slot, int chestId) {
    Send(BiEvents::VGB_AchievementGain::Create(
        achievement->Id, slot, achievement->RewardAchievement, achievement->IsHide == 1 ? "true" : "false",
        std::to_string(achievement->Type), achievement->Param, VAchievementHelper::AchievementData().AchievementScore(),
        std::to_string(chestId)));
}

bool isCompleted(const VHouseData& house) {
    const auto rooms = house.RoomDatas();
    return !rooms.empty() && rooms.back()->allDecorated() &&
           VGameTableTools::IsLastRoomOfHouse(VTableManager::GetRoomByID(rooms.back()->id()));
}

// None for those that no achievement is about.
std::optional<EAchievementType> achievementOf(const VHouseData& house) {
    auto row = house.entry();
    if (row && row->HouseType == VGameTableTools::HOUSE_TYPE_FESTIVASL) return EAchievementType::CompleteFestivalHouse;
    if (row && row->Order <= LAST_ORDER_OF_MAIN_HOUSES) return EAchievementType::CompleteHouse;
    return {};
}
}  // namespace

void VAchievementLogic::registerEvents() { OfferNotice(this, Notice::Achievement, &ShowAccomplished); }

// ---- counting ----

void VAchievementLogic::OnAddAchievement(const VAchievementEvent::AchievementAction& e) {
    if (!VAchievementHelper::AchievementData().IsAchievementEnabled()) return;
    Log::Info("<AchievementLogic>: Achieve:type : {0}, count:{1}", NameOf(e.type), e.count);
    const int kind = static_cast<int>(e.type);
    if (e.type == EAchievementType::PlayLevelEncourageAudioInOneLevel ||
        e.type == EAchievementType::CreatePronNumIn5Second)
        VAchievementHelper::UpdateAchievement(kind, e.typeParam, e.count, e.notify);
    else
        VAchievementHelper::AddAchievement(kind, e.typeParam, e.count, e.notify);
}

static void countIfMissing(EAchievementType type, int typeParam) {
    if (VAchievementHelper::AchievementData().GetProgress(static_cast<int>(type), typeParam) == 0)
        Send(VAchievementEvent::AchievementAction::Create(type, 1, typeParam));
}

void VAchievementLogic::InitAchivementData() {
    auto user = VUserData::Current();
    if (!VAchievementHelper::AchievementData().IsAchievementEnabled()) return;
    NotAsPlay([&] {
        for (auto& house : user->ownedHouses->houses())
            if (auto achievement = achievementOf(*house); achievement && isCompleted(*house))
                countIfMissing(*achievement, house->id());
        if (user->PetData->HasClaimed) countIfMissing(EAchievementType::GetPet, 0);
    });
}

void VAchievementLogic::DiffAchievementData() { VAchievementHelper::AchievementData().ConvertOldVersionProgress(); }

// ---- claims ----

void VAchievementLogic::On(GameEvents::NewFeatureShown& e) {
    if (e.entry->Id == "achievement" && VUserData::Current()->GetLevel() >= e.entry->UnlockLevel)
        VAchievementHelper::ShowManageDialog();
}

void VAchievementLogic::On(GameEvents::ClaimAchievement& e) {
    auto achievement = VTableManager::GetAchievementByID(e.achievementId);
    if (!VAchievementHelper::AchievementData().ClaimAchievement(e.achievementId)) return;
    if (World::Find<VMainManageDialog>())  // also one that he is just closing
        PayOnPage(achievement);
    else
        PayOverHome(achievement);
    reportAchievement(achievement, "reward", achievement->RewardChest);
}

void VAchievementLogic::PayOnPage(Row<VTableAchievement::Entry> achievement) {
    for (const VChestRewardItem& item : VChestUtils::GenerateChestItems(achievement->RewardChest))
        GrantOnPage(item.ItemEntry->Id, item.Count, ACHIEVEMENT_SLOT);
    Send<GameEvents::AchievementScoreRefresh>();
    Send(GameEvents::PalyAchievementClaimAnim::Create(achievement->Id, false));
}

// After a story. The rewards fly; then the page opens and adds the piece.
void VAchievementLogic::PayOverHome(Row<VTableAchievement::Entry> achievement) {
    constexpr double perReward = 0.15, flight = 1.5;  // enough for all to land
    const auto rewards = ChestRewards::Grant(ChestRewards::Draw({achievement->RewardChest}), ACHIEVEMENT_SLOT);
    ChestRewards::FlyOneByOne(rewards, 0);
    Delay(perReward * rewards.Count() + flight, [id = achievement->Id] {
        VAchievementHelper::ShowManageDialog();
        Send(GameEvents::PalyAchievementClaimAnim::Create(id, true));
    });
}

void VAchievementLogic::On(GameEvents::ClaimAchievementChest& e) {
    OnClaimDialogClosed();
    ClaimChest(e.chestId, e.isWatchVideo);
}

void VAchievementLogic::ClaimChest(int chestId, bool isDoubleReward) {
    if (!VAchievementHelper::AchievementData().ClaimChest(chestId)) return;
    GrantPointChest(VTableManager::GetQuestActivityRewardByID(chestId), isDoubleReward, ACHIEVEMENT_SLOT);
    Send<GameEvents::AchievementScoreRefresh>();
}

// ---- the notice ----

bool VAchievementLogic::ShowAccomplished() {
    const VAchievementData& record = VAchievementHelper::AchievementData();
    if (!record.IsAchievementEnabled()) return false;
    const auto entries = record.GetAllAcommplishedUnNoticed();
    if (entries.empty()) return false;
    auto notice = VUIManager::PushDialog<VMainAchievementNotificationDialog>("Main_Achievement_Notification_Dialog");
    notice->Init(entries);
    notice->ClosedEvent += [] { VAchievementHelper::AchievementData().MarkAllAcommplishedUnNoticed(); };
    for (auto achievement : entries) reportAchievement(achievement, "gain_point", 0);
    return true;
}
