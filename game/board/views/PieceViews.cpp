/*
 * Binds pictures, badges and numbers to the elements they show. Each InitElement runs its base
 * class first, then adds its own part, since the later steps build on the icon and order set
 * before. The energy bomb draws its number twice, once at its own place and once above the cirrus
 * layer. The bomb and the cirrus views both look into the cell, so the upper number is switched on
 * whichever of them is bound last.
 */
#include "game/board/views/PieceViews.h"

#include "game/level/VEraseManager.h"
#include "game/match3/model/VEraseCell.h"
#include "game/match3/model/VEraseElementKinds.h"

namespace VMatch3 {
TYPE_NAME(VErasePlainElementView, "VErasePlainElementView");
TYPE_NAME(VEraseCurrencyElementView, "VEraseCurrencyElementView");
TYPE_NAME(VEraseSpecialElementView, "VEraseSpecialElementView");
TYPE_NAME(VEraseHasGroundElementView, "VEraseHasGroundElementView");
TYPE_NAME(VEraseLimitedRandomNormalView, "VEraseLimitedRandomNormalView");
TYPE_NAME(VEraseNumView, "VEraseNumView");
TYPE_NAME(VEraseEnergyBombView, "VEraseEnergyBombView");
TYPE_NAME(VEraseCirrusView, "VEraseCirrusView");

void VErasePlainElementView::InitElement(VEraseElement& element) {
    VEraseElementView::InitElement(element);
    SetElementTournament(element);
    SetElementImg(element, *icon);
}

void VEraseCurrencyElementView::InitElement(VEraseElement& element) {
    VErasePlainElementView::InitElement(element);
    SetElementCurrencyImg(element, *currencyIcon);
}

void VEraseSpecialElementView::InitElement(VEraseElement& element) {
    VErasePlainElementView::InitElement(element);
    Arrange(OrderOf(element) + 5);
}

void VEraseHasGroundElementView::InitElement(VEraseElement& element) {
    VEraseElementView::InitElement(element);
    SetElementImg(element, *elementImg);
    groundImg->order = VEraseDefine::ElementLayerToOrder(element.layer, true);
}

void VEraseLimitedRandomNormalView::InitElement(VEraseElement& element) {
    VErasePlainElementView::InitElement(element);
    const int colorIndex = ElementAs<VEraseLimitedRandomNormalElement>().colorIndex;
    // Colours count from 1 and the list from 0, so colour 3 takes entry 2. An index outside the
    // list leaves the picture that the base class has set.
    if (RandomSprites.Has(colorIndex - 1)) icon->sprite = RandomSprites[static_cast<size_t>(colorIndex - 1)];
    canvas->sortingLayer = SortingLayer::Element;
    canvas->order = icon->order + 1;
    txt->text = std::to_string(colorIndex);
}

// ---- energy bombs ----
void VEraseNumView::SetNum(int num) {
    auto spriteOf = [](int digit) { return VEraseManager::GetElementSprite(Format("m3_num_{0}", digit)); };
    const int shown = std::clamp(num, 0, 99);
    // So 7 and 10 are one centred picture each, 42 becomes a 4 and a 2, and 120 is cut to 99. The
    // digits of a pair stand 0.45 of a digit's width to either side of the middle.
    const bool isPair = shown > 10;  // ten has a picture of its own
    const float apart = isPair ? unitDigit->size.x * 0.45f : 0;
    tenDigit->sprite = isPair ? spriteOf(shown / 10) : "";
    unitDigit->sprite = spriteOf(isPair ? shown % 10 : shown);
    tenDigit->object->position = {-apart, 0};
    unitDigit->object->position = {apart, 0};
}

void VEraseEnergyBombView::InitElement(VEraseElement& element) {
    VErasePlainElementView::InitElement(element);
    for (auto& digit : uperNumView->object->GetBelow<Renderer>(true))
        digit->order = VEraseDefine::ElementLayerToOrder(VElementLayer::CIRRUS, false) + 1;
    EnergyChanged();
}

void VEraseEnergyBombView::EnergyChanged() {
    const auto& bomb = ElementAs<VEraseEnergyBombElement>();
    numView->SetNum(bomb.energy);
    uperNumView->SetNum(bomb.energy);
    // A bomb that is in no cell counts as uncovered.
    RefreshNumShow(bomb.currentCell && bomb.currentCell->Get(VElementLayer::CIRRUS));
}

void VEraseEnergyBombView::RefreshNumShow(bool cirrusCover) { uperNumView->object->SetActive(cirrusCover); }

void VEraseCirrusView::InitElement(VEraseElement& element) {
    VErasePlainElementView::InitElement(element);
    const VEraseElement* covered = element.currentCell ? element.currentCell->Get(VElementLayer::OBJECT) : nullptr;
    // A bomb that is already bound looks for a cirrus again only when its energy changes, so the
    // new cirrus has to tell it. Other pieces under a cirrus are left alone.
    if (auto bomb = covered ? covered->view.as<VEraseEnergyBombView>() : nullptr) bomb->RefreshNumShow(true);
}
}  // namespace VMatch3
