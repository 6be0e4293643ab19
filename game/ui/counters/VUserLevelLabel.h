// Writes the player's level on the text beside it.
#pragma once
#include "game/runtime/VComponentBase.h"

class VUserLevelLabel : public VComponentBase {
public:
    PROP(std::string, usedTid);  // a text with the level as {0}; empty: the number alone

private:
    void Wake() override { _levelText = object->Get<Text>(); }
    void Start() override;
    void SetLevel(int level);
    Ref<Text> _levelText;
};
