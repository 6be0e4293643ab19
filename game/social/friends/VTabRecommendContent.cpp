#include "game/social/friends/VTabRecommendContent.h"

#include "game/network/VGameNetwork.h"
#include "game/platform/VPlatformUtils.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/social/friends/FriendRequests.h"
#include "game/social/friends/VFriendHelper.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainRecommendInfoItem, "VMainRecommendInfoItem");
TYPE_NAME(VTabRecommendContent, "VTabRecommendContent");
TYPE_NAME(VMainFriendUidSearchDialog, "Main_Friend_Uid_Search_Dialog");

using enum VFriendNotifyType;

// ---- a card ----

void VMainRecommendInfoItem::Init(Shared<VSocialFriendInfo> info) {
    _info = std::move(info);
    card->Show(*_info);
    ShowState();
}

void VMainRecommendInfoItem::ShowState() {
    const bool isAsked = VFriendHelper::IsSentToday(FRIEND_APPLY, _info->Uid);
    applyObj->SetActive(!isAsked);
    finishObj->SetActive(isAsked);
}

void VMainRecommendInfoItem::On(FriendEvent::NotifyFriendInfoChange& e) {
    if (_info && e.notifyType == FRIEND_APPLY) ShowState();
}

void VMainRecommendInfoItem::OnClickApply() { FriendRequests::Apply(_info->Uid, "recommend"); }

// ---- the page ----

static int mostShown() { return VGameRuntime::GameConfig()->RecommendFriendDisplayNum; }

int VTabRecommendContent::SecondsUntilRefresh() {
    const int pause = VGameRuntime::GameConfig()->RecommendFriendCd;
    return Clocks::LeftOf(pause, RecommendApplyAllBeginTime + pause - PhoneTime::Now());
}

void VTabRecommendContent::Enabled() {
    UpdateCountdown();
    Repeat(1, [this] { UpdateCountdown(); });
}

void VTabRecommendContent::UpdateCountdown() {
    const int seconds = SecondsUntilRefresh();
    countDownObj->SetActive(seconds > 0);
    refreshObj->SetActive(seconds <= 0);
    if (seconds > 0)
        VLocalizeLabel::SetText(allApplyCountDownText, "TID_CODE_REFRESHING",
                                GameUtils::DurationToHMSOrDayUnified(seconds));
}

// Who was there in the last half day comes first, then who is as far as the player. Ids that are no numbers come last.
static auto placeOf(const Shared<VSocialFriendInfo>& info) {
    const double away = ServerTime::Now() - info->UpdatedAtTime;
    int id = 0;
    const bool isNumber = TryParse(info->Uid, id);
    return std::tuple(RoundToInt(away / GameUtils::ONE_DAY) > 0,
                      std::abs(info->Level - VUserData::Current()->GetLevel()), !isNumber, id, info->Uid);
}

bool VTabRecommendContent::HasList() const { return VFriendHelper::RecommendList().Count() >= mostShown(); }

void VTabRecommendContent::Init() {
    const FriendInfos& all = VFriendHelper::RecommendList();
    const int shown = std::min({all.Count(), mostShown(), cards.Count()});
    _showFriendInfos = FriendInfos(all.begin(), all.begin() + shown);
    std::ranges::stable_sort(_showFriendInfos, {}, placeOf);
    for (int i = 0; i < cards.Count(); ++i) {
        cards[i]->object->SetActive(i < shown);
        if (i < shown) cards[i]->Init(_showFriendInfos[i]);
    }
    noFriendObj->SetActive(shown == 0);
    RefreshAllApplyUi();
}

static List<std::string> notAskedYet(const FriendInfos& infos) {
    List<std::string> uids;
    for (const auto& info : infos)
        if (!VFriendHelper::IsSentToday(FRIEND_APPLY, info->Uid)) uids.push_back(info->Uid);
    return uids;
}

void VTabRecommendContent::RefreshAllApplyUi() {
    const bool isAnyLeft = !notAskedYet(_showFriendInfos).empty();
    allApplyObj->SetActive(isAnyLeft);
    allApplyGrayObj->SetActive(!isAnyLeft);
}

void VTabRecommendContent::On(FriendEvent::NotifyFriendInfoChange& e) {
    if (e.notifyType == FRIEND_APPLY) RefreshAllApplyUi();
}

// Shows the next players of the list. When no more than a page is left, the server is asked for others.
void VTabRecommendContent::OnClickRefreshRecommend() {
    using Page = VMainFriendDialog::Page;
    constexpr double untilTheNext = 1.5;
    Send(FriendEvent::ChangeFriendRecommendList::Create(_showFriendInfos));
    if (VGameRuntime::IsOffline()) return _friendDialog->ShowPage(Page::NoInternet);
    RecommendApplyAllBeginTime = PhoneTime::Now();
    UpdateCountdown();
    if (VFriendHelper::RecommendList().Count() <= mostShown()) return SendRequest();
    _friendDialog->ShowPage(Page::Waiting);
    _friendDialog->After(untilTheNext, [this] { Enter(); });
}

void VTabRecommendContent::OnClickAllApply() {
    const List<std::string> uids = notAskedYet(_showFriendInfos);
    if (uids.empty()) return;
    auto answered = loose([](bool ok, const VGameNetwork::Codes& codes) {
        auto count = [&](ServerErrCode code) { return FriendRequests::CountOf(code, codes); };
        if (!ok)
            GameUtils::Prompt("TID_CODE_FRIEND_NO_INTERNET");
        else if (count(ServerErrCode::SelfFriendNumMax) > 0)
            GameUtils::Prompt("TID_CODE_FRIEND_NUM_MAX_TIP1");
        else if (count(ServerErrCode::OtherFriendNumMax) == codes.Count())
            GameUtils::Prompt("TID_CODE_FRIEND_NUM_MAX_TIP2");
        else if (count(ServerErrCode::OK) > 0)
            GameUtils::Prompt("TID_CODE_YOU_HAVE_SENT_ALL_REQUEST");
    });
    Send(FriendEvent::FriendRequestAllSendNotify::Create(FRIEND_APPLY, uids, answered, {}, {}));
}

void VTabRecommendContent::OnClickSearchUidApply() {
    VUIManager::PushDialog<VMainFriendUidSearchDialog>("Main_Friend_Uid_Search_Dialog")->Init();
}

// ---- searching a player by his id ----

void VMainFriendUidSearchDialog::Init() {
    VLocalizeLabel::SetText(MyUserId, "TID_CODE_MY_UID", VUserData::Current()->GetUserId());
}

void VMainFriendUidSearchDialog::OnClickAddFriend() {
    const std::string& uid = InputUserId->text;
    if (uid.empty()) return GameUtils::Prompt("TID_CODE_UID_SEARCH_EMPTY");
    if (uid == VUserData::Current()->GetUserId()) return GameUtils::Prompt("TID_CODE_UID_SEARCH_SELF");
    FriendRequests::Search(uid, own([this] {
        if (!gone()) CloseDialog();
    }));
}

void VMainFriendUidSearchDialog::OnClickCopyUserId() {
    VPlatformUtils::Instance().SetClipboard(VUserData::Current()->GetUserId());
    GameUtils::Prompt("TID_CODE_COPY_SUCCESS_TIP");
}
