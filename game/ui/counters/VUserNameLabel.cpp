#include "game/ui/counters/VUserNameLabel.h"

TYPE_NAME(VUserNameLabel, "VUserNameLabel");

void VUserNameLabel::Start() {
    if (Ref<Text> label = object->Get<Text>()) Listen<UserDataProps::Name>([label](auto& e) { label->text = e.name; });
}
