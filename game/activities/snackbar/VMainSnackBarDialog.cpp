#include "game/activities/snackbar/VMainSnackBarDialog.h"

#include "game/activities/snackbar/VSnackBarHelper.h"
#include "game/board/VEraseTweenExtension.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tables/queries/Search.h"

TYPE_NAME(VMainSnackBarDialog, "Main_Snack_Bar_Dialog");

using Helper = VSnackBarHelper;

std::string VMainSnackBarDialog::ActivityTag() const { return Helper::ActivityTag; }

static constexpr const char* HELP = "Main_Snack_Bar_Help_Dialog";

void VMainSnackBarDialog::Start() {
    Listen<SnackBarEvents::ShopState>([this](auto&) { UpdateShopState(); });
    InitUI();
    if (Preferences.GetInt(Helper::HelpPopKey) != 0) return;
    Preferences.SetInt(Helper::HelpPopKey, 1);
    OnHelp();
}

void VMainSnackBarDialog::InitUI() {
    const auto recipes = SortedBy(&VTableSnackRecipe::Entry::Order, Where(VTableManager::GetSnackRecipe().entries));
    for (int i = 0; i < RecipeItems.Count(); ++i) {
        RecipeItems[i]->object->SetActive(i < recipes.Count());
        if (i < recipes.Count()) RecipeItems[i]->Init(recipes[i], this);
    }
    _materials = SortedBy(&VTableSnackMaterial::Entry::Order, Where(VTableManager::GetSnackMaterial().entries));
    ShowKitchen();
    TxtTime->Init([] { return std::max(Helper::GetCountDown(), 0); }, {}, 1);
    BlockMask->SetActive(false);
}

void VMainSnackBarDialog::ShowKitchen() {
    UpdateMaterials();
    UpdateShopState();
    UpdateProgress();
}

void VMainSnackBarDialog::On(GameEvents::ShowNewDay&) {
    if (!_playingAnimation) ShowKitchen();
}

void VMainSnackBarDialog::UpdateMaterials() {
    for (int i = 0; i < MaterialItems.Count(); ++i) {
        MaterialItems[i]->object->SetActive(i < _materials.Count());
        if (i >= _materials.Count()) continue;
        const int id = _materials[i]->Id;
        MaterialItems[i]->Init(Helper::PictureOf(id), Helper::EventData()->GetMaterialCount(id), false);
    }
    for (auto& recipe : RecipeItems)
        if (recipe->Recipe) recipe->UpdateMaterial();
}

void VMainSnackBarDialog::UpdateShopState() {
    const bool isOpen = Helper::IsShopOpen();
    if (std::exchange(_lastOpenState, isOpen) && !isOpen)
        PlayObjectAnimation(LightObj, "main_snack_bar_light_close", [this] { ShowShop(false); });
    else
        ShowShop(isOpen);
    TipsGo->SetActive(Helper::EventData()->CanRise() && Helper::GetCountDown() >= VTimeUtils::One_Day_Second);
}

void VMainSnackBarDialog::ShowShop(bool isOpen) {
    CloseTag->SetActive(!isOpen);
    Chest->SetActive(isOpen);
    LightObj->SetActive(isOpen);
    for (auto& recipe : RecipeItems)
        if (recipe->Recipe) recipe->UpdateShopState(isOpen);
}

void VMainSnackBarDialog::UpdateProgress() {
    const int cooked = Helper::EventData()->TodayFoodCount();
    const int limit = Helper::CookLimit();
    ProgressBar->fill = static_cast<float>(cooked) / static_cast<float>(std::max(limit, 1));
    TxtProgress->text = Format("{0}/{1}", cooked, limit);
}

void VMainSnackBarDialog::OnHelp() { Helper::PushOnce(HELP); }

void VMainSnackBarDialog::OnClickChest() {
    RewardBubble->InitReward(Helper::TargetChest());
    RewardBubble->Show();
}

void VMainSnackBarDialog::OnBackKey() {
    if (!_playingAnimation) VGameDialogBase::OnBackKey();
}

// ---- cooking ----

void VMainSnackBarDialog::CookRecipe(Row<VTableSnackRecipe::Entry> recipe) {
    if (_playingAnimation) return;
    if (Helper::IsShopOpen() && Helper::IsMaterialEnough(recipe)) {
        StartRoutine(Cook(recipe));
        return;
    }
    ShowKitchen();  // a login has changed the stock under the open dialog
}

Routine VMainSnackBarDialog::Cook(Row<VTableSnackRecipe::Entry> recipe) {
    constexpr const char* clip = "Main_Snack_Bar_guo_open";
    constexpr double untilThePanStands = 0.4, untilItSizzles = 1, untilDone = 2.6, afterTheClip = 0.5;
    _playingAnimation = true;
    Send(SnackBarEvents::CookRecipe::Create(recipe));
    BlockMask->SetActive(true);
    CookingAnimation->SetActive(true);
    auto pan = Animation::For(CookingAnimation, clip);
    PlayObjectAnimation(CookingAnimation, clip);
    co_await Seconds(untilThePanStands);
    for (const auto& line : Helper::MaterialsOf(recipe)) ThrowIntoPan(line.id);
    UpdateMaterials();
    co_await Seconds(untilItSizzles - untilThePanStands);
    PlaySound("kitchen_sizzle");
    co_await Seconds(untilDone - untilItSizzles);
    Send(SnackBarEvents::ShowRecipe::Create(recipe, own([this] {
        if (!gone()) UpdateProgress();
    })));
    co_await Seconds(std::max(0.0, pan->Length(clip) + afterTheClip - untilDone));
    for (auto& cooked : CookingPanObj->Children()) Destroy(cooked);
    CookingAnimation->SetActive(false);
    BlockMask->SetActive(false);
    _playingAnimation = false;
    ShowKitchen();
}

// A copy of the picture flies into the pan, whose clip then tosses all that lies there.
void VMainSnackBarDialog::ThrowIntoPan(int materialId) {
    const int i = _materials.IndexOf(VTableManager::GetSnackMaterialByID(materialId));
    if (i < 0 || i >= MaterialItems.Count()) return;
    const int lying = CookingPanObj->Children().Count();
    const Ref<SceneObject> icon = MaterialItems[i]->ImgIcon->object;
    auto thrown = Clone(icon, icon->Parent());
    thrown->MoveBelow(CookingPanObj);
    const Vector3 place{-90 + 90 * static_cast<float>(lying), lying % 2 ? 16.f : 0.f};
    VMatch3::VEraseTweenExtension::DoBezier(thrown, {thrown->position.x, place.y + 260}, place, 0.5f,
                                            VMatch3::Space::Self)
        .Delay(0.14f * static_cast<float>(lying))
        .Then(loose([] { Send(GameEvents::PlaySound::Create("juice_station_element_drop")); }));
}
