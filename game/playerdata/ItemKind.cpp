#include "game/playerdata/ItemKind.h"

#include "game/activities/extralevel/VExtraLevelData.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/activities/weekly/VWeeklyChallengeForeshowDialog.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/palace/PalaceResources.h"
#include "game/palace/VPalaceData.h"
#include "game/platform/analytics/VTrackingProviderLUX.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/energy/VMainEnergyDetailsDialog.h"
#include "game/shell/popup/VMainGetCoinDialog.h"
#include "game/shell/profile/VHeadIconManagerData.h"
#include "game/shop/VMainShopDialog.h"
#include "game/shop/VMainSpecialNoShopDialog.h"
#include "game/ui/VUIManager.h"

using enum VItemType;
using Icon = ItemFly::Template;
namespace Props = UserDataProps;
using namespace BiEvents;

template <class Property> static void announce() { VEventManager::Instance()->NotifyProperty<Property>(); }

static int idOf(const ItemGrant& grant) { return GameUtils::TryToConvertStringToInt(grant.param); }
static void showTip(const char* tid) { Send(GameEvents::PromptShowTip::Create(GameUtils::Localization(tid))); }

// Some kinds report the balance before the change, others the one after it: who evaluates the reports counts on that.
static void tellPublisher(const VUserData& user, const char* coinType, const ItemGrant& grant, int64_t left) {
    VTrackingArgs args("gt_get_coins", VTrackingArgTypes::Empty);
    args.Add("lev", user.GetLevel()).Add("coin_type", coinType).Add("method", grant.slot);
    VTrackingProviderLUX::CustomEvent(args.Add("coin_num", grant.count).Add("coin_left", left));
}

// ---- coins ----

static int64_t coins(VUserData& user, const std::string&) { return user.GetCoins(); }
static void grantCoins(VUserData& user, const ItemGrant& grant) {
    user.ModifyCoins(grant.count, true);
    Send(VGB_SendClaimCoinBi::Create(user.GetCoins(), grant.count, grant.slot));
    tellPublisher(user, "coin", grant, user.GetCoins());
}

static void spendCoins(VUserData& user, const ItemCost& cost) {
    user.ModifyCoins(-cost.count, true);
    Send(VGB_SendConsumeCoinBi::Create(user.GetCoins(), cost.count, cost.slot));
}

static void offerCoins() { VUIManager::PushDialog<VMainGetCoinDialog>("Main_Get_Coin_Dialog"); }

// ---- gems ----

static int64_t gems(VUserData& user, const std::string&) { return user.GetGems(); }
static void grantGems(VUserData& user, const ItemGrant& grant) {
    Send(VGB_SendClaimGemBi::Create(user.GetGems(), grant.count, grant.slot));
    if (grant.delayed)
        user.ModifyGemsDelay(grant.count);
    else
        user.ModifyGems(grant.count, true);
    tellPublisher(user, "gem", grant, user.GetGems());
}

static void spendGems(VUserData& user, const ItemCost& cost) {
    int64_t before = user.GetGems();
    user.ModifyGems(-cost.count, true);
    Send(VGB_SendConsumeGemBi::Create(before, cost.count, cost.slot));
}

static void offerGems() {
    if (VGameRuntime::IsIAPEnabled())
        VMainShopDialog::Show("no_gem");
    else if (VGameRuntime::HasLoggedIn())
        VMainSpecialNoShopDialog::ShowDialogFromGame();
    else
        showTip("TID_CODE_NETWORK_ERROR");
}

// ---- energy ----

static void grantEnergy(VUserData& user, const ItemGrant& grant) {
    tellPublisher(user, "energy", grant, user.energyData->curValue());
    user.energyData->IncreaseEnergy(grant.count, false);
}

static void offerEnergy() { VUIManager::PushDialog<VMainEnergyDetailsDialog>("Main_Energy_Details_Dailog"); }
static void grantUnlimitedEnergy(VUserData&, const ItemGrant& grant) {
    VUserDataLogic::AddUnlimitedEnergyTime(grant.count);
}

static void grantExtraLevelEnergy(VUserData& user, const ItemGrant& grant) {
    user.ExtraLevelData->IncreaseEnergy(grant.count);
}

// ---- boosters ----

// Of one that does not exist there is not even enough for a price of 0.
static int64_t boosters(VUserData& user, const std::string& booster) {
    return VTableManager::GetBoosterByID(booster) ? user.m3UserData->GetBoosterCount(booster) : -1;
}

static void grantBoosters(VUserData& user, const ItemGrant& grant) {
    if (!VTableManager::GetBoosterByID(grant.param)) return;
    int before = user.m3UserData->GetBoosterCount(grant.param);
    user.m3UserData->AddBoosterCount(grant.param, grant.count);
    int after = user.m3UserData->GetBoosterCount(grant.param);
    Send(VGB_SendBoosterGainBi::Create(grant.slot, grant.param, before, after, grant.chestId));
}

static void spendBoosters(VUserData& user, const ItemCost& cost) {
    user.m3UserData->CostBooster(cost.param, cost.count);
}

static void grantUnlimitedBooster(VUserData& user, const ItemGrant& grant) {
    if (VTableManager::GetBoosterByID(grant.param))
        user.m3UserData->IncreaseBoosterUnlimitedTimeStamp(grant.param, grant.count);
}

// ---- the home, and the player's picture ----

static void offerBeauty() { showTip("TID_CODE_BEAUTY_NOT_ENOUGH"); }
static void grantFurniture(VUserData& user, const ItemGrant& grant) {
    if (auto furniture = VTableManager::GetFurnitureByID(idOf(grant)))
        user.ownedHouses->obtainFurniture(furniture, false);
}

static void grantFurnitureGroup(VUserData& user, const ItemGrant& grant) {
    auto group = VTableManager::GetFurnitureGroupByID(idOf(grant));
    if (!group) return;
    user.ownedHouses->obtainFurnitureGroup(group);
    Send(GameEvents::FrunitureGroupViewUpdate::Create(group->Id));
}

template <VDecoratorType type> static void grantHeadDecoration(VUserData& user, const ItemGrant& grant) {
    user.headIconManagerData->Add(type, idOf(grant));
}

// ---- tickets ----

static int64_t tickets(VUserData& user, const std::string&) { return user.GetTickets(); }
static void grantTickets(VUserData& user, const ItemGrant& grant) {
    if (grant.delayed)
        user.ModifyTicketsDelay(grant.count);
    else
        user.ModifyTickets(grant.count, true);
    if (grant.count >= 1) user.challengeData->ModifyTicketsInChallenge(grant.count);
}

static void spendTickets(VUserData& user, const ItemCost& cost) {
    int64_t before = user.GetTickets();
    user.ModifyTickets(-cost.count, true);
    Send(VGB_SendConsumeTicketBi::Create(before, cost.count, cost.slot));
}

static void offerTickets() {
    if (VUserData::Current()->challengeData->state == VPeriodState::OPEN) return VMainGetCoinDialog::ShowForTickets();
    auto dialog =
        VUIManager::PushDialogIfNotExist<VWeeklyChallengeForeshowDialog>("Main_Weekly_Challenge_Foreshow_Dialog");
    if (dialog) dialog->Init(VWeeklyChallengeForeshowScenario::NotEnoughTicket);
}

// ---- the currencies of festivals ----

static int64_t festivalCurrency(VUserData& user, const std::string& name) { return user.GetFestivalCurrencys(name); }
static void grantFestivalCurrency(VUserData& user, const ItemGrant& grant) {
    Send(VGB_SendClaimCurrencyBi::Create(user.GetFestivalCurrencys(grant.param), grant.count, grant.slot, grant.param));
    user.ModifyFestivalCurrencys(grant.param, grant.count);
    Send(VGB_GainCurrency::Create(user.GetFestivalCurrencys(grant.param), grant.count, "level"));
}

static void spendFestivalCurrency(VUserData& user, const ItemCost& cost) {
    int before = user.GetFestivalCurrencys(cost.param);
    user.ModifyFestivalCurrencys(cost.param, -cost.count);
    Send(VGB_SendConsumeCurrencyBi::Create(before, cost.count, cost.slot, cost.param, cost.result));
}

static void offerFestivalCurrency() { Send<GameEvents::FestivalCurrency>(); }

// ---- pet coins ----

static int64_t petCoins(VUserData& user, const std::string&) { return user.GetPetCoins(); }
static void grantPetCoins(VUserData& user, const ItemGrant& grant) {
    if (grant.delayed)
        user.ModifyPetCoinsDelay(grant.count);
    else
        user.ModifyPetCoins(grant.count, true);
    int parked = grant.delayed ? grant.count : 0;
    Send(VGB_PetCoinGain::Create(user.GetPetCoins() + parked, grant.count, grant.slot));
}

static void spendPetCoins(VUserData& user, const ItemCost& cost) {
    user.ModifyPetCoins(-cost.count, true);
    Send(VGB_PetCoinCost::Create(user.GetPetCoins(), cost.count, cost.slot));
}

// ---- the palace ----

static int64_t palaceStars(VUserData& user, const std::string&) { return user.PalaceData->StarData.StarNum(); }
static void grantPalaceStars(VUserData& user, const ItemGrant& grant) {
    auto& stars = user.PalaceData->StarData;
    stars.IncreaseStar(grant.count);
    Send(VGB_SendPalaceStarGain::Create(grant.count, stars.StarNum(), grant.slot));
}

static void spendPalaceStars(VUserData& user, const ItemCost& cost) {
    auto& stars = user.PalaceData->StarData;
    int before = stars.StarNum();
    stars.DecreaseStar(cost.count);
    Send(VGB_SendConsumeCurrencyBi::Create(before, cost.count, cost.slot, cost.param, cost.result));
    Send(VGB_Palace_Star_Cost::Create(cost.count, stars.StarNum()));
}

static int64_t palaceTickets(VUserData& user, const std::string&) { return user.PalaceData->TicketData.TicketNum(); }
static void grantPalaceTickets(VUserData& user, const ItemGrant& grant) {
    auto& tickets = user.PalaceData->TicketData;
    tickets.IncreaseTicket(grant.count);
    Send(VGB_SendPalaceTicketGain::Create(grant.count, tickets.TicketNum(), grant.slot));
}

static void spendPalaceTickets(VUserData& user, const ItemCost& cost) {
    auto& tickets = user.PalaceData->TicketData;
    tickets.DecreaseTicket(cost.count);
    Send(VGB_Palace_Ticket_Cost::Create(cost.count, tickets.TicketNum()));
}

static void grantPalaceEnergy(VUserData& user, const ItemGrant& grant) {
    user.PalaceData->EnergyData.IncreaseEnergy(grant.count);
}

static void grantPalaceKeys(VUserData& user, const ItemGrant& grant) {
    user.PalaceData->KeyData.IncreaseKeyNumber(grant.count);
}

static void grantPalaceDebris(VUserData& user, const ItemGrant& grant) {
    user.PalaceData->SetPalaceDebrisCount(LimitedSum(user.PalaceData->PalaceDebrisCount(), grant.count));
}

static void grantPalaceCollection(VUserData& user, const ItemGrant& grant) {
    if (!VTableManager::GetItemByID(grant.itemId))
        return Log::Error("[Palace] ItemEntry is null itemId:{0}", grant.itemId);
    auto& collection = user.PalaceData->CollectionData;
    if (collection.CollectionIds().Empty() && PalaceResources::IsCollectionResourceDownloadedOrReady(true))
        Send<PalaceEvents::ShowCollectionEntrance>();
    collection.AddCollectionItemId(grant.itemId, grant.slot);
}

// ---- flies ----

// With a template of its own: it keeps its size, and lingers on the counter.
static constexpr ItemFly currencyFly(Icon icon, const char* sound, const char* soundFly) {
    return {.icon = icon, .targetScale = 1, .earlyHide = false, .sound = sound, .soundFly = soundFly};
}

static constexpr ItemFly fadingFly(const char* sound, const char* soundFly) {
    return {.selfDisappearAnim = true, .playEndFx = false, .sound = sound, .soundFly = soundFly};
}

static constexpr ItemFly beautyFly{.icon = Icon::Beauty,
                                   .targetScale = 1,
                                   .selfDisappearAnim = true,
                                   .earlyHide = false,
                                   .sound = "ui_beauty",
                                   .soundFly = "ui_beauty_fly"};

// ---- the table ----

static constexpr ItemKind kinds[] = {
    {.type = INVALID},
    {.type = COIN,
     .itemId = 1,
     .grant = grantCoins,
     .mergeFromDelay = &VUserData::MergeCoinsFromDelay,
     .owned = coins,
     .spend = spendCoins,
     .isCurrency = true,
     .offer = offerCoins,
     .announce = announce<Props::Coin>,
     .fly = currencyFly(Icon::Coin, "ui_coin", "ui_coin_fly"),
     .targets = {"VUserCoinLabel"},
     .counter = FaceElementTypes::Currency_Coin},
    {.type = GEM,
     .itemId = 2,
     .grant = grantGems,
     .mergeFromDelay = &VUserData::MergeGemsFromDelay,
     .owned = gems,
     .spend = spendGems,
     .isCurrency = true,
     .offer = offerGems,
     .announce = announce<Props::Gem>,
     .fly = currencyFly(Icon::Gem, "ui_gem", "ui_gem_fly"),
     .targets = {"VUserGemLabel"},
     .counter = FaceElementTypes::Currency_Gem},
    {.type = ENERGY,
     .itemId = 3,
     .grant = grantEnergy,
     .offer = offerEnergy,
     .announce = announce<Props::Energy>,
     .countsUp = false,
     .fly = {.sound = "ui_energy"},
     .targets = {"VUserEnergyComp"},
     .counter = FaceElementTypes::Currency_Energy},
    {.type = BEAUTY,
     .itemId = 4,
     .offer = offerBeauty,
     .announce = announce<Props::Beauty>,
     .fly = beautyFly,
     .targets = {"VBeautyValueComp"}},
    {.type = UNLIMITED_ENERGY,
     .itemId = 5,
     .grant = grantUnlimitedEnergy,
     .fly = {.sound = "ui_energy"},
     .targets = {"VUserEnergyComp"},
     .counter = FaceElementTypes::Currency_Energy},
    {.type = BOOSTER,
     .itemId = 11,
     .grant = grantBoosters,
     .owned = boosters,
     .spend = spendBoosters,
     .targets = {"VBoosterTarget"},
     .counter = FaceElementTypes::Match_Booster},
    {.type = FURNITURE, .itemId = 101, .grant = grantFurniture, .targets = {"VFurnitureTarget"}},
    {.type = FURNITURE_GROUP, .itemId = 10101, .grant = grantFurnitureGroup, .targets = {"VFurnitureTarget"}},
    {.type = TICKET,
     .itemId = 6,
     .grant = grantTickets,
     .mergeFromDelay = &VUserData::MergeTicketsFromDelay,
     .owned = tickets,
     .spend = spendTickets,
     .isCurrency = true,
     .offer = offerTickets,
     .announce = announce<Props::Ticket>,
     .fly = currencyFly(Icon::Ticket, "ui_ticket", "ui_ticket_fly"),
     .targets = {"VUserTicketLabel"},
     .counter = FaceElementTypes::Currency_Ticket},
    {.type = CHALLENGE_STEP,
     .fly = {.sound = "ui_weekly_step", .soundFly = "ui_weekly_step_fly"},
     .targets = {"VChallengeStepLabel", "VChallengeStepCountDownLabel"},
     .counter = FaceElementTypes::Challenge_Step},
    {.type = FESTIVAL_CURRENCY,
     .grant = grantFestivalCurrency,
     .owned = festivalCurrency,
     .spend = spendFestivalCurrency,
     .isCurrency = true,
     .offer = offerFestivalCurrency,
     .announce = announce<Props::FestivalCurrency>,
     .fly = currencyFly(Icon::FestivalCurrency, "ui_ticket", "ui_ticket_fly"),
     .targets = {"VUserFestivalCurrencyLabel", "VUserFestivalRoomCurrencyLabel", "VFestivalCurrencyTarget"},
     .counter = FaceElementTypes::Currency_Festival},
    {.type = UNLIMITED_BOOSTER, .grant = grantUnlimitedBooster, .targets = {"VBoosterTarget"}},
    {.type = FURNITURE_PACKAGE},
    {.type = INKIND_CODE},
    {.type = LOTTERY_CODE},
    {.type = HEAD_SCULPTURE, .grant = grantHeadDecoration<VDecoratorType::HeadSculpture>},
    {.type = HEAD_FRAME, .grant = grantHeadDecoration<VDecoratorType::HeadFrame>},
    {.type = PET},
    {.type = BATTLE_PASS_CREDIT, .itemId = 19},
    {.type = PET_COIN,
     .itemId = 20,
     .grant = grantPetCoins,
     .mergeFromDelay = &VUserData::MergePetCoinsFromDelay,
     .owned = petCoins,
     .spend = spendPetCoins,
     .isCurrency = true,
     .announce = announce<Props::PteCoin>,
     .targets = {"VUserPetCoinLabel", "VPetEnterRoomTarget"}},
    {.type = EXTRA_LEVEL_ENERGY,
     .grant = grantExtraLevelEnergy,
     .announce = announce<Props::ExtraLevelEnergy>,
     .fly = fadingFly("ui_energy", "ui_item_fly"),
     .targets = {"VUserExtraLevelEnergyTarget"}},
    {.type = PALACE_ENERGY,
     .itemId = 401,
     .grant = grantPalaceEnergy,
     .announce = announce<Props::PalaceEnergy>,
     .countsUp = false,
     .fly = fadingFly("ui_ticket", "palace_energy_fly"),
     .targets = {"VUserPalaceEnergyLabel"}},
    {.type = PALACE_STAR,
     .itemId = 402,
     .grant = grantPalaceStars,
     .owned = palaceStars,
     .spend = spendPalaceStars,
     .isCurrency = true,
     .announce = announce<Props::PalaceStar>,
     .fly = {.sound = "ui_ticket", .soundFly = "palace_star_fly"},
     .targets = {"VUserPalaceStarLabel"}},
    {.type = PALACE_TICKET,
     .itemId = 403,
     .grant = grantPalaceTickets,
     .owned = palaceTickets,
     .spend = spendPalaceTickets,
     .isCurrency = true,
     .announce = announce<Props::PalaceTicket>,
     .fly = {.sound = "ui_ticket", .soundFly = "palace_ticket_fly"},
     .targets = {"VUserPalaceTicketLabel"}},
    {.type = PALACE_KEY,
     .itemId = 404,
     .grant = grantPalaceKeys,
     .fly = {.startScale = 0.5f, .targetScale = 0.2f, .sound = "", .soundFly = ""},
     .targets = {"VPalaceKeyFlyTarget"}},
    {.type = PALACE_COLLECTION, .grant = grantPalaceCollection, .targets = {"VPalaceCollectionTarget"}},
    {.type = PALACE_DEBRIS, .itemId = 405, .grant = grantPalaceDebris},
};

static constexpr bool inOrder() {
    for (int number = 0; auto& kind : kinds)
        if (static_cast<int>(kind.type) != number++) return false;
    return true;
}

static_assert(inOrder(), "each row stands at the place of its kind's number");

const ItemKind& ItemKind::Of(VItemType type) {
    auto number = static_cast<size_t>(type);
    return kinds[number < std::size(kinds) ? number : 0];
}
