#include "game/shell/popup/MainUpdateIntroductionDialog.h"

#include "game/playerdata/FlyingReward.h"
#include "game/resources/VResourceManager.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/shell/popup/AfterDisappearing.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(MainUpdateIntroductionDialog, "Main_Version_Update_Dialog");

void MainUpdateIntroductionDialog::Init(Row<MutableUpdateEntry> entry) {
    if (VTableManager::GetVersionUpdate().entries.Count() == 0) return;
    const bool hasTitle = !GameUtils::IsConfigStringNull(entry->UpdateTitle);
    VLocalizeLabel::SetText(titleText, hasTitle ? entry->UpdateTitle : "TID_UI_NEW_VERSION");
    if (!GameUtils::IsConfigStringNull(entry->UpdateRes))
        updateImg->sprite = VResourceManager::CreateSync<Sprite>(entry->UpdateRes);
    VLocalizeLabel::SetText(txtIntro, entry->UpdateDesc);
    rewardItem->object->SetActive(entry->GiveawayId != 0);
    noGiveaway->SetActive(entry->GiveawayId == 0);
    if (VTableManager::GetItemByID(entry->GiveawayId)) GrantGiveaway(entry);
    _canClick = true;
    ShowScrollHints(txtIntro->PreferredSize(scrollRect->ViewRect()->Size().x).y);
}

void MainUpdateIntroductionDialog::GrantGiveaway(Row<MutableUpdateEntry> entry) {
    rewardItem->Init(entry->GiveawayId, entry->GiveawayNum);
    const auto gift = FlyingReward::Grant(entry->GiveawayId, entry->GiveawayNum, "VersionUpdate");
    if (entry->ShowUpdate != 0) AfterDisappearing(this, loose([gift] { gift.Fly({}); }));
}

void MainUpdateIntroductionDialog::ShowScrollHints(float contentHeight) {
    const float hidden = contentHeight - ViewportHeight();
    arrow->SetActive(hidden > 0);
    bottomMask->SetActive(hidden > showMaskHeight);
}

void MainUpdateIntroductionDialog::OnAppearFinished() {
    VGameDialogBase::OnAppearFinished();
    ShowScrollHints(scrollRect->content->Size().y);
    Listen(scrollRect->onValueChanged, [this](Vector2) { ValueChanged(); });
}

void MainUpdateIntroductionDialog::ValueChanged() {
    const float contentY = scrollRect->content->object->position.y;
    if (contentY > hideArrowHeight) arrow->SetActive(false);  // for good: the player has understood
    bottomMask->SetActive(scrollRect->content->Size().y - contentY - ViewportHeight() > showMaskHeight);
}

void MainUpdateIntroductionDialog::OnClickReward() {
    if (std::exchange(_canClick, false)) OnClose();
}
