#include "game/account/certification/VCertificationData.h"

#include "engine/data/Codec.h"
#include "engine/data/Json.h"
#include "game/account/VChannelProcessHelper.h"
#include "game/account/certification/VCertificationHelper.h"
#include "game/account/certification/VRC4Encryption.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shop/purchase/VOrderNotes.h"
#include "game/tables/queries/PlayerQueries.h"

static constexpr const char* dataKey = "_data";

static LocalDate now() { return LocalDate::Now(); }

LocalDate VCertificationData::birthday() const { return LocalDate::Of(BirthdayInt); }
LocalDate VCertificationData::lastPurchaseTime() const { return LocalDate::Of(lastPurchaseTimeInt); }
LocalDate VCertificationData::StartPlayedTime() const { return LocalDate::Of(StartPlayedTimeInt); }
LocalDate VCertificationData::lockedTimeAsGuest() const { return LocalDate::Of(_lockedTimeAsGuestInt); }

void VCertificationData::Notify() {
    NotifyDataChange();
    if (_userData) _userData->NotifyCertificationDataChange();
}

// ---- the save ----

void VCertificationData::ToJson(JsonWriter& to) const {
    std::string inner = engine::textOf([this](JsonWriter& fields) { SaveRecord::ToJson(fields); });
    engine::writeKey(to, dataKey, VRC4Encryption::Encrypt(VGameConfig::CertificationKey, inner));
}

// It never raises: the whole save would be set aside for it.
void VCertificationData::FromJson(const Json& from) {
    std::string data = TextOf(from, dataKey);
    if (data.empty()) return;
    try {
        Json inner;
        auto text = VRC4Encryption::Decrypt(VGameConfig::CertificationKey, data);
        if (!text || !TryParseJson(*text, inner) || !inner.is_object()) throw Error("no JSON object");
        VCertificationData read = *this;
        read.SaveRecord::FromJson(inner);
        *this = read;
        TodayPlayedTime = std::max(TodayPlayedTime, 0);
    } catch (const std::exception&) {
        Log::Error("the certification record cannot be read");
    }
}

// ---- the certification ----

bool VCertificationData::Certificated() const {
    if (VChannelProcessHelper::IsUseChannelRealName()) return VChannelProcessHelper::IsRealName();
    return _zxbCertState == CertificationState::Certified;
}

bool VCertificationData::IsAdult() const {
    constexpr int ofAge = 18;
    return VChannelProcessHelper::IsUseChannelRealName() ? VChannelProcessHelper::IsAdult() : Age() >= ofAge;
}

int VCertificationData::Age() const {
    constexpr int leapDaysOfAChildhood = 4, daysOfAYear = 365;
    if (_age > 0) return _age;
    if (!Certificated()) return 0;
    double days = (now() - birthday()) / VTimeUtils::One_Day_Second;
    return static_cast<int>(days - leapDaysOfAChildhood) / daysOfAYear;
}

void VCertificationData::SetCertificationInfo(LocalDate birthday, int state, std::optional<std::string> pi) {
    BirthdayInt = PhoneTime::Of(birthday);
    SetCertificationInfo(state, std::move(pi));
}

void VCertificationData::SetCertificationInfo(int state, std::optional<std::string> pi) {
    _zxbCertState = state;
    _pi = std::move(pi);
    _hasClaimedReaward = true;
    _playedTimeAsGuest = 0;
    _lockedTimeAsGuestInt = 0;
    Notify();
}

// What it leaves, _pi and the start of the day's play, counts only for who is certified.
void VCertificationData::ResetCertificationInfo() {
    BirthdayInt = PhoneTime(-1);
    _age = -1;
    _zxbCertState = CertificationState::None;
    TodayPlayedTime = TotalPurchaseThisMonth = 0;
    lastPurchaseTimeInt = 0;
    _playedTimeAsGuest = 0;
    _lockedTimeAsGuestInt = 0;
    _hasClaimedReaward = false;
    Notify();
}

// ---- what a minor spends ----

void VCertificationData::RecordShopping(int price) {
    bool isSameMonth = lastPurchaseTime().Month() == now().Month();
    TotalPurchaseThisMonth = isSameMonth ? TotalPurchaseThisMonth + price : 0;
    lastPurchaseTimeInt = PhoneTime::Now();
    Notify();
}

// An order counts when it is granted, but he may have paid it already.
static int pricesBeingChecked() {
    int sum = 0;
    for (const OrderNote& order : VOrderNotes::OfPresentPlayer().BeingChecked())
        if (auto product = order.Ordered()) sum += static_cast<int>(product->PurchaseDollar);
    return sum;
}

VCertificationData::Limit VCertificationData::CanShopAsUnderage(int price) {
    if (Certificated() && IsAdult()) return {};
    Limit limit{PlayerQueries::GetUnderageShoppingConfig(Age())};
    if (!limit.entry) return limit;
    limit.isCanNot = limit.entry->BuyingLimitOnce == 0 || limit.entry->BuyingLimitMonth == 0;
    limit.isOnceBuy = limit.entry->BuyingLimitOnce < price;
    if (limit.isOnceBuy) return limit;
    RecordShopping(0);  // begins a new month
    limit.isMonthBuy = limit.entry->BuyingLimitMonth < price + TotalPurchaseThisMonth + pricesBeingChecked();
    return limit;
}

// ---- how long he plays ----

void VCertificationData::CheckPlayTime(float seconds) {
    if (!Certificated())
        CountGuestsTime(static_cast<int>(seconds));
    else if (VGameRuntime::CertificationUnderageEnabled() && !IsAdult())
        CountMinorsTime(static_cast<int>(seconds));
}

void VCertificationData::CountMinorsTime(int seconds) {
    if (StartPlayedTimeInt <= 0) StartPlayedTimeInt = PhoneTime::Now();
    if (StartPlayedTime().Date() != now().Date()) {
        TodayPlayedTime = 0;
        StartPlayedTimeInt = 0;  // the new day is counted from the next call on
    } else if (VCertificationHelper::GetUnderAgeTipType() != UnderAgeTipType::Fixed) {
        TodayPlayedTime += seconds;
    }
}

void VCertificationData::CountGuestsTime(int seconds) {
    if (!LockedAsGuest()) _playedTimeAsGuest += seconds;
    if (_lockedTimeAsGuestInt != 0)
        CheckResetLockGuestTime(false);
    else
        _lockedTimeAsGuestInt = PhoneTime::Now();
}

int VCertificationData::TimeLeftToday() const {
    return std::max(VCertificationHelper::GetUnderAgePlayerConfigTime() - TodayPlayedTime, 0);
}

int VCertificationData::GetLockedGuestCountDown() const {
    if (_lockedTimeAsGuestInt == 0) return 0;
    return static_cast<int>(lockedTimeAsGuest().AddSeconds(Guest_Player_Reset_Time) - now());
}

void VCertificationData::CheckResetLockGuestTime(bool force) {
    if (!force && GetLockedGuestCountDown() >= 1) return;
    _playedTimeAsGuest = 0;
    _lockedTimeAsGuestInt = 0;
    if (!force) Notify();
}
