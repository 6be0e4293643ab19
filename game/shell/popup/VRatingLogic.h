// When this device's player was asked to rate the game, and what he said. The rules for asking stand ready, but the
// asking is switched off: TryRateIt always fails.
#pragma once
#include "game/runtime/Clocks.h"
#include "game/runtime/VLogicBase.h"

class VRatingLogic : public VLogicBase {
public:
    static constexpr int INVALID_RATING_VERSION = -1, INVALID_RATED_VERSION = -1;

    bool isNewUser() const { return _isNewUser; }  // not asked as a newcomer yet
    bool newVersionUpdated() const { return _ownedBuildNumbers.Count() > 1; }
    bool shouldRateForNewUser() const;
    bool shouldRateForNewVersion() const;
    bool RateSuccessTimeCdPassed() const;
    bool ratingTimeCdPassed(bool ignoreNull) const;  // ignoreNull: the answer when he never declined
    bool hasRatedInThisVersion() const;

    void SetNotNewPlayer();
    void SetRatingVersion();
    void SetRatedVersion();
    void SetDontRateItTimestamp();
    void SetRateSuccessTimestamp();
    void ShowRate(Callback<> onSuccess);
    void RateIt();
    void DumpRateInfo() const;

private:
    ON(GameEvents::TryRateIt, e) { e.onFail(); }
    ON(GameEvents::PopUpRateBDialog) {}  // unheard, it would call its onClose
    ON(GameEvents::DumpRateInfo) { DumpRateInfo(); }
    void registerEvents() override;
    void LoadOwnedVersions();

    bool _isNewUser = true;
    int _ratingVersion = INVALID_RATING_VERSION;  // the build that last asked
    int _ratedVersion = INVALID_RATED_VERSION;    // the build that he went to rate
    Set<int> _ownedBuildNumbers;                  // all that ran on this device
    std::optional<GameDate> _dontRateItTimestamp, _rateSuccessTimestamp;
};
