#include "game/activities/VEventPot.h"

void VEventPot::StartEmpty(int stepsToFill, const std::string& sprite) {
    _steps = 0;
    _stepsToFill = stepsToFill;
    progressBar->fill = 0;
    content->sprite = sprite;
}

bool VEventPot::AddStep() {
    if (_steps >= _stepsToFill) return false;
    ++_steps;
    const bool isFull = _steps == _stepsToFill;
    progressBar->fill = static_cast<float>(_steps) / static_cast<float>(_stepsToFill);
    PlayAnimation(isFull ? fullClip : hintClip);
    if (isFull)
        Delay(0.5, [] { Send(GameEvents::PlaySound::Create("juice_station_make_juice_2")); });
    else
        Send(GameEvents::PlaySound::Create("m_collect_candy"));
    return isFull;
}
