// Whether the player is certified, and what the rules for minors count of him. It is saved enciphered.
// Its times are stamps of the device's clock, its prices whole units.
#pragma once
#include "engine/core/DateTime.h"
#include "game/playerdata/PlayerRecord.h"
#include "game/runtime/Clocks.h"
#include "game/tables/defs/VTableUnderAgeShopping.h"

// As the service numbers them.
namespace CertificationState {
constexpr int None = -1, Certified = 0, Pending = 1, Failed = 2;
}

class VCertificationData : public SaveRecord<VCertificationData, PlainOfPlayer> {
public:
    using SaveRecord::SaveRecord;
    void ToJson(JsonWriter& to) const;
    void FromJson(const Json& from);  // what cannot be deciphered changes nothing

    // ---- the certification ----
    bool Certificated() const;  // by us, or by a channel that does it itself
    bool Certificating() const { return _zxbCertState == CertificationState::Pending; }
    bool CertificateFailed() const { return _zxbCertState == CertificationState::Failed; }
    bool IsAdult() const;
    int Age() const;  // 0 while it is not known
    LocalDate birthday() const;
    const std::optional<std::string>& Pi() const { return _pi; }  // his id at the service
    bool HasClaimedReward() const { return _hasClaimedReaward; }
    void SetCertificationInfo(LocalDate birthday, int state, std::optional<std::string> pi);
    void SetCertificationInfo(int state, std::optional<std::string> pi);
    void ResetCertificationInfo();  // for testers

    // ---- what a minor spends ----
    struct Limit {
        Row<VTableUnderAgeShopping::Entry> entry;                      // none: he has no limit
        bool isCanNot = false, isOnceBuy = false, isMonthBuy = false;  // what forbids this price
    };
    Limit CanShopAsUnderage(int price);  // writes too: it begins the month's sum, on which RecordShopping relies
    // In a month that CanShopAsUnderage has not begun, the sum only becomes 0 and this price is not counted. The same
    // month of another year counts as the same one: he is rather refused.
    void RecordShopping(int price);
    LocalDate lastPurchaseTime() const;

    // ---- how long he plays: testers see it, and nobody is kept out by it ----
    static constexpr int Guest_Player_Time = 3600, Guest_Player_Reset_Time = 15 * 86400;
    void CheckPlayTime(float seconds);  // counts them; saved with the next change
    int TimeLeftToday() const;
    LocalDate StartPlayedTime() const;
    int PlayedTimeAsGuest() const { return _playedTimeAsGuest; }
    bool LockedAsGuest() const { return _playedTimeAsGuest >= Guest_Player_Time; }
    LocalDate lockedTimeAsGuest() const;
    int GetLockedGuestCountDown() const;
    void CheckResetLockGuestTime(bool force);  // begins a new period when it is due, or at once but unsaved

    // In the order of the save. Testers set the public ones.
    SAVED_AS("_birthdayInt", PhoneTime, BirthdayInt);
    SAVED_AS("_todayPlayedTime", int, TodayPlayedTime) = 0;
    SAVED_AS("_lastPurchaseTimeInt", PhoneTime, lastPurchaseTimeInt);
    SAVED_AS("_totalPurchaseThisMonth", int, TotalPurchaseThisMonth) = 0;

private:
    SAVED(bool, _hasClaimedReaward) = false;  // misspelt in every save
    SAVED(int, _playedTimeAsGuest) = 0;
    SAVED(PhoneTime, _lockedTimeAsGuestInt);  // when the present period of play without a certification began
    SAVED(int, _age) = 0;                     // above 0, as only a save sets it: his age, certified or not

public:
    SAVED_AS("_startPlayedTimeInt", PhoneTime, StartPlayedTimeInt);

private:
    SAVED(int, _zxbCertState) = CertificationState::None;  // a CertificationState
    SAVED(std::optional<std::string>, _pi);

    void CountMinorsTime(int seconds);
    void CountGuestsTime(int seconds);
    void Notify();
};
