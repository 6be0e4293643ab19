#include "game/brand/contest/VMainBrandPkDialog.h"

#include "game/brand/contest/VBrandRankItem.h"
#include "game/brand/members/VBrandHelper.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/maindialog/VGameStartButton.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VBrandTourBrandInfo, "VBrandTourBrandInfo");
TYPE_NAME(VMainBrandPkConditionPage, "VMainBrandPkConditionPage");
TYPE_NAME(VMainBrandContributionListPage, "VMainBrandContributionListPage");
TYPE_NAME(VMainBrandPkDialog, "Main_Brand_Pk_Dialog");
TYPE_NAME(VGameDialogBase, "Main_Brand_Pk_Help_Dialog");

using Helper = VBrandTourHelper;

void VMainBrandPkDialog::On(GameEvents::ShowNewPeriod& e) {
    if (e.activityTag == Helper::ActivityTag) OnClose();
}

// ---- a club ----

void VBrandTourBrandInfo::Init(const VJson::VBrandRankData& brand) {
    const bool isOwn = brand.BrandId() == VBrandHelper::BrandData()->GuildId();
    const std::string name = isOwn ? GameUtils::Localization("TID_UI_MY_BRAND") : brand.name.value_or("");
    club->Show(brand.badge_id, name, brand.LastRank());
    ScoreLabel->text = std::to_string(brand.score);
    WinnerGo->SetActive(false);
}

// ---- who is ahead ----

void VMainBrandPkConditionPage::Refresh() {
    OnlineGo->SetActive(false);
    OfflineGo->SetActive(false);
    WaitingGo->SetActive(true);
    auto askForList = loose([page = Ref(this)](bool) {
        if (!page) return;
        page->_scoreUpdated = true;
        auto onList = loose([page](bool ok, const Shared<VJson::VBrandRankListData>& list) {
            if (page) page->ShowList(ok ? list : nullptr);
        });
        Send(VBrandTourEvent::RequestBrandTournamentRank::Create(onList));
    });
    if (_scoreUpdated)
        askForList(true);
    else
        Send(VBrandTourEvent::UpdateBrandTourScore::Create(askForList));
}

void VMainBrandPkConditionPage::ShowList(const Shared<VJson::VBrandRankListData>& list) {
    const bool isThere = list && list->OwnBrand();
    WaitingGo->SetActive(false);
    OfflineGo->SetActive(!isThere);
    OnlineGo->SetActive(isThere);
    if (isThere) InitBrandData(*list);
}

void VMainBrandPkConditionPage::InitBrandData(const VJson::VBrandRankListData& list) {
    const VJson::VBrandRankData *own = list.OwnBrand(), *other = nullptr;
    for (const VJson::VBrandRankData& brand : *list.rank_data)
        if (&brand != own) other = &brand;
    MyBrandInfoMono->Init(*own);
    for (auto& node : {OpBrandInfoMono->object, OpTeamGo}) node->SetActive(other);
    SearchingGo->SetActive(!other);
    MyTeamGo->position.x = -lineLength / 2;
    if (!other) return;

    OpBrandInfoMono->Init(*other);
    const int64_t less = std::min(own->score, other->score), apart = std::abs(own->score - other->score);
    // Nobody is seen ahead before both have scored.
    const float lead = less > 0 ? std::min(1.f, static_cast<float>(apart) / static_cast<float>(less)) : 0;
    const float mine = (own->score > other->score ? lead : -lead) * lineLength / 2;
    MyTeamGo->position.x = mine;
    OpTeamGo->position.x = -mine;
}

// ---- who has brought how much ----

void VMainBrandContributionListPage::Refresh() {
    for (auto& node : {OfflineGo, listView->object, MyBrandMono->object}) node->SetActive(false);
    WaitingGo->SetActive(true);
    auto showBrands = [page = Ref(this)](bool ok, const Shared<VJson::VBrandRankListData>& list) {
        if (!page) return;
        const auto* own = ok && list ? list->OwnBrand() : nullptr;
        if (own)
            page->AskForMembers(*own);
        else
            page->ShowOffline();
    };
    Send(VBrandTourEvent::RequestBrandTournamentRank::Create(loose(showBrands)));
}

void VMainBrandContributionListPage::AskForMembers(const VJson::VBrandRankData& ownBrand) {
    MyBrandMono->Init(ownBrand);
    auto showMembers = [page = Ref(this)](bool, const Shared<VJson::VBrandUserRankData>& list) {
        if (!page) return;
        const bool isThere = list && list->rank_data && !list->rank_data->empty();
        if (isThere)
            page->Show(list);
        else
            page->ShowOffline();
    };
    Send(VBrandTourEvent::RequestBrandUserRank::Create(loose(showMembers)));
}

void VMainBrandContributionListPage::ShowOffline() {
    WaitingGo->SetActive(false);
    OfflineGo->SetActive(true);
}

void VMainBrandContributionListPage::Show(const Shared<VJson::VBrandUserRankData>& list) {
    WaitingGo->SetActive(false);
    for (auto& node : {listView->object, MyBrandMono->object}) node->SetActive(true);
    List<Shared<UIRankItemData>> rows;
    for (const auto& member : *list->rank_data) rows.push_back(VMemberRankItem::RowOf(member, rows.Count() + 1));
    VMemberRankItem::Fill(listView, rows);
}

// ---- the dialog ----

void VMainBrandPkDialog::Start() {
    VLocalizeLabel::SetText(TrophyLabel, "TID_CODE_BRAND_PK_REWARD_DESC",
                            Helper::TournamentEntry()->RewardRequireScore);
    Tabs->SetSelect(0);
    CountdownMono->Init(&Helper::GetEndCountdown, own([this] {
        VLocalizeLabel::SetText(CountdownMono->CountdownLabel, "TID_CODE_BEGINNER_EVENT_END");
    }));
    ProgressBarMono->Init();
    if (Preferences.GetInt(Helper::PkHelpDialogPopKey) != 0) return;
    Preferences.SetInt(Helper::PkHelpDialogPopKey, 1);
    OnClickHelp();
}

void VMainBrandPkDialog::OnClickTrophy() {
    const int chestId = Helper::TournamentEntry()->GetChestByIndex(0);
    TrophyBubbleMono->ShowChest(chestId, chestId, TrophyBubbleMono->object->WorldPosition());
}

void VMainBrandPkDialog::OnClickStart() {
    if (!std::exchange(_hasClick, true)) VGameStartButton::CloseAndPrepareNextLevel(Ref<VGameDialogBase>(this));
}

void VMainBrandPkDialog::On(BrandEvents::BrandKickedOut&) {
    if (auto help = VUIManager::FindDialogByName("Main_Brand_Pk_Help_Dialog")) help->OnClose();
    OnClose();
}

void VMainBrandPkDialog::OnClose() {
    VBrandTabs::OnClose();
    Send<VBrandTourEvent::NotifyPkDialogClose>();
}
