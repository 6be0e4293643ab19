#include "game/brand/contest/VMainBrandTourDetailDialog.h"

#include "game/brand/contest/VBrandRankItem.h"
#include "game/brand/contest/VBrandTourHelper.h"
#include "game/brand/contest/VMainBrandTourRewardDialog.h"
#include "game/brand/members/VBrandHelper.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/maindialog/VGameStartButton.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainBrandTourDetailDialog, "Main_Brand_Tour_Detail_Dialog");
TYPE_NAME(VGameDialogBase, "Main_Brand_Tour_Help_Dialog");

using Helper = VBrandTourHelper;

std::string VMainBrandTourDetailDialog::ActivityTag() const { return Helper::ActivityTag; }

void VMainBrandTourDetailDialog::Start() {
    mask->SetActive(false);
    ShowContest();
    Repeat(1, [this] { UpdateCountdown(); });
    if (_isFinished || Preferences.GetInt(Helper::TournamentHelpDialogPopKey) != 0) return;
    Preferences.SetInt(Helper::TournamentHelpDialogPopKey, 1);
    OnHelp();
}

// The end finds him at the list: he sees the last one, and what it has brought.
void VMainBrandTourDetailDialog::ShowNewPeriod() {
    if (!Helper::IsEventSettling()) return VEventDialog::ShowNewPeriod();
    if (!_isFinished) ShowContest();
}

void VMainBrandTourDetailDialog::ShowContest() {
    _isFinished = Helper::IsEventSettling();
    _finishedRankId = Helper::EventData()->RankId();
    _finishedRankPeriod = Helper::EventData()->RankPeriod();
    VLocalizeLabel::SetText(tip, "TID_CODE_BRAND_TOUR_REWARD_DESC", Helper::TournamentEntry()->RewardRequireScore);
    VLocalizeLabel::SetText(buttonDesc, _isFinished ? "TID_UI_CONFIRM" : "TID_UI_START");
    OnBrand();
    UpdateCountdown();
}

void VMainBrandTourDetailDialog::OnHelp() {
    VUIManager::PushDialogIfNotExist<VGameDialogBase>("Main_Brand_Tour_Help_Dialog",
                                                      {.bundleName = Helper::GetBundleName()});
}

void VMainBrandTourDetailDialog::On(BrandEvents::BrandKickedOut&) {
    if (auto help = VUIManager::FindDialogByName("Main_Brand_Tour_Help_Dialog")) help->OnClose();
    OnClose();
}

void VMainBrandTourDetailDialog::UpdateCountdown() {
    const int seconds = Helper::GetEndCountdown();
    if (_isFinished || !Helper::IsEventOpen() || seconds < 1)
        VLocalizeLabel::SetText(countDownLabel, "TID_CODE_BEGINNER_EVENT_END");
    else
        VLocalizeLabel::SetPlainText(countDownLabel, GameUtils::DurationToHMSOrDayUnified(seconds));
}

void VMainBrandTourDetailDialog::OnPlay() {
    if (_isFinished) return OnClose();
    VGameStartButton::CloseAndPrepareNextLevel(Ref<VGameDialogBase>(this));
}

void VMainBrandTourDetailDialog::On(GameEvents::TournamentClickRankReward& e) {
    if (!Helper::TournamentEntry() || !e.item) return;
    const int place = static_cast<int>(e.item->GetRank());
    if (bubble->IsShownFor(place)) return;
    const auto ofEach = Helper::RewardOfPlace(place);
    bubble->InitReward(VBrandRankItem::ForTheClub(ofEach));
    bubble->AssignIndex(place);
    if (!ofEach.empty()) VLocalizeLabel::SetText(bubble->Description, "TID_CODE_BRAND_FOR_EACH", ofEach[0].Count);
    bubble->SetWorldPos(e.item->GetRewardPosition());
    bubble->Show();
}

// ---- its two lists ----

void VMainBrandTourDetailDialog::SelectTab(BrandTournamentRankType type) {
    _currentType = type;
    for (int i = 0; i < rankListView.Count(); ++i) {
        const bool isChosen = i == static_cast<int>(type);
        chosenTabs[i]->SetActive(isChosen);
        otherTabs[i]->SetActive(!isChosen);
        rankListView[i]->object->SetActive(false);
    }
    noRank->SetActive(false);
    waiting->SetActive(true);
    if (type == BrandTournamentRankType::Brand)
        AskForBrands();
    else
        AskForMembers();
}

void VMainBrandTourDetailDialog::AskForBrands() {
    auto onList = loose([dialog = Ref(this)](bool, const Shared<VJson::VBrandRankListData>& list) {
        if (dialog && dialog->_currentType == BrandTournamentRankType::Brand) dialog->ShowBrands(list);
    });
    if (_isFinished)
        Send(VBrandTourEvent::RequestHistoryBrandTournamentRank::Create(_finishedRankId, _finishedRankPeriod, onList));
    else
        Send(VBrandTourEvent::RequestBrandTournamentRank::Create(onList));
}

void VMainBrandTourDetailDialog::AskForMembers() {
    auto onList = loose([dialog = Ref(this)](bool, const Shared<VJson::VBrandUserRankData>& list) {
        if (dialog && dialog->_currentType == BrandTournamentRankType::Member) dialog->ShowMembers(list);
    });
    if (_isFinished)
        Send(VBrandTourEvent::RequestHistoryBrandUserRank::Create(_finishedRankId, _finishedRankPeriod, onList));
    else
        Send(VBrandTourEvent::RequestBrandUserRank::Create(onList));
}

void VMainBrandTourDetailDialog::ShowBrands(const Shared<VJson::VBrandRankListData>& list) {
    waiting->SetActive(false);
    noRank->SetActive(!list || list->rank_data->empty());
    if (!list) return;
    const std::string& own = VBrandHelper::BrandData()->GuildId();
    UIRankData::Rows rows;
    int ownPlace = -1;
    for (const VJson::VBrandRankData& brand : *list->rank_data) {
        rows.push_back(VBrandRankItem::RowOf(brand));
        if (brand.BrandId() == own) ownPlace = static_cast<int>(brand.rank);
    }
    StartRoutine(ShowRows(BrandTournamentRankType::Brand, rows, own));
    Send<VBrandTourEvent::NotifySelfBrandRank>();
    if (_isFinished && ownPlace >= 0 && Helper::IsEventSettling())
        VMainBrandTourRewardDialog::Open(ownPlace, Helper::EventData()->Score());
}

void VMainBrandTourDetailDialog::ShowMembers(const Shared<VJson::VBrandUserRankData>& list) {
    waiting->SetActive(false);
    List<VJson::VBrandUserRankItemData> members;
    if (list) members = *list->rank_data;
    VJson::PutInOrder(members);
    UIRankData::Rows rows;
    for (const auto& member : members) rows.push_back(VMemberRankItem::RowOf(member, rows.Count() + 1));
    noRank->SetActive(rows.empty());
    if (rows.empty()) rows.push_back(VMemberRankItem::OwnRow(Helper::EventData()->Score()));
    StartRoutine(ShowRows(BrandTournamentRankType::Member, rows, VUserData::Current()->GetUserId()));
}

// Whose place has become better since he last looked sees that.
Routine VMainBrandTourDetailDialog::ShowRows(BrandTournamentRankType type, UIRankData::Rows rows, std::string self) {
    auto view = rankListView[static_cast<int>(type)];
    const auto own = std::ranges::find(rows, self, [](const auto& row) { return row->uid; });
    const int place = own == rows.end() ? -1 : static_cast<int>(own - rows.begin());
    const std::string key = Format("brand_tour_self_index_{0}", Lower(NameOf(type)));
    const int before = Preferences.GetInt(key, -1);
    Preferences.SetInt(key, place);

    view->object->SetActive(true);
    view->Init(rows, place);
    if (!HasClimbed(before, place, rows.Count())) {
        constexpr int rowsAbove = 2;
        view->ScrollTo(std::max(0, place - rowsAbove));
        co_return co_await view->Appear();
    }
    mask->SetActive(true);
    co_await view->Climb(before, SecondsToClimb(before, place, rows.Count()));
    mask->SetActive(false);
}
