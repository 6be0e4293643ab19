// Where a player without a club finds, joins or founds one.
#pragma once
#include "game/brand/VBrandTabs.h"

class VMainBrandDialog : public VBrandTabs {
public:
    void Init(int tabIndex) { Tabs->SetSelect(tabIndex); }

private:
    ON(BrandEvents::OnCreateBrandResult, e);
    ON(BrandEvents::OnJoinBrandResult, e);
    ON(BrandEvents::QuickJoinBrandResult, e);
    void GoOn(bool hasJoined);
    void GoToClub();
    void LookAgain();
};
