// Counters of boosters, on which flying ones land.
#pragma once
#include "game/match3/game/PlayTypes.h"
#include "game/ui/counters/VBoosterTarget.h"
#include "game/ui/widgets/ControlGroup.h"

class VBoosterTarget2 : public VBoosterTarget {
public:
    void Sync(int count, const Function<int(int)>& modify = {});  // below 0: as many as the player has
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
    static constexpr const char* ID = "more_step";
    static int ConfigRestoreStepNum();
    static void SetMoreSprite(int moreStep, const Ref<Image>& image);  // below 0: as many as a continue brings
    void Init(VMatch3::VMapMode mode, int moreStep);
    std::string BoosterId() const override { return ID; }

    OPTIONAL_NODE(ControlGroup, stepMore, timeMore);
    PROP(bool, useItemIcon) = false;

private:
    void OnAwake() override;
};
