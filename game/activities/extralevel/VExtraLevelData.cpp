#include "game/activities/extralevel/VExtraLevelData.h"

#include "game/activities/extralevel/VExtraLevelHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/tables/VGameTableTools.h"

using Helper = VExtraLevelHelper;

void VExtraLevelData::NewOpen(const EventDataArgs& args) {
    VBaseEventData::NewOpen(args);
    _levelIndex = 0;
    ClearProcReward();
    CdStart = StableTime(-1);
    IncreaseEnergy(Helper::MaxEnergy());
    Send<GameEvents::ExtraLevelUpdated>();
}

// ---- the run ----

void VExtraLevelData::EnterGame(int deltaEnergy) {
    ++_playCount;
    DecreaseEnergy(deltaEnergy);
}

void VExtraLevelData::Success(int deltaEnergy) {
    _playCount = 0;
    if (auto intro = VGameTableTools::GetExtraLevelIntro(Helper::GetLevelId()))
        if (!GameUtils::IsConfigStringNull(intro->Type)) VUserData::Current()->SetLevelIntroTypePassed(intro->Type);
    if (CdStart > 0) CdStart = StableTime(-1);
    IncreaseEnergy(deltaEnergy);
    ChangeLevelIndex(1);
}

void VExtraLevelData::Fail() {
    if (_energy < 1) ResetLevel();
}

void VExtraLevelData::ResetLevel() { ChangeLevelIndex(-_levelIndex); }

void VExtraLevelData::ChangeLevelIndex(int delta) {
    _levelIndex = std::clamp(_levelIndex + delta, 0, Helper::MaxLevelNum());
    NotifyDataChange();
    Send<GameEvents::ExtraLevelUpdated>();
}

// ---- its energy ----

void VExtraLevelData::SetEnergy(int energy) {
    _energy = std::clamp(energy, 0, Helper::MaxEnergy());
    NotifyDataChange();
    ExtraLevelEnergyChangedEvent();
}

void VExtraLevelData::IncreaseEnergy(int delta) { SetEnergy(LimitedSum(_energy, delta)); }

void VExtraLevelData::DecreaseEnergy(int delta) {
    if (_energy - delta < 1) CdStart = StableTime::Now();
    SetEnergy(_energy - delta);
}

// ---- chests ----

void VExtraLevelData::ReceiveProcReward(int chestId) {
    if (IsProcRewardClaimed(chestId)) return;
    _procRewards.push_back(chestId);
    NotifyDataChange();
}

void VExtraLevelData::ClearProcReward() {
    _procRewards.clear();
    NotifyDataChange();
}
