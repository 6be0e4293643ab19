// Draws the questions of each day while the palace's quiz runs, notes the answers and pays for them.
#pragma once
#include "game/activities/VBaseEventLogic.h"
#include "game/palace/quiz/VPalaceQuizData.h"
#include "game/palace/quiz/VPalaceQuizHelper.h"
#include "game/playerdata/AnotherPlayer.h"

class VPalaceQuizLogic : public VBaseEventLogic<VPalaceQuizData> {
public:
    std::string ActivityTag() const override { return VPalaceQuizHelper::ActivityTag; }
    Ptr<VPalaceQuizData> EventData() const override { return &VPalaceQuizHelper::EventData(); }
    bool IsEventRunning() const override { return VPalaceQuizHelper::IsEventOpen(); }

private:
    void Init() override;

    // ---- the questions of a day ----
    ON(GameEvents::UserDataStableFromServer) { _isSaveSettled = true; }
    void CheckRefresh();
    bool Close() override;
    static void RefreshQuiz();
    static List<int> Draw(Row<VTablePalaceQuiz::Entry> quiz);

    // ---- playing ----
    ON(VPalaceQuizEvent::AnswerQuiz, e) { ChooseQuizAnswer(e.IsCorrect); }
    ON(VPalaceQuizEvent::ClaimQuiz) { ClaimQuizReward(); }
    ON(VPalaceQuizEvent::ShareQuiz) { Share(); }
    static void ChooseQuizAnswer(bool isCorrect);
    static void ClaimQuizReward();
    static void PayLastDay();
    static void Share();

    // ---- its dialogs ----
    ON(VPalaceQuizEvent::OpenStartDialog) { PopupStartDialog(); }
    ON(VPalaceQuizEvent::OpenMainDialog) { PopupMainDialog(); }
    static Ref<VGameDialogBase> OfferStart();
    static Ref<VGameDialogBase> PopupStartDialog();
    static void PopupMainDialog();

    PerPlayer<bool> _isSaveSettled = false;  // false: the login may still bring another save
};
