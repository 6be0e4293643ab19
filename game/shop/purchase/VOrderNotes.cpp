#include "game/shop/purchase/VOrderNotes.h"

#include "engine/data/Codec.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/activities/wheels/VGiftWheelData.h"
#include "game/activities/wheels/VGiftWheelHelper.h"
#include "game/festival/FestivalNow.h"
#include "game/home/housereturn/VHouseReturnData.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/playerdata/FeatureRecords.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shop/IapTableEntryExtension.h"
#include "game/shop/ProductFace.h"
#include "game/shop/VPiggyBankHelper.h"
#include "game/shop/VTotalRechargeHelper.h"
#include "game/shop/purchase/StoreTypes.h"
#include "game/shop/recharge/VTotalRechargeData.h"
#include "game/tables/VGameTableTools.h"

PLAYER_RECORD("_orderNotes", VOrderNotes);

using Product = Row<VTableIapStore::Entry>;

OrderNote::OrderNote() = default;

// ---- what an order is for ----

// Whoever pays gets at least what the bank must hold to be sold.
static std::optional<OrderedSavings> savingsSoldAs(Product product) {
    if (product->Type != "bank") return {};
    const VPiggyBankData& present = *VPiggyBankHelper::PiggyBankData();
    auto bank = VPiggyBankHelper::GetRunningBankEntry();
    const bool isPresent = bank && bank->IapPckId == product->Id;
    if (!isPresent)
        bank = First(VTableManager::GetBank().entries, [product](auto row) { return row->IapPckId == product->Id; });
    if (!bank) return {};
    OrderedSavings savings;
    savings.bank = bank->Id;
    savings.period = present.EventUniqueId;
    savings.amount = std::max(isPresent ? present.CurrencyNum : 0, bank->BankGoldMinNum);
    return savings;
}

static std::optional<OrderedReturnPack> packReturnedAs(Product product) {
    const int contents = VHouseReturnHelper::ContentsSoldNow(product->Id);
    if (contents < 1) return {};
    OrderedReturnPack pack;
    pack.contents = contents;
    pack.period = VHouseReturnHelper::IsEventPlay() ? *VHouseReturnHelper::Data().Id : 0;
    return pack;
}

OrderNote OrderNote::Of(Product product) {
    OrderNote note;
    note.product = IapTableEntryExtension::GetPlatformIdentifier(product);
    note.time = PhoneTime::Now();
    note.isDoubled = ProductFace::IsDoubledNow(product);
    note.hasFestivalGift = bool(ProductFace::FestivalWithGiftFor(product));
    if (FestivalNow::FestivalActive()) note.festival = FestivalNow::CurrentRunningFestival();
    if (product->Type == VGameTableTools::IAP_TYPE_BATTLE_PASS && VBattlePassHelper::IsActivityOpen())
        note.season = VBattlePassHelper::EventData()->id();
    const VGiftWheelData& wheel = VGiftWheelHelper::GiftWheelData();
    if (wheel.IsOpen()) note.giftWheel = wheel.EventUniqueId();
    const VTotalRechargeData& recharge = VTotalRechargeHelper::UserData();
    if (recharge.IsOpen()) note.recharge = recharge.Id();
    note.savings = savingsSoldAs(product);
    note.returned = packReturnedAs(product);
    return note;
}

// ---- the notes ----

VOrderNotes::VOrderNotes(Ref<VUserData> userData) : SaveRecord(userData) {}

VOrderNotes& VOrderNotes::OfPresentPlayer() { return *VUserData::Current()->Get<VOrderNotes>(); }

void VOrderNotes::Add(OrderNote note) {
    _orders.push_back(std::move(note));
    forgetOldest();
    NotifyDataChange();
}

void VOrderNotes::forgetOldest() {
    constexpr int kept = 50;
    auto mayGo = [this](const OrderNote& note) { return !note.isOwed || IsGranted(note); };
    while (_orders.Count() > kept) {
        const auto latest = _orders.end() - 1;
        const auto oldest = std::find_if(_orders.begin(), latest, mayGo);
        if (oldest == latest) return;
        _orders.erase(oldest);
    }
}

Ptr<OrderNote> VOrderNotes::find(const std::string& orderId) {
    auto note = std::ranges::find(_orders, orderId, &OrderNote::id);
    return orderId.empty() || note == _orders.end() ? nullptr : &*note;
}

Ptr<const OrderNote> VOrderNotes::Find(const std::string& orderId) const {
    return const_cast<VOrderNotes*>(this)->find(orderId).get();
}

// By their time: those of another save stand behind its own.
Ptr<OrderNote> VOrderNotes::latest(const Function<bool(const OrderNote&)>& fits) {
    Ptr<OrderNote> latest;
    for (OrderNote& note : _orders)
        if (fits(note) && (!latest || note.time >= latest->time)) latest = &note;
    return latest;
}

// Earlier versions of the game kept an order's festival in the preferences. What they have sold may be paid only now.
static std::string takeOldNoteOfFestival(Product product) {
    const std::string key = Format("festival_of_order_for {0}", product->Id);
    const std::string festival = Preferences.GetString(key);
    Preferences.Delete(key);
    return festival;
}

// Some stores name an order only when it is paid.
Ptr<OrderNote> VOrderNotes::findNoteOf(const VelSDK::PendingOrder& order) {
    if (auto note = find(order.orderId)) return note;
    return latest([&order](const OrderNote& note) {
        return note.id.empty() && note.product == order.productId && note.store == order.storeName;
    });
}

const OrderNote& VOrderNotes::NoteOf(const VelSDK::PendingOrder& paid) {
    auto note = findNoteOf(paid);
    if (!note) {
        Add({});
        note = &_orders.back();
    }
    if (note->product.empty()) {
        const bool isOwed = note->isOwed;
        const Product product = IapTableEntryExtension::GetIapEntryByIdentifier(paid.productId);
        *note = OrderNote::Of(product);
        note->isDoubled = note->hasFestivalGift = {};  // what its window said nobody knows
        if (const std::string festival = takeOldNoteOfFestival(product); !festival.empty()) note->festival = festival;
        note->isOwed = isOwed;
        note->store = paid.storeName;
    }
    note->id = _granting = paid.orderId;
    NotifyDataChange();
    return *note;
}

Ptr<const OrderNote> VOrderNotes::LatestOf(Product product) const {
    const std::string id = IapTableEntryExtension::GetPlatformIdentifier(product);
    return const_cast<VOrderNotes*>(this)->latest([&id](const OrderNote& note) { return note.product == id; }).get();
}

Ptr<const OrderNote> VOrderNotes::BeingGranted(Product product) const {
    const std::string id = IapTableEntryExtension::GetPlatformIdentifier(product);
    if (auto note = Find(_granting); note && note->product == id && !IsGranted(*note)) return note;
    auto fits = [this, &id](const OrderNote& note) { return note.product == id && !IsGranted(note); };
    return const_cast<VOrderNotes*>(this)->latest(fits).get();
}

bool VOrderNotes::IsGranted(const OrderNote& note) const { return _userData->ConsumedTransactions.Contains(note.id); }

List<OrderNote> VOrderNotes::NotGranted() const {
    return Where(_orders, [this](const OrderNote& note) { return !IsGranted(note); });
}

bool VOrderNotes::AwaitsPayment() const {
    constexpr int daysOfSlowStores = 14;
    const PhoneTime oldest = PhoneTime::Now() - daysOfSlowStores * VTimeUtils::One_Day_Second;
    return std::ranges::any_of(NotGranted(), [oldest](const OrderNote& note) { return note.time > oldest; });
}

void VOrderNotes::BeginCheck(const VelSDK::PendingOrder& order) {
    auto note = findNoteOf(order);
    if (!note) return;
    note->checkedFrom = PhoneTime::Now();
    NotifyDataChange();
}

// Not for long: most of them were never paid.
List<OrderNote> VOrderNotes::BeingChecked() const {
    constexpr int longestCheck = 600;
    return Where(NotGranted(), [](const OrderNote& note) {
        return Clocks::LeftOf(longestCheck, note.checkedFrom + longestCheck - PhoneTime::Now()) > 0;
    });
}

// ---- when one of two saves is given up ----

// One of the two may not know yet what a store has named it.
static bool isSameOrder(const OrderNote& one, const OrderNote& other) {
    if (!one.id.empty() && !other.id.empty()) return one.id == other.id;
    return one.product == other.product && one.store == other.store && one.time == other.time;
}

void VOrderNotes::addMissing(const List<OrderNote>& notes) {
    for (const OrderNote& note : notes) {
        auto known = std::ranges::find_if(_orders, [&note](const OrderNote& own) { return isSameOrder(own, note); });
        if (known == _orders.end()) {
            _orders.push_back(note);
            continue;
        }
        const bool isOwed = known->isOwed || note.isOwed;
        if (known->id.empty()) *known = note;
        known->isOwed = isOwed;
    }
}

void VOrderNotes::TakeOverOpen(const VUserData& other) {
    addMissing(other.Get<VOrderNotes>()->NotGranted());
    forgetOldest();
    NotifyDataChange();
}

void VOrderNotes::TakeOver(const VUserData& other) {
    addMissing(other.Get<VOrderNotes>()->_orders);
    for (const std::string& id : other.ConsumedTransactions) {
        if (_userData->ConsumedTransactions.Contains(id)) continue;
        if (!Find(id)) _orders.emplace_back().id = id;
        find(id)->isOwed = true;
    }
    forgetOldest();
    NotifyDataChange();
}

List<OrderNote> VOrderNotes::Owed() const {
    return Where(NotGranted(), [](const OrderNote& note) { return note.isOwed; });
}
