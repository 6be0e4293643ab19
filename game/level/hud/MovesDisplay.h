// The moves or seconds that are left. Added ones are counted up, and the last few pulse.
#pragma once
#include "game/level/hud/ShownLevel.h"
#include "game/runtime/VComponentBase.h"

namespace VMatch3 {
class MovesDisplay : public VComponentBase {
public:
    void Init(const ShownLevel& level) { _level = level; }
    void ShowLimit();  // when a page begins: one may count moves, and the next one seconds
    void Update();
    bool IsUnlimited() const { return _level.Settings().isUnlimitedStep && !_level.IsTimed(); }
    Vector3 GetMoveOrTimeLabelPosition() const { return LimitLabel()->object->WorldPosition(); }

private:
    ON(GameEvents::AddMoveOrTime) { _countsUpFrom = MovesOrSeconds(); }
    ON(GameEvents::GameMatchWaitForInput) { CheckLeftStep(); }
    ON(GameEvents::SetEraseTimeScale);

    int MovesOrSeconds() const;
    const Ref<Text>& LimitLabel() const;
    const Ref<Animation>& LimitNode() const { return _level.HasMainLayout() ? limitNode : limitNodeNoEnergy; }
    Routine CountUp(int start);
    void SetMoveText(int value);
    void CheckLeftStep();
    void PlayStepReminder();

    NODE(SceneObject, moveFlag, timeFlag, unLimitFlag, unLimitFlagNoEnergy, fxMove);
    NODE(Animation, limitNode, limitNodeNoEnergy);
    NODE(Text, limitLabelMove, limitLabelMoveHard, limitLabelMoveNoEnergy, limitLabelTime);

    ShownLevel _level;
    std::optional<int> _countsUpFrom;  // at the next change
    RoutineHandle _countUp;
    bool _areFewLeft = false;
};
}  // namespace VMatch3
