#include "game/social/friends/VTabNotifyContent.h"

#include "game/brand/members/VBrandHelper.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/social/friends/FriendRequests.h"
#include "game/social/friends/VFriendHelper.h"
#include "game/social/friends/VUserFriendData.h"
#include "game/ui/VCommonMessageDialog.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/PlayersText.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainFriendNotifyItem, "VMainFriendNotifyItem");
TYPE_NAME(VTabNotifyContent, "VTabNotifyContent");
TYPE_NAME(VMainFriendRequestDetailDialog, "Main_Friend_Request_Detail_Dialog");

using enum VFriendNotifyType;
using enum VFriendHandleOp;

namespace {
struct Kind {
    VFriendNotifyType type;
    const char *accept, *nothing;
    bool newestFirst;
};
const List<Kind> kinds{{FRIEND_APPLY, "TID_UI_FRIEND_ACCEPT", "TID_CODE_ADD_FRIEND_NO_NOTIFY", false},
                       {ENERGY_SEND, "TID_UI_INBOX_FRIEND_COLLECT", "TID_CODE_GET_ENERGY_NO_NOTIFY", false},
                       {GUILD_INVITE, "TID_UI_DETAIL", "TID_CODE_INVITE_BRAND_NO_NOTIFY", true}};
constexpr int requests = 0, energy = 1, invitations = 2;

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
        _selected = index;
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
    int first = requests;
    if (CalculateNotifyNum(FRIEND_APPLY) == 0) {
        if (CalculateNotifyNum(ENERGY_SEND) > 0)
            first = energy;
        else if (CalculateNotifyNum(GUILD_INVITE) > 0 && VBrandHelper::IsBrandUnlock())
            first = invitations;
    }
    NotifyTab->SetSelect(first);
}

// Once there was no energy to collect, that tab is gone for good: the server's gifts are no longer listed.
void VTabNotifyContent::UpdateTab() {
    const bool hasEnergy = CalculateNotifyNum(ENERGY_SEND) > 0;
    for (int i = 0; i < kinds.Count(); ++i) {
        const bool isShown = i == requests || (i == energy ? hasEnergy : VBrandHelper::IsBrandUnlock());
        isShown ? NotifyTab->ShowTab(i) : NotifyTab->HideTab(i, requests);
        const int number = CalculateNotifyNum(kinds[i].type);
        VLocalizeLabel::SetPlainText(NotifyNumArray[i], number > 0 ? std::to_string(number) : "");
    }
    if (!hasEnergy) VUserData::Current()->FriendData->ClaimedEnergy = true;
}

void VTabNotifyContent::Refresh() {
    const Kind& kind = kinds[_selected];
    _orderList.clear();
    for (const auto& info : VFriendHelper::NotifyList())
        if (info->NotifyType == kind.type) _orderList.push_back(info);
    std::ranges::stable_sort(_orderList, {},
                             [&](auto& info) { return kind.newestFirst ? -info->ReceiveTime : info->ReceiveTime; });
    NotifyListView->SetItemCount(_orderList.Count(), false);
    NotifyListView->RefreshAllShown();
    NotifyListView->object->SetActive(!_orderList.empty());
    NoNotifyTab->SetActive(_orderList.empty());
    VLocalizeLabel::SetText(NoNotifyText, kind.nothing);
    applyButtons->SetActive(_selected == requests && !_orderList.empty());
    energyButtons->SetActive(_selected == energy && !_orderList.empty());
    VLocalizeLabel::SetText(CollectEnergyNum, "TID_CODE_COLLECT_ENERGY_NUM_TODAY", VFriendHelper::EnergyLeftToday());
}

void VTabNotifyContent::On(FriendEvent::NotifyFriendInfoChange&) {
    if (!object->Active()) return;
    UpdateTab();
    Refresh();
}

// ---- all of them ----

List<std::string> VTabNotifyContent::ListedIds() const {
    List<std::string> ids;
    for (const auto& info : _orderList) ids.push_back(info->NotifyId);
    return ids;
}

void VTabNotifyContent::OnClickAllAccept() {
    auto answered = loose([asked = _orderList](bool ok, const VGameNetwork::Codes& codes) {
        if (!ok) return GameUtils::Prompt("TID_CODE_FRIEND_NO_INTERNET");
        bool areAllFriends = true;
        for (const auto& info : asked) {
            const ServerErrCode code = codes.Get(info->NotifyId, ServerErrCode::OK);
            const bool isFull = code == ServerErrCode::SelfFriendNumMax || code == ServerErrCode::OtherFriendNumMax;
            areAllFriends = areAllFriends && code == ServerErrCode::OK;
            if (code != ServerErrCode::OK && !isFull) continue;
            const char* full = code == ServerErrCode::SelfFriendNumMax ? "self_max" : "other_max";
            Send(BiEvents::VGB_AllowFriend::Create(info->Uid, isFull ? full : "success",
                                                   VFriendHelper::FriendList().Count()));
        }
        GameUtils::Prompt(areAllFriends ? "TID_CODE_ALL_ACCEPT_UNDERFULL" : "TID_CODE_ALL_ACCEPT_FULL");
    });
    Send(FriendEvent::FriendRequestAllHandleNotify::Create(ListedIds(), Accept, answered));
}

void VTabNotifyContent::OnClickAllDecline() {
    auto question = VCommonMessageDialog::Show(true, false, own([this](int button) {
                                                   if (button == 0 && !gone()) DeclineAll();
                                               }));
    VLocalizeLabel::SetText(question->titleLabel, "TID_CODE_FRIEND_REFUSE_TITLE");
    VLocalizeLabel::SetText(question->messageLabel, "TID_CODE_FRIEND_REFUSE_DESC");
    VLocalizeLabel::SetText(question->buttonLeftLabel, "TID_UI_OK");
    VLocalizeLabel::SetText(question->buttonRightLabel, "TID_UI_CANCEL");
}

void VTabNotifyContent::DeclineAll() {
    Send(FriendEvent::FriendRequestAllHandleNotify::Create(
        ListedIds(), Reject, loose([](bool ok, const VGameNetwork::Codes&) {
            GameUtils::Prompt(ok ? "TID_CODE_ALL_REFUSE_DESC" : "TID_CODE_FRIEND_NO_INTERNET");
        })));
}

// The oldest first, as many as there is room for.
void VTabNotifyContent::OnClickCollectAll() {
    if (const std::string why = whyNoEnergy(); !why.empty()) return GameUtils::Prompt(why);
    const EnergyData& own = *VUserData::Current()->energyData;
    const int most = std::min(VFriendHelper::EnergyLeftToday(), own.MaxEnergy() - own.curValue());
    FriendInfos collected(_orderList.begin(), _orderList.begin() + std::min(most, _orderList.Count()));
    List<std::string> ids;
    for (const auto& info : collected) ids.push_back(info->NotifyId);
    auto answered = loose([collected](bool ok, const VGameNetwork::Codes&) {
        if (!ok) return GameUtils::Prompt("TID_CODE_FRIEND_NO_INTERNET");
        for (const auto& info : collected)
            Send(BiEvents::VGB_FriendEnergy::Create(
                info->Uid, VTimeUtils::TimeStampToLocalTime(info->ReceiveTime).Text("yyyy/M/d"), "receive",
                VUserData::Current()->FriendData->TodayReceivedEnergy()));
        GameUtils::Prompt("TID_CODE_ENERGY_COLLECT_ALL_SUCCESS");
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

// It was answered, here or elsewhere.
void VMainFriendRequestDetailDialog::On(FriendEvent::NotifyFriendInfoChange& e) {
    const bool isIts = std::ranges::any_of(e.changeInfos, [this](auto& info) { return info->Uid == _info->Uid; });
    if (e.notifyType == FRIEND_APPLY && isIts) CloseDialog();
}
