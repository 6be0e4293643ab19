#include "game/brand/find/VMainBrandInfoDialog.h"

#include "game/brand/club/VBrandMemberListItem.h"
#include "game/brand/members/VBrandHelper.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/PlayersText.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainBrandInfoDialog, "Main_Brand_Info_Dialog");

void VMainBrandInfoDialog::Open(const Shared<VJson::VBrandInfoSimple>& brand, const std::string& reason) {
    VUIManager::PushDialogWithFullName<VMainBrandInfoDialog>("Brand/Dialogs/Main_Brand_Info_Dialog")
        ->Init(brand, reason);
}

void VMainBrandInfoDialog::Init(const Shared<VJson::VBrandInfoSimple>& brandInfo, const std::string& reason) {
    _data = brandInfo;
    _reason = reason;
    club->Show(*_data);
    GameUtils::ReplaceSystemChsFont(TxtBrandDesc);
    VLocalizeLabel::SetPlainText(TxtBrandDesc, PlayersMessage(_data->Desc()));
    VLocalizeLabel::SetText(TxtBrandState, _data->BransState());
    TxtBrandUUID->text = _data->GuildId();
    TxtBrandLevel->text = std::to_string(_data->BrandTotalScore());
    TxtRequireLevel->text = std::to_string(_data->MinJoinLevel());
    TxtMemberNum->text = Format("{0}/{1}", _data->CurrentMemberCount(), _data->MaxMemberCount());
    TxtHelpCount->text = std::to_string(_data->WeekHelpCount());

    std::ranges::stable_sort(_data->member_info, &VBrandMemberListItem::StandsBefore);
    LoopListView->Init(_data->member_info.Count(), [this](ListView& list, int index) {
        auto row = list.NewRow("Item1");
        row->object->Get<VBrandMemberListItem>()->SetItemData(index, _data->member_info[index]);
        return row;
    });
}

void VMainBrandInfoDialog::OnJoin() {
    if (VGameRuntime::IsOffline()) return GameUtils::Prompt("TID_UI_NO_NETWORK_SYSTEM_DESC");
    if (VBrandHelper::IsInBrand()) return GameUtils::Prompt("TID_CODE_BRAND_NO_REPEAT");
    Send(BrandEvents::JoinBrand::Create(_data, _reason));
    OnClose();
}
