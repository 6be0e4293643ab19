#include "game/palace/quiz/VPalaceQuizData.h"

#include "engine/data/Codec.h"
#include "game/runtime/VTimeUtils.h"

VPalaceQuizData::VPalaceQuizData(Ref<VUserData> userData) : SaveRecord(userData) {}

void VPalaceQuizData::NewOpen(const EventDataArgs& args) {
    VBaseEventData::NewOpen(args);
    ResetData();
    _openStableTime = StableTime::Now();
    _openNormalTime = GameDate::Now().Stamp();
    NotifyDataChange();
    Log::Info("<PalaceQuiz> New event open! Check 'Id = {0}', 'UniqueId = {1}'!", args.EventId, args.UniqueId);
}

void VPalaceQuizData::ResetData() {
    StartDialogShown = MainDialogShown = ShareDialogShown = false;
    _lastRewardDate = _lastRefreshDate = 0;
    _pickedQuiz.Clear();
    _todayQuiz.clear();
    _todayResult.clear();
    _todayIndex = -1;
    _totalAnswer = _totalCorrect = 0;
    NotifyDataChange();
}

// ---- days ----
GameDate VPalaceQuizData::QuizCurrentTime() const {
    const int sinceOpen = StableTime::Now() - _openStableTime;
    return GameDate::FromStamp(_openNormalTime).AddSeconds(sinceOpen);
}

int VPalaceQuizData::QuizDay() const { return VTimeUtils::TimeToDateInt(QuizCurrentTime()); }

// ---- the questions of the day ----
void VPalaceQuizData::RefreshQuiz(const List<int>& newQuiz) {
    _lastRefreshDate = QuizDay();
    MainDialogShown = false;
    _todayIndex = 0;
    _todayQuiz = newQuiz;
    _todayResult = List<bool>(newQuiz.size(), false);
    for (int id : newQuiz) _pickedQuiz.Add(id);
    NotifyDataChange();
    Log::Info("<PalaceQuiz> Refresh quiz! Check '_lastRefreshDate = {0}'!", _lastRefreshDate);
}

void VPalaceQuizData::ResetPickedQuiz() {
    _pickedQuiz.Clear();
    NotifyDataChange();
}

int VPalaceQuizData::CorrectToday() const { return static_cast<int>(std::ranges::count(_todayResult, true)); }
void VPalaceQuizData::ChooseAnswer(bool isCorrect) {
    if (!HasQuestion()) return;
    _todayResult[_todayIndex++] = isCorrect;
    ++_totalAnswer;
    if (isCorrect) ++_totalCorrect;
    NotifyDataChange();
}

void VPalaceQuizData::ClaimReward() {
    _lastRewardDate = _lastRefreshDate;
    NotifyDataChange();
    Log::Info("<PalaceQuiz> Claim rewards! Check '_lastRewardDate = {0}'!", _lastRewardDate);
}
