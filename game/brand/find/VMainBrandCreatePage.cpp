#include "game/brand/find/VMainBrandCreatePage.h"

#include "game/brand/BrandMessages.h"
#include "game/brand/BrandTexts.h"
#include "game/brand/find/VMainBrandLogoDialog.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shop/VMainShopDialog.h"
#include "game/tables/VTableManager.h"

TYPE_NAME(VBrandRules, "VBrandRules");
TYPE_NAME(VMainBrandCreatePage, "VMainBrandCreatePage");

// ---- who may join ----

void VBrandRules::Show(int allowJoin, int level) {
    TgCanJoin->Init(
        {GameUtils::Localization("TID_CODE_BRAND_STATUS_OFF"), GameUtils::Localization("TID_CODE_BRAND_STATUS_ON")},
        allowJoin - 1);
    const int lowest = VGameRuntime::GameConfig()->BrandUnlockLevel;
    const int step = std::max(1, VGameRuntime::GameConfig()->BrandChangeLevelPerGear);
    const int steps = std::max(0, VUserData::Current()->GetLevel() - lowest) / step;
    NumJoinLevel->Init(lowest, lowest + steps * step, step);
    NumJoinLevel->SetValue(level);
}

// ---- the page ----

void VMainBrandCreatePage::Start() {
    rules->Show(VJson::VBrandInfo::Open, VGameRuntime::GameConfig()->BrandUnlockLevel);
    const auto& logos = VTableManager::GetBrandLogoAvatar().entries;
    OnSelectLogoComplete(logos[Random::Range(0, logos.Count())]->Id);
    TxtCreateCost->text = std::to_string(VGameRuntime::GameConfig()->BrandCreatGem);
    BrandTexts::Limit(TxtBrandName, NameLimit);
    BrandTexts::Limit(TxtBrandDesc, DescLimit);
}

void VMainBrandCreatePage::OnSelectLogo() {
    auto onSelected = loose([page = Ref(this)](int logoId) {
        if (page) page->OnSelectLogoComplete(logoId);
    });
    VMainBrandLogoDialog::Open(onSelected, _curLogo);
}

void VMainBrandCreatePage::OnSelectLogoComplete(int logoId) {
    _curLogo = logoId;
    club->ShowLogo(logoId);
}

std::string VMainBrandCreatePage::WhyNot() const {
    constexpr int shortest = 3;
    // A blank at the end is refused here, while VMainBrandSettingDialog takes it off.
    if (!BrandTexts::IsAllowed(TxtBrandName->text)) return "TID_CODE_NAME_BAD_WORD";
    if (BrandTexts::Length(std::string(Trim(TxtBrandName->text))) < shortest) return "TID_CODE_NAME_WRONG_LENGTH";
    return BrandTexts::IsAllowed(TxtBrandDesc->text) ? "" : "TID_CODE_DESC_BAD_WORD";
}

void VMainBrandCreatePage::OnSubmit() {
    if (VGameRuntime::IsOffline()) return GameUtils::Prompt("TID_UI_NO_NETWORK_SYSTEM_DESC");
    if (VUserData::Current()->GetGems() < VGameRuntime::GameConfig()->BrandCreatGem) {
        VMainShopDialog::Show();
        return;
    }
    if (const std::string why = WhyNot(); !why.empty()) return GameUtils::Prompt(why);
    const std::string words = Replace(Replace(TxtBrandDesc->text, "\r", ""), "\n", "");
    Send(BrandEvents::CreateBrand::Create(std::string(Trim(TxtBrandName->text)), std::string(Trim(words)), _curLogo,
                                          rules->CanJoin(), rules->JoinLevel()));
}
