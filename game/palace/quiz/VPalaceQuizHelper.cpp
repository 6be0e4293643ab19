#include "game/palace/quiz/VPalaceQuizHelper.h"

#include "game/activities/VActivityHelper.h"
#include "game/palace/quiz/VPalaceQuizData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/ui/VUIManager.h"

using Quiz = VPalaceQuizHelper;

VPalaceQuizData& Quiz::EventData() { return *VUserData::Current()->PalaceQuizData; }
Row<VTableEvent::Entry> Quiz::EventEntry() { return VTableManager::GetEventByID(EventData().EventId()); }
Row<VTablePalaceQuiz::Entry> Quiz::QuizEntry() {
    auto event = EventEntry();
    if (!event) {
        Log::Error("<PalaceQuiz> Cannot get 'VTablePalaceQuiz.Entry' without 'VTableEvent.Entry'!");
        return nullptr;
    }
    auto quiz = VTableManager::GetPalaceQuizByID(GameUtils::TryToConvertStringToInt(event->EventParam[1]));
    if (!quiz) Log::Error("<PalaceQuiz> Invalid 'EventParam' for 'VTableEvent.Entry'! Check 'Id = {0}'!", event->Id);
    return quiz;
}

std::string Quiz::GetBundleName() {
    auto event = EventEntry();
    return event ? event->OtaBundle : "";
}

bool Quiz::IsResourceReady() { return VActivityHelper::IsActivityResourceLatestAndLoaded(EventData().EventId()); }

int Quiz::GetEndCountdown() { return VActivityHelper::GetActivityEndCountdown(ActivityTag); }

bool Quiz::IsEventOpen() { return EventData().State() == EventState::Open; }
bool Quiz::IsEventPlayable() { return IsEventOpen() && EventData().LastRewardDate() < EventData().QuizDay(); }
bool Quiz::NeedRefreshQuiz() {
    return IsEventOpen() && EventData().LastRefreshDate() < EventData().QuizDay() &&
           !VUIManager::FindDialogByName(MainDialog);
}
