// For steps that tell how far they are, from 0 to 1.
#pragma once
#include "game/runtime/InitTask.h"

// Tells it to the task.
inline Callback<float> ProgressOf(const Shared<InitTask>& task) {
    return loose([task](float progress) { task->SetProgress(progress); });
}

// Of a step that takes the whole from there to there.
inline Callback<float> PartOf(const Callback<float>& whole, float from, float to) {
    return loose([=](float done) { whole(from + done * (to - from)); });
}
