#include "game/ads/VGemAdLogic.h"

#include "game/ads/VGemAdHelper.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"

LOGIC(VGemAdLogic, 680);

static int leftOf(int pause, GameDate start) {
    return Clocks::LeftOf(pause, start.AddSeconds(pause) - GameDate::Now());
}

static GameDate rememberNow(const char* key) {
    const GameDate now = GameDate::Now();
    VTimeUtils::SaveDateTime(key, now.AsWritten());
    return now;
}

void VGemAdLogic::registerEvents() {
    Load();
    _mayWatch = CheckWatchRvAvailable();
    Repeat(1, [this] { UpdateRvStatus(); });
}

void VGemAdLogic::Load() {
    _lastPushRvTime = GameDate(VTimeUtils::LoadDateTime(KeyLastPushGemVideoTime, {}));
    _lastWatchRvTime = GameDate(VTimeUtils::LoadDateTime(KeyLastWatchGemVideoTime, {}));
    _rvCooldownTime = GameDate(VTimeUtils::LoadDateTime(KeyWatchGemVideoCooldown, {}));
    VGemAdHelper::ConstantlyWatchRvCount = Preferences.GetInt(KeyWatchGemVideoCount);
}

bool VGemAdLogic::CheckWatchRvAvailable() const { return GetWatchRvCountdown() == 0; }

bool VGemAdLogic::CheckPushRvAvailable() const {
    auto row = VGemAdHelper::GetEntryForCurrentLevel();
    return !row || leftOf(row->PushCd, _lastPushRvTime) == 0;
}

bool VGemAdLogic::CheckContinueRvAvailable() {
    return !VGemAdHelper::IsConfigAvailable() || VGemAdHelper::PlaceInChain() + 1 < VGemAdHelper::ChainLength();
}

int VGemAdLogic::GetWatchRvCountdown() const {
    auto row = VGemAdHelper::GetEntryForCurrentLevel();
    return row ? leftOf(row->WatchCd, _rvCooldownTime) : 0;
}

void VGemAdLogic::OnRefuseRv() { _lastPushRvTime = rememberNow(KeyLastPushGemVideoTime); }

void VGemAdLogic::OnWatchRv() const {
    if (!VGemAdHelper::IsConfigAvailable()) return;
    const bool isInTime = leftOf(VGameRuntime::GameConfig()->AdsVideoInternal, _lastWatchRvTime) > 0;
    VGemAdHelper::IsNextConstant = isInTime && VGemAdHelper::ConstantlyWatchRvCount < VGemAdHelper::ChainLength();
}

void VGemAdLogic::OnFinishRv() {
    if (!VGemAdHelper::IsConfigAvailable()) return;
    const int watched = VGemAdHelper::PlaceInChain() + 1;
    VGemAdHelper::ConstantlyWatchRvCount = watched;
    Preferences.SetInt(KeyWatchGemVideoCount, watched);
    _lastWatchRvTime = rememberNow(KeyLastWatchGemVideoTime);
    if (watched == VGemAdHelper::ChainLength()) _rvCooldownTime = rememberNow(KeyWatchGemVideoCooldown);
    Preferences.Save();
    UpdateRvStatus();
}

void VGemAdLogic::UpdateRvStatus() {
    if (_mayWatch == CheckWatchRvAvailable()) return;
    _mayWatch = !_mayWatch;
    Send(GameEvents::UpdateGemRvCooldownStatus::Create(!_mayWatch));
}
