#include "game/palace/quiz/VMainPalaceQuizDialog.h"

#include "game/activities/chests/VChestUtils.h"
#include "game/palace/quiz/VPalaceQuizData.h"
#include "game/palace/quiz/VPalaceQuizHelper.h"
#include "game/runtime/GameUtils/Random.h"
#include "game/tables/defs/VTablePalaceQuizGroup.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainPalaceQuizDialog, "Main_Palace_Quiz_Dialog");

using Quiz = VPalaceQuizHelper;

std::string VMainPalaceQuizDialog::ActivityTag() const { return Quiz::ActivityTag; }

// Who has begun to answer may finish, and is paid. The next period has no answers yet.
void VMainPalaceQuizDialog::ShowNewPeriod() {
    const bool isAnswering = Quiz::EventData().TodayIndex() > 0;
    if (!isAnswering) VEventDialog::ShowNewPeriod();
}

void VMainPalaceQuizDialog::Start() {
    for (int i = 0; i < Quiz::EventData().TodayQuiz().Count(); ++i) {
        auto node = Clone(ResultNodeTemplate, ResultNodeTemplate->object->Parent());
        node->object->SetActive(true);
        node->Init(i);
        _resultNodeList.push_back(node);
    }
    ResultNodeTemplate->object->SetActive(false);
    CountdownLabel->Init(&Quiz::GetEndCountdown);
    ShowRewards();
    Refresh();
}

static void showFirst(const Ref<VSimpleRewardItem>& cell, int chestId) {
    const auto items = VChestUtils::AllThatMayCome(VTableManager::GetChestByID(chestId));
    cell->object->SetActive(!items.empty());
    if (!items.empty()) cell->Init(items.front().ItemEntry->Id, items.front().Count);
}

void VMainPalaceQuizDialog::ShowRewards() {
    auto quiz = Quiz::QuizEntry();
    if (!quiz) return;
    showFirst(BasicRewardItem, quiz->RewardBasic);
    showFirst(AdditionRewardItem, quiz->RewardAddition);
}

// After the last question it gives way to the reward, also when he doesn't wait for that.
void VMainPalaceQuizDialog::OnClose() {
    if (isClosing) return;
    CloseDialog();
    if (Quiz::EventData().IsAllCompleted()) Send<VPalaceQuizEvent::ClaimQuiz>();
}

void VMainPalaceQuizDialog::Refresh() {
    if (Quiz::EventData().IsAllCompleted()) return OnClose();
    for (auto& node : _resultNodeList) node->Refresh();
    InitQuizQuestion();
}

void VMainPalaceQuizDialog::InitQuizQuestion() {
    const VPalaceQuizData& data = Quiz::EventData();
    auto question = data.HasQuestion() ? VTableManager::GetPalaceQuizGroupByID(data.TodayQuiz()[data.TodayIndex()])
                                       : Row<VTablePalaceQuizGroup::Entry>();
    if (!question) return;
    VLocalizeLabel::SetText(QuestionLabel, question->Question);
    List<int> order;
    for (int i = 0; i < options.Count(); ++i) order.push_back(i);
    GameUtils::ListShuffle(order);  // leaves nothing in its place, so the right answer is never the last
    for (int i = 0; i < options.Count(); ++i) {
        const bool isRight = order[i] == options.Count() - 1;
        options[i]->Init(isRight ? question->AnswerTrue : question->GetAnswerFalseByIndex(order[i]), isRight);
    }
}

void VMainPalaceQuizDialog::On(VPalaceQuizEvent::AnswerQuiz& e) {
    for (auto& option : options) {
        option->Block();
        if (!e.IsCorrect) option->Notify();
    }
}

void VMainPalaceQuizDialog::On(VPalaceQuizEvent::QuizResultUpdated&) {
    constexpr double toRead = 1.5;
    for (auto& node : _resultNodeList) node->PlayResult();
    Delay(toRead, [this] { Refresh(); });
}
