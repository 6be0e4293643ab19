// The player's own club: its chat, its members, and how it stands among the others.
#pragma once
#include "game/brand/VBrandFace.h"
#include "game/brand/VBrandTabs.h"

class VMainBrandSystemDialog : public VBrandTabs {
public:
    CLICK(OnClickInfo);
    CLICK(OnSelectLogo);

protected:
    NODE(VBrandFace, club);
    NODE(Text, txtOnline, txtUnreadMsgCount);
    NODE(SceneObject, chatRedPoint);
    NODE(SceneObject, btnLogo);  // only its leader chooses a badge

private:
    void Wake() override;
    void Start() override;
    void OnSelectChanged(int index) override;
    ON(BrandEvents::BrandRefreshActiveUsers) { RefreshActiveUsers(); }
    ON(BrandEvents::BrandRefreshUnreadMsg) { RefreshUnreadMsg(); }
    ON(BrandEvents::OnGetBrandInfoResult) { ShowClub(); }
    ON(BrandEvents::UpdateBrandResult, e) { club->ShowLogo(e.logoId); }
    ON(BrandEvents::QuitBrandResult, e);
    void ShowClub();
    void RefreshActiveUsers();
    void RefreshUnreadMsg();
};
