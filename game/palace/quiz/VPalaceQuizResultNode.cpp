#include "game/palace/quiz/VPalaceQuizResultNode.h"

#include "game/palace/quiz/VPalaceQuizData.h"
#include "game/palace/quiz/VPalaceQuizHelper.h"

TYPE_NAME(VPalaceQuizResultNode, "VPalaceQuizResultNode");

void VPalaceQuizResultNode::Refresh() {
    const int asked = VPalaceQuizHelper::EventData().TodayIndex();
    CorrectNode->SetActive(false);
    WrongNode->SetActive(false);
    CurrentNode->SetActive(_quizIndex == asked);
    FutureNode->SetActive(_quizIndex != asked);  // also below the mark of an answer
    if (_quizIndex < asked) ShowResult();
}

void VPalaceQuizResultNode::ShowResult() {
    const bool isCorrect = VPalaceQuizHelper::EventData().TodayResult()[_quizIndex];
    (isCorrect ? CorrectNode : WrongNode)->SetActive(true);
}

void VPalaceQuizResultNode::PlayResult() {
    if (!CurrentNode->ActiveItself()) return;
    ShowResult();
    PlayAnimation("Quiz_node_appear");
}
