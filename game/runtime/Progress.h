// For steps that tell how far they are, from 0 to 1.
#pragma once
#include "game/runtime/InitTask.h"

// Tells a start-up task how far its work is.
inline Callback<float> ProgressOf(const Shared<InitTask>& task) {
    return loose([task](float progress) { task->SetProgress(progress); });
}

// For a step that takes the whole from `from` to `to`.
inline Callback<float> PartOf(const Callback<float>& whole, float from, float to) {
    return loose([=](float done) { whole(from + done * (to - from)); });
}
