#include "game/shell/popup/VMainNewFeatureDialog.h"

#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManager.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainNewFeatureDialog, "Main_New_System_Open_Dialog");

void VMainNewFeatureDialog::Init(Row<VTableNewFeature::Entry> entry) {
    _entry = entry;
    iconImage->overrideSprite = VResourceManager::CreateSync<Sprite>(entry->FeatureIcon);
    iconImage->SetNativeSize();
    VLocalizeLabel::SetText(titleLabel, entry->FeatureTitle);
    VLocalizeLabel::SetText(descLabel, entry->FeatureDesc);
    PlaySound("ui_new_feature");
    // Who is past the level of achievements has some to collect already.
    const bool leadsThere = entry->Id == "achievement" && entry->UnlockLevel < VUserData::Current()->GetLevel();
    goToBtn->object->SetActive(leadsThere);
    fullScreenBtn->object->SetActive(!leadsThere);
    fullScreenText->SetActive(!leadsThere);
}

void VMainNewFeatureDialog::OnAppearFinished() {
    VGameDialogBase::OnAppearFinished();
    _appearFinished = true;
}

void VMainNewFeatureDialog::OnClose() {
    if (!_appearFinished || !VUIManager::IsDialogShow(this)) return;
    Callback<> tell = loose([entry = _entry] { Send(GameEvents::NewFeatureShown::Create(entry)); });
    const bool ownDialogFollows =
        _entry->Id == "achievement" || _entry->Id == "daily_quest" || _entry->Id == "eight_days_login";
    if (ownDialogFollows) return CloseAndPreserveMask(tell);
    CloseDialog();
    tell();
}
