#include "game/activities/juice/JuiceStationJuicer.h"

#include "game/activities/juice/VJuiceActiveHelper.h"
#include "game/board/VEraseTweenExtension.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(JuiceStationJuicer, "JuiceStationJuicer");

using Helper = VJuiceActiveHelper;

// The fruits that are called white are oranges.
static Color liquidOf(const std::string& color) {
    const std::pair<const char*, Color> liquids[] = {
        {"red", {0.96f, 0.3f, 0.34f, 1}}, {"green", {0.5f, 0.82f, 0.24f, 1}}, {"blue", {0.36f, 0.56f, 0.98f, 1}},
        {"yellow", {1, 0.82f, 0.24f, 1}}, {"white", {1, 0.62f, 0.26f, 1}},    {"purple", {0.68f, 0.38f, 0.9f, 1}}};
    for (auto& [name, liquid] : liquids)
        if (color == name) return liquid;
    return {1, 1, 1, 1};
}

void JuiceStationJuicer::Init(const std::string& color) {
    _target = color;
    juice->color = liquidOf(color);
    Spark->SetActive(false);
    for (const Ref<Image>& fruit : {first, second, third}) fruit->sprite = Helper::GetJuiceResourceIconPath(color);
    OnSelectChange({});
}

void JuiceStationJuicer::OnSelectChange(const JuiceOrder& order) {
    const int need = Helper::Menu().FruitsFor(order, _target), have = Helper::JuiceActiveData().ResourceCount(_target);
    NeedNum->object->SetActive(need > 0);
    VLocalizeLabel::SetText(NeedNum, "TID_CODE_NEED_COUNT", need);
    TotalNum->text = std::to_string(have);
    if (need == 0 || have < std::min(need, Helper::Menu().Juice(_target).resourceCount)) {
        PlayObjectAnimation(JuicerAnimator, "juice_empty_idle_anima");
        return;
    }
    Send(GameEvents::PlaySound::Create("juice_station_element_drop"));
    PlayObjectAnimation(JuicerAnimator, have < need ? "juice_diaoluo_anima_shao" : "juice_diaoluo_anima");
}

void JuiceStationJuicer::OnCollectOrder(const JuiceOrder& order, const Ref<SceneObject>& sparkTarget) {
    TotalNum->text = std::to_string(Helper::JuiceActiveData().ResourceCount(_target));
    if (order.juices.Get(_target) == 0) return;
    PlayObjectAnimation(JuicerAnimator, "juice_anima", [this, sparkTarget] {
        PlayObjectAnimation(JuicerAnimator, "juice_empty_anima");
        Send(GameEvents::PlaySound::Create("juice_station_make_juice_2"));
        Delay(0.5, [this, sparkTarget] { FlySpark(sparkTarget); });
    });
}

void JuiceStationJuicer::FlySpark(const Ref<SceneObject>& target) {
    auto flying = Clone(Spark);
    flying->SetActive(true);
    const Vector3 from = Spark->WorldPosition(), way = target->WorldPosition() - from;
    const float side = way.x * way.y > 0 ? -0.2f : 0.2f;  // over the top, to whichever side the head is
    const Vector3 control = from + way * 0.5f + Vector3{-way.y, way.x} * side;
    VMatch3::VEraseTweenExtension::DoBezier(flying, control, target->WorldPosition(), 0.7f, VMatch3::Space::World)
        .Then(loose([flying] { Destroy(flying); }));
    Send(GameEvents::PlaySound::Create("juice_station_make_juice_3"));
}
