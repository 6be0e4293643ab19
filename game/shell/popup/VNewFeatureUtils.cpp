#include "game/shell/popup/VNewFeatureUtils.h"

#include "game/activities/weekly/VUserChallengeData.h"
#include "game/events/Ask.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"

using Feature = VNewFeatureUtils::Feature;

static bool hasItsRoom(Feature feature) {
    auto room = VTableManager::GetRoomByID(feature->RequestRoomId);
    return !room || VUserData::Current()->ownedHouses->isRoomUnlocked(room);
}

bool VNewFeatureUtils::IsFeatureUnlocked(const std::string& name) {
    Feature feature = VTableManager::GetNewFeatureByID(name);
    return feature && VUserData::Current()->GetLevel() >= feature->UnlockLevel && hasItsRoom(feature);
}

static bool isDue(Feature feature, int level) {
    if (feature->EqualLevel == 1)  // at its own level or never, but again for who comes back to that
        return level == feature->UnlockLevel && level != VUserData::Current()->shownFeatureLevel;
    if (feature->Id == "constant_win" && !Ask<GameEvents::CheckConstantWinActive>()) return false;
    if (feature->Id == "weekly_challenge" && !Ask<GameEvents::CheckChallengeActive>()) return false;
    return level >= feature->UnlockLevel && !VNewFeatureUtils::IsFeaturePoped(feature->Id);
}

Feature VNewFeatureUtils::GetEntryOpenByLevel(int level) {
    Feature first;
    for (Feature feature : VTableManager::GetNewFeature().entries)
        if (isDue(feature, level) && hasItsRoom(feature) && (!first || feature->UnlockLevel < first->UnlockLevel))
            first = feature;
    return first;
}

Feature VNewFeatureUtils::GetSpecialCheckFeature() {
    constexpr const char* id = "weekly_challenge";
    constexpr int lastVersionWithoutNotice = 12;
    Ref<VUserData> player = VUserData::Current();
    const bool missedIt =
        player->dataCreateVersion() <= lastVersionWithoutNotice && IsFeatureUnlocked(id) && !IsFeaturePoped(id);
    return missedIt && player->challengeData->state == VPeriodState::OPEN ? VTableManager::GetNewFeatureByID(id)
                                                                          : nullptr;
}

bool VNewFeatureUtils::IsFeaturePoped(const std::string& id) { return VUserData::Current()->IsFeaturePoped(id); }

std::string VNewFeatureUtils::GetNewFeatureDesc(const std::string& name) {
    Feature feature = VTableManager::GetNewFeatureByID(name);
    return feature ? GameUtils::Localization(feature->FeatureTitle) : "";
}
