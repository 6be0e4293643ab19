// Founds a club.
#pragma once
#include "game/brand/VBrandFace.h"
#include "game/ui/widgets/CollectionControl.h"
#include "game/ui/widgets/NumberControlWithText.h"
#include "game/ui/widgets/VInputField.h"
#include "game/ui/widgets/VPageBase.h"

// Who may join: the two controls of founding and changing a club.
class VBrandRules : public VComponentBase {
public:
    void Show(int allowJoin, int level);
    int CanJoin() const { return TgCanJoin->Index() + 1; }  // as the server counts
    int JoinLevel() const { return NumJoinLevel->Value(); }

protected:
    NODE(CollectionControl, TgCanJoin);
    NODE(NumberControlWithText, NumJoinLevel);
};

class VMainBrandCreatePage : public VPageBase {
public:
    static constexpr int NameLimit = 8, DescLimit = 28;
    void Refresh() override {}  // what he has written stays
    CLICK(OnSelectLogo);
    CLICK(OnSubmit);

protected:
    NODE(VBrandFace, club);
    NODE(VInputField, TxtBrandName, TxtBrandDesc);
    NODE(VBrandRules, rules);
    NODE(Text, TxtCreateCost);

private:
    void Start() override;
    void OnSelectLogoComplete(int logoId);
    std::string WhyNot() const;  // text id; empty: it can be founded
    int _curLogo = 1;
};
