// One of the answers to choose from.
#pragma once
#include "game/runtime/VComponentBase.h"

class VPalaceQuizOptionButton : public VComponentBase {
public:
    void Init(const std::string& optionKey, bool isCorrect);
    CLICK(OnClick);
    void Notify();  // another one was chosen: shows whether it had been this
    void Block() { _clickable = false; }

private:
    NODE(Text, OptionLabel);
    NODE(SceneObject, ChooseBg, CorrectSign, WrongSign);
    bool _isCorrect = false, _clickable = false;
};
