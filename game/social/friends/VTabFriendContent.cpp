#include "game/social/friends/VTabFriendContent.h"

#include "game/brand/find/VMainBrandInviteConfirmDialog.h"
#include "game/brand/members/VBrandHelper.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/social/friends/FriendRequests.h"
#include "game/social/friends/VFriendHelper.h"
#include "game/social/friends/VMainFriendMessageDetailDialog.h"
#include "game/ui/VCommonMessageDialog.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"
#include "game/ui/widgets/WithoutColours.h"

TYPE_NAME(VMainFriendInfoItem, "VMainFriendInfoItem");
TYPE_NAME(VFriendInfoListView, "VFriendInfoListView");
TYPE_NAME(VTabFriendContent, "VTabFriendContent");

using enum VFriendNotifyType;

// ---- a row ----

void VMainFriendInfoItem::Start() {
    Listen<FriendEvent::FriendListStateChange>([this](auto&) { ReFreshUI(); });
    Listen<FriendEvent::SendEnergySuccess>([this](auto&) { ReFreshUI(); });
    Listen<FriendEvent::FriendServerToLocalDayRefresh>([this](auto&) { ReFreshUI(); });
}

void VMainFriendInfoItem::SetItemData(int index, Shared<FriendListItemInfo> data) {
    UpDownListItem::SetItemData(index, data);
    place->Show(index + 1, 999);
    card->Show(*_data->friendInfo);
    selfBg->SetActive(_data->friendInfo->IsMyself());
    ReFreshUI();
}

static const std::string& ownGuild() { return VBrandHelper::BrandData()->GuildId(); }

void VMainFriendInfoItem::ReFreshUI() {
    if (!_data || !_data->content) return;
    const VSocialFriendInfo& info = *_data->friendInfo;
    const bool isRemoving = _data->content->IsRemoving();
    manualBtnRoot->SetActive(!isRemoving && !info.IsMyself());
    delectFriendRoot->SetActive(isRemoving && !info.IsMyself());
    delectFriendSelectRoot->SetActive(_data->content->IsSelected(info.Uid));
    petButton->SetActive(info.HasPet());
    const bool isGivenToday = VFriendHelper::IsSentToday(ENERGY_SEND, info.Uid);
    for (auto& picture : sendEnergyObj->GetBelow<Image>(true)) ShowWithoutColours(picture, isGivenToday);
    const bool isInAnotherClub = VBrandHelper::IsBrandUnlock() && info.GuildId != ownGuild();
    brandDescRegionObj->SetActive(isInAnotherClub);
    brandInviteObj->SetActive(isInAnotherClub && !ownGuild().empty());
    brandJoinObj->SetActive(isInAnotherClub && !info.GuildId.empty());
}

void VMainFriendInfoItem::OnClickSelect() {
    _data->content->Toggle(_data->friendInfo->Uid);
    ReFreshUI();
}

void VMainFriendInfoItem::OnClickSendEnergy() { FriendRequests::GiveEnergy(_data->friendInfo); }

void VMainFriendInfoItem::OnClickAskHelp() { FriendRequests::AskForEnergy(_data->friendInfo); }

void VMainFriendInfoItem::OnClickInfo() {
    if (auto dialog =
            VUIManager::PushDialogIfNotExist<VMainFriendMessageDetailDialog>("Main_Friend_Message_Detail_Dialog"))
        dialog->Init(_data->friendInfo);
}

void VMainFriendInfoItem::OnClickVisitPet() { FriendRequests::VisitPet(_data->friendInfo); }

void VMainFriendInfoItem::OnClickBrandJoin() { FriendRequests::OpenBrand(_data->friendInfo->GuildId); }

void VMainFriendInfoItem::OnClickBrandInvite() {
    if (VGameRuntime::IsOffline()) return GameUtils::Prompt("TID_CODE_FRIEND_NO_INTERNET");
    if (!VBrandHelper::IsResourceReady()) return GameUtils::Prompt("TID_CODE_BRAND_DOWNLOADING");
    VMainBrandInviteConfirmDialog::Open(_data->friendInfo);
}

// ---- the list ----

static int orderOfRoom(const VSocialFriendInfo& info) {
    auto room = VTableManager::GetRoomByID(info.RoomId);
    return room ? room->Order : 0;
}

void VTabFriendContent::Init() {
    const FriendInfos& friends = VFriendHelper::FriendList();
    NoFriendPage->SetActive(friends.empty());
    VLocalizeLabel::SetText(FriendNum, "TID_CODE_MY_FRIEND_NUM", friends.Count(),
                            VGameRuntime::GameConfig()->FriendMaxNum);
    _removeFriendList.clear();

    List<Shared<FriendListItemInfo>> rows;
    for (const auto& info : friends) rows.push_back(Shared<FriendListItemInfo>::Make(info, this));
    rows.push_back(Shared<FriendListItemInfo>::Make(VFriendHelper::SelfFriendInfo(), this));
    std::ranges::stable_sort(rows, std::greater(), [](auto& row) {
        return std::pair(row->friendInfo->Level, orderOfRoom(*row->friendInfo));
    });
    auto own = std::ranges::find_if(rows, [](auto& row) { return row->friendInfo->IsMyself(); });
    ListView->Init(rows, static_cast<int>(own - rows.begin()));
    ChangeState(VFriendListState::Normal);
}

void VTabFriendContent::ChangeState(VFriendListState next) {
    curState = next;
    _removeFriendList.clear();
    RemoveFriendOperateRoot->SetActive(IsRemoving());
    RemoveFriendBtnRoot->SetActive(!IsRemoving() && !VFriendHelper::FriendList().empty());
    Send(FriendEvent::FriendListStateChange::Create(next));
}

void VTabFriendContent::On(FriendEvent::NotifyFriendInfoChange& e) {
    if (e.notifyType == FRIEND_APPLY && object->Active()) Init();
}

// ---- removing ----

void VTabFriendContent::Toggle(const std::string& uid) {
    if (!_removeFriendList.Remove(uid)) _removeFriendList.push_back(uid);
}

void VTabFriendContent::OnClickDelectSelect() {
    if (_removeFriendList.empty()) return GameUtils::Prompt("TID_CODE_FRIEND_DELETE_UNCHOOSE");
    auto question = VCommonMessageDialog::Show(true, false, own([this](int button) {
        if (button == 0 && !gone()) RemoveSelected();
    }));
    VLocalizeLabel::SetText(question->titleLabel, "TID_CODE_FRIEND_DELETE_TITLE");
    VLocalizeLabel::SetText(question->messageLabel, "TID_CODE_FRIEND_DELETE_DESC", _removeFriendList.Count());
    VLocalizeLabel::SetText(question->buttonLeftLabel, "TID_UI_OK");
    VLocalizeLabel::SetText(question->buttonRightLabel, "TID_UI_CANCEL");
}

void VTabFriendContent::RemoveSelected() {
    for (const std::string& uid : _removeFriendList) Log::Info("删除好友:{0}", uid);
    auto answered = [this](bool ok, const VGameNetwork::Codes&) {
        GameUtils::Prompt(ok ? "TID_CODE_FRIEND_DELETE_SUCCESS" : "TID_CODE_FRIEND_NO_INTERNET");
        if (ok && !gone()) Init();
    };
    Send(FriendEvent::FriendRequestRemoveFriend::Create(_removeFriendList, own(answered)));
}

// ---- to all of them ----

struct VTabFriendContent::BulkGift {
    VFriendNotifyType type;
    const char *done, *enough, *enoughOfAll;  // enoughOfAll: when he can have no more friends
};

void VTabFriendContent::OnClickSendAll() {
    SendToAll({ENERGY_SEND, "TID_CODE_FRIEND_GIVE_AWAY_ALL_SUCCESS_TODAY", "TID_CODE_FRIEND_GIVE_ENERGY_ENOUGH1_TODAY",
               "TID_CODE_FRIEND_GIVE_ENERGY_ENOUGH2_TODAY"});
}

void VTabFriendContent::OnClickAskAll() {
    SendToAll({ENERGY_ASK, "TID_CODE_FRIEND_ASK_ALL_SUCCESS_TODAY", "TID_CODE_FRIEND_ASK_ENERGY_ENOUGH1_TODAY",
               "TID_CODE_FRIEND_ASK_ENERGY_ENOUGH2_TODAY"});
}

static void tellOfGifts(VFriendNotifyType type, const List<std::string>& uids, int received) {
    const std::string day = FriendRequests::DayForAnalytics();
    if (type == ENERGY_ASK) return Send(BiEvents::VGB_FriendEnergy::Create("-1", day, "ask", received));
    const int afterNum = VFriendHelper::CalculateAfterNumForBi(type);
    for (const std::string& uid : uids) Send(BiEvents::VGB_FriendEnergy::Create(uid, day, "give", afterNum));
    Send(FriendEvent::SendEnergySuccess::Create(received));
}

void VTabFriendContent::SendToAll(const BulkGift& gift) {
    List<std::string> uids;
    for (const auto& info : VFriendHelper::FriendList())
        if (!VFriendHelper::IsSentToday(gift.type, info->Uid)) uids.push_back(info->Uid);
    const bool hasAll = VFriendHelper::FriendList().Count() == VGameRuntime::GameConfig()->FriendMaxNum;
    if (uids.empty()) return GameUtils::Prompt(hasAll ? gift.enoughOfAll : gift.enough);

    auto answered = loose([gift, uids](bool ok, const VGameNetwork::Codes& codes) {
        const int received = FriendRequests::CountOf(ServerErrCode::OK, codes);
        if (!ok || received == 0) return GameUtils::Prompt("TID_CODE_FRIEND_NO_INTERNET");
        tellOfGifts(gift.type, uids, received);
        GameUtils::Prompt(gift.done);
    });
    Send(FriendEvent::FriendRequestAllSendNotify::Create(gift.type, uids, answered, {}, {}));
}
