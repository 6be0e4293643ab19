// What the dialogs around the battle pass share.
#pragma once
#include "engine/ui/Image.h"
#include "game/ui/VGameDialogBase.h"

namespace PassDialogs {
// The dialog is the one in the season's bundle; none when it is open already.
Ref<VGameDialogBase> Open(const std::string& name);
// The portrait and the frame that the paid track gives. A dialog may lack either image.
void ShowLook(const Ref<Image>& avatar, const Ref<Image>& avatarFrame);
// The season's own picture, on the upper edge of a dialog that all seasons share.
void ShowSeason(const Ref<Image>& crown);
// Whether the purchase brings moves for a level too.
void ShowFreeMoves(const Ref<SceneObject>& root, const Ref<Image>& icon);
}  // namespace PassDialogs
