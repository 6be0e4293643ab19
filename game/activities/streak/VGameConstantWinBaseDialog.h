// The dialog that hands out a win streak's boosters in a level. NOT THERE YET: it has no icons.
#pragma once
#include "game/match3/model/VCoordinate.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/VUIManager.h"

class VGameConstantWinBaseDialog : public VGameDialogBase {
public:
    static inline Ref<VGameConstantWinBaseDialog> Instance;  // the one that is open

    Ref<SceneObject> GetBoosterTransform(VMatch3::VCoordinate) const { return nullptr; }
    Ref<SceneObject> GetFirstBoosterTransform() const { return nullptr; }
    virtual void CloseConstantWinDialog() {}  // one icon has landed
    void Init(const Dict<VMatch3::VCoordinate, VMatch3::VElementName>& /*cells*/, Callback<> replace, Callback<> close,
              int /*addSteps*/) {
        replace();
        VUIManager::PopDialog(this, close);
    }
};
