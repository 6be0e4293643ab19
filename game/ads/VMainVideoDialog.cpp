#include "game/ads/VMainVideoDialog.h"

#include "game/ads/VRvType.h"
#include "game/events/Ask.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shop/VMainSpecialNoShopDialog.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainVideoDialog, "Main_Video_Dailog");

namespace {
struct RvTypeUi {
    VRvType type;
    const char *title, *desc;
    bool showPriceNumber;
};
constexpr RvTypeUi RV_TYPE_UI[] = {
    {VRvType::gem, "TID_UI_VIDEO_GEM_TITLE", "TID_UI_VIDEO_GEM_DESC", true},
    {VRvType::energy, "TID_UI_VIDEO_ENERGY_TITLE", "TID_UI_VIDEO_ENERGY_DESC", false},
    {VRvType::addSteps, "TID_UI_VIDEO_STEPS_TITLE", "TID_UI_VIDEO_STEPS_DESC", false},
    {VRvType::addTime, "TID_UI_VIDEO_TIME_TITLE", "TID_UI_VIDEO_TIME_DESC", false},
};
}  // namespace

void VMainVideoDialog::init(VRvType rvType, const std::string& priceIconSprite, int priceNumber, bool showCheckBox,
                            VRvExtra extra, const std::string& btnStr) {
    goNoIapTip->SetActive(rvType == VRvType::gem && !VGameRuntime::IsIAPEnabled());
    m_rvType = rvType;
    m_extra = std::move(extra);
    m_checked = true;
    m_rewardNumber = priceNumber;

    const RvTypeUi* rvTypeUi = std::ranges::find(RV_TYPE_UI, rvType, &RvTypeUi::type);
    const bool hasTexts = rvTypeUi != std::end(RV_TYPE_UI);
    object->SetActive(hasTexts);
    if (!hasTexts) return;
    VLocalizeLabel::SetText(uiTitle, rvTypeUi->title);
    VLocalizeLabel::SetText(uiDesc, rvTypeUi->desc);
    uiPriceIcon->sprite = priceIconSprite;
    uiPriceNumber->object->SetActive(rvTypeUi->showPriceNumber);
    uiPriceNumber->text = Format("x{0}", priceNumber);
    uiCheckBoxRoot->SetActive(showCheckBox);
    uiCheck->SetActive(m_checked);
    uiSmallIcon->SetActive(rvType == VRvType::gem);
    btnText->text = btnStr;
}

VRvExtra VMainVideoDialog::GetExtra() const {
    VRvExtra extra = m_extra;
    extra.rewardNumber = m_rewardNumber;
    if (m_rvType != VRvType::gem) return extra;
    extra.fromClickIcon = m_extra.fromClickIcon.value_or(false);
    extra.watchAgain = false;
    if (*extra.fromClickIcon) extra.autoShowTime = m_checked;
    return extra;
}

void VMainVideoDialog::onWatch() {
    if (isClosing) return;
    VUIManager::PopDialog(this, loose([type = m_rvType, extra = GetExtra()] {
        if (Application::hasNetwork && Ask<GameEvents::VGA_CheckRvAvailability>(type))
            return Send(GameEvents::VGA_ShowRv::Create(type, extra));
        GameUtils::Prompt(Application::hasNetwork ? "TID_UI_NO_VIDEO" : "TID_UI_NET_ERROR");
        extra.continued(false, true, 0);
    }));
}

void VMainVideoDialog::OnClose() {
    if (isClosing) return;
    _closeCallback();
    VUIManager::PopDialog(this, loose([continued = m_extra.continued] { continued(false, false, 0); }));
}

void VMainVideoDialog::onCheck() {
    m_checked = !m_checked;
    uiCheck->SetActive(m_checked);
}

void VMainVideoDialog::OnNoIAPTipClick() {
    VUIManager::PushDialog<VMainSpecialNoShopDialog>("Main_Special_Noshop_Dialog")->Init(false);
}
