#include "game/activities/gifts/VMainGiftCodeDialog.h"

#include "engine/scene/Application.h"
#include "game/account/VChannelInfo.h"
#include "game/activities/RedeemCodeInfo.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/ui/VMainWaitingDialog.h"

TYPE_NAME(VMainGiftCodeDialog, "Main_Gift_Code_Dialog");

// Empty when there are rewards to grant.
static std::string refusalOfCode(const std::optional<VJson::RedeemCodeInfo>& info) {
    if (!info) return "TID_UI_GIFT_ERROR_OFFLINE";
    if (info->errCode == "RedeemOverdue") return "TID_UI_GIFT_ERROR_EXPIRE";
    if (info->errCode == "RedeemOtherUsed") return "TID_UI_GIFT_ERROR_USED";
    if (info->errCode == "RedeemIllegal" || info->errCode == "RedeemInvalid") return "TID_UI_GIFT_ERROR_NONE";
    if (!info->groupId.empty() && VUserData::Current()->HasRedeemCodeGroupId(info->groupId))
        return "TID_UI_GIFT_ERROR_GETTEN";
    if (info->rewards.empty()) return "TID_UI_GIFT_ERROR_OTHERS";
    // The server answers the next try too, when the tables have come that know them.
    auto isUnknown = [](auto& reward) { return !VTableManager::GetItemByID(reward.id); };
    return std::ranges::any_of(info->rewards, isUnknown) ? "TID_CODE_MAIL_UPDATE_NEED" : "";
}

static List<VRewardData> rewardsOfCode(const VJson::RedeemCodeInfo& info) {
    List<VRewardData> lines;
    for (auto& reward : info.rewards) lines.push_back({VTableManager::GetItemByID(reward.id), reward.count});
    return lines;
}

void VMainGiftCodeDialog::Wake() {
    codeInputField->characterLimit = MAX_LENGTH;
    Listen(codeInputField->onValueChanged, [this](std::string text) { OnValueChanged(text); });
    const bool isOurOwn = VChannelInfo::IsOurOwn();
    defualtBg->SetActive(isOurOwn);
    channelBg->SetActive(!isOurOwn);
}

void VMainGiftCodeDialog::OnValueChanged(const std::string& text) {
    std::string kept = text;
    std::erase_if(kept, [](unsigned char letter) { return letter > 127 || !std::isalnum(letter); });
    if (kept != text) codeInputField->Set(kept);
}

void VMainGiftCodeDialog::OnClickRedeem() {
    const std::string code = Upper(codeInputField->text);
    if (code.empty()) return GameUtils::Prompt("TID_UI_GIFT_ERROR_NONE");
    if (!Application::hasNetwork) return GameUtils::Prompt("TID_UI_GIFT_ERROR_OFFLINE");
    if (VUserData::Current()->HasRedeemCodeId(code)) return GameUtils::Prompt("TID_UI_GIFT_ERROR_GETTEN");
    auto waiting = VMainWaitingDialog::Wait();
    VGameNetwork::RedeemVerify(code, own([this, code, waiting](std::optional<VJson::RedeemCodeInfo> info) {
        waiting.End();
        if (const std::string refusal = refusalOfCode(info); !refusal.empty()) return GameUtils::Prompt(refusal);
        if (!gone()) SetIgnoreMask(true);  // the gift's own dialog opens over it
        Send(GameEvents::HandleGiftCodeReward::Create(rewardsOfCode(*info), code, info->groupId));
        if (!gone()) CloseDialog();
    }));
}
