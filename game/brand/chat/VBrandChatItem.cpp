#include "game/brand/chat/VBrandChatItem.h"

#include "game/activities/chests/ChestRewards.h"
#include "game/activities/pass/VBattlePassData.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/brand/members/BrandPrompts.h"
#include "game/network/VGameNetwork.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VMainWaitingDialog.h"
#include "game/ui/text/PlayersText.h"
#include "game/ui/text/VLocalizeLabel.h"
#include "game/ui/touch/TouchedElsewhere.h"

TYPE_NAME(VBrandChatSystemItem, "VBrandChatSystemItem");
TYPE_NAME(VBrandChatItem, "VBrandChatItem");
TYPE_NAME(VBrandChatItemSupport, "VBrandChatItemSupport");
TYPE_NAME(VBrandChatItemBattlePass, "VBrandChatItemBattlePass");

// ---- who has written it ----

std::string VBrandChatItemBase::NameOfWriter() const {
    const auto member = VBrandHelper::GetChatMemberInfo(_chatInfo->UserId());
    return member ? member->NickName() : _chatInfo->UserId();
}

void VBrandChatItemBase::ShowWriter(const Ref<VPlayerFace>& player) const {
    const auto member = VBrandHelper::GetChatMemberInfo(_chatInfo->UserId());
    if (!member) return player->Show({.uid = _chatInfo->UserId(), .name = _chatInfo->UserId()});
    player->Show({.uid = _chatInfo->UserId(),
                  .name = member->NickName(),
                  .picture = VJson::LookId(member->Avatar()),
                  .frame = VJson::LookId(member->AvatarFrame()),
                  .hasBattlePass = member->isGold});
}

void VBrandChatSystemItem::SetData(const Message& chatInfo) {
    VBrandChatItemBase::SetData(chatInfo);
    GameUtils::ReplaceSystemChsFont(txtContent);
    VLocalizeLabel::SetPlainText(txtContent, PlayersMessage(chatInfo->Content()));
}

// ---- a text ----

void VBrandChatItem::SetData(const Message& chatInfo) {
    VBrandChatItemBase::SetData(chatInfo);
    ShowWriter(player);
    goDeleteButton->SetActive(false);
    GameUtils::ReplaceSystemChsFont(txtContent);
    VLocalizeLabel::SetPlainText(txtContent, PlayersMessage(chatInfo->Content()));
    const int64_t since = ServerTime::Now() - ServerTime(chatInfo->create_time);
    txtTime->text = GameUtils::GetFormattedTimeForBrandChat(static_cast<int>(since));
}

void VBrandChatItem::Frame() {
    if (goDeleteButton->ActiveItself() && TouchedElsewhere(object)) goDeleteButton->SetActive(false);
}

void VBrandChatItem::OnShielded() {
    if (VGameRuntime::IsOffline()) return GameUtils::Prompt("TID_UI_NO_NETWORK_SYSTEM_DESC");
    Send(BrandEvents::BrandSetShielded::Create(_chatInfo));
}

// ---- a call for energy ----

void VBrandChatItemSupport::SetData(const Message& chatInfo) {
    VBrandChatItemBase::SetData(chatInfo);
    ShowWriter(player);
    tips->SetActive(false);
    VLocalizeLabel::SetText(txtTips, "TID_CODE_BRAND_ENERGY_STORE", VGameRuntime::GameConfig()->BrandEnergyLimit);
    ShowProgress();
}

void VBrandChatItemSupport::ShowProgress() {
    const VJson::VBrandChatSupportInfo& call = *_chatInfo->supportInfo;
    if (call.max_progress == 0) return;
    progressBar->fill = static_cast<float>(call.cur_progress) / static_cast<float>(call.max_progress);
    txtHelpNum->text = Format("{0}/{1}", call.cur_progress, call.max_progress);
    btnHelp->SetActive(!IsOwn() && !call.is_supported);
    btnHelpGray->SetActive(!IsOwn() && call.is_supported);
}

void VBrandChatItemSupport::OnHelp() {
    if (VGameRuntime::IsOffline()) return GameUtils::Prompt("TID_UI_NO_NETWORK_SYSTEM_DESC");
    ++_chatInfo->supportInfo->cur_progress;  // the server's answer may correct it
    _chatInfo->supportInfo->is_supported = true;
    ShowProgress();
    Send(BrandEvents::HelpSupport::Create(_chatInfo));
}

void VBrandChatItemSupport::OnTips() {
    constexpr double shownFor = 5;
    tips->SetActive(!tips->ActiveItself());
    _hideTips.Stop();
    _hideTips = Delay(shownFor, [this] { tips->SetActive(false); });
}

// In another member's call the tip stays, also while the player taps the button that helps.
void VBrandChatItemSupport::Frame() {
    if (tips->ActiveItself() && IsOwn() && TouchedElsewhere(object)) tips->SetActive(false);
}

// ---- a gift ----

Row<VTableBattlePass::Entry> VBrandChatItemBattlePass::PassOf(int eventId) const {
    auto event = VTableManager::GetEventByID(eventId);
    if (!event) return nullptr;
    return VTableManager::GetBattlePassByID(GameUtils::TryToConvertStringToInt(event->EventParam[1]));
}

void VBrandChatItemBattlePass::SetData(const Message& chatInfo) {
    VBrandChatItemBase::SetData(chatInfo);
    auto pass = PassOf(chatInfo->battle_pass_gift->battle_pass_id);
    if (!pass) return Log::Error("a gift of an unknown battle pass: {0}", chatInfo->battle_pass_gift->battle_pass_id);
    VLocalizeLabel::SetText(txtDesc, "TID_CODE_BATTLE_PASS_GEM_SEND_DESC", PlayersText(NameOfWriter()));
    VLocalizeLabel::SetText(txtItem, pass->PassName);
    txtRewardNum->text = "x" + std::to_string(pass->GemSendNum);
    imgBg->sprite = pass->GemSendChatPic;
    payIcon->sprite = pass->GemSendChatIcon;
    RefreshReward();
}

void VBrandChatItemBattlePass::RefreshReward() {
    const VJson::VBrandChatBattlePassInfo& gift = *_chatInfo->battle_pass_gift;
    const bool canClaim = !IsOwn() && gift.cur_award_times < gift.max_award_times &&
                          !VUserData::Current()->battlePassData->CheckClaimed(gift.battle_pass_id, _chatInfo->UserId());
    reward->SetActive(canClaim);
    claim->SetActive(canClaim);
    payIcon->object->SetActive(!canClaim);
}

static void takeGift(const VJson::VBrandChatBattlePassGiftResult& reply, int gems) {
    auto record = VUserData::Current()->battlePassData.get();
    record->BattlePassGemGetNum += 1;
    record->AddClaimedUserId(reply.battle_pass_id, reply.create_user_id.value_or(""));
    const int gem = VGameTableTools::GetItemIdOfType(VItemType::GEM);
    const ChestRewards::Items items{{.ItemEntry = VTableManager::GetItemByID(gem), .Count = gems}};
    ChestRewards::FlyAfterTop(ChestRewards::Grant(items, "battle_pass_gift"));
    Send(BrandEvents::CollectBattlePassGem::Create(gem, gems));
}

static void refuseGift(const VBrandHelper::Message& message, ServerErrCode code) {
    if (code == ServerErrCode::NotInThisGuild)
        Send(BrandEvents::BrandSetMsgInvisible::Create(message));
    else if (code == ServerErrCode::ChatGiftReceivedLimit)
        Send(BrandEvents::SetChatBattlePassMaxClaimedNum::Create(message->global_seq_id, message->UserId()));
    else
        Send(BrandEvents::GetChatList::Create(VBrandHelper::latestChatSeqID()));
    GameUtils::Prompt("TID_CODE_BATTLE_PASS_GEM_GET_WRONG");
}

void VBrandChatItemBattlePass::ShowTaken(int gems) {
    txtAnim->text = Format("+{0}", gems);
    txtAnim->object->SetActive(true);
    PlayObjectAnimation(txtAnim->object, "main_dialog_activity_tournament",
                        [this] { txtAnim->object->SetActive(false); });
}

void VBrandChatItemBattlePass::OnClaim() {
    auto record = VUserData::Current()->battlePassData.get();
    if (_claiming) return;
    if (!Application::hasNetwork) return GameUtils::Prompt("TID_CODE_NETWORK_ERROR");
    if (VBattlePassHelper::ActivityCountDown() < 1) {
        GameUtils::Prompt("TID_CODE_BATTLE_PASS_GEM_GET_WRONG");
        return Send(BrandEvents::ChatListGot::Create(true));
    }
    if (*record->BattlePassGemGetNum >= VGameRuntime::GameConfig()->BattlePassGemGetNum) {
        GameUtils::Prompt("TID_CODE_BATTLE_PASS_GEM_GET_MAX");
        // He gets nothing, but is not offered it again.
        record->AddClaimedUserId(_chatInfo->battle_pass_gift->battle_pass_id, _chatInfo->UserId());
        return RefreshReward();
    }
    _claiming = true;
    VJson::VBrandChatBattlePassGiftRequest request;
    request.guild_id = VBrandHelper::BrandData()->GuildId();
    request.chat_seq_id = _chatInfo->global_seq_id;
    // When the answer comes, the row may show another message.
    const int gems = PassOf(_chatInfo->battle_pass_gift->battle_pass_id)->GemSendNum;
    auto onReply = own([=, this, message = _chatInfo, waiting = VMainWaitingDialog::Wait()](
                           bool ok, const VJson::VBrandChatBattlePassGiftResult& reply) {
        waiting.End();
        if (ok && reply.ErrorCode() == ServerErrCode::OK)
            takeGift(reply, gems);
        else if (ok)
            refuseGift(message, reply.ErrorCode());
        else
            BrandPrompts::TellOfLostReply();
        if (gone()) return;
        _claiming = false;
        RefreshReward();
        if (ok && reply.ErrorCode() == ServerErrCode::OK && _chatInfo == message) ShowTaken(gems);
    });
    VGameNetwork::GuildActivityBrandChatBattlePassGift(request, onReply);
}
