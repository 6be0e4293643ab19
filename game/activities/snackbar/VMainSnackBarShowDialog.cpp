#include "game/activities/snackbar/VMainSnackBarShowDialog.h"

#include "game/activities/snackbar/VSnackBarHelper.h"

TYPE_NAME(VMainSnackBarShowDialog, "Main_Snack_Bar_Show_Dialog");

void VMainSnackBarShowDialog::Init(Row<VTableSnackRecipe::Entry> recipe) {
    ImgIcon->sprite = VSnackBarHelper::GetResPath(recipe->Icon);
    ImgReward->sprite = VTableManager::GetItemByID(recipe->RewardItemId)->Icon;
    TxtReward->text = "+" + std::to_string(recipe->RewardItemNum);
}
