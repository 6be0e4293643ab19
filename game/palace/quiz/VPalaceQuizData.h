// The palace's quiz: the questions of the day and how he answered them. Its days run by the device's up-time from the
// moment at which the period opened, so no turned clock brings the next one early.
#pragma once
#include "game/activities/VBaseEventData.h"
#include "game/runtime/Clocks.h"

class VPalaceQuizData : public SaveRecord<VPalaceQuizData, VBaseEventData> {
public:
    explicit VPalaceQuizData(Ref<VUserData> userData = nullptr);
    void NewOpen(const EventDataArgs& args) override;
    void ResetData();

    // ---- days, as 20240309 ----
    GameDate QuizCurrentTime() const;
    int QuizDay() const;
    int LastRewardDate() const { return _lastRewardDate; }
    int LastRefreshDate() const { return _lastRefreshDate; }

    // ---- the questions of the day ----
    void RefreshQuiz(const List<int>& newQuiz);
    void ResetPickedQuiz();
    const Set<int>& PickedQuiz() const { return _pickedQuiz; }  // questions that have come; emptied when all have
    const List<int>& TodayQuiz() const { return _todayQuiz; }
    const List<bool>& TodayResult() const { return _todayResult; }
    int TodayIndex() const { return _todayIndex; }  // of the question that is asked now, from 0
    bool HasQuestion() const { return _todayQuiz.Has(_todayIndex); }
    bool IsAllCompleted() const { return _todayIndex == _todayQuiz.Count(); }
    int CorrectToday() const;
    bool IsAllCorrect() const { return CorrectToday() == _todayQuiz.Count(); }
    void ChooseAnswer(bool isCorrect);
    void ClaimReward();
    bool IsDayPaid() const { return _lastRewardDate == _lastRefreshDate; }

    // ---- in all of the period ----
    int TotalAnswer() const { return _totalAnswer; }
    int TotalCorrect() const { return _totalCorrect; }

    SAVED_AS("_startDialogShown", Tracked<bool>, StartDialogShown) { _userData };  // in this period
    SAVED_AS("_mainDialogShown", Tracked<bool>, MainDialogShown) { _userData };    // since the day's questions came
    SAVED_AS("_shareDialogShown", Tracked<bool>, ShareDialogShown) { _userData };  // unasked, in this period

private:
    SAVED(StableTime, _openStableTime);  // when the period opened
    SAVED(int, _openNormalTime) = 0;     // the game's date at its opening
    SAVED(int, _lastRewardDate) = 0;
    SAVED(int, _lastRefreshDate) = 0;
    SAVED(Set<int>, _pickedQuiz);
    SAVED(List<int>, _todayQuiz);
    SAVED(List<bool>, _todayResult);
    SAVED(int, _todayIndex) = -1;
    SAVED(int, _totalAnswer) = 0;
    SAVED(int, _totalCorrect) = 0;
};
