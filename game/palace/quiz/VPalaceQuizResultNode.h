// Stands for a question of the day: still to come, asked now, or answered.
#pragma once
#include "game/runtime/VComponentBase.h"

class VPalaceQuizResultNode : public VComponentBase {
public:
    void Init(int quizIndex) { _quizIndex = quizIndex; }
    void Refresh();
    void PlayResult();  // does something only for the question that was just answered

private:
    void ShowResult();

    NODE(SceneObject, CurrentNode, FutureNode, CorrectNode, WrongNode);
    int _quizIndex = -1;
};
