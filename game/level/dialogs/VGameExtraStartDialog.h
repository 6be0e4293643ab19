// Shows an extra level before it is played.
#pragma once
#include "game/level/dialogs/VM3StartBaseDialog.h"

namespace VMatch3 {
class VGameExtraStartDialog : public VM3StartBaseDialog {
public:
    void Init(VGameMode mode, int id, int index, const std::string& hintBoosterId) override;
    CLICK(Play, virtual) { StartLevel(false); }

protected:
    void StartLevel(bool endLastGame);
    bool _hasStarted = false;

private:
    LevelDialogs::ClickGuard _clicks{3};
};
}  // namespace VMatch3
