#include "game/activities/weekly/VMainWeeklyChallengeCelebrateDialog.h"

TYPE_NAME(VMainWeeklyChallengeCelebrateDialog, "VMainWeeklyChallengeCelebrateDialog");

void VMainWeeklyChallengeCelebrateDialog::PlayAppear() {
    Send(GameEvents::PlaySound::Create("ui_weekly_level_completed"));
    object->SetActive(true);
    PlayAnimation("Main_Weekly_Challenge_Celebrate_appear");
}

void VMainWeeklyChallengeCelebrateDialog::PlayDisAppear() {
    PlayAnimation("Main_Weekly_Challenge_Celebrate_disappear", [this] { object->SetActive(false); });
}
