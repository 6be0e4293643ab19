// What the dialogs around the battle pass share.
#pragma once
#include "engine/ui/Image.h"
#include "game/ui/VGameDialogBase.h"

namespace PassDialogs {
Ref<VGameDialogBase> Open(const std::string& name);  // as the season's bundle has it; none when it is open already
void ShowLook(const Ref<Image>& avatar, const Ref<Image>& avatarFrame);  // of the paid track; both may be missing
void ShowSeason(const Ref<Image>& crown);  // its things on the upper edge of a dialog that all seasons share
void ShowFreeMoves(const Ref<SceneObject>& root, const Ref<Image>& icon);  // that come with the purchase, if any
}  // namespace PassDialogs
