// What is asked about the palace's quiz.
#pragma once
#include "game/tables/VTableManager.h"
#include "game/tables/defs/VTablePalaceQuiz.h"

class VPalaceQuizData;

NAMED_ENUM(VPalaceQuizType, NULL_, PalaceQuiz, HomeQuiz)  // kinds of questions

class VPalaceQuizHelper {
public:
    static constexpr const char* ActivityTag = "palace_quiz";
    static constexpr const char* MainDialog = "Main_Palace_Quiz_Dialog";

    static VPalaceQuizData& EventData();
    static Row<VTableEvent::Entry> EventEntry();
    static Row<VTablePalaceQuiz::Entry> QuizEntry();  // of the present period
    static std::string GetBundleName();               // empty: it needs none
    static bool IsResourceReady();
    static int GetEndCountdown();

    static bool IsEventOpen();
    static bool IsEventPlayable();  // today's reward is still to be had
    static bool NeedRefreshQuiz();  // the day has turned, and nobody is answering
};
