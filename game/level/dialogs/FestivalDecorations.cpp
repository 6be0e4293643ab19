#include "game/level/dialogs/FestivalDecorations.h"

#include "engine/view/Material.h"
#include "game/level/dialogs/DialogParts.h"
#include "game/runtime/GameUtils/Scene.h"

static Shared<Material> CandyMaterial(const std::string& typeParam, const char* variant) {
    return VResourceManager::CreateSync<Material>("Match3/Effects/Materials/Pack_" + typeParam + variant);
}

void VM3GameSuccessFestival::Init(const std::string& typeParam, bool isWeekly) {
    auto material = CandyMaterial(typeParam, "Candy_ani_first");
    ResTexture->material = material ? material : CandyMaterial(typeParam, "Candy_ani");
    const std::string name = (isWeekly ? "weekly_success_" : "game_success_") + typeParam + "_icon";
    iconObj = LevelDialogs::Place("Icon/festival/" + name, iconRoot);
    PlayAnimation(isWeekly ? "game_weekly_success_festival" : "game_success_festival", {}, true);
}

Ref<Text> VM3GameSuccessFestival::GetNumberText() const {
    return iconObj ? GameUtils::FindChildRecursiveNameAndType<Text>(iconObj, "Text") : nullptr;
}

Ref<SceneObject> VM3GameSuccessFestival::GetCurrencyPos() const {
    return iconObj ? GameUtils::FindChildRecursive(iconObj, "flyCurrencyPos") : nullptr;
}

void VM3GameLevelCompleteFestival::Init(const std::string& typeParam, bool isWeekly) {
    ResTexture->material = CandyMaterial(typeParam, "Candy_ani");
    icon->sprite = "Icon/festival/" + typeParam + "_level_complete_icon";
    decor->sprite = "Icon/festival/" + typeParam + "_level_complete_decor";
    icon->SetNativeSize();
    decor->SetNativeSize();
    PlayAnimation(isWeekly ? "weekly_level_complete_festival" : "game_level_complete_festival");
}
