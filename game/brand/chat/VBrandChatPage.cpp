#include "game/brand/chat/VBrandChatPage.h"

#include "engine/ui/layout/LayoutGroup.h"
#include "game/brand/BrandTexts.h"
#include "game/brand/chat/VBrandChatItem.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/VGameTableTools.h"

TYPE_NAME(VBrandChatPage, "VBrandChatPage");

using VJson::VBrandChatInfo;

void VBrandChatPage::Start() {
    constexpr int _inputLimit = 100;
    BrandTexts::Limit(inputEdit, _inputLimit,
                      loose([](const std::string& text) { VBrandHelper::SetLastUnsentMsg(text); }));
    auto showWhetherItCanBeSent = [this](const std::string& text) { btnSend->interactable = !Trim(text).empty(); };
    Listen(inputEdit->onValueChanged, showWhetherItCanBeSent);
    showWhetherItCanBeSent("");
    inputEdit->Set(VBrandHelper::lastUnsentMsg());
}

void VBrandChatPage::Enabled() {
    RefreshButtonState();
    Send<BrandEvents::GetSupportInfo>();  // a new day may have begun since the last answer
    Repeat(1, [this] { RefreshButtonState(); });
}

// ---- the rows ----

// The name of the row's template in the list.
static const char* rowOf(const VBrandChatInfo& info) {
    const bool isOwn = info.UserId() == VUserData::Current()->GetUserId();
    switch (info.msg_type) {
        case VBrandChatInfo::SystemLine: return "sys";
        case VBrandChatInfo::HelpRequest: return isOwn ? "helpSelf" : "helpOther";
        case VBrandChatInfo::BattlePassGift: return "gift";
        default: return isOwn ? "self" : "other";
    }
}

void VBrandChatPage::OnChatListGot(bool force) {
    if (!object->Active() || (!force && _latestSeqId >= VBrandHelper::latestVisibleSeqId())) return;
    VBrandHelper::RefrshCachedChatInfos();
    _chatInfos.clear();
    for (const Message& info : VBrandHelper::cachedChatInfos()) {
        if (info->msg_type == VBrandChatInfo::SystemLine && info->Content().empty()) continue;
        if (info->supportInfo) info->supportInfo->Refresh();
        _chatInfos.push_back(info);
    }
    _latestSeqId = VBrandHelper::latestVisibleSeqId();
    ShowRows(true);
    VBrandHelper::ReadMsg();
}

void VBrandChatPage::ShowRows(bool scrollToEnd) {
    constexpr float usualHeight = 130;
    txtNoMsg->SetActive(_chatInfos.empty());
    if (!scrollToEnd && vScroller->Count() > 0) return vScroller->SetItemCount(_chatInfos.Count(), false);
    vScroller->Init(_chatInfos.Count(), [this](ListView&, int index) { return Fill(index); }, usualHeight);
    if (!_chatInfos.empty()) vScroller->MoveTo(_chatInfos.Count() - 1);
}

Shared<ListRow> VBrandChatPage::Fill(int index) {
    const Message& info = _chatInfos[index];
    auto row = vScroller->NewRow(rowOf(*info));
    row->object->Get<VBrandChatItemBase>()->SetData(info);
    LayoutGroup::Settle(*row->object);  // a long text needs a high row
    return row;
}

void VBrandChatPage::On(BrandEvents::BrandSetMsgInvisible& e) {
    std::erase_if(_chatInfos, [&](const Message& info) { return info->global_seq_id == e.chatInfo->global_seq_id; });
    ShowRows(false);
}

void VBrandChatPage::On(BrandEvents::BrandSetShielded& e) {
    std::erase_if(_chatInfos, [&](const Message& info) {
        return info->UserId() == e.chatInfo->UserId() && info->create_time >= e.chatInfo->create_time;
    });
    ShowRows(false);
    GameUtils::Prompt("TID_UI_REPORT_COMPLETE");
}

// ---- writing ----

void VBrandChatPage::OnSubmit() {
    const std::string text = inputEdit->text;
    if (_sending) return;
    if (VGameRuntime::IsOffline()) return GameUtils::Prompt("TID_UI_NO_NETWORK_SYSTEM_DESC");
    if (Trim(text).empty()) return;
    if (VBrandHelper::IsRepeated(text)) return GameUtils::Prompt("TID_CODE_INPUT_REPEAT");
    if (VGameTableTools::IsNickNameBadWord(text)) return GameUtils::Prompt("TID_CODE_CHAT_BAD_WORD");
    _sending = true;
    Send(BrandEvents::SendChatMsg::Create(text));
}

// ---- asking for energy ----

void VBrandChatPage::RefreshButtonState() {
    const int wait = VBrandHelper::RequestCD();
    const int count = *VBrandHelper::BrandData()->TodayAcceptHelpCount;
    const int limit = VGameRuntime::GameConfig()->BrandEnergyLimit;
    const bool mayAsk = wait == 0 && count < limit && !_requestWaiting;
    btnRequest->SetActive(mayAsk);
    btnRequestCD->SetActive(!mayAsk);
    txtRequstNum->text = Format("{0}/{1}", count, limit);
    txtRequestCD->text = wait > 0 && count < limit ? GameUtils::DurationToHMS(wait)
                                                   : GameUtils::Localization("TID_UI_BRAND_ENERGY_REQUEST");
}

void VBrandChatPage::OnRequestForHelp() {
    if (VGameRuntime::IsOffline()) return GameUtils::Prompt("TID_UI_NO_NETWORK_SYSTEM_DESC");
    _requestWaiting = true;
    RefreshButtonState();
    Send<BrandEvents::RequestHelp>();
}

void VBrandChatPage::OnRequestCD() {
    if (_requestWaiting) return;  // how long he has to wait comes with the answer
    // Not BrandEnergyLimit, by which the button is grey: the table has a limit of its own for this tip.
    if (*VBrandHelper::BrandData()->TodayAcceptHelpCount >= VGameRuntime::GameConfig()->BrandEverydayEnergyLimit)
        return GameUtils::Prompt("TID_CODE_BRAND_ENERGY_LIMIT");
    GameUtils::Prompt("TID_CODE_BRAND_ENERGY_COOLDOWN", GameUtils::DurationToHourOrMinute(VBrandHelper::RequestCD()));
}

void VBrandChatPage::On(BrandEvents::HelpStateUpdate&) {
    _requestWaiting = false;
    RefreshButtonState();
    for (const Message& info : _chatInfos)
        if (info->supportInfo) info->supportInfo->Refresh();
    if (vScroller->Count() > 0) vScroller->RefreshAllShown();
    OnChatListGot(false);
}
