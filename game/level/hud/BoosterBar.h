// The bar of boosters, and the mask under which one of them is aimed.
#pragma once
#include "game/runtime/VComponentBase.h"

class VM3BoosterBtn;

namespace VMatch3 {
class VEraseMapController;

// Tutorial steps that point at a booster button.
struct BoosterHightlightCfg {
    PROP(std::string, boosterName);
    PROP(int, type) = 0;  // 0: the button itself; 1, 2: its first, its second part
    PROP(List<std::string>, introSteps);
};

class BoosterBar : public VComponentBase {
public:
    void Init(Ref<VEraseMapController> controller);
    void InitBooster();
    const Ref<VEraseMapController>& controller() const { return _controller; }
    Ref<VM3BoosterBtn> GetBoosterBtnById(const std::string& id) const;

    // ---- aiming ----
    const std::string& boosterId() const { return _boosterId; }  // of the one that is aimed; empty: none
    void BeginAiming(Row<VTableBooster::Entry> booster);
    void EndAiming(Row<VTableBooster::Entry> booster);
    void FinishBooster(const std::string& id, bool success);
    CLICK(OnMask);         // the player puts the booster down
    void SetExpandMask();  // the mask covers the board too

private:
    void BindTutorials(const Ref<VM3BoosterBtn>& button, const std::string& id);
    void SetBoosterMask();  // the mask covers all but the board
    void SetMaskDisable();
    void HighLightBooster(const std::string& id, bool enable);
    void SetBoosterGuidPage(Row<VTableBooster::Entry> entry, bool enable);
    void StopAnimationOfNotHightBooster(const std::string& id);
    void CleanBoostersHint();

    NODE(SceneObject, boosterGrid, boosterTemplate, mask, guidPage);
    NODE(Rect, maskArea);
    GROUPS(BoosterHightlightCfg, introHighlights);

    Ref<VEraseMapController> _controller;  // may go while the closing clip still plays
    List<Ref<VM3BoosterBtn>> boosterBtnList;
    std::string _boosterId;
    RoutineHandle _hideGuidPage;
};
}  // namespace VMatch3
