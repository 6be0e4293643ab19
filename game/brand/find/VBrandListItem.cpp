#include "game/brand/find/VBrandListItem.h"

#include "game/brand/BrandMessages.h"
#include "game/brand/find/VMainBrandInfoDialog.h"

TYPE_NAME(VBrandListItem, "VBrandListItem");

void VBrandListItem::SetItemData(const Shared<VJson::VBrandInfoSimple>& data, const std::string& reason) {
    _data = data;
    _reason = reason;
    club->Show(*data);
    TxtMemberNum->text = Format("{0}/{1}", data->CurrentMemberCount(), data->MaxMemberCount());
}

void VBrandListItem::OnJoin() { VMainBrandInfoDialog::Open(_data, _reason); }
