#include "game/palace/map/VPalaceStoryReviewButton.h"

#include "game/palace/PalaceMapQueries.h"
#include "game/palace/VPalaceDialogHelper.h"
#include "game/story/dialogs/VStoryReviewDialog.h"

TYPE_NAME(VPalaceStoryReviewButton, "VPalaceStoryReviewButton");

void VPalaceStoryReviewButton::Start() { object->SetActive(PalaceMapQueries::AnyPassedMainLevel(-1)); }
void VPalaceStoryReviewButton::OnClick() {
    VPalaceDialogHelper::PushPalaceDialog<VStoryReviewDialog>(VStoryReviewDialog::TemplateName)->Init();
}
