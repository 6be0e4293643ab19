#include "game/shop/purchase/VOrderNotes.h"

#include <ranges>

#include "engine/data/Codec.h"
#include "game/playerdata/FeatureRecords.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shop/IapTableEntryExtension.h"
#include "game/shop/purchase/StoreTypes.h"
#include "game/tables/queries/Search.h"

PLAYER_RECORD("_orderNotes", VOrderNotes);

using Product = Row<VTableIapStore::Entry>;

VOrderNotes::VOrderNotes(Ref<VUserData> userData) : SaveRecord(userData) {}

VOrderNotes& VOrderNotes::OfPresentPlayer() { return *VUserData::Current()->Get<VOrderNotes>(); }

void VOrderNotes::Add(OrderNote note) {
    _orders.push_back(std::move(note));
    forgetOldest();
    forgetRows();
    NotifyDataChange();
}

// The kept rows take room. Only orders that are paid late need them, or that are granted again in another save.
void VOrderNotes::forgetRows() {
    constexpr int kept = 12;
    int open = 0, granted = 0;
    for (OrderNote& note : std::views::reverse(_orders))
        if (++(IsGranted(note) ? granted : open) > kept) note.rows.reset();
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

// By time and not by place: notes from another save stand behind this one's.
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
        return note.id.empty() && note.store == order.storeName && note.IsFor(order.productId);
    });
}

Product VOrderNotes::ProductOf(const VelSDK::PendingOrder& order) const {
    const auto note = const_cast<VOrderNotes*>(this)->findNoteOf(order);
    return note && note->IsFor(order.productId) ? note->Ordered()
                                                : IapTableEntryExtension::GetIapEntryByIdentifier(order.productId);
}

const OrderNote& VOrderNotes::NoteOf(const VelSDK::PendingOrder& paid) {
    auto note = findNoteOf(paid);
    if (!note) {
        Add({});
        note = &_orders.back();
    }
    if (!note->IsFor(paid.productId)) {
        const bool isOwed = note->isOwed;
        const Product product = IapTableEntryExtension::GetIapEntryByIdentifier(paid.productId);
        *note = OrderNote::Of(product);
        note->isDoubled = note->hasFestivalGift = {};  // what its window said nobody knows
        note->rows = {};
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
    return const_cast<VOrderNotes*>(this)->latest([&id](const OrderNote& note) { return note.IsFor(id); }).get();
}

Ptr<const OrderNote> VOrderNotes::BeingGranted(Product product) const {
    const std::string id = IapTableEntryExtension::GetPlatformIdentifier(product);
    if (auto note = Find(_granting); note && note->IsFor(id) && !IsGranted(*note)) return note;
    auto fits = [this, &id](const OrderNote& note) { return !IsGranted(note) && note.IsFor(id); };
    return const_cast<VOrderNotes*>(this)->latest(fits).get();
}

Product VOrderNotes::Bought(int id) const {
    const auto note = Find(_granting);
    const Product product = note ? note->Ordered() : nullptr;
    return product && product->Id == id ? product : VTableManager::GetIapStoreByID(id);
}

bool VOrderNotes::IsGranted(const OrderNote& note) const { return _userData->ConsumedTransactions().Contains(note.id); }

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
    for (const std::string& id : other.ConsumedTransactions()) {
        if (_userData->ConsumedTransactions().Contains(id)) continue;
        if (!Find(id)) _orders.emplace_back().id = id;
        find(id)->isOwed = true;
    }
    forgetOldest();
    NotifyDataChange();
}

List<OrderNote> VOrderNotes::Owed() const {
    return Where(NotGranted(), [](const OrderNote& note) { return note.isOwed; });
}
