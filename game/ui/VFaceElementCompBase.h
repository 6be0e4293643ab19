// The counters of a screen, by their kinds. The template has those that it wants: "UiCoin", "UiGem" ...
#pragma once
#include "game/shell/maindialog/VMainDialogUiElement.h"

class VFaceElementCompBase : public VComponentBase {
public:
    using Elements = List<Ref<VMainDialogUiElement>>;
    static constexpr size_t Kinds = 13;  // in FaceElementTypes
    static FaceElementTypes KindAt(size_t i) { return static_cast<FaceElementTypes>(i < Kinds ? 1 << i : 0); }
    static int PositionOf(FaceElementTypes kind);  // -1: several kinds, or none

    Elements& Currencys();  // one for each kind, which may be empty, then "OtherElements[0]" ... which have no kind
    void ResetCurrencyElements() { _currencys.clear(); }  // they are looked for again
    Elements GetAnimationObjects(FaceElementTypes kinds);
    Elements GetAnimationObjectsExcept(FaceElementTypes kinds);

private:
    Elements _currencys;
};
