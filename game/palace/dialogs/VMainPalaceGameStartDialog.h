// Shows a palace level before it is played. One of the main line costs energy.
#pragma once
#include "game/level/dialogs/VM3StartBaseDialog.h"

namespace VMatch3 {
class VMainPalaceGameStartDialog : public VM3StartBaseDialog {
public:
    void InitForPalace(const GameEvents::ErasePrepareLevel& e, const std::string& hintBoosterId) {
        Show(e.GameMode, e.LevelId, e.extraInfo, hintBoosterId);
    }
    const Palace::NodeKey& LevelParam() const { return _levelParam; }
    CLICK(Play);
    void OnClose() override {
        if (!_willEnterGame) VM3StartBaseDialog::OnClose();
    }

protected:
    void Show(VGameMode mode, int levelId, const std::optional<Palace::NodeKey>& node, const std::string& boosterId);
    Palace::NodeKey _levelParam;
    bool _endsLastGame = false;
    bool _willEnterGame = false;

private:
    void StartLevel();
    NODE(SceneObject, normalBtn, extralBtn);
    NODE(Text, palaceEnergy);
};
}  // namespace VMatch3
