#include "game/activities/lottery/VLotteryData.h"

#include "game/runtime/VGameRuntime.h"

// ---- its period ----

void VLotteryData::Open(int id) {
    _id = id;
    _lastLotteryDateInt = _lastLotteryDateIndex = 0;
    _claimedFreeRewards.clear();
    HasFinalResult = false;
    OwedDraws = 0;
    CdKey = FinalId = "";
    _beginTime = _endTime = 0;
    _isWinner = false;
    _winnerId = "";
    Reopen();
}

void VLotteryData::KeepDates(GameDate begin, GameDate end) {
    const int from = begin.Stamp(), until = end.Stamp();
    if (from == _beginTime && until == _endTime) return;
    _beginTime = from;
    _endTime = until;
    NotifyDataChange();
}

GameDate VLotteryData::BeginDate() const { return GameDate::FromStamp(_beginTime); }
GameDate VLotteryData::EndDate() const { return GameDate::FromStamp(_endTime); }

// ---- the draw at the end ----

std::optional<VLotteryData::FinalResult> VLotteryData::KnownResult() const {
    if (_winnerId.empty()) return {};
    return FinalResult{_isWinner, _winnerId};
}

void VLotteryData::KeepResult(const FinalResult& result) {
    _isWinner = result.isLucky;
    _winnerId = result.winnerId;
    NotifyDataChange();
}

// ---- draws ----

GameDate VLotteryData::LastLotteryDate() const { return GameDate::FromStamp(_lastLotteryDateInt); }

int VLotteryData::LastLotteryIndex() const {
    const bool isNewDay = GameDate::Now().Date() > LastLotteryDate().Date();
    return isNewDay ? 0 : _lastLotteryDateIndex;
}

int VLotteryData::RvCooldown() const {
    return VGameRuntime::GameConfig()->GiftMoneyVideoCd - RoundToInt(GameDate::Now() - LastLotteryDate());
}

// The first video may follow at once, and who has watched one need not wait again.
bool VLotteryData::HasChanceNow() const {
    if (!VGameRuntime::HasLoggedIn()) return false;
    const int draws = LastLotteryIndex();
    const bool isRested = OwedDraws > 0 || RvCooldown() < 1;
    return draws <= 1 || (draws <= VGameRuntime::GameConfig()->GiftMoneyVideoDayNum && isRested);
}

bool VLotteryData::IsDrawDue() const { return HasChanceNow() && (!HasCommitedLotteryToday() || OwedDraws > 0); }

void VLotteryData::Clear() {
    Open(_id);
    Close();
}

// A draw belongs to the day on which it was asked for, also when the answer comes after midnight.
void VLotteryData::CommitLottery(int dayIdx, GameDate when) {
    const bool isFirstOfDay = when.Date() > LastLotteryDate().Date();
    if (isFirstOfDay) {
        _lastLotteryDateIndex = 0;
        _claimedFreeRewards.push_back(dayIdx);
    } else if (OwedDraws > 0) {
        OwedDraws = OwedDraws - 1;
    }
    ++_lastLotteryDateIndex;
    _lastLotteryDateInt = when.Stamp();
    NotifyDataChange();
}
