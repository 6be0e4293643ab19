#include "game/ui/VFaceElementCompBase.h"

#include <bit>

int VFaceElementCompBase::PositionOf(FaceElementTypes kind) {
    auto bits = static_cast<unsigned>(kind);
    return std::has_single_bit(bits) && bits < 1u << Kinds ? std::countr_zero(bits) : -1;
}

VFaceElementCompBase::Elements& VFaceElementCompBase::Currencys() {
    if (!_currencys.empty()) return _currencys;
    // In the order of FaceElementTypes.
    for (const char* name :
         {"UiCoin", "UiGem", "UiFestival", "UiTicket", "UiEnergy", "UiStep", "UiMatch", "uiRoomChallengeStep",
          "uiPetCoin", "uiExtraLevelEnergy", "uiPalaceEnergy", "uiPalaceStar", "uiPalaceTicket"})
        _currencys.push_back(object->FindBelow<VMainDialogUiElement>(name));
    while (auto other =
               object->FindBelow<VMainDialogUiElement>(Format("OtherElements[{0}]", _currencys.size() - Kinds)))
        _currencys.push_back(other);
    return _currencys;
}

VFaceElementCompBase::Elements VFaceElementCompBase::GetAnimationObjects(FaceElementTypes kinds) {
    Elements some;
    for (size_t i = 0; i < Kinds; ++i)
        if (Any(kinds & KindAt(i)) && Currencys()[i]) some.push_back(Currencys()[i]);
    return some;
}

VFaceElementCompBase::Elements VFaceElementCompBase::GetAnimationObjectsExcept(FaceElementTypes kinds) {
    Elements others;
    for (size_t i = 0; i < Currencys().size(); ++i)
        if (!Any(kinds & KindAt(i)) && Currencys()[i]) others.push_back(Currencys()[i]);
    return others;
}
