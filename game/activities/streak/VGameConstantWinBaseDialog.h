// Hands out what a win streak gives, when a level begins: the icons come out over the board, which lets each fly to its
// cell. The level goes on when this has closed; that happens once, whatever is missing. Each kind of streak has a
// dialog that says how its icons come out.
#pragma once
#include "game/match3/model/BoardEnumsFwd.h"
#include "game/match3/model/VCoordinate.h"
#include "game/ui/VGameDialogBase.h"

class VGameConstantWinBaseDialog : public VGameDialogBase {
public:
    using Cells = Dict<VMatch3::VCoordinate, VMatch3::VElementName>;
    static Ref<VGameConstantWinBaseDialog> Instance() { return _instance; }  // the one that is open

    void Init(const Cells& cells, Callback<> replace, Callback<> close, int addSteps);
    Ref<SceneObject> GetBoosterTransform(VMatch3::VCoordinate cell) const { return _boosterTransforms.Get(cell); }
    void CloseConstantWinDialog();  // one icon has landed
    void OnClose() override {}      // it closes by itself

protected:
    virtual void InitBoosters(const Cells& /*cells*/) {}  // each cell may have an icon
    virtual void ShowBoosters() {}
    virtual void OnShowBoosterComplete() {}  // the boosters fly to the board now
    void AddBoosterTransform(VMatch3::VCoordinate cell, const Ref<SceneObject>& icon) {
        _boosterTransforms[cell] = icon;
    }
    int FillIcons(const List<Ref<Image>>& icons, const Cells& cells);  // one for each cell; as many as there are
    static void PopUp(const Ref<SceneObject>& icon, float delay);
    int addSteps() const { return _addSteps; }

    PROP(std::string, startSound) = "m_balloon_start";  // empty: its icons bring theirs

private:
    static inline Ref<VGameConstantWinBaseDialog> _instance;
    Routine HandOut();
    void Place();
    void Finish();

    Dict<VMatch3::VCoordinate, Ref<SceneObject>> _boosterTransforms;
    Callback<> _replaceCallback, _closeCallback;
    int _addSteps = 0, _flying = 0;
};
