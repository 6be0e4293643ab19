#include "game/activities/snackbar/VSnackRecipeItem.h"

#include "game/activities/snackbar/VMainSnackBarDialog.h"
#include "game/activities/snackbar/VSnackBarHelper.h"

TYPE_NAME(VSnackRecipeItem, "VSnackRecipeItem");

using Helper = VSnackBarHelper;

void VSnackRecipeItem::Init(Row<VTableSnackRecipe::Entry> recipe, const Ref<VMainSnackBarDialog>& parentDialog) {
    Recipe = recipe;
    _dialog = parentDialog;
    ImgIcon->sprite = Helper::GetResPath(recipe->Icon);
    ImgPriceIcon->sprite = VTableManager::GetItemByID(recipe->RewardItemId)->Icon;
    TxtPriceNum->text = "+" + std::to_string(recipe->RewardItemNum);
    UpdateMaterial();
    UpdateShopState(Helper::IsShopOpen());
}

void VSnackRecipeItem::UpdateMaterial() {
    const auto needed = Helper::MaterialsOf(Recipe);
    ItemTemplate->object->SetActive(true);
    while (_lines.Count() < needed.Count()) _lines.push_back(Clone(ItemTemplate));
    ItemTemplate->object->SetActive(false);
    _enough = true;
    for (int i = 0; i < _lines.Count(); ++i) {
        _lines[i]->object->SetActive(i < needed.Count());
        if (i >= needed.Count()) continue;
        const bool isThere = Helper::EventData()->GetMaterialCount(needed[i].id) >= needed[i].units;
        _enough = _enough && isThere;
        auto material = VTableManager::GetSnackMaterialByID(needed[i].id);
        _lines[i]->Init(Helper::GetResPath(material->Icon), needed[i].units, isThere);
    }
    AviliableRoot->SetActive(_enough && _isShopOpen);
}

void VSnackRecipeItem::UpdateShopState(bool isShopOpen) {
    constexpr float grey = 0.6862745f;
    _isShopOpen = isShopOpen;
    object->Get<Button>()->interactable = isShopOpen;
    ImgIcon->color = isShopOpen ? Color{1, 1, 1, 1} : Color{grey, grey, grey, 1};
    AviliableRoot->SetActive(_enough && isShopOpen);
}

void VSnackRecipeItem::OnClick() {
    PlayAnimation("main_snack_bar_button");
    if (_enough)
        _dialog->CookRecipe(Recipe);
    else
        Helper::PushOnce("Main_Snack_Bar_Collect_Tips_Dialog");
}
