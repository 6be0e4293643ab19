// Clubs that the server recommends.
#pragma once
#include "engine/ui/ListView.h"
#include "game/ui/widgets/VPageBase.h"

namespace VJson {
struct VBrandInfoSimple;
}

// A list of clubs, of which each row leads to the club's card. Others show found ones in it.
class VBrandList : public VComponentBase {
public:
    void ShowWaiting();
    void Show(const List<Shared<VJson::VBrandInfoSimple>>& brands, const std::string& reason);

protected:
    NODE(ListView, LoopListView);
    NODE(SceneObject, EmptyView, Waiting);

private:
    Shared<ListRow> Fill(int index);
    List<Shared<VJson::VBrandInfoSimple>> _brandList;
    std::string _reason;
};

class VMainBrandJoinPage : public VPageBase {
public:
    void Refresh() override { DoRequestRecommend(); }
    void DoRequestRecommend();
    CLICK(OnSearch);
    CLICK(OnQuickJoin) { Send<BrandEvents::QuickJoinBrand>(); }

protected:
    NODE(VBrandList, brands);

private:
    ON(BrandEvents::OnGetRecommendBrandResult, e) { brands->Show(e.BrandList, "recommend"); }
};
