// What the battle pass pays: one reward that the player claims, all that he left when the season ends, and what comes
// with the purchase of the paid track.
#include "game/activities/EventNow.h"
#include "game/activities/chests/VChestRewardDialog.h"
#include "game/activities/pass/PassGift.h"
#include "game/activities/pass/VBattlePassLogic.h"
#include "game/activities/pass/VMainBaseBattlePassDialog.h"
#include "game/activities/pass/VMainRewardBattlePassDialog.h"
#include "game/level/VEraseManager.h"
#include "game/playerdata/CloudNotes.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VUserData.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/GameUtils/Images.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/maindialog/VMainDialog.h"
#include "game/shell/popup/PopFlow.h"
#include "game/shell/profile/VMainChangeNewAvatarDialog.h"
#include "game/shop/IapTableEntryExtension.h"
#include "game/tables/queries/Search.h"
#include "game/ui/VUIManager.h"

using Helper = VBattlePassHelper;

namespace {
constexpr const char* SLOT = "battle_pass";

VBattlePassData& season() { return *Helper::EventData(); }

// Of the levels that he has seen open, the big ones first: what the paid track would have given him.
List<int> missedPaidChests(Helper::Pass pass) {
    auto levels = SortedBy(&VTableBattlePassLevel::Entry::Level, Helper::GetBattleLevelEntries(pass->Id));
    std::ranges::stable_partition(levels, [](auto level) { return level->IsPaidChestBig == 1; });
    List<int> chests;
    for (auto level : levels)
        if (level->Level <= season().unlockRewardLevel && level->ChestPaidId != 0)
            chests.push_back(Helper::PaidChestOf(level));
    if (!chests.empty() && Helper::HaveExtraPaidChest()) chests.insert(chests.begin(), pass->ExtraChestPaidId);
    return chests;
}

// Shows the last portrait, else the last frame. Calls back when its dialog has closed.
void showNewLook(const ChestRewards::Items& items, const Callback<>& callback) {
    const auto avatars = GameUtils::ChestHasAvatar(items), frames = GameUtils::ChestHasFrame(items);
    if (avatars.empty() && frames.empty()) return callback();
    VMainChangeNewAvatarDialog::Show({avatars.empty() ? frames.back() : avatars.back()}, callback);
}

Helper::PassLevel levelOfSeason(int level) { return Helper::GetBattlePassLevelEntry(season().battlePassId(), level); }

struct Unclaimed {
    int level;
    bool isFree;
    int chestId;
};
List<Unclaimed> unclaimedRewards() {
    List<Unclaimed> unclaimed;
    for (int level : Helper::GetRewardsNotClaimed())
        for (bool isFree : {true, false})
            if (season().IsRewardLeft(level, isFree))
                unclaimed.push_back({level, isFree, Helper::ChestOf(levelOfSeason(level), isFree)});
    return unclaimed;
}
}  // namespace

// ---- the queue at home ----

Ref<VGameDialogBase> VBattlePassLogic::OfferFarewell() {
    if (VMatch3::VEraseManager::IsInM3()) return nullptr;
    CheckState();
    SettleSeason();
    return _farewell ? PopFlow(own([this](Callback<> next) { SayFarewell(next); })) : nullptr;
}

Ref<VGameDialogBase> VBattlePassLogic::OfferDialog() {
    if (VMatch3::VEraseManager::IsInM3()) return nullptr;
    if (auto farewell = OfferFarewell()) return farewell;
    const EventNow now = EventNow::Of(ActivityTag());
    if (!now.runs || !now.CanShow()) return nullptr;
    if (auto start = TryStartSeason()) return start;
    if (!Helper::IsActivityOpen() || !season().isReachNewLevel) return nullptr;
    _willPop = false;
    season().isReachNewLevel = false;
    return Helper::ShowBattlePassDialog(now.row->OtaBundle);
}

// Not by the queue: what he left in the last season is told first here too.
void VBattlePassLogic::On(GameEvents::OpenBattlePassStartDialog&) {
    CheckState();
    SettleSeason();
    if (_farewell)
        SayFarewell(own([this] { TryStartSeason(); }));
    else
        TryStartSeason();
}

// ---- the end of a season ----

// What he is still to be told of the season that has ended.
struct VBattlePassLogic::Farewell {
    EventRow event;
    ChestRewards::Items missed;  // that he had left, and has got now
    List<FlyingReward> flying;   // what is missed: held back while the queue runs that may tell him
};

// A closed season may only wait for its bundle, or for the calendar.
static bool isOver(const EventNow& now) {
    if (Helper::IsActivityOpen() || season().id() == Helper::NoSeason || season().id() == now.uniqueId) return false;
    return now.isCertain || (now.isOnline && now.runs);
}

// Pays as soon as the end is known, whenever he will be told of it: the next season forgets what was left.
bool VBattlePassLogic::SettleSeason() {
    if (!isOver(SeasonNow())) return false;
    auto event = Helper::GetBattlePassEvtEntry();
    const bool isFarewellDue = !season().isFinished && season().isFirstCheckFinished && event &&
                               !Helper::IsNeedDownloadResource(event->OtaBundle);
    if (!Helper::HasRewardNotClaimed() && !isFarewellDue) return false;
    season().isFinished = true;
    _farewell = Shared<Farewell>::Make(event);
    NotAsPlay([this] { ClaimAllReward(); });
    return true;
}

void VBattlePassLogic::ClaimAllReward() {
    const List<Unclaimed> unclaimed = unclaimedRewards();
    List<int> chests;
    for (const Unclaimed& reward : unclaimed) chests.push_back(reward.chestId);
    _farewell->missed = ChestRewards::Draw(chests);
    _farewell->flying = ChestRewards::Grant(_farewell->missed, SLOT);
    for (const Unclaimed& reward : unclaimed) season().ClaimReward(reward.level, reward.isFree, reward.chestId);
}

void VBattlePassLogic::StopHoldingCounters() {
    if (_farewell) _farewell->flying.clear();
}

void VBattlePassLogic::SayFarewell(Callback<> callback) {
    const auto [event, missed, flying] = *std::exchange(_farewell, nullptr);
    Callback<> finish = loose([callback, event] { ShowFinishedDialog(callback, event); });
    if (missed.empty()) return finish();
    const std::string name = event ? GameUtils::Localization(event->Title) : "";
    auto dialog = VChestRewardDialog::Push();
    dialog->Init(missed, {.slot = SLOT,
                          .title = GameUtils::Localization("TID_CODE_BATTLE_PASS_MISS_REWARD_TITLE", name),
                          .isGranted = true,
                          .rawTxt = true});
    ChestRewards::FlyAfter(dialog, flying);
    dialog->ClosedEvent += loose([missed, finish] {
        constexpr double untilTheyHaveLanded = 1.2;
        RoutineExtensions::DoDelay(loose([missed, finish] { showNewLook(missed, finish); }), untilTheyHaveLanded);
    });
}

void VBattlePassLogic::ShowFinishedDialog(Callback<> callback, EventRow event) {
    if (!event || GameUtils::IsConfigStringNull(event->OtaBundle)) return callback();
    Callback<> show = loose([callback, bundle = event->OtaBundle] {
        VUIManager::PushDialog<VGameDialogBase>("Main_Battle_Pass_Finish_Dialog", {.bundleName = bundle})
            ->ClosedEvent += callback;
    });
    if (Helper::IsResourceReady(event->OtaBundle)) return show();
    VResourceManagerEx::LoadBundle(VAssetBundleName(event->OtaBundle),
                                   {show, loose([callback](auto&&...) { callback(); })});
}

// ---- one reward ----

// The strip only offers rewards of levels that he has reached.
void VBattlePassLogic::On(GameEvents::ClaimBattlePassReward& e) {
    const Callback<bool, int> callback = e.callback;
    const int level = e.rewardLevel;
    const bool isFree = e.isFree;
    auto pass = Helper::GetBattlePassEntry();
    const bool success = pass && season().IsRewardLeft(level, isFree);
    const int chestId = success ? Helper::ChestOf(Helper::GetBattlePassLevelEntry(pass->Id, level), isFree) : -1;
    if (success) {
        if (VTableManager::GetChestByID(chestId)) PayReward(chestId, e.showRewardDialog);
        season().ClaimReward(level, isFree, chestId);
    }
    NotifyHaveReward();
    callback(success, chestId);
    if (chestId >= 0)
        Send(BiEvents::VGB_BattlePassReward::Create(
            season().score, season().isBoughtCredit, chestId,
            (isFree ? "chest_free_lv_" : "chest_paid_lv_") + std::to_string(level)));
}

void VBattlePassLogic::PayReward(int chestId, bool showDialog) {
    const auto items = ChestRewards::Draw({chestId});
    const auto rewards = ChestRewards::Grant(items, SLOT);
    if (auto dialog = World::Find<VMainBaseBattlePassDialog>()) ChestRewards::FlyAfter(dialog, rewards);
    if (!showDialog) return;
    auto pass = Helper::GetBattlePassEntry();
    const std::string title = VTableManager::GetChestByID(chestId)->Title;
    const List<int> missed = missedPaidChests(pass);
    if (season().isBoughtCredit || missed.empty())
        VChestRewardDialog::Push()->Init(items, {.title = title, .isGranted = true});
    else
        VUIManager::PushDialog<VMainRewardBattlePassDialog>("Main_Reward_Battle_Pass_Dialog")
            ->InitReward(pass->PassName, items, title, missed);
}

// ---- the paid track ----

// What the paid track of the last season would have brought him. False: nothing.
static bool payPaidTrackOfLast() {
    const VBattlePassData::PastSeason& last = season().Last();
    List<int> chests;
    for (auto row : SortedBy(&VTableBattlePassLevel::Entry::Level, Helper::GetBattleLevelEntries(last.battlePassId)))
        if (row->Level >= 1 && row->Level <= last.level && row->ChestPaidId > 0)
            chests.push_back(Helper::PaidChestOf(row));
    auto pass = VTableManager::GetBattlePassByID(last.battlePassId);
    if (last.isBought || chests.empty() || !pass) return false;
    season().MarkLastBought();
    const std::string title =
        GameUtils::Localization("TID_CODE_BATTLE_PASS_MISS_REWARD_TITLE", GameUtils::Localization(pass->PassName));
    VChestRewardDialog::Push()->Init(chests, {.slot = SLOT, .title = title, .rawTxt = true});
    return true;
}

// A pass is for the season in which it was ordered. When that is over it pays for the levels that he had reached there;
// had he reached none, or was there no season, it is good for the next one.
bool Helper::AcceptPass(int seasonOfOrder) {
    const bool isOfPresent = seasonOfOrder != NoSeason && seasonOfOrder == season().id();
    const bool bringsAnything = IsActivityOpen() || GetLevelByScore(season().score) >= 1;
    if (isOfPresent && bringsAnything && !season().isBoughtCredit) {
        Send<GameEvents::BattlePassBuy>();
        return true;
    }
    if (seasonOfOrder != NoSeason && seasonOfOrder == season().Last().id && payPaidTrackOfLast()) return false;
    if (IsActivityOpen() && !season().isBoughtCredit) {
        Send<GameEvents::BattlePassBuy>();
        return true;
    }
    season().OwnsNextPass = true;
    GameUtils::Prompt("TID_CODE_BATTLE_PASS_FOR_NEXT_SEASON");
    return false;
}

void VBattlePassLogic::On(GameEvents::BattlePassBuy&) {
    Send(BiEvents::VGB_BattlePassReward::Create(season().score, true, 0, "battlepass_on"));
    season().isBoughtCredit = true;
    if (!Helper::IsActivityOpen()) return;
    VUserData::Current()->energyData->IncreaseEnergy(GetNFromConfig(), false);
    if (auto extra = Helper::HaveExtraPaidChest())
        Send(GameEvents::UserAddItem::Create(extra->ItemEntry->Id, extra->Count, "battlepass_on", false, "", 0));
}

// Who buys the pass makes a present to his club.
void VBattlePassLogic::On(GameEvents::IAP_PurchaseVerified& e) {
    auto pass = Helper::IsActivityOpen() ? VTableManager::GetBattlePassByID(season().battlePassId()) : nullptr;
    auto product = pass ? VTableManager::GetIapStoreByID(pass->IapId) : nullptr;
    if (!product || e.productId != IapTableEntryExtension::GetPlatformIdentifier(product) || pass->GemSendNum < 1)
        return;
    season().SetTranId(e.tranId);
    season().NeedSendBrandGiftMsg = true;
    PassGift::SendWhatIsOwed();
}

void VBattlePassLogic::On(GameEvents::CheckFlyExtraPaidChestReward& e) {
    List<FlyingReward> pictures;  // the purchase has granted them
    for (auto& item : e.chestRewardItemList)
        pictures.push_back({VUserDataUtils::GetSubType(item.ItemEntry), item.ItemEntry->Id, item.Count});
    auto top = VUIManager::GetTop();
    if (top.as<VMainBaseBattlePassDialog>())
        ChestRewards::FlyAfter(top, pictures);
    else if (top.as<VMainDialog>())
        ChestRewards::FlyOneByOne(pictures, 0.1);
}

void VBattlePassLogic::On(GameEvents::FteStepFinishBi& e) {
    static const Dict<std::string, std::string> names{
        {"intro_battlepass_basic_help_2", "battlepass_basic_help_1"},
        {"intro_battlepass_basic_help_3_1", "battlepass_basic_help_2"},
        {"intro_battlepass_basic_help_5", "battlepass_basic_help_3"},
        {"intro_battlepass_how_to_get_pass_2", "battlepass_get_pass_1"},
    };
    if (auto name = names.Find(e.fteStepId)) Send(BiEvents::VGB_BattlePassIntro::Create(*name));
}
