/*
 * Puts each new name through PlayersText before it is shown; without a text beside it, it does not
 * listen at all.
 */
#include "game/ui/counters/VUserNameLabel.h"

#include "game/ui/text/PlayersText.h"

TYPE_NAME(VUserNameLabel, "VUserNameLabel");

void VUserNameLabel::Start() {
    if (Ref<Text> label = object->Get<Text>())
        Listen<UserDataProps::Name>([label](auto& e) { label->text = PlayersText(e.name); });
}
