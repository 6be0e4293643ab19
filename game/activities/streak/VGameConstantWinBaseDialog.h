// Hands out the boosters of a win streak when a level begins: their icons spread over the board, which lets each fly to
// its cell. The level goes on when this has closed; that happens once, whatever is missing.
#pragma once
#include "game/match3/model/VCoordinate.h"
#include "game/ui/VGameDialogBase.h"

class VGameConstantWinBaseDialog : public VGameDialogBase {
public:
    using Cells = Dict<VMatch3::VCoordinate, VMatch3::VElementName>;
    static inline Ref<VGameConstantWinBaseDialog> Instance;  // the one that is open

    void Init(const Cells& cells, Callback<> replace, Callback<> close, int addSteps);
    Ref<SceneObject> GetBoosterTransform(VMatch3::VCoordinate cell) const { return _boosterTransforms.Get(cell); }
    Ref<SceneObject> GetFirstBoosterTransform() const;
    void CloseConstantWinDialog();  // one icon has landed
    void OnClose() override {}      // it closes by itself

private:
    Routine HandOut();
    void ShowBoosters();
    void Place();
    void Finish();

    NODES(Image, boosters);
    NODE(Text, wins);
    Dict<VMatch3::VCoordinate, Ref<SceneObject>> _boosterTransforms;
    Callback<> _replaceCallback, _closeCallback;
    int _flying = 0;
};
