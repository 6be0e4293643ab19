// The home screen's button of the snack bar. It tells whether something can be cooked.
#include "game/activities/buttons/VEventButton.h"
#include "game/activities/snackbar/VSnackBarHelper.h"
#include "game/shell/maindialog/HomeButton.h"

using Helper = VSnackBarHelper;

class VSnackBarButton : public VEventButton {
public:
    CLICK(OnClick) { Send<SnackBarEvents::OpenDialog>(); }

private:
    std::string ActivityTag() const override { return Helper::ActivityTag; }
    bool ShouldShowButton() const override { return Helper::IsEventRunning() && Helper::IsOtaBundleReady(); }
    void UpdateOtherUI() override { UpdateShopState(); }
    void Start() override;
    void UpdateShopState();

    // ---- what the last level brought ----
    std::string AddScoreAnimation() const override { return "main_dialog_activity_tournament_juice"; }
    std::string AddScoreSound() const override { return {}; }
    bool ShouldAddScore() const override { return Helper::EventData()->GetNewMaterial() && Helper::IsShopOpen(); }
    void RefreshAddScoreUI() override;

    NODE(SceneObject, ShopOpenIcon, ShoPCloseIcon, HaveNewIcon, SpecialObj);
    NODE(Image, newMaterialIcon);
    NODE(Text, newMaterialCount);
};

TYPE_NAME(VSnackBarButton, "VSnackBarButton");
static const HomeButton snackBarButton("Button-Snack-Bar", HomeColumn::Right, 150, "snack_bar");

void VSnackBarButton::Start() {
    VEventButton::Start();
    Listen<SnackBarEvents::ShopState>([this](auto&) { UpdateShopState(); });
    Listen<SnackBarEvents::ShopMaterialChanged>([this](auto&) { UpdateShopState(); });
}

void VSnackBarButton::UpdateShopState() {
    if (!ShouldShowButton()) return;
    const bool isOpen = Helper::IsShopOpen();
    ShopOpenIcon->SetActive(isOpen);
    ShoPCloseIcon->SetActive(!isOpen);
    HaveNewIcon->SetActive(isOpen && Helper::HaveRecipeToCook());
    if (isOpen && Helper::HaveEnoughMaterialForTarget())
        PlayObjectAnimation(SpecialObj, "button_snack_bar_hanbao");
    else
        StopObjectAnimation(SpecialObj);
}

void VSnackBarButton::RefreshAddScoreUI() {
    newMaterialIcon->sprite = Helper::PictureOf(Helper::EventData()->NewMaterialId());
    newMaterialCount->text = "+" + std::to_string(Helper::EventData()->NewMaterialCount());
    Helper::EventData()->CheckNewMaterial();
}
