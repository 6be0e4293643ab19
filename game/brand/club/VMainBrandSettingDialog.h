// Changes the club that the player leads.
#pragma once
#include "game/brand/find/VMainBrandCreatePage.h"
#include "game/brand/members/ClubChanged.h"
#include "game/ui/VGameDialogBase.h"

class VMainBrandSettingDialog : public VGameDialogBase {
public:
    static constexpr int MAX_LENGTH = VMainBrandCreatePage::DescLimit;
    static void SaveLogo(int logoId);  // nothing else changes
    CLICK(OnSelectLogo);
    CLICK(OnSubmit);
    CLICK(OnClickInputTips);

protected:
    NODE(VBrandFace, club);
    NODE(VInputField, input);
    NODE(VBrandRules, rules);
    NODE(SceneObject, inputLimitBtn);

private:
    void Start() override;
    ON(BrandEvents::ClubChanged) { OnClose(); }
    bool IsChanged() const;
    void UpdateBrand();
    static void Save(int logoId, const std::string& words, int canJoin, int level);
    bool _isChangedDesc = false;
    int _curLogoId = 0;
};
