// The fruits that a won level has brought for the juice station.
#pragma once
#include "game/match3/game/VEraseStepHelper.h"

class VJuiceFruitItem : public VComponentBase {
public:
    void Init(VMatch3::VElementName fruit, const std::string& count);

    NODE(Image, icon);
    NODE(Text, number);
};

class VJuiceCollectNode : public VMatch3::IEraseStepComponent {
public:
    void Init(Ref<VGameDialogBase> dialog, Shared<VMatch3::VEraseRuntimeData> runtime) override;

    NODE(VJuiceFruitItem, itemTemplate);
};
