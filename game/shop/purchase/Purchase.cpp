#include "game/shop/purchase/Purchase.h"

#include "game/activities/chests/VChestUtils.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/activities/wheels/VGiftWheelHelper.h"
#include "game/festival/FestivalNow.h"
#include "game/festival/VFestivalData.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/playerdata/ItemKind.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/runtime/VTimerManager.h"
#include "game/shell/profile/VMainChangeNewAvatarDialog.h"
#include "game/shop/IapTableEntryExtension.h"
#include "game/shop/ProductFace.h"
#include "game/shop/VPiggyBankHelper.h"
#include "game/shop/bank/VPiggyBankData.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTableJigsawPackage.h"
#include "game/ui/ProtectScreen.h"

using enum VItemType;
namespace Tables = VTableManager;
using Tools = VGameTableTools;

static constexpr double firstFlyDelay = 0.3, animInterval = 0.1;

static VUserData& user() { return *VUserData::Current(); }
static VItemType kindOf(Purchase::Item item) { return item ? VUserDataUtils::GetSubType(item) : INVALID; }
static bool isHeadDecoration(Purchase::Item item) {
    return kindOf(item) == HEAD_SCULPTURE || kindOf(item) == HEAD_FRAME;
}

static bool isOfReturningHouse(Purchase::Product product) {
    return product->Type == "return_house" && VHouseReturnHelper::IsEventPlay() &&
           VHouseReturnHelper::GetCurHouseReturnEntry();
}

bool Purchase::IsReturningFurniture(Product product) {
    constexpr int allRooms = -1;
    return isOfReturningHouse(product) &&
           VHouseReturnHelper::GetHouseReturnFurniturePackages(allRooms).Contains(product->Id);
}

bool Purchase::IsReturningCoins(Product product) {
    if (!isOfReturningHouse(product)) return false;
    auto coins = VHouseReturnHelper::GetCurCoinPackageIapEntry();
    return coins && coins->Id == product->Id;
}

Purchase::Purchase(const OrderNote& note)
    : note(note), buyEntry(note.Ordered()), entry(note.Contents()), festival(note.RunningFestival()) {}

// ---- the contents ----

// A content that fails takes no other with it.
void Purchase::Grant() {
    user().iapData->BuyProduct(buyEntry->Id, PhoneTime::Now());
    for (auto content :
         {&Purchase::multiplyForFestival, &Purchase::grantGems, &Purchase::grantPiggyBank, &Purchase::grantBattlePass,
          &Purchase::grantUnlimitedEnergy, &Purchase::grantBoosters, &Purchase::grantMainItem,
          &Purchase::grantBonusItem, &Purchase::grantChest, &Purchase::grantBox, &Purchase::grantFestivalGift})
        engine::guard("a content of a purchase", [&] { (this->*content)(); });
}

void Purchase::multiplyForFestival() {
    if (!hasFestivalGift(Tools::IAP_TYPE_PACKAGE)) return;
    multi = festival->IapPckRewardMulti;
    isFestivalGiftDue = true;
}

bool Purchase::hasFestivalGift(const char* productType) const {
    return festival && entry->Type == productType &&
           note.hasFestivalGift.value_or(!Tools::IsFestivalGiftGone(entry, festival));
}

void Purchase::grantGems() {
    const int gem = ProductFace::GrantedGems(entry) * multi;
    if (gem > 0) fliesLoudly(FlyingReward::Grant(GEM, gem, "iap"));
}

void Purchase::grantPiggyBank() {
    if (entry->Type != "bank" || !note.savings) return;
    auto bank = Tables::GetBankByID(note.savings->bank);
    const bool isOldNote = note.savings->currency == 0 && bank;
    Item currency = Tables::GetItemByID(isOldNote ? bank->BankCurrency : note.savings->currency);
    if (!currency) return;
    auto reward = FlyingReward::Grant(kindOf(currency), note.savings->amount, "iap_bank");
    VPiggyBankHelper::PiggyBankData()->RecordBuyCurrency(note.savings->bank, note.savings->period,
                                                         note.savings->amount);
    Send<GameEvents::BankIAPBought>();
    reward.itemId = currency->Id;
    reward.count = VPiggyBankHelper::OldCurrencyNum();
    flights.push_back({reward});
}

void Purchase::grantBattlePass() {
    if (entry->Type == Tools::IAP_TYPE_BATTLE_PASS)
        opensPass = VBattlePassHelper::AcceptPass(note.season.value_or(VBattlePassHelper::NoSeason));
}

void Purchase::grantUnlimitedEnergy() {
    int unlimitEnergy = entry->UnlimitedEnergy * multi;
    if (unlimitEnergy <= 0) return;
    VUserDataLogic::AddUnlimitedEnergyTime(unlimitEnergy);
    flights.push_back({{UNLIMITED_ENERGY, ItemKind::Of(UNLIMITED_ENERGY).itemId, unlimitEnergy}});
}

void Purchase::grantBoosters() {
    IapTableEntryExtension::ForAllBoosters(entry, [this](const std::string& name, int count) {
        bool isBooster = name != "unlimited_energy";  // it has a row there only for its picture
        if (isBooster && count >= 1) grantBooster(name, count * multi, count);
    });
}

void Purchase::grantBooster(const std::string& name, int count, int shown) {
    if (!Tables::GetBoosterByID(name)) return;
    user().m3UserData->AddBoosterCount(name, count);
    flights.push_back({{BOOSTER, Tools::GetItemId(BOOSTER, name), shown}});
}

void Purchase::grantMainItem() {
    extItem = note.Item(entry->ItemId);
    int count = entry->ItemNum;
    if (!extItem || count == 0) {
        extItem = note.Item(entry->ItemFurnitureId);
        count = entry->ItemFurnitureNum;
    }
    if (!extItem || count <= 0) return;
    bool isFurniture = List<VItemType>{FURNITURE, FURNITURE_GROUP, FURNITURE_PACKAGE}.Contains(kindOf(extItem));
    DoGiveItemAndAppendAnimation(extItem, isFurniture ? count : count * multi, "iap");
}

// Analytics knows a head decoration by how it is got.
static std::string slotOfBonus(Purchase::Item item) {
    int id = GameUtils::TryToConvertStringToInt(item->TypeParam);
    if (auto frame = Tables::GetHeadFrameByID(id); frame && kindOf(item) == HEAD_FRAME) return frame->GetDesc;
    if (auto head = Tables::GetHeadSculptureByID(id); head && kindOf(item) == HEAD_SCULPTURE) return head->GetDesc;
    return {};
}

void Purchase::grantBonusItem() {
    bonusItem = entry->BonusNum > 0 ? Tables::GetItemByID(entry->BonusId) : nullptr;
    if (bonusItem) Send(GameEvents::UserAddItem::Create(bonusItem->Id, entry->BonusNum, slotOfBonus(bonusItem)));
}

void Purchase::grantChest() {
    if (auto chest = note.ChestOfProduct()) grantFromChest(chest);
}

void Purchase::grantBox() {
    if (auto box = note.Box()) boxContents = grantFromChest(box);
}

List<VChestRewardItem> Purchase::grantFromChest(OrderNote::Chest chest) {
    auto drawn = VChestUtils::Draw(chest);
    for (const VChestRewardItem& reward : drawn)
        shown.push_back(FlyingReward::Grant(reward.ItemEntry->Id, reward.Count, "iap", reward.fromChestId));
    return drawn;
}

void Purchase::grantFestivalGift() {
    if (!hasFestivalGift(Tools::IAP_TYPE_GEM)) return;
    isFestivalGiftDue = true;
    Item gift = Tables::GetItemByID(festival->IapGemGiveawayId);
    if (gift && festival->IapGemGiveawayNum >= 1)
        DoGiveItemAndAppendAnimation(gift, festival->IapGemGiveawayNum, "iap_festival_gift");
}

void Purchase::DoGiveItemAndAppendAnimation(Item item, int count, const std::string& slot) {
    VItemType kind = kindOf(item);
    const std::string& param = item->TypeParam;
    if (kind == BOOSTER) {
        grantBooster(param, count, count);
    } else if (param.empty() || param == "0") {
        fliesLoudly(FlyingReward::Grant(kind, count, slot));
    } else if (kind == UNLIMITED_BOOSTER) {
        if (Tables::GetBoosterByID(param)) user().m3UserData->IncreaseBoosterUnlimitedTimeStamp(param, count);
    } else if (kind == FURNITURE_PACKAGE) {
        for (int id : GameUtils::SplitStringToIds(param, ';')) Send(GameEvents::UserAddItem::Create(id, count, slot));
    } else if (isHeadDecoration(item)) {
        Send(GameEvents::UserAddItem::Create(item->Id, count, slot));
    } else {
        fliesLoudly(FlyingReward::Grant(item->Id, count, slot));
    }
}

void Purchase::SettleFestival() const {
    if (isFestivalGiftDue) user().festivalData->GiveIapFestivalGift(festival->PlatformId, entry->Id);
    if (OpensOvertime()) user().festivalData->ActivatePaidOvertime(FestivalNow::LatestFestivalId());
}

// ---- the flies ----

void Purchase::fliesLoudly(const FlyingReward& reward) {
    reward.CountUp();  // bought energy too
    flights.push_back({reward, true});
}

// Delays and no tween: those may be killed.
void Purchase::playFlies() {
    for (int i = 0; i < flights.Count(); ++i) {
        auto fly = [flight = flights[i], from = VUserDataUtils::GetAddItemPosOffset(i)] {
            if (flight.isLoud) Send(GameEvents::PlaySound::Create("ui_purchase"));
            flight.reward.Fly(from);
        };
        RoutineExtensions::DoDelay(loose(fly), firstFlyDelay + i * animInterval);
    }
    flights.clear();
    shown.clear();
}

// ---- what follows the dialog ----

void Purchase::OnDialogClosed() {
    std::string product = IapTableEntryExtension::GetPlatformIdentifier(entry);
    Send(BiEvents::VGB_SendIapStepBi::Create("claimed", product, note.id, note.store));
    playFlies();
    if (!showNewAvatars()) promptNext();
}

bool Purchase::showNewAvatars() const {
    if (entry->ItemNum <= 0 || !isHeadDecoration(extItem)) return false;
    List<Item> items{extItem};
    if (isHeadDecoration(bonusItem)) items.push_back(bonusItem);
    const bool storyWaits = !Tools::GetUntriggeredStoryForFestival().empty();
    const double delay = storyWaits ? 0 : 2;  // a story would begin in the meantime
    VMainChangeNewAvatarDialog::ShowNewAvatarDialog(delay, items);
    return true;
}

// The home screen's own popups wait meanwhile.
static void afterTheFlies(Callback<> prompt) {
    auto once = loose([prompt, screen = ProtectScreen()] {
        prompt();
        screen.End();
        return true;
    });
    VelSDK::VTimerManager::Instance()->ScheduleTimedCallback(2, once);
}

static void offerGiftWheel() { Send<GameEvents::GiftWheelCheckShowWheelDialog>(); }
static void askToNotify() {
    auto otherwiseWheel = [](const Ref<VMainNotificationDialog>& dialog) {
        if (!dialog) offerGiftWheel();
    };
    Send(GameEvents::CheckShowNotificationDialog::Create(RequestNotificationType::BeginnerFestivalIapGift,
                                                         otherwiseWheel));
}

void Purchase::promptNext() const {
    if (buyEntry->Type == Tools::IAP_TYPE_SALE_PACKAGE || buyEntry->Type == Tools::IAP_TYPE_BEGINNER)
        afterTheFlies(askToNotify);
    else if (VGiftWheelHelper::State() == VGiftWheelState::OPEN)
        afterTheFlies(offerGiftWheel);
}
