#include "game/activities/streak/VGameReduceSpecialConstantDialog.h"

#include "engine/motion/Tween.h"

TYPE_NAME(VGameReduceSpecialConstantDialog, "Game_Reduce_Special_Constant_Dialog");

void VGameReduceSpecialConstantDialog::ShowBoosters() {
    constexpr float between = 0.14f;
    for (int i = 0; i < _count; ++i) {
        PopUp(goBoosters[i]->object, between * static_cast<float>(i));
        Delay(between * static_cast<float>(i), [] { Send(GameEvents::PlaySound::Create("ui_reduce_push_bomb")); });
    }
    if (_count == 0) return;
    const Vector3 last = goBoosters[_count - 1]->object->position;
    Tween::Move(goDog, {last.x + 130, goDog->position.y}, between * static_cast<float>(_count));
}
