#include "game/palace/map/VPalaceMapExtraKeyEntrance.h"

#include "engine/ui/CanvasGroup.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceHelper.h"

TYPE_NAME(VPalaceMapExtraKeyEntrance, "VPalaceMapExtraKeyEntrance");

bool VPalaceMapExtraKeyEntrance::QuerySubLineStatus() {
    return VPalaceHelper::AnyAvailableSubLevel(-1, [](const Palace::PalaceLevelNode& line) {
        return line.IsVisibleSubNode() && !line.IsOpenSubNode() && !line.IsNewest();
    });
}

void VPalaceMapExtraKeyEntrance::Init() {
    SetTipStatus();
    Place(false);
    if (QuerySubLineStatus()) InScreen();
}

void VPalaceMapExtraKeyEntrance::Place(bool isInside) {
    _isInside = isInside;
    auto group = object->GetOrAdd<CanvasGroup>();
    group->alpha = isInside ? 1 : 0;
    group->blocksRaycasts = isInside;
}

void VPalaceMapExtraKeyEntrance::InScreen() {
    if (_isInside) return;
    Place(true);
    PlayAnimation(AnimClipAppear);
}

void VPalaceMapExtraKeyEntrance::OutScreen() {
    if (!std::exchange(_isInside, false)) return;
    object->Get<CanvasGroup>()->blocksRaycasts = false;
    PlayAnimation(AnimClipDisappear, [this] { Place(_isInside); });  // InScreen may have come meanwhile
}

void VPalaceMapExtraKeyEntrance::SetTipStatus() {
    if (tip) tip->SetActive(VPalaceHelper::QuerySubLineOpenableStatus());
}
