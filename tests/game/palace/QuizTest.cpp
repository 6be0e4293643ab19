// The palace's quiz: its questions, its days and what they pay.
#include "game/palace/quiz/VPalaceQuizButton.h"
#include "game/palace/quiz/VPalaceQuizData.h"
#include "game/palace/quiz/VPalaceQuizHelper.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/tables/defs/VTablePalaceQuizGroup.h"
#include "game/ui/ProtectScreen.h"
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"
#include "tests/game/palace/InASideGame.h"

namespace {
using Quiz = VPalaceQuizHelper;

struct PalaceQuiz : InASideGame {
    PalaceQuiz() : InASideGame("palace_quiz", {2211, 2212}, 4, 3, 50) {}
    static VPalaceQuizData& Record() { return Quiz::EventData(); }
    static void OpenQuiz() {
        Send<VPalaceQuizEvent::OpenMainDialog>();
        World::Run(1);
    }
    static void Answer(bool isRight, double seconds = 2) {  // with a finger
        auto question = VTableManager::GetPalaceQuizGroupByID(Record().TodayQuiz()[Record().TodayIndex()]);
        TapOn(GameUtils::Localization(isRight ? question->AnswerTrue : question->AnswerFalse[1]));
        World::Run(seconds);
    }
    static void AnswerAll() {  // the last answer is still being looked at
        OpenQuiz();
        for (int i = 0; i < 4; ++i) Answer(true);
        Answer(true, 0.1);
    }
    static void ExpectPayAtTheStart() {
        int gems = 0;
        const auto ear = VEventManager::Instance()->Listen<BiEvents::VGB_SendAddItemBi>([&](auto& e) {
            if (e.reason == "palace_quiz" && VTableManager::GetItemByID(e.itemId)->Type == "gem") gems += e.itemCount;
        });
        Enter();
        EXPECT_EQ(gems, 8);
        VEventManager::Instance()->RemoveListener(ear);
    }
};
}  // namespace

TEST_F(PalaceQuiz, APerfectDayPaysBothChestsOnce) {
    EarlierRun([] {
        Enter();
        EXPECT_EQ(Record().TodayQuiz().Count(), 5);
        Send<VPalaceQuizEvent::OpenStartDialog>();
        World::Run(1);
        Shot("quiz_start");
        ExpectUsable(VUIManager::GetTop());
        TapOn("开始答题");
        World::Run(1);
        Shot("quiz_question");
        ExpectUsable(VUIManager::GetTop());
        for (int i = 0; i < 3; ++i) Answer(true);
        World::Run(1);
    });
    Enter();
    EXPECT_EQ(Record().TodayIndex(), 3) << "he goes on where he was";
    const int64_t gems = Player().GetGems();
    OpenQuiz();
    Answer(true);
    Answer(true);
    World::Run(1);
    EXPECT_TRUE(IsOpen("Main_Palace_Quiz_Reward_Dialog"));
    Shot("quiz_perfect");
    ExpectUsable(VUIManager::GetTop());
    EXPECT_EQ(Player().GetGems(), gems + 8);
    EXPECT_FALSE(Quiz::IsEventPlayable());
    Send<VPalaceQuizEvent::ClaimQuiz>();
    EXPECT_EQ(Player().GetGems(), gems + 8);
    TapOn("分享");
    EXPECT_TRUE(RunUntil([] { return IsOpen("Main_Share_Dialog"); }, 5)) << VUIManager::DumpUIStack();
    World::Run(1);
    Shot("quiz_share");
    CloseAll();

    PassDays(1);
    EXPECT_EQ(Record().TodayIndex(), 0) << "a new day";
    EXPECT_TRUE(Quiz::IsEventPlayable());
}

TEST_F(PalaceQuiz, TheLastAnswerIsPaidAlsoWhenThePeriodHasJustEnded) {
    Enter();
    OpenQuiz();
    for (int i = 0; i < 4; ++i) Answer(true);
    PassDays(4);
    ASSERT_FALSE(Quiz::IsEventOpen());
    const int64_t gems = Player().GetGems();
    Answer(true);
    World::Run(1);
    EXPECT_EQ(Player().GetGems(), gems + 8);
}

TEST_F(PalaceQuiz, TheLastAnswerIsPaidAlsoWhenTheNextPeriodBeginsWithIt) {
    PutOnCalendar("palace_quiz", {2211, 2212}, 4);
    Enter();
    const int64_t gems = Player().GetGems();
    AnswerAll();
    const int period = Record().UniqueId();
    PassDays(4);
    World::Run(1);
    EXPECT_NE(Record().UniqueId(), period);
    EXPECT_EQ(Player().GetGems(), gems + 8);
}

TEST_F(PalaceQuiz, EndsQuietlyWhenAnUpdateHasDroppedItsPeriod) {
    Enter();
    PassDays(4);
    Record().Open(EventState::Open, true, {.UniqueId = 99, .EventId = 9999});
    Send(EventBase::RefreshEventState::Create(Quiz::ActivityTag));
    EXPECT_FALSE(Quiz::IsEventOpen());
}

TEST_F(PalaceQuiz, TheLastAnswerIsPaidAlsoToWhoLeavesAtOnce) {
    Enter();
    const int64_t gems = Player().GetGems();
    AnswerAll();
    VUIManager::OnBackKey();
    World::Run(2);
    EXPECT_EQ(Player().GetGems(), gems + 8);
    EXPECT_TRUE(IsOpen("Main_Palace_Quiz_Reward_Dialog"));
}

TEST_F(PalaceQuiz, TheLastAnswerIsPaidOnAnotherDayWhenTheGameEndedWithIt) {
    for (const int days : {1, 4}) {  // the next questions have come, or the period is over
        SCOPED_TRACE(days);
        EarlierRun([] {
            Enter();
            AnswerAll();
        });
        Clock::SetUtc(Clock::Utc().AddDays(days));
        EarlierRun(&ExpectPayAtTheStart);
    }
}

TEST_F(PalaceQuiz, AnAnswerAfterItsPeriodIsPaidThoughTheGameEndsWithIt) {
    EarlierRun([] {
        Enter();
        OpenQuiz();
        for (int i = 0; i < 4; ++i) Answer(true);
        PassDays(4);
        Answer(true, 0.1);
    });
    ExpectPayAtTheStart();
}

TEST_F(PalaceQuiz, AWrongAnswerShowsTheRightOneAndLeadsToThePalace) {
    Enter();
    const int64_t gems = Player().GetGems();
    OpenQuiz();
    Answer(false, 0.6);
    Shot("quiz_wrong");
    EXPECT_EQ(Record().TotalCorrect(), 0);
    World::Run(1.5);
    for (int i = 0; i < 4; ++i) Answer(i % 2 == 0);
    World::Run(1);
    Shot("quiz_end");
    ExpectUsable(VUIManager::GetTop());
    EXPECT_EQ(Player().GetGems(), gems);
    TapOn("点击前往宫殿");
    EXPECT_TRUE(RunUntil([] { return IsOpen("Main_Palace_Dialog"); }, 10)) << VUIManager::DumpUIStack();
    World::Run(5);
    Shot("quiz_in_the_palace");
    EXPECT_FALSE(IsScreenProtected());
}

TEST_F(PalaceQuiz, NoQuestionComesAgainBeforeAllOthers) {
    Enter();
    Set<int> asked;
    for (int day = 0; day < 4; ++day) {
        for (int id : Record().TodayQuiz()) EXPECT_TRUE(asked.Add(id)) << id;
        if (day < 3) PassDays(1);
    }
    EXPECT_EQ(asked.Count(), 20);
    PassDays(1);
    EXPECT_FALSE(Quiz::IsEventPlayable()) << "it has ended";
}

TEST_F(PalaceQuiz, ItsButtonWearsTheEmblemOfThePeriod) {
    Enter();
    const_cast<VTableEvent::Entry&>(*Quiz::EventEntry()).Icon = "gift";
    Send<VPalaceQuizEvent::QuizUpdated>();
    auto button = World::Find<VPalaceQuizButton>();
    ASSERT_TRUE(button);
    EXPECT_EQ(button->object->FindBelow<Image>("Icon")->sprite, "gift");
}
