// What the player's club says of itself; here he leaves it, and its leader changes it.
#pragma once
#include "game/brand/VBrandFace.h"
#include "game/brand/members/ClubChanged.h"
#include "game/ui/VGameDialogBase.h"

class VCommonMessageDialog;

class VMainBrandDetailsDialog : public VGameDialogBase {
public:
    static void Show();  // when the server has told of the club
    CLICK(OnClickEdit);
    CLICK(OnClickQuit);

protected:
    NODE(VBrandFace, club);
    NODE(Text, txtBrandDesc, txtBrandLvl, txtBrandState, txtBrandRequestLvl, txtMemNumber, txtBrandId,
         txtWeeklyHelpCount);
    NODE(SceneObject, btnEdit);

private:
    void Wake() override;
    ON(BrandEvents::UpdateBrandResult, e) { Refresh(e.logoId, e.desc, e.canJoin, e.requestLevel); }
    ON(BrandEvents::QuitBrandResult, e);
    ON(BrandEvents::ClubChanged);
    void Refresh(int logoId, const std::string& desc, int canJoin, int requestLevel);
    static std::string QuestionBeforeLeaving();  // text id
    Ref<VCommonMessageDialog> _quitConfirmDlg;
};
