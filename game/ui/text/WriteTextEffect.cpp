/*
 * Earns letters with time: StartWrite takes the current text and resets the timer, Frame reveals
 * what the timer allows, and Finish ends it.
 */
#include "game/ui/text/WriteTextEffect.h"

TYPE_NAME(WriteTextEffect, "WriteTextEffect");

void WriteTextEffect::Wake() {
    charsPerSecond = std::max(charsPerSecond, 1);
    StartWrite(myEvent);  // code may have begun it before it woke
}

void WriteTextEffect::ReloadText() {
    mText = object->GetOrAdd<Text>();
    words = mText->text;
}

void WriteTextEffect::StartWrite(Callback<> finished) {
    ReloadText();
    mText->revealed = 0;
    myEvent = std::move(finished);
    timer = 0;
    isActive = true;
}

void WriteTextEffect::Frame() {
    if (!isActive) return;
    mText->text = words;
    int letters = ToInt(timer * static_cast<float>(charsPerSecond));
    // Strictly more, so the last letter keeps its full time: at 8 per second, 4 letters end after
    // 0.625 s.
    if (letters > mText->Letters()) return Finish();
    mText->revealed = letters;
    timer += Clock::delta;
}

void WriteTextEffect::Finish() {
    isActive = false;
    timer = 0;
    mText->revealed = -1;
    // Taken out before the calls, so one that starts a new writing keeps its own callback.
    Callback<> finished = std::exchange(myEvent, nullptr);
    if (!onFinish.empty()) object->CallUp(onFinish);
    if (!engine::guard("Finish", finished, &Type().name)) Log::Info("问题");
}
