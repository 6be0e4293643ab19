// One of the answers to choose from.
#pragma once
#include "game/runtime/VComponentBase.h"

class VPalaceQuizOptionButton : public VComponentBase {
public:
    void Init(const std::string& optionKey, bool isCorrect);
    CLICK(OnClick);
    void Notify();  // after a wrong choice: shows itself when it is the right answer
    void Block() { _clickable = false; }

private:
    NODE(Text, OptionLabel);
    NODE(SceneObject, ChooseBg, CorrectSign, WrongSign);
    bool _isCorrect = false, _clickable = false;
};
