// How the clubs stand among each other: for ever, and this week.
#pragma once
#include "game/brand/VBrandFace.h"
#include "game/tournament/VRankPlace.h"
#include "game/ui/scroll/UpDownListView.h"
#include "game/ui/widgets/VPageBase.h"

namespace VJson {
struct VBrandRankData;
struct VBrandRankListData;
}  // namespace VJson

class VUIBrandRankItem : public UpDownListItem<VJson::VBrandRankData> {
public:
    void SetItemData(int index, Shared<VJson::VBrandRankData> rankData) override;
    CLICK(OnInfo);

protected:
    NODE(VRankPlace, place);
    NODE(VBrandFace, club);
    NODE(Text, memberLabel, score);
    NODE(SceneObject, bgSelf);

    virtual std::string ShowScore() const;
    virtual std::string GetJoinReason() const { return "overall_list"; }
    virtual int GetMaxNum() const { return 7; }  // places beyond it are written as "7+"
};
class VUIBrandRankItemTotal : public VUIBrandRankItem {
    std::string ShowScore() const override;
    int GetMaxNum() const override;
};
class VUIBrandRankItemWeekly : public VUIBrandRankItem {
    std::string GetJoinReason() const override { return "7_day_list"; }
    int GetMaxNum() const override;
};

class VBrandRankListView : public UpDownListView<VUIBrandRankItem, VJson::VBrandRankData> {};

class VMainBrandRankPage : public VPageBase {
public:
    void Refresh() override { OnTotal(); }
    CLICK(OnTotal) { SelectTab(BrandRankType::brand_total_ranking); }
    CLICK(OnWeekly) { SelectTab(BrandRankType::brand_weekly_ranking); }

protected:
    // By their BrandRankType.
    NODES(SceneObject, chosenTabs, otherTabs);
    NODES(VBrandRankListView, rankListView);
    NODE(SceneObject, noRank, waiting);
    NODE(Text, updateLabel, howToPlayDesc);

private:
    void SelectTab(BrandRankType type);
    void ShowBrandRank(const Shared<VJson::VBrandRankListData>& rankData);
    BrandRankType _currentType = BrandRankType::brand_total_ranking;
};
