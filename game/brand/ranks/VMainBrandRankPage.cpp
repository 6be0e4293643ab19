#include "game/brand/ranks/VMainBrandRankPage.h"

#include "game/brand/club/VMainBrandDetailsDialog.h"
#include "game/brand/find/VMainBrandInfoDialog.h"
#include "game/brand/members/VBrandHelper.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTableBrandResidentRanking.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VUIBrandRankItemTotal, "VUIBrandRankItemTotal");
TYPE_NAME(VUIBrandRankItemWeekly, "VUIBrandRankItemWeekly");
TYPE_NAME(VBrandRankListView, "VBrandRankListView");
TYPE_NAME(VMainBrandRankPage, "VMainBrandRankPage");

static Row<VTableBrandResidentRanking::Entry> rowOf(BrandRankType type) {
    return First(VTableManager::GetBrandResidentRanking().entries,
                 [&](auto entry) { return entry->Type == NameOf(type); });
}

static int placesOf(BrandRankType type) {
    constexpr int usual = 10;
    auto row = rowOf(type);
    return row ? row->RankingShowNum : usual;
}

// ---- a row ----

void VUIBrandRankItem::SetItemData(int index, Shared<VJson::VBrandRankData> rankData) {
    UpDownListItem::SetItemData(index, rankData);
    bgSelf->SetActive(_data->BrandId() == VBrandHelper::BrandData()->GuildId());
    if (_data->rank < 0)
        place->ShowUnknown();
    else
        place->Show(_data->rank + 1, GetMaxNum());
    club->Show(_data->badge_id, _data->name.value_or(""), _data->LastRank());
    memberLabel->text = Format("{0}/{1}", _data->member_count, VGameRuntime::GameConfig()->BrandMemberMax);
    score->text = ShowScore();
}

std::string VUIBrandRankItem::ShowScore() const { return std::to_string(_data->score); }

void VUIBrandRankItem::OnInfo() {
    if (_data->BrandId() == VBrandHelper::BrandData()->GuildId()) return VMainBrandDetailsDialog::Show();
    auto onInfo = loose([row = Ref(this)](const Shared<VJson::VGetBrandResult>& reply) {
        if (!row || !row->object->Active()) return;
        if (!reply || !reply->guild_info) return GameUtils::Prompt("TID_UI_NO_NETWORK_SYSTEM_DESC");
        VMainBrandInfoDialog::Open(Shared<VJson::VBrandInfoSimple>::Make(*reply->guild_info), row->GetJoinReason());
    });
    Send(BrandEvents::GetBrandInfo::Create(_data->BrandId(), false, true, onInfo));
}

std::string VUIBrandRankItemTotal::ShowScore() const { return _data->score == 0 ? "-" : VUIBrandRankItem::ShowScore(); }
int VUIBrandRankItemTotal::GetMaxNum() const { return placesOf(BrandRankType::brand_total_ranking); }
int VUIBrandRankItemWeekly::GetMaxNum() const { return placesOf(BrandRankType::brand_weekly_ranking); }

// ---- the page ----

void VMainBrandRankPage::SelectTab(BrandRankType type) {
    _currentType = type;
    noRank->SetActive(false);
    for (int i = 0; i < static_cast<int>(BrandRankType::Count); ++i) {
        const bool isChosen = i == static_cast<int>(type);
        chosenTabs[i]->SetActive(isChosen);
        otherTabs[i]->SetActive(!isChosen);
        rankListView[i]->object->SetActive(false);
    }
    const bool isTotal = type == BrandRankType::brand_total_ranking;
    VLocalizeLabel::SetText(updateLabel, isTotal ? "TID_CODE_BRAND_RANKING_DES_1" : "TID_CODE_BRAND_RANKING_DES_3");
    VLocalizeLabel::SetText(howToPlayDesc, isTotal ? "TID_CODE_BRAND_RANKING_DES_2" : "TID_CODE_BRAND_RANKING_DES_4");

    auto row = rowOf(type);
    waiting->SetActive(bool(row));
    noRank->SetActive(!row);
    if (!row) return;
    auto onRank = loose([page = Ref(this), type](const Shared<VJson::VBrandRankListData>& list) {
        if (page && page->_currentType == type) page->ShowBrandRank(list);
    });
    Send(GameEvents::RequestBrandRank::Create(row->RankId, type, onRank));
}

void VMainBrandRankPage::ShowBrandRank(const Shared<VJson::VBrandRankListData>& rankData) {
    waiting->SetActive(false);
    if (!rankData || !rankData->rank_data) GameUtils::Prompt("TID_UI_NO_NETWORK_SYSTEM_DESC");
    const bool hasRows = rankData && rankData->rank_data && !rankData->rank_data->empty();
    noRank->SetActive(!hasRows);
    if (!hasRows) return;
    List<Shared<VJson::VBrandRankData>> rows;
    int self = -1;
    for (const VJson::VBrandRankData& brand : *rankData->rank_data) {
        if (self < 0 && brand.BrandId() == VBrandHelper::BrandData()->GuildId()) self = rows.Count();
        rows.push_back(Shared<VJson::VBrandRankData>::Make(brand));
    }
    auto list = rankListView[static_cast<int>(_currentType)];
    list->object->SetActive(true);
    list->Init(rows, self);
    list->ScrollTo(0);
}
