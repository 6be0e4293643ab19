// A dish on the snack bar's menu: what it takes, and what it brings.
#pragma once
#include "game/activities/snackbar/VSnackMaterialItem.h"

class VMainSnackBarDialog;

class VSnackRecipeItem : public VComponentBase {
public:
    void Init(Row<VTableSnackRecipe::Entry> recipe, const Ref<VMainSnackBarDialog>& parentDialog);
    void UpdateMaterial();
    void UpdateShopState(bool isShopOpen);
    CLICK(OnClick);

    Row<VTableSnackRecipe::Entry> Recipe;

private:
    NODE(Image, ImgIcon, ImgPriceIcon);
    NODE(Text, TxtPriceNum);
    NODE(VSnackMaterialItem, ItemTemplate);
    NODE(SceneObject, AviliableRoot);

    List<Ref<VSnackMaterialItem>> _lines;
    Ref<VMainSnackBarDialog> _dialog;
    bool _enough = false, _isShopOpen = false;
};
