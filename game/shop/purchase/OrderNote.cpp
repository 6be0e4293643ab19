#include "game/shop/purchase/OrderNote.h"

#include "engine/data/Codec.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/activities/wheels/VGiftWheelData.h"
#include "game/activities/wheels/VGiftWheelHelper.h"
#include "game/festival/FestivalNow.h"
#include "game/home/housereturn/VHouseReturnData.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/shop/IapTableEntryExtension.h"
#include "game/shop/ProductFace.h"
#include "game/shop/VPiggyBankHelper.h"
#include "game/shop/VTotalRechargeHelper.h"
#include "game/shop/recharge/VTotalRechargeData.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTableBank.h"
#include "game/tables/defs/VTableJigsawPackage.h"

using Product = Row<VTableIapStore::Entry>;
namespace Tables = VTableManager;
using Tools = VGameTableTools;

OrderedRows::OrderedRows() = default;
OrderNote::OrderNote() = default;

// ---- when it is made ----

// Whoever pays gets at least what the bank must hold to be sold.
static std::optional<OrderedSavings> savingsSoldAs(Product product) {
    if (product->Type != "bank") return {};
    const VPiggyBankData& present = *VPiggyBankHelper::PiggyBankData();
    auto bank = VPiggyBankHelper::GetRunningBankEntry();
    const bool isPresent = bank && bank->IapPckId == product->Id;
    if (!isPresent)
        bank = First(Tables::GetBank().entries, [product](auto row) { return row->IapPckId == product->Id; });
    if (!bank) return {};
    OrderedSavings savings;
    savings.bank = bank->Id;
    savings.currency = bank->BankCurrency;
    savings.period = present.EventUniqueId;
    savings.amount = std::max(isPresent ? present.CurrencyNum : 0, bank->BankGoldMinNum);
    return savings;
}

static std::optional<OrderedReturnPack> packReturnedAs(Product contents) {
    if (!contents) return {};
    OrderedReturnPack pack;
    pack.contents = contents->Id;
    pack.period = VHouseReturnHelper::IsEventPlay() ? *VHouseReturnHelper::Data().Id : 0;
    return pack;
}

// ---- its rows ----

static Row<VTableItem::Entry> furnitureIn(Product product) {
    for (int id : {product->ItemId, product->ItemFurnitureId})
        if (auto item = Tables::GetItemByID(id);
            item && VUserDataUtils::GetSubType(item) == VItemType::FURNITURE_PACKAGE)
            return item;
    return nullptr;
}

static Row<VTableChest::Entry> boxSoldAs(Product product) {
    if (product->Type != Tools::IAP_TYPE_SALE_PACKAGE || product->GemNum >= 1) return nullptr;
    auto package = Tables::GetJigsawPackageByID(Tools::GetJigsawPackageIdByIapId(product));
    return package ? Tables::GetChestByID(package->PckReward) : nullptr;
}

static bool isOvertimePack(Product product) {
    return product->Type == Tools::IAP_TYPE_SALE_PACKAGE &&
           First(Tools::GetFestivals(), [product](auto festival) { return festival->OvertimeIapId == product->Id; });
}

static OrderedRows rowsSoldAs(Product product, Product contents) {
    OrderedRows rows;
    rows.product = KeptRow(Tables::GetIapStore(), *product);
    if (contents)
        rows.contents = KeptRow(Tables::GetIapStore(), *contents);
    else
        contents = product;
    if (auto item = furnitureIn(contents)) rows.item = KeptRow(Tables::GetItem(), *item);
    if (auto chest = Tables::GetChestByID(contents->ChestId)) rows.chest = KeptRow(Tables::GetChest(), *chest);
    if (auto box = boxSoldAs(product)) rows.box = KeptRow(Tables::GetChest(), *box);
    const List<std::string> gift{"ID_ID", "ID_PLATFORM_ID", "ID_IAP_PCK_REWARD_MULTI", "ID_IAP_GEM_GIVEAWAY_ID",
                                 "ID_IAP_GEM_GIVEAWAY_NUM"};
    if (auto festival = ProductFace::FestivalWithGiftFor(product))
        rows.festival = KeptRow(Tables::GetFestival(), *festival, gift);
    return rows;
}

OrderNote OrderNote::Of(Product product, Product contents) {
    if (!contents) contents = Tables::GetIapStoreByID(VHouseReturnHelper::ContentsSoldNow(product->Id));
    OrderNote note;
    note.product = IapTableEntryExtension::GetPlatformIdentifier(product);
    note.time = PhoneTime::Now();
    note.isDoubled = ProductFace::IsDoubledNow(product);
    note.hasFestivalGift = bool(ProductFace::FestivalWithGiftFor(product));
    if (FestivalNow::FestivalActive()) note.festival = FestivalNow::CurrentRunningFestival();
    if (product->Type == Tools::IAP_TYPE_BATTLE_PASS && VBattlePassHelper::IsActivityOpen())
        note.season = VBattlePassHelper::EventData()->id();
    const VGiftWheelData& wheel = VGiftWheelHelper::GiftWheelData();
    if (wheel.IsOpen()) note.giftWheel = wheel.EventUniqueId();
    const VTotalRechargeData& recharge = VTotalRechargeHelper::UserData();
    if (recharge.IsOpen()) note.recharge = recharge.Id();
    note.savings = savingsSoldAs(product);
    note.returned = packReturnedAs(contents);
    if (isOvertimePack(product)) note.opensOvertime = true;
    note.rows = rowsSoldAs(product, contents);
    return note;
}

// ---- what it brings ----

template <class T> static Row<typename T::Entry> rowIn(const T& table, const std::optional<KeptRow>& kept) {
    return kept ? kept->In(table) : nullptr;
}

Product OrderNote::Ordered() const {
    if (rows) return rows->product.In(Tables::GetIapStore());
    return product.empty() ? nullptr : IapTableEntryExtension::GetIapEntryByIdentifier(product);
}

// Each platform may have a name of its own for the product.
bool OrderNote::IsFor(const std::string& productId) const {
    const Product row = Ordered();
    return product == productId ||
           (row && (row->ProductIdentifierIos == productId || row->ProductIdentifierAndroid == productId));
}

Product OrderNote::Contents() const {
    Product contents = rows ? rowIn(Tables::GetIapStore(), rows->contents) : nullptr;
    if (!contents && returned) contents = Tables::GetIapStoreByID(returned->contents);
    return contents ? contents : Ordered();
}

Row<VTableItem::Entry> OrderNote::Item(int id) const {
    auto promised = rows ? rowIn(Tables::GetItem(), rows->item) : nullptr;
    return promised && promised->Id == id ? promised : Tables::GetItemByID(id);
}

OrderNote::Chest OrderNote::ChestOfProduct() const {
    return rows ? rowIn(Tables::GetChest(), rows->chest) : Tables::GetChestByID(Contents()->ChestId);
}

OrderNote::Chest OrderNote::Box() const { return rows ? rowIn(Tables::GetChest(), rows->box) : boxSoldAs(Ordered()); }

Row<VTableFestival::Entry> OrderNote::RunningFestival() const {
    if (rows && rows->festival) return rows->festival->In(Tables::GetFestival());
    if (festival) return Tools::GetFestivalByFestivalId(*festival);
    return ProductFace::RunningFestival();
}

// The pass of any festival counts: it may be confirmed when the next festival has come, and then keeps that one open.
bool OrderNote::OpensOvertime() const { return opensOvertime.value_or(isOvertimePack(Ordered())); }
