// Beside an input field: its hint goes as soon as the player selects it. No screen has one yet.
#pragma once
#include "engine/ui/Selection.h"
#include "engine/ui/Text.h"

class VInputFieldSelectHandler : public Component, public SelectHandler {
public:
    NODE(Text, txtPlaceholder);
    void OnSelect() override { txtPlaceholder->text.clear(); }
};
