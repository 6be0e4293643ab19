#include "game/brand/club/VMainBrandMemberListPage.h"

#include "game/brand/club/VMainBrandDetailsDialog.h"
#include "game/brand/members/VBrandHelper.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/PlayersText.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainBrandMemberItem, "VMainBrandMemberItem");
TYPE_NAME(VMainBrandMemberListPage, "VMainBrandMemberListPage");
TYPE_NAME(VMainBrandDeleteMemberDialog, "Main_Brand_Delete_Member_Dialog");

static bool isPlayer(const std::string& userId) { return userId == VUserData::Current()->GetUserId(); }

static bool isNoMemberNow(ServerErrCode answer) {
    return answer == ServerErrCode::OK || answer == ServerErrCode::MemberNotInGuild;
}

// ---- a row ----

void VMainBrandMemberItem::Init(int rank, const VJson::VBrandMemberInfo& data, bool isSelected,
                                Callback<std::string> clickItem) {
    SetItemData(rank, data);
    _userId = data.UserID();
    _name = data.NickName();
    _clickItem = std::move(clickItem);
    const bool isOwn = isPlayer(_userId);
    btnBG->SetActive(VBrandHelper::BrandData()->IsOwner() && !isOwn);
    goSelfBg->SetActive(isOwn);
    goRemove->SetActive(isSelected);
}

void VMainBrandMemberItem::OnRemove() {
    VMainBrandDeleteMemberDialog::Open(_name, loose([userId = _userId] {
        if (VGameRuntime::IsOffline()) return GameUtils::Prompt("TID_UI_NO_NETWORK_SYSTEM_DESC");
        Send(BrandEvents::OnQuitBrand::Create(userId));
    }));
}

// ---- the page ----

void VMainBrandMemberListPage::Init(bool force) {
    _selectUserId.clear();
    const bool isOld = VBrandHelper::ShouldRefreshMemberData(force);
    if (isOld) VBrandHelper::SaveLastRefreshMemberData();  // also offline, or each visit would bring the tip
    if (isOld && !Application::hasNetwork) GameUtils::Prompt("TID_UI_NO_NETWORK_SYSTEM_DESC");
    const bool isAsking = isOld && Application::hasNetwork;
    ShowRank(true);
    goWaiting->SetActive(isAsking);
    if (isAsking) VBrandHelper::RefreshDetailData();
}

void VMainBrandMemberListPage::On(BrandEvents::OnGetBrandInfoResult& e) {
    goWaiting->SetActive(false);
    ShowRank(e.Result && e.Result->Success());
}

// For testers: a long list.
void VMainBrandMemberListPage::AddDebugMember() {
    const int count = Preferences.GetInt(VBrandHelper::KEY_DEBUG_MEMBERS);
    for (int i = 0; i < count; ++i) {
        VJson::VBrandMemberInfo& member = _rankList.emplace_back();
        member.user_id = "uid" + std::to_string(i);
        member.nick_name = "test_" + std::to_string(i);
        member.level = i;
    }
}

void VMainBrandMemberListPage::ShowRank(bool isChangeData) {
    const auto brand = VBrandHelper::DetailData();
    if (!brand) return;
    _rankList = brand->MemberInfo();
    AddDebugMember();
    std::ranges::stable_sort(_rankList, &VBrandMemberListItem::StandsBefore);
    texMemNumber->text = Format("{0}/{1}", _rankList.Count(), VGameRuntime::GameConfig()->BrandMemberMax);
    if (_init && !isChangeData) return loopListView->RefreshAllShown();
    _init = true;
    loopListView->Init(_rankList.Count(), [this](ListView& list, int index) {
        auto row = list.NewRow("memberitem");
        const VJson::VBrandMemberInfo& member = _rankList[index];
        row->object->Get<VMainBrandMemberItem>()->Init(index, member, member.UserID() == _selectUserId,
                                                       loose([page = Ref(this)](const std::string& userId) {
            page->Select(userId == page->_selectUserId ? "" : userId);
        }));
        return row;
    });
}

void VMainBrandMemberListPage::Select(const std::string& userId) {
    constexpr double shownFor = 5;
    _selectUserId = userId;
    loopListView->RefreshAllShown();
    _hideRemove.Stop();
    if (!userId.empty()) _hideRemove = Delay(shownFor, [this] { Select(""); });
}

void VMainBrandMemberListPage::OnClickInfo() {
    Select("");
    VMainBrandDetailsDialog::Show();
}

void VMainBrandMemberListPage::On(BrandEvents::QuitBrandResult& e) {
    if (isNoMemberNow(e.res) && !isPlayer(e.userId)) Init(true);
}

// ---- the question ----

void VMainBrandDeleteMemberDialog::Open(const std::string& userName, Callback<> callBack) {
    VUIManager::PushDialogWithFullName<VMainBrandDeleteMemberDialog>("Brand/Dialogs/Main_Brand_Delete_Member_Dialog")
        ->Init(userName, std::move(callBack));
}

void VMainBrandDeleteMemberDialog::Init(const std::string& userName, Callback<> callBack) {
    GameUtils::ReplaceSystemChsFont(nameText);
    VLocalizeLabel::SetPlainText(nameText, PlayersText(userName));
    _callBack = std::move(callBack);
}

void VMainBrandDeleteMemberDialog::On(BrandEvents::QuitBrandResult& e) {
    if (isNoMemberNow(e.res)) OnClose();
}
