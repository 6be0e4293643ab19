// The end of a chain of reactions, and what the flow does by itself until then.
#include "game/match3/engine/MagicSegments.h"
#include "game/match3/engine/VEraseFlow.h"
#include "game/match3/engine/VPatternHelper.h"
#include "game/match3/engine/VStableUtil.h"

namespace VMatch3 {
// ---- matches that no move made ----
int VEraseFlow::Combo() {
    comboEraseRound_ = Clock::time - lastComboTime_ > ComboMaxInterval ? 1 : comboEraseRound_ + 1;
    lastComboTime_ = Clock::time;
    return comboEraseRound_;
}

bool VEraseFlow::IsBonusTimeReachMax() const {  // or new specials could go on for ever
    return isInBonusMode() && runtime_->bonusTimeSpecial >= VTableManager::GetGameConfigByID(1)->M3LimitCombineMax;
}

void VEraseFlow::countMatches() {
    constexpr int mostWithCycles = 60;
    if (++autoEraseRound_ > mostWithCycles) eraseMap_->creator.pausesCycles = true;
    Combo();
}

Msgs VEraseFlow::AutoMatchPattern() {
    if (!mayMatch()) return {};
    Msgs found = VPatternHelper::PatternMsgs(*eraseMap_, VPatternUtil::FindErasePatterns(*eraseMap_));
    if (!found.empty()) countMatches();
    return found;
}

void VEraseFlow::TryToAutoMatchPattern(VEraseElement& e) {
    if (!mayMatch() || !VPatternUtil::HasEasyPattern(*eraseMap_, e.coordinate, true)) return;
    auto patterns = VPatternUtil::FindErasePatterns(*eraseMap_, {&e});
    auto isLanding = [&](VCoordinate co) {
        const VEraseCell* cell = eraseMap_->GetCell(co);
        const VEraseElement* falling = cell ? cell->GetDropControlElement() : nullptr;
        return falling && falling->dropInfo.hasMove();
    };
    for (auto& p : patterns)
        if (std::ranges::any_of(p.elements, isLanding)) return;
    Msgs found = VPatternHelper::PatternMsgs(*eraseMap_, patterns);
    if (found.empty()) return;
    countMatches();
    InsertMatchSegments(found, MatchingState::Drop);
}

// ---- the end of a chain ----
void VEraseFlow::ChainOver(bool initChain) {
    if (std::ranges::any_of(eraseMap_->decorationAreaList, &DecorationArea::isInDelaySegment)) return;
    if (VStableUtil::StablizeChainOver(*this, initChain, dropEnable_)) return;
    const VEraseGoal& goal = runtime_->goal;
    if (goal.IsTargetFinished()) return BonusModeChain();
    if (VStableUtil::StablizeIsAreaFinish(*eraseMap_, goal)) {
        if (FireWhatStaysBehind()) return;
        bool changed = VStableUtil::StablizeAreaClear(*this);
        timeline_.PauseTimeline();
        return listener_->AreaClear(changed);
    }
    if (!runtime_->IsLimitReached()) {
        if (eraseMap_->HasPossibleMove()) return WaitForInput();
        if (PlaceUsablePiece()) return;  // the next chain begins with it
    }
    if (runtime_->mode() == VMapMode::TIME && goal.IsCoinGoal) return BonusModeChain();
    EndGame(false);
}

// Specials that do not come along to the next area fire as at a win, since the player has made them. They may make new
// ones, so it ends after some rounds.
bool VEraseFlow::FireWhatStaysBehind() {
    constexpr int mostRounds = 3;
    if (areaFirings_ == mostRounds || !VMagicExploreSegment::Next(*this)) return false;
    ++areaFirings_;
    timeline_.Insert<VMagicExploreSegment>(0, *this);
    return true;
}

// Nothing can be moved, and no shuffle helps. He has moves left, so he gets what they can be used for.
bool VEraseFlow::PlaceUsablePiece() {
    List<ReplaceBooster> bomb{{ReplaceBoosterGetType::FESTIVAL, VEraseDefine::BOOSTER_AFTER_BOMB}};
    return ReplaceBoosterItems(false, bomb, false) > 0;
}

void VEraseFlow::WaitForInput() {
    if (isWaitingForInput_) return;
    isWaitingForInput_ = true;
    eraseMap_->creator.pausesCycles = false;
    listener_->WaitForInput();
    autoEraseRound_ = 0;  // only now, as the listener reads it
}

void VEraseFlow::BonusModeChain() {
    if (isInBonusMode()) {
        if (!VStableUtil::StablizeBonus(*this)) EndGame(true);
        return;
    }
    if (isBonusModeWaiting()) return;
    runtime_->RecordLevelSuccess();
    if (!hasBonusMode_ || !VStableUtil::IsNeedEnterBonusMode(*this)) return EndGame(true);
    bonusMode_ = BonusMode::WAITING;
    if (!listener_->WaitForEnterBonusMode()) EnterBonusMode();
}

bool VEraseFlow::EnterBonusMode() {
    if (!hasBonusMode_ || !isBonusModeWaiting()) return false;
    bonusMode_ = BonusMode::RUNNING;
    isWaitingForInput_ = false;
    BonusModeChain();
    return true;
}

void VEraseFlow::EndGame(bool success) {
    timeline_.PauseTimeline();
    runtime_->End();
    autoEraseRound_ = 0;
    hasEnded_ = true;
    listener_->EraseEnd(success);
}

void VEraseFlow::DecreaseTime(float seconds) {
    if (isBonusModeWaiting() || hasEnded_) return;
    runtime_->DecreaseTime(seconds);
    if (!isWaitingForInput_ || !runtime_->IsLimitReached()) return;
    if (runtime_->goal.IsCoinGoal)
        BonusModeChain();
    else
        EndGame(false);
}
}  // namespace VMatch3
