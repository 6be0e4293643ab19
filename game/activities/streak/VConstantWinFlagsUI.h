// Flags for the play button, one for each level of a kind of win streak. The last one serves for all higher levels.
#pragma once
#include "game/runtime/VComponentBase.h"

class VConstantWinFlagsUI : public VComponentBase {
public:
    void ConstantWinCount(int level);  // shows that of this level; below 0: none
    void HideFlagUi() { ConstantWinCount(-1); }
    void PlayConstantWinTip(int level);                       // the streak has just reached this level
    void HideConstantWinTip(int level, Action whenItIsGone);  // the streak has lost this level
    void PlayStay();                                          // one more win at the highest level

private:
    int IndexOf(int level) const { return std::min(level, flags.Count() - 1); }
    PROP(std::string, stayClip);
    PROP(std::string, tipSound) = "ui_constant_win_get_balloon";  // empty: none
    NODES(SceneObject, flags);
};
