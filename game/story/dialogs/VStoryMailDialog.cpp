#include "game/story/dialogs/VStoryMailDialog.h"

#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VStoryMailDialog, "Main_Story_Mail_Dialog");

static std::string indented(const std::string& body) {
    constexpr int indent = 8;
    std::string lines;
    for (const std::string& line : Split(body, '\n')) lines += Utf8(std::u32string(indent, U'\u00A0')) + line + "\n";
    return lines;
}

void VStoryMailDialog::Init(Row<VTableStoryMail::Entry> mail) {
    imgMail->sprite = VResourceManagerEx::LoadImageOrRaw("Icon/story_mail/" + mail->PicRes);
    auto reward = VTableManager::GetItemByID(mail->RewardItem);
    goReward->SetActive(bool(reward));
    if (reward) {
        imgReward->sprite = reward->Icon;
        VLocalizeLabel::SetText(txtRewardCount, GameUtils::AmountOf(reward, mail->RewardItemNum));
    }
    for (int index = 0; const Ref<Text>& label : {txtTitle, txtTo, txtContent, txtFrom}) {
        std::string part = mail->GetContentByIndex(index++);
        if (GameUtils::IsConfigStringNull(part))
            label->object->SetActive(false);
        else if (label == txtContent)
            label->text = indented(GameUtils::Localization(part));
        else
            VLocalizeLabel::SetText(label, part);
    }
}

void VStoryMailDialog::OnClose() {
    Send(GameEvents::LogFunnelManually::Create("story_mail_close"));
    VGameDialogBase::OnClose();
}
