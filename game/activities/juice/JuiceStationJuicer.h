// Presses the fruits of one colour.
#pragma once
#include "game/activities/juice/JuiceMenu.h"
#include "game/runtime/VComponentBase.h"

class JuiceStationJuicer : public VComponentBase {
public:
    void Init(const std::string& color);
    void OnSelectChange(const JuiceOrder& order);
    void OnCollectOrder(const JuiceOrder& order, const Ref<SceneObject>& sparkTarget);

private:
    void FlySpark(const Ref<SceneObject>& target);

    NODE(Text, NeedNum, TotalNum);
    NODE(SceneObject, JuicerAnimator, Spark);
    NODE(Image, juice, first, second, third);  // the last three are fruits

    std::string _target;  // "red"
};
