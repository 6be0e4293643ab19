// The home screen's button of the event in which levels bake cakes.
#include "game/activities/bakecake/VBakeCakeHelper.h"
#include "game/activities/buttons/VEventButton.h"
#include "game/shell/maindialog/HomeButton.h"
#include "game/tables/defs/VTableBakeCakeWeight.h"

using Helper = VBakeCakeHelper;

// ShouldAddScore and RefreshAddScoreUI belong together: the first holds while the last baked cake
// has not been shown, the second shows it and marks it, which makes the first false until
// ReceiveCake brings another.
class VBakeCakeButton : public VEventButton {
public:
    CLICK(OnClick) { Send<BakeCakeEvents::OpenBakeCakeDialog>(); }

private:
    std::string ActivityTag() const override { return Helper::ActivityTag; }
    bool ShouldShowButton() const override { return Helper::IsEventRunning() && Helper::IsOtaBundleReady(); }
    void UpdateOtherUI() override { redPoint->SetActive(Helper::HaveChestToTake()); }

    // ---- what the last level has baked ----
    std::string AddScoreAnimation() const override { return "button_bakeCake"; }
    std::string AddScoreSound() const override { return {}; }
    bool ShouldAddScore() const override {
        // The id is -1 after a new start and after CheckNewCake, hence the test for more than 0.
        // The event is asked first, so its data is not touched while it is not running.
        return Helper::IsEventRunning() && Helper::EventData()->LastCakeId() > 0 &&
               !Helper::EventData()->IsLastCakeShown();
    }
    void RefreshAddScoreUI() override;

    NODE(Image, ImgDish);
    NODE(SceneObject, redPoint);
};

TYPE_NAME(VBakeCakeButton, "VBakeCakeButton");
static const HomeButton bakeCakeButton("Button-bakeCake", HomeColumn::Right, 140, "bake_cake");

void VBakeCakeButton::RefreshAddScoreUI() {
    // The row is used untested: this counts on ShouldAddScore having held and on the cake being in
    // the table.
    auto cake = VTableManager::GetBakeCakeWeightByID(Helper::EventData()->LastCakeId());
    ImgDish->sprite = Helper::GetResPath(cake->CakeSmallIcon);
    Helper::EventData()->MarkLastCakeShown();
    UpdateOtherUI();
}
