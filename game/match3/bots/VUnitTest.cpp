/*
 * Runs a designer's test on a board without a player. Read parses the JSON and lets Init turn the
 * names into enum values, so an unknown name raises an Error before anything is played.
 * VUnitRunner then plays the actions in order, each on a settled board, and judges the goals on
 * what is left.
 */
#include "game/match3/bots/VUnitTest.h"

#include "engine/data/Codec.h"
#include "engine/data/Json.h"

namespace VMatch3 {
VUnitTestData::VUnitTestData() = default;

template <class E> static E parse(const std::string& name) {
    if (auto value = ParseEnum<E>(name, AnyCase)) return *value;
    throw Error("no such name: \"" + name + "\"");
}

VUnitTestData VUnitTestData::Read(std::string_view json) {
    Json object;
    if (!TryParseJson(json, object) || !object.is_object()) throw Error("no JSON object");
    VUnitTestData test;
    test.FromJson(object);
    test.Init();
    return test;
}

void VUnitTestData::Init() {
    for (TestAction& action : actions) action.action = parse<ActionType>(action.actionName);
    for (TestGoal& goal : goals) {
        goal.type = parse<GoalType>(goal.typeName);
        // A goal without an element name skips the lookup, which would raise an Error for the
        // empty name.
        if (!goal.elementName.empty()) goal.element = parse<VElementName>(goal.elementName);
    }
}

bool VUnitTest::DoAction(VEraseFlow& flow, int index) const {
    if (!taskData_.actions.Has(index)) return false;
    auto& action = taskData_.actions[static_cast<size_t>(index)];
    switch (action.action) {
        case VUnitTestData::ActionType::Move: return flow.Swap(action.from, action.to);
        case VUnitTestData::ActionType::Tap: return flow.DoubleTap(action.from);
    }
    return false;
}

bool VUnitTest::IsTaskPassed(const VEraseMap& map, bool isSucceed) const {
    // Every goal must hold, so a test without goals passes. Counts must match exactly: one element
    // too many fails like one too few.
    return std::ranges::all_of(taskData_.goals, [&](const VUnitTestData::TestGoal& goal) {
        if (goal.type == VUnitTestData::GoalType::Success) return isSucceed;
        return map.CountElementOfName(goal.element, VElementKind::Of(goal.element).layer) == goal.elementCount;
    });
}

VUnitRunner::VUnitRunner(Shared<VEraseMapData> page, const VUnitTestData& test)
    : HeadlessPlay(std::move(page)), unitTask_(test) {
    isClockRunning = false;
    if (!test.canDrop) flow.DisableDrop();
}

bool VUnitRunner::Run() {
    flow.Start(map, true);
    // When the play ends early, the remaining actions are skipped without failing the test; the
    // goals alone decide.
    for (int next = 0; Settle() && !isEnded && next < unitTask_.actionCount(); ++next) {
        if (unitTask_.DoAction(flow, next)) continue;
        Log::Error("操作失败！");
        return false;
    }
    return unitTask_.IsTaskPassed(map, isSuccess);
}
}  // namespace VMatch3
