// The questions of the day, one after the other. Each answer shows at once whether it was right.
#pragma once
#include "game/activities/VEventDialog.h"
#include "game/palace/quiz/VPalaceQuizOptionButton.h"
#include "game/palace/quiz/VPalaceQuizResultNode.h"
#include "game/ui/rewards/VSimpleRewardItem.h"
#include "game/ui/widgets/VCountdownLabel.h"

class VMainPalaceQuizDialog : public VEventDialog {
private:
    std::string ActivityTag() const override;
    void ShowNewPeriod() override;
    ON(VPalaceQuizEvent::AnswerQuiz, e);
    ON(VPalaceQuizEvent::QuizResultUpdated);
    void Start() override;
    void ShowRewards();
    void Refresh();
    void OnClose() override;
    void InitQuizQuestion();

    NODE(Text, QuestionLabel);
    NODE(VCountdownLabel, CountdownLabel);
    NODE(VPalaceQuizResultNode, ResultNodeTemplate);  // cloned for each question
    NODES(VPalaceQuizOptionButton, options);
    NODE(VSimpleRewardItem, BasicRewardItem, AdditionRewardItem);
    List<Ref<VPalaceQuizResultNode>> _resultNodeList;
};
