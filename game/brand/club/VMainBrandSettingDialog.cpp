#include "game/brand/club/VMainBrandSettingDialog.h"

#include "game/brand/BrandTexts.h"
#include "game/brand/find/VMainBrandLogoDialog.h"
#include "game/brand/members/VBrandHelper.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"

TYPE_NAME(VMainBrandSettingDialog, "Main_Brand_Setting_Dialog");

void VMainBrandSettingDialog::Start() {
    const auto brand = VBrandHelper::DetailData();
    club->Show(*brand);
    _curLogoId = brand->LogoId();
    rules->Show(brand->AllowJoin(), brand->MinJoinLevel());
    input->Set(brand->Desc());
    input->interactable = VGameRuntime::NicknameEditEnabled();
    inputLimitBtn->SetActive(!input->interactable);
    BrandTexts::Limit(input, MAX_LENGTH,
                      loose([dialog = Ref(this)](const std::string&) { dialog->_isChangedDesc = true; }));
}

void VMainBrandSettingDialog::OnSelectLogo() {
    auto onSelected = loose([dialog = Ref(this)](int logoId) {
        if (!dialog) return;
        dialog->_curLogoId = logoId;
        dialog->club->ShowLogo(logoId);
    });
    VMainBrandLogoDialog::Open(onSelected, _curLogoId);
}

void VMainBrandSettingDialog::OnClickInputTips() { GameUtils::Prompt("TID_CODE_INPUT_LIMIT"); }

bool VMainBrandSettingDialog::IsChanged() const {
    const auto brand = VBrandHelper::DetailData();
    return _isChangedDesc || _curLogoId != brand->LogoId() || rules->CanJoin() != brand->AllowJoin() ||
           rules->JoinLevel() != brand->MinJoinLevel();
}

void VMainBrandSettingDialog::OnSubmit() {
    input->EndEdit();
    if (VGameRuntime::IsOffline()) return GameUtils::Prompt("TID_UI_NO_NETWORK_SYSTEM_DESC");
    if (!IsChanged()) return OnClose();
    const std::string words(Trim(input->text));
    if (_isChangedDesc && !BrandTexts::IsAllowed(words)) return GameUtils::Prompt("TID_CODE_DESC_BAD_WORD");
    UpdateBrand();
}

void VMainBrandSettingDialog::UpdateBrand() {
    const std::string words = _isChangedDesc ? std::string(Trim(input->text)) : VBrandHelper::DetailData()->Desc();
    const int canJoin = rules->CanJoin(), level = rules->JoinLevel();
    OnClose();
    Save(_curLogoId, words, canJoin, level);
}

void VMainBrandSettingDialog::SaveLogo(int logoId) {
    const auto brand = VBrandHelper::DetailData();
    if (VGameRuntime::IsOffline()) return GameUtils::Prompt("TID_UI_NO_NETWORK_SYSTEM_DESC");
    if (brand && logoId != brand->LogoId()) Save(logoId, brand->Desc(), brand->AllowJoin(), brand->MinJoinLevel());
}

// The open dialogs show it at once; the record follows when the server has it.
void VMainBrandSettingDialog::Save(int logoId, const std::string& words, int canJoin, int level) {
    const auto brand = VBrandHelper::DetailData();
    Send(BrandEvents::UpdateBrandResult::Create(logoId, words, canJoin, level));
    auto answered = [](bool ok) {
        if (!ok) return GameUtils::Prompt("TID_CODE_BRAND_ERROR_MSG");
        VBrandHelper::RefreshDetailData();
    };
    Send(BrandEvents::UpdateBrand::Create(brand->GuildId(), logoId, brand->Name(), words, canJoin, level,
                                          loose(answered)));
}
