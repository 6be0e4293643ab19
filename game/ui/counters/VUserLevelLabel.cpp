/*
 * Writes the level at the start if there is a user by then, and again when the user's data is
 * loaded or the level changes. Wake looks up the text before that; without one, SetLevel does
 * nothing.
 */
#include "game/ui/counters/VUserLevelLabel.h"

#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"

TYPE_NAME(VUserLevelLabel, "VUserLevelLabel");

void VUserLevelLabel::Start() {
    if (auto user = VUserData::Current()) SetLevel(user->GetLevel());
    Listen<GameEvents::UserDataLoaded>([this](auto&) { SetLevel(VUserData::Current()->GetLevel()); });
    Listen<UserDataProps::Level>([this](auto& e) { SetLevel(e.level); });
}

void VUserLevelLabel::SetLevel(int level) {
    if (_levelText)
        _levelText->text = usedTid.empty() ? std::to_string(level) : GameUtils::Localization(usedTid, level);
}
