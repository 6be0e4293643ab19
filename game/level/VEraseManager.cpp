#include "game/level/VEraseManager.h"

#include "engine/view/Pictures.h"
#include "game/board/VElementConfig.h"
#include "game/board/VEraseMapBoard.h"
#include "game/festival/FestivalNow.h"
#include "game/level/VEraseMapController.h"
#include "game/match3/engine/VSegmentConfig.h"
#include "game/match3/engine/VTargetHelper.h"
#include "game/resources/VResourceManager.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTableM3Goal.h"
#include "game/ui/VUICamera.h"

namespace VMatch3 {
Hold VEraseManager::LevelIsComing() {
    ++_levelsComing;
    return Hold([] { --_levelsComing; });
}

Shared<VEraseRuntimeData> VEraseManager::CurrentPlay() {
    return eraseController ? eraseController->eraseRuntime() : nullptr;
}

bool VEraseManager::isInChallengeM3() {
    auto play = CurrentPlay();
    return play && play->gameMode == VGameMode::CHALLENGE;
}

static Shared<VEraseMapExtraData> CurrentSettings() {
    auto play = VEraseManager::CurrentPlay();
    return play ? play->extraMapData : nullptr;
}

void VEraseManager::SetEraseMapExtraDataAbTest(VEraseMapExtraData& extraData) {
    if (isEditor) return;
    auto feature = VGameRuntime::Feature();
    extraData.isNewBomb = feature->IsBigBoom == 1;
    extraData.shuffleWithOutColorErase = feature->IsRefresh == 1;
    extraData.EnableSingleClickUseBooster = feature->IsOneClick == 1;
    extraData.EnableSlideDrop = feature->IsDropIncline == 0;  // this switch turns it off
    extraData.EnableSmallRockerArea = feature->IsAirplane == 1;
    extraData.StatueExchangeable = feature->IsDiamondExchange == 1;
    extraData.isNewPlane = feature->IsNewPlane;  // the generation of rocket targeting, not a switch
    extraData.isNewShuffleBooster = feature->IsNewShuffle == 1;
}

void VEraseManager::PlayAnimationIgnoreTimeScale(const Ref<Animation>& animation, const std::string& clipName,
                                                 Callback<> callback) {
    if (!animation->Has(clipName)) return callback();
    animation->Play(clipName, timeScale != 0 ? 1 / timeScale : 1);
    if (callback) RoutineExtensions::DoDelay(callback, InGameTime(animation->Length(clipName)));
}

// ---- the board ----
bool VEraseManager::HasBoardTemplate() {
    if (HasTemplate(BOARD_TEMPLATE)) return true;
    Log::Error("Load map Game_Map_Board failed!");
    return false;
}

Ref<Camera> VEraseManager::match3Camera() { return VUICamera::Instance()->UICamera(); }

Vector3 VEraseManager::GetWorldPosByCoordinate(float x, float y) {
    return eraseController ? eraseController->eraseMapBoard()->Coordinate2WordPos(x, y) : Vector3{};
}

// ---- pieces and goals ----
std::string VEraseManager::GetFestivalResourceName(VElementName name) {
    if (eraseController) {
        auto settings = CurrentSettings();
        return settings ? settings->GetM3ElementResource(name) : "";
    }
    const std::string art = FestivalNow::FestivalArtResId();
    if (isEditor || art.empty() || !VEraseDefine::IsNormalElement(name)) return {};
    auto festival = VGameTableTools::GetFestivalByFestivalId(art);
    const int color = static_cast<int>(name) - static_cast<int>(VElementName::NORMAL_A);
    return festival ? festival->GetM3ElementByIndex(color) : "";
}

std::string VEraseManager::GetElementSprite(const std::string& resourceName) {
    if (resourceName.empty()) return {};
    if (resourceName.starts_with("m3_element_"))
        return VResourceManager::CreateSync<Sprite>("Match3/Texture/festival/" + resourceName);
    if (Pictures::Has(resourceName)) return resourceName;
    Log::Error("can't find element res: " + resourceName);
    return {};
}

template <class Entry> static std::string SkinOr(VElementName name, Row<Entry> row) {
    const std::string skin = VEraseManager::GetFestivalResourceName(name);
    return VEraseManager::GetElementSprite(skin.empty() && row ? row->Resource : skin);
}

std::string VEraseManager::GetElementResource(VElementName name) {
    return SkinOr(name, VTableManager::GetM3ElementByID(name));
}

std::string VEraseManager::GetTargetResource(VLvTarget target) {
    return SkinOr(VTargetHelper::GetTargetName(target), VTableManager::GetM3GoalByID(target));
}

static const char* PairIconName(const List<VLvTarget>& specials) {
    using enum VLvTarget;
    struct Pair {
        VLvTarget first, second;
        const char* icon;
    };
    static constexpr Pair pairs[] = {{LINE_ERASE, LINE_ERASE, "Line_Line"},
                                     {BOMB, BOMB, "Bomb_Bomb"},
                                     {SQUARE_ERASE, SQUARE_ERASE, "Square_Square"},
                                     {COLOR_ERASE, COLOR_ERASE, "Color_Color"},
                                     {LINE_ERASE, BOMB, "Line_Bomb"},
                                     {LINE_ERASE, SQUARE_ERASE, "Line_Square"},
                                     {LINE_ERASE, COLOR_ERASE, "Line_Color"},
                                     {BOMB, COLOR_ERASE, "Bomb_Color"},
                                     {SQUARE_ERASE, BOMB, "Square_Bomb"},
                                     {SQUARE_ERASE, COLOR_ERASE, "Square_Color"}};
    if (specials.Count() < 2) return nullptr;
    for (auto [first, second, icon] : pairs) {
        const bool fits = first == second ? specials[0] == first && specials[1] == first
                                          : specials.Contains(first) && specials.Contains(second);
        if (fits) return icon;
    }
    return nullptr;
}

void VEraseManager::SetTargetResource(const List<VLvTarget>& specials, const Ref<SceneObject>& parent) {
    if (const char* icon = PairIconName(specials))
        VResourceManager::CreateSync<SceneObject>(std::string("Match3/TargetIcons/") + icon, parent);
}

std::string VEraseManager::GetCurrencyTargetElementResource(const VEraseElement& element) {
    return element.IsFestivalCurrency() ? GetFestivalCurrencyElementIcon() : "";
}

std::string VEraseManager::GetFestivalCurrencyElementIcon() {
    auto settings = CurrentSettings();
    return settings ? settings->currencyIcon : "";
}

std::string VEraseManager::GetElementTemplate(const VEraseElement& element) {
    // One template serves both: its view puts the icon on.
    if (element.IsFestivalCurrency() || element.IsBakeCakeFork()) return VEraseDefine::currencyElePara;
    const std::string& configured = VEraseConfig::elementConfig().GetConfig(element.name).viewTemplate;
    return configured.empty() && element.cfg ? element.cfg->Template : configured;
}
}  // namespace VMatch3
