#include "game/social/friends/VTabNotifyContent.h"

#include "game/brand/members/VBrandHelper.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/social/friends/FriendRequests.h"
#include "game/social/friends/VFriendHelper.h"
#include "game/social/friends/VUserFriendData.h"
#include "game/ui/ProtectScreen.h"
#include "game/ui/VCommonMessageDialog.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/PlayersText.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainFriendNotifyItem, "VMainFriendNotifyItem");
TYPE_NAME(VTabNotifyContent, "VTabNotifyContent");
TYPE_NAME(VMainFriendRequestDetailDialog, "Main_Friend_Request_Detail_Dialog");

using enum VFriendNotifyType;
using enum VFriendHandleOp;
using Tab = VFriendHelper::NotifyTabType;

namespace {
struct Kind {  // one for each tab, in the order of NotifyTabType
    VFriendNotifyType type;
    const char *accept, *nothing;
};
const List<Kind> kinds{{FRIEND_APPLY, "TID_UI_FRIEND_ACCEPT", "TID_CODE_ADD_FRIEND_NO_NOTIFY"},
                       {ENERGY_SEND, "TID_UI_INBOX_FRIEND_COLLECT", "TID_CODE_GET_ENERGY_NO_NOTIFY"},
                       {ENERGY_ASK, "TID_UI_FRIEND_GIVE", ""},
                       {GUILD_INVITE, "TID_UI_DETAIL", "TID_CODE_INVITE_BRAND_NO_NOTIFY"}};

// Why he cannot collect energy now; empty when he can.
const char* whyNoEnergy() {
    const EnergyData& own = *VUserData::Current()->energyData;
    if (own.hasUnlimitedEnergy()) return "TID_CODE_ENERGY_UNLIMITED_COLLECT";
    if (VFriendHelper::EnergyLeftToday() < 1) return "TID_CODE_ENERGY_COLLECT_LIMIT_TODAY";
    return own.curValue() >= own.MaxEnergy() ? "TID_CODE_ENERGY_FULL_COLLECT" : "";
}
}  // namespace

// ---- a row ----

void VMainFriendNotifyItem::Init(Shared<VSocialFriendInfo> info) {
    _info = std::move(info);
    card->Show(*_info);
    auto kind = std::ranges::find(kinds, _info->NotifyType, &Kind::type);
    VLocalizeLabel::SetText(acceptLabel, kind->accept);
    declineButton->SetActive(_info->NotifyType != ENERGY_SEND);
    detailButton->SetEnabled(_info->NotifyType == FRIEND_APPLY);
    guildName->object->SetActive(_info->NotifyType == GUILD_INVITE);
    VLocalizeLabel::SetPlainText(guildName, PlayersText(_info->GuildName));
}

void VMainFriendNotifyItem::OnClickAccept() {
    if (_info->NotifyType == GUILD_INVITE)
        return FriendRequests::OpenBrand(_info->GuildId,
                                         loose([info = _info] { FriendRequests::Handle(info, Reject); }));
    if (const std::string why = _info->NotifyType == ENERGY_SEND ? whyNoEnergy() : ""; !why.empty())
        return GameUtils::Prompt(why);
    FriendRequests::Handle(_info, Accept);
}

void VMainFriendNotifyItem::OnClickDecline() { FriendRequests::Handle(_info, Reject); }

void VMainFriendNotifyItem::OnClickDetail() {
    if (_info->NotifyType != FRIEND_APPLY) return;
    if (auto dialog =
            VUIManager::PushDialogIfNotExist<VMainFriendRequestDetailDialog>("Main_Friend_Request_Detail_Dialog"))
        dialog->Init(_info);
}

// ---- the lists ----

void VTabNotifyContent::Wake() {
    NotifyListView->Init(0, [this](ListView& list, int i) {
        auto row = list.NewRow("user_info");
        row->object->Get<VMainFriendNotifyItem>()->Init(_orderList[i]);
        return row;
    });
    Listen(NotifyTab->SelectChanged, [this](int index) {
        _selected = static_cast<Tab>(index);
        Send<FriendEvent::ResetNotifyRedPointRedPoint>();
        Send<FriendEvent::NotifyOpenApplyTab>();
        Refresh();
    });
}

int VTabNotifyContent::CalculateNotifyNum(VFriendNotifyType type) {
    const auto waiting =
        std::ranges::count(VFriendHelper::NotifyList(), type, [](auto& info) { return info->NotifyType; });
    const int number = static_cast<int>(waiting);
    return type == ENERGY_SEND ? std::min(number, VFriendHelper::EnergyLeftToday()) : number;
}

void VTabNotifyContent::Init() {
    UpdateTab();
    Tab first = Tab::FriendRequest;
    if (CalculateNotifyNum(FRIEND_APPLY) == 0) {
        if (CalculateNotifyNum(ENERGY_SEND) > 0)
            first = Tab::ReceiveEnergy;
        else if (CalculateNotifyNum(GUILD_INVITE) > 0 && VBrandHelper::IsBrandUnlock())
            first = Tab::BrandInvite;
    }
    NotifyTab->SetSelect(static_cast<int>(first));
}

bool VTabNotifyContent::IsTabShown(Tab tab) {
    if (tab == Tab::BrandInvite) return VBrandHelper::IsBrandUnlock();
    return tab == Tab::FriendRequest || CalculateNotifyNum(kinds[static_cast<int>(tab)].type) > 0;
}

void VTabNotifyContent::UpdateTab() {
    for (int i = 0; i < kinds.Count(); ++i) {
        if (IsTabShown(static_cast<Tab>(i)))
            NotifyTab->ShowTab(i);
        else
            NotifyTab->HideTab(i, 0);
        const int number = CalculateNotifyNum(kinds[i].type);
        VLocalizeLabel::SetPlainText(NotifyNumArray[i], number > 0 ? std::to_string(number) : "");
    }
}

void VTabNotifyContent::Refresh() {
    const Kind& kind = kinds[static_cast<int>(_selected)];
    const bool newestFirst = _selected == Tab::BrandInvite;
    _orderList.clear();
    for (const auto& info : VFriendHelper::NotifyList())
        if (info->NotifyType == kind.type) _orderList.push_back(info);
    std::ranges::stable_sort(_orderList, {},
                             [&](auto& info) { return info->ReceiveTime.Number() * (newestFirst ? -1 : 1); });
    NotifyListView->SetItemCount(_orderList.Count(), false);
    NotifyListView->RefreshAllShown();
    NotifyListView->object->SetActive(!_orderList.empty());
    NoNotifyTab->SetActive(_orderList.empty());
    VLocalizeLabel::SetText(NoNotifyText, kind.nothing);
    const bool canAnswerAll = _selected == Tab::FriendRequest || _selected == Tab::AskHelp;
    applyButtons->SetActive(canAnswerAll && !_orderList.empty());
    energyButtons->SetActive(_selected == Tab::ReceiveEnergy && !_orderList.empty());
    VLocalizeLabel::SetText(CollectEnergyNum, "TID_CODE_COLLECT_ENERGY_NUM_TODAY", VFriendHelper::EnergyLeftToday());
}

// A single one that he sees leaves before the others move up.
void VTabNotifyContent::On(FriendEvent::NotifyFriendInfoChange& e) {
    if (!object->ActiveItself()) return;  // another tab is chosen
    const int index = object->Active() && e.changeInfos.Count() == 1 ? _orderList.IndexOf(e.changeInfos[0]) : -1;
    auto row = index >= 0 ? NotifyListView->RowAt(index) : nullptr;
    if (!row) {
        UpdateTab();
        return Refresh();
    }
    PlayObjectAnimation(row->object, "Main_Friend_Viewport_out", [this, row, screen = ProtectScreen()] {
        row->object->SetActive(false);  // which puts it back where it stood
        UpdateTab();
        Refresh();
    });
}

// ---- all of them ----

List<std::string> VTabNotifyContent::ListedIds() const {
    List<std::string> ids;
    for (const auto& info : _orderList) ids.push_back(info->NotifyId);
    return ids;
}

void VTabNotifyContent::OnClickAllAccept() { _selected == Tab::AskHelp ? HelpAll() : BefriendAll(); }

void VTabNotifyContent::HelpAll() {
    auto answered = loose([](bool, const VGameNetwork::Codes& codes) {
        const int helped = FriendRequests::CountOf(ServerErrCode::OK, codes);
        if (helped == 0) return GameUtils::Prompt("TID_CODE_FRIEND_NO_INTERNET");
        Send(BiEvents::VGB_FriendEnergy::Create("-1", FriendRequests::DayForAnalytics(), "ask_give", helped));
        GameUtils::Prompt("TID_CODE_FRIEND_HELP_ALL_SUCCESS");
        Send(FriendEvent::SendEnergySuccess::Create(helped));
    });
    Send(FriendEvent::FriendRequestAllHandleNotify::Create(ListedIds(), Accept, answered));
}

void VTabNotifyContent::BefriendAll() {
    auto answered = loose([asked = _orderList](bool ok, const VGameNetwork::Codes& codes) {
        if (!ok) return GameUtils::Prompt("TID_CODE_FRIEND_NO_INTERNET");
        bool areAllFriends = true;
        for (const auto& info : asked) {
            const ServerErrCode code = codes.Get(info->NotifyId, ServerErrCode::None);
            if (code == ServerErrCode::None) continue;  // it still waits for an answer
            areAllFriends = areAllFriends && code == ServerErrCode::OK;
            if (const std::string result = FriendRequests::ResultForAnalytics(code, "success"); !result.empty())
                Send(BiEvents::VGB_AllowFriend::Create(info->Uid, result, VFriendHelper::FriendList().Count()));
        }
        GameUtils::Prompt(areAllFriends ? "TID_CODE_ALL_ACCEPT_UNDERFULL" : "TID_CODE_ALL_ACCEPT_FULL");
    });
    Send(FriendEvent::FriendRequestAllHandleNotify::Create(ListedIds(), Accept, answered));
}

struct VTabNotifyContent::Refusal {
    const char *title, *question, *done;
};

void VTabNotifyContent::OnClickAllDecline() {
    static constexpr Refusal ofFriends{"TID_CODE_FRIEND_REFUSE_TITLE", "TID_CODE_FRIEND_REFUSE_DESC",
                                       "TID_CODE_ALL_REFUSE_DESC"};
    static constexpr Refusal ofHelp{"TID_CODE_ALL_ENERGY_ASK_REFUSE_TITLE", "TID_CODE_ALL_ENERGY_ASK_REFUSE_DESC",
                                    "TID_CODE_ALL_ENERGY_ASK_REFUSE"};
    const Refusal& refusal = _selected == Tab::AskHelp ? ofHelp : ofFriends;
    auto question = VCommonMessageDialog::Show(true, false, own([this, refusal](int button) {
        if (button == 0 && !gone()) DeclineAll(refusal);
    }));
    VLocalizeLabel::SetText(question->titleLabel, refusal.title);
    VLocalizeLabel::SetText(question->messageLabel, refusal.question);
    VLocalizeLabel::SetText(question->buttonLeftLabel, "TID_UI_OK");
    VLocalizeLabel::SetText(question->buttonRightLabel, "TID_UI_CANCEL");
}

void VTabNotifyContent::DeclineAll(const Refusal& refusal) {
    auto answered = loose([done = refusal.done, isHelp = _selected == Tab::AskHelp](bool ok, const auto& codes) {
        GameUtils::Prompt(ok ? done : "TID_CODE_FRIEND_NO_INTERNET");
        if (const int refused = FriendRequests::CountOf(ServerErrCode::OK, codes); isHelp && refused > 0)
            Send(BiEvents::VGB_FriendEnergy::Create("-1", FriendRequests::DayForAnalytics(), "ask_refuse", refused));
    });
    Send(FriendEvent::FriendRequestAllHandleNotify::Create(ListedIds(), Reject, answered));
}

// Collects the oldest gifts, as many as there is room for.
void VTabNotifyContent::OnClickCollectAll() {
    if (const std::string why = whyNoEnergy(); !why.empty()) return GameUtils::Prompt(why);
    const EnergyData& own = *VUserData::Current()->energyData;
    const int room = own.MaxEnergy() - own.curValue(), leftToday = VFriendHelper::EnergyLeftToday();
    const int most = std::min(leftToday, room);
    const char* result = "TID_CODE_ENERGY_COLLECT_ALL_SUCCESS";
    if (most < _orderList.Count())
        result = leftToday < room ? "TID_CODE_ENERGY_COLLECT_LIMIT_TODAY" : "TID_CODE_ENERGY_COLLECT_REST_WAITS";
    FriendInfos collected(_orderList.begin(), _orderList.begin() + std::min(most, _orderList.Count()));
    List<std::string> ids;
    for (const auto& info : collected) ids.push_back(info->NotifyId);
    auto answered = loose([collected, result](bool ok, const VGameNetwork::Codes&) {
        if (!ok) return GameUtils::Prompt("TID_CODE_FRIEND_NO_INTERNET");
        for (const auto& info : collected)
            FriendRequests::TellOfEnergy(info, "receive", VUserData::Current()->FriendData->TodayReceivedEnergy());
        GameUtils::Prompt(result);
    });
    Send(FriendEvent::FriendRequestAllHandleNotify::Create(ids, Accept, answered));
}

// ---- one request ----

void VMainFriendRequestDetailDialog::Init(Shared<VSocialFriendInfo> info) {
    _info = std::move(info);
    card->Show(*_info);
}

void VMainFriendRequestDetailDialog::OnClickAccept() { FriendRequests::Handle(_info, Accept); }

void VMainFriendRequestDetailDialog::OnClickDecline() { FriendRequests::Handle(_info, Reject); }

// The dialog closes when its request is answered, here or in the list.
void VMainFriendRequestDetailDialog::On(FriendEvent::NotifyFriendInfoChange& e) {
    const bool isAboutHim = std::ranges::any_of(e.changeInfos, [this](auto& info) { return info->Uid == _info->Uid; });
    if (e.notifyType == FRIEND_APPLY && isAboutHim) CloseDialog();
}
