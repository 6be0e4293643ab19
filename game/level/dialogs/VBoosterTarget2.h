// Counters of boosters, on which flying ones land.
#pragma once
#include "game/match3/game/PlayTypes.h"
#include "game/match3/model/VEraseDefine.h"
#include "game/ui/counters/VBoosterTarget.h"
#include "game/ui/widgets/ControlGroup.h"

class VBoosterTarget2 : public VBoosterTarget {
public:
    void Sync(std::optional<int> count = {});  // without one: as many as the player has
    virtual std::string BoosterId() const { return boosterId; }
    PROP(std::string, boosterId);
    PROP(bool, syncOnWake) = false;

protected:
    virtual void OnAwake() {}

private:
    void Wake() override;
    OPTIONAL_NODE(Text, txtCount);
};

// The booster that buys more moves, or more seconds.
class VBoosterTargetMoreStep : public VBoosterTarget2 {
public:
    static constexpr const char* ID = VMatch3::VEraseDefine::BOOSTER_MORE_STEP;
    static int ConfigRestoreStepNum();
    static void SetMoreSprite(const Ref<Image>& image);  // "+5": as many moves as a continue brings
    void Init(VMatch3::VMapMode mode);
    std::string BoosterId() const override { return ID; }

    OPTIONAL_NODE(ControlGroup, stepMore, timeMore);
    PROP(bool, useItemIcon) = false;

private:
    void OnAwake() override;
};
