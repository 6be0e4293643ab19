#include "game/palace/quiz/VPalaceQuizOptionButton.h"

#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VPalaceQuizOptionButton, "VPalaceQuizOptionButton");

void VPalaceQuizOptionButton::Init(const std::string& optionKey, bool isCorrect) {
    _isCorrect = isCorrect;
    _clickable = true;
    for (auto& mark : {ChooseBg, CorrectSign, WrongSign}) mark->SetActive(false);
    VLocalizeLabel::SetText(OptionLabel, optionKey);
}

void VPalaceQuizOptionButton::OnClick() {
    if (!_clickable) return;
    Send(VPalaceQuizEvent::AnswerQuiz::Create(_isCorrect));
    Send(GameEvents::PlaySound::Create(_isCorrect ? "palace_quiz_correct" : "palace_quiz_wrong"));
    ChooseBg->SetActive(true);
    (_isCorrect ? CorrectSign : WrongSign)->SetActive(true);
    PlayAnimation(_isCorrect ? "Quiz_answer_right" : "Quiz_answer_wrong");
}

void VPalaceQuizOptionButton::Notify() {
    if (!_isCorrect) return;
    CorrectSign->SetActive(true);
    PlayAnimation("Quiz_answer_right_show");
}
