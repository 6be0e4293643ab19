#include "game/palace/quiz/VPalaceQuizLogic.h"

#include "game/activities/chests/ChestRewards.h"
#include "game/activities/chests/PayUnasked.h"
#include "game/palace/quiz/VMainPalaceQuizDialog.h"
#include "game/palace/quiz/VMainPalaceQuizRewardDialog.h"
#include "game/palace/quiz/VMainPalaceQuizStartDialog.h"
#include "game/runtime/GameUtils/Random.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/tables/defs/VTablePalaceQuizGroup.h"
#include "game/ui/VUIManager.h"

LOGIC(VPalaceQuizLogic, 1050);

using Quiz = VPalaceQuizHelper;

namespace {
constexpr const char* StatusStart = "start";  // the day's questions are here
constexpr const char* StatusBegin = "begin";  // he looks at them
constexpr const char* StatusEnd = "end";      // he has answered all
constexpr const char* SLOT = "palace_quiz";

void reportStatus(const char* status) {
    const VPalaceQuizData& data = Quiz::EventData();
    const int correct = data.IsAllCompleted() ? data.CorrectToday() : 0;
    Send(VPalaceQuizBiEvent::VGB_PalaceQuiz::Create(std::to_string(data.EventId()), std::to_string(data.UniqueId()),
                                                    status, data.TodayQuiz().Count(), correct));
}

void reportAnswer(bool isCorrect) {
    const VPalaceQuizData& data = Quiz::EventData();
    Send(VPalaceQuizBiEvent::VGB_PalaceQuestion::Create(std::to_string(data.EventId()), std::to_string(data.UniqueId()),
                                                        std::to_string(data.TodayQuiz()[data.TodayIndex()]),
                                                        isCorrect ? "correct" : "fail"));
}
}  // namespace

void VPalaceQuizLogic::Init() {
    OfferPopDialog(this, VPopEvent::palace_quiz, &OfferStart);
    Repeat(1, [this] { CheckRefresh(); });
}

// ---- the questions of a day ----
void VPalaceQuizLogic::CheckRefresh() {
    if (!_isSaveSettled || VUIManager::FindDialogByName(Quiz::MainDialog)) return;
    if (Quiz::EventData().IsRealClose()) PayLastDay();  // the game may have ended with an answer after the period
    if (!Quiz::NeedRefreshQuiz()) return;
    PayLastDay();
    RefreshQuiz();
    reportStatus(StatusStart);
}

bool VPalaceQuizLogic::Close() {
    const bool isOver = VBaseEventLogic::Close();
    if (isOver) PayLastDay();
    return isOver;
}

void VPalaceQuizLogic::RefreshQuiz() {
    auto quiz = Quiz::QuizEntry();
    if (!quiz) return Log::Error("<PalaceQuiz> Cannot refresh quiz when event not enabled!");
    Quiz::EventData().RefreshQuiz(Draw(quiz));
    Send<VPalaceQuizEvent::QuizUpdated>();
}

// So many of each kind, in a mixed order. None comes again before the others of its kind have come.
List<int> VPalaceQuizLogic::Draw(Row<VTablePalaceQuiz::Entry> quiz) {
    List<Row<VTablePalaceQuizGroup::Entry>> questions;
    for (auto question : VTableManager::GetPalaceQuizGroup().entries) questions.push_back(question);
    GameUtils::ListShuffle(questions);
    Dict<int, int> missing{{static_cast<int>(VPalaceQuizType::PalaceQuiz), quiz->QuizNum[0]},
                           {static_cast<int>(VPalaceQuizType::HomeQuiz), quiz->QuizNum[1]}};
    List<int> drawn;
    auto draw = [&](const auto& isLeftOut) {
        for (auto question : questions) {
            auto quota = missing.Find(question->QuizType);
            if (!quota || *quota < 1 || isLeftOut(question->Id)) continue;
            --*quota;
            drawn.push_back(question->Id);
        }
    };
    VPalaceQuizData& data = Quiz::EventData();
    draw([&](int id) { return data.PickedQuiz().Has(id); });
    const bool isExhausted = std::ranges::any_of(missing, [](auto& quota) { return quota.second > 0; });
    if (!isExhausted) return drawn;
    data.ResetPickedQuiz();
    draw([&](int id) { return drawn.Contains(id); });
    return drawn;
}

// ---- playing ----
void VPalaceQuizLogic::ChooseQuizAnswer(bool isCorrect) {
    if (!Quiz::EventData().HasQuestion()) return;
    reportAnswer(isCorrect);
    Quiz::EventData().ChooseAnswer(isCorrect);
    Send<VPalaceQuizEvent::QuizResultUpdated>();
}

// The basic one first. None before the last answer, or when it was paid.
static List<int> chestsOfTheDay() {
    const VPalaceQuizData& data = Quiz::EventData();
    if (!data.IsAllCompleted() || data.IsDayPaid()) return {};
    auto quiz = Quiz::QuizEntry();
    if (!quiz) return {};
    List<int> chests{quiz->RewardBasic};
    if (data.IsAllCorrect()) chests.push_back(quiz->RewardAddition);
    return chests;
}

// The game or the period ended between the last answer and its reward.
void VPalaceQuizLogic::PayLastDay() {
    const List<int> chests = chestsOfTheDay();
    if (chests.empty()) return;
    Quiz::EventData().ClaimReward();
    PayUnasked(chests, SLOT);
}

void VPalaceQuizLogic::ClaimQuizReward() {
    const List<int> chests = chestsOfTheDay();
    if (chests.empty()) return;
    reportStatus(StatusEnd);
    VPalaceQuizData& data = Quiz::EventData();
    Callback<> share;
    if (data.IsAllCorrect())
        share = loose([] {
            if (Quiz::EventData().ShareDialogShown) return;
            Quiz::EventData().ShareDialogShown = true;
            Send<VPalaceQuizEvent::ShareQuiz>();
        });
    const ChestRewards::Items items = ChestRewards::Draw(chests);
    auto dialog = VUIManager::PushDialog<VMainPalaceQuizRewardDialog>("Main_Palace_Quiz_Reward_Dialog",
                                                                      {.bundleName = Quiz::GetBundleName()});
    data.ClaimReward();
    dialog->Init(items, SLOT, share);  // grants them
    ChestRewards::Report(SLOT, chests.front(), items);
    Send<VPalaceQuizEvent::QuizRewardClaimed>();
}

void VPalaceQuizLogic::Share() {
    std::string question;
    for (int id : Quiz::EventData().TodayQuiz()) {
        auto row = VTableManager::GetPalaceQuizGroupByID(id);
        if (!row || row->QuizType != static_cast<int>(VPalaceQuizType::PalaceQuiz)) continue;
        question = row->Question;
        break;
    }
    Send(GameEvents::SharePalaceQuiz::Create(question));
}

// ---- its dialogs ----
Ref<VGameDialogBase> VPalaceQuizLogic::OfferStart() {
    VPalaceQuizData& data = Quiz::EventData();
    if (!Quiz::IsEventOpen() || !Quiz::IsResourceReady() || data.StartDialogShown) return nullptr;
    data.StartDialogShown = true;
    return PopupStartDialog();
}

Ref<VGameDialogBase> VPalaceQuizLogic::PopupStartDialog() {
    return VUIManager::PushDialogIfNotExist<VMainPalaceQuizStartDialog>("Main_Palace_Quiz_Start_Dialog",
                                                                        {.bundleName = Quiz::GetBundleName()});
}

void VPalaceQuizLogic::PopupMainDialog() {
    VPalaceQuizData& data = Quiz::EventData();
    if (!data.MainDialogShown) reportStatus(StatusBegin);
    data.StartDialogShown = data.MainDialogShown = true;
    VUIManager::PushDialogIfNotExist<VMainPalaceQuizDialog>(Quiz::MainDialog, {.bundleName = Quiz::GetBundleName()});
}
