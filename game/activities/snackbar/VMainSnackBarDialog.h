// The snack bar's kitchen: the menu, the stock, and the pan in which the dishes of the day are cooked.
#pragma once
#include "game/activities/VEventDialog.h"
#include "game/activities/snackbar/VSnackRecipeItem.h"
#include "game/tables/defs/VTableSnackMaterial.h"
#include "game/ui/rewards/VSimpleRewardBubble.h"
#include "game/ui/widgets/VCountdownLabel.h"

class VMainSnackBarDialog : public VEventDialog {
public:
    static constexpr const char* TEMPLATE = "Main_Snack_Bar_Dialog";

    void CookRecipe(Row<VTableSnackRecipe::Entry> recipe);
    CLICK(OnHelp);
    CLICK(OnClickChest);
    void OnBackKey() override;

private:
    std::string ActivityTag() const override;
    ON(GameEvents::ShowNewDay);
    void Start() override;
    void InitUI();
    void ShowKitchen();
    void UpdateMaterials();
    void UpdateShopState();
    void ShowShop(bool isOpen);
    void UpdateProgress();
    Routine Cook(Row<VTableSnackRecipe::Entry> recipe);
    void ThrowIntoPan(int materialId);

    NODE(VCountdownLabel, TxtTime);
    NODES(VSnackRecipeItem, RecipeItems);
    NODES(VSnackMaterialItem, MaterialItems);
    NODE(Image, ProgressBar);
    NODE(Text, TxtProgress);
    NODE(SceneObject, Chest, BlockMask, CloseTag, CookingAnimation, CookingPanObj, LightObj, TipsGo);
    NODE(VSimpleRewardBubble, RewardBubble);

    List<Row<VTableSnackMaterial::Entry>> _materials;  // as they stand in the stock
    bool _lastOpenState = false;                       // of the shop, as it is shown
    bool _playingAnimation = false;
};
