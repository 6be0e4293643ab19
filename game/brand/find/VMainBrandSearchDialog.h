// Finds clubs by a part of their name, or by their number.
#pragma once
#include "game/brand/find/VMainBrandJoinPage.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/widgets/VInputField.h"

class VMainBrandSearchDialog : public VGameDialogBase {
public:
    CLICK(OnSearchClick);

protected:
    NODE(VInputField, InputSearch);
    NODE(VBrandList, brands);
    NODE(SceneObject, notYet);

private:
    void Wake() override;
    ON(BrandEvents::OnSearchBrandResult, e) { brands->Show(e.BrandList, "search"); }
    ON(BrandEvents::OnJoinBrandResult, e);
    static std::string WhyNot(const std::string& keyword);  // text id; empty: it can be searched for
};
