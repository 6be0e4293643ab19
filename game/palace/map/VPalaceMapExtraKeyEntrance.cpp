#include "game/palace/map/VPalaceMapExtraKeyEntrance.h"

#include "engine/ui/CanvasGroup.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceHelper.h"

TYPE_NAME(VPalaceMapExtraKeyEntrance, "VPalaceMapExtraKeyEntrance");

bool VPalaceMapExtraKeyEntrance::QuerySubLineStatus(bool anyNewestSubLine) {
    return VPalaceHelper::AnyAvailableSubLevel(-1, [=](const Palace::PalaceLevelNode& line) {
        return line.IsVisibleSubNode() && !line.IsOpenSubNode() && line.IsNewest() == anyNewestSubLine;
    });
}

void VPalaceMapExtraKeyEntrance::Init() {
    SetTipStatus(-1);
    Place(false);
    if (QuerySubLineStatus(false)) InScreen(true);
}

void VPalaceMapExtraKeyEntrance::Place(bool isInside) {
    _isInside = isInside;
    auto group = object->GetOrAdd<CanvasGroup>();
    group->alpha = isInside ? 1 : 0;
    group->blocksRaycasts = isInside;
}

float VPalaceMapExtraKeyEntrance::InScreen(bool anim) {
    if (_isInside) return 0;
    Place(true);
    return anim ? PlayAnimation(AnimClipAppear) : 0;
}

float VPalaceMapExtraKeyEntrance::OutScreen(bool anim) {
    if (!_isInside) return 0;
    if (!anim) {
        Place(false);
        return 0;
    }
    _isInside = false;
    object->Get<CanvasGroup>()->blocksRaycasts = false;
    return PlayAnimation(AnimClipDisappear, [this] { Place(_isInside); });
}

void VPalaceMapExtraKeyEntrance::SetTipStatus(int status) {
    if (tip) tip->SetActive(status < 0 ? VPalaceHelper::QuerySubLineOpenableStatus() : status > 0);
}
