// Lets the text beside it appear letter by letter, each in the place where it will stay. No screen has one yet.
#pragma once
#include "engine/ui/Text.h"

class WriteTextEffect : public Component {
public:
    PROP(int, charsPerSecond) = 8;
    PROP(std::string, onFinish);  // a CLICK or CALLED method at or above it

    void StartWrite(Callback<> finished = {});  // from the beginning, what the text says now
    void ReloadText();                          // goes on with what the text says now

private:
    void Wake() override;
    void Frame() override;
    void Finish();

    Callback<> myEvent;
    bool isActive = false;
    float timer = 0;
    std::string words;
    Ref<Text> mText;
};
