#include "game/shell/profile/VHeadDecoratorItem.h"

#include "game/playerdata/VUserData.h"
#include "game/shell/profile/VHeadIconManagerData.h"

TYPE_NAME(VHeadIconItem, "VHeadIconItem");
TYPE_NAME(VHeadFrameItem, "VHeadFrameItem");

void VHeadDecoratorItem::Show(bool isLimit) {
    PlayerLook::Show(_type, _id, image);
    useMark->SetActive(_id == PlayerLook::IdInUse(_type));
    newMark->SetActive(VUserData::Current()->headIconManagerData->IsNew(_type, _id));
    lockMark->SetActive(_isLock);
    limitMark->SetActive(_isLock && isLimit);
    if (greyMask) greyMask->SetActive(_isLock);
    if (!_isLock) return;
    constexpr float grey = 167 / 255.f;
    if (!greyMask) image->color = {grey, grey, grey, 1};
    if (frame) frame->color = {grey, grey, grey, 1};
}

void VHeadDecoratorItem::SetSelected(bool selected) {
    hook->SetActive(selected);
    if (!selected || !newMark->ActiveItself()) return;
    newMark->SetActive(false);
    VUserData::Current()->headIconManagerData->Check(_type, _id);
    Send<ChangeNameDialogEvent::CheckRedDot>();
}

void VHeadIconItem::InitWithEntry(Row<VTableHeadSculpture::Entry> row, bool selected) {
    Fill(VDecoratorType::HeadSculpture, row);
    hook->SetActive(selected);
}
