// For each of two input fields: the other one gets its hint back. No screen has one yet.
#pragma once
#include "game/ui/text/VLocalizeLabel.h"
#include "game/ui/widgets/VInputFieldSelectHandler.h"

class VDoubleInputFieldSelectHandler : public VInputFieldSelectHandler {
public:
    OPTIONAL_NODE(VLocalizeLabel, compAnother);  // that hint; templates link to it
    void OnSelect() override;
};
