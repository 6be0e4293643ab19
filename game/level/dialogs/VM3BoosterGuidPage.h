// Tells how the booster that is being aimed is used.
#pragma once
#include "game/runtime/VComponentBase.h"
#include "game/ui/text/VLocalizeLabel.h"

class VM3BoosterGuidPage : public VComponentBase {
public:
    void Init(Row<VTableBooster::Entry> entry) {
        if (!entry) return;
        VLocalizeLabel::SetText(boosterName, entry->Title);
        VLocalizeLabel::SetText(boosterDesc, entry->UseDesc);
        icon->sprite = entry->Resource;
    }

private:
    NODE(Text, boosterName, boosterDesc);
    NODE(Image, icon);
};
