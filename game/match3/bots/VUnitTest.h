// A test of the rules that designers write: moves on a page, and what must be left on the board after them.
#pragma once
#include "game/match3/bots/HeadlessPlay.h"

namespace VMatch3 {
struct VUnitTestData : PlainRecord<VUnitTestData> {  // a ".unit" file
    MEMBER_ENUM(ActionType, Move, Tap)
    MEMBER_ENUM(GoalType, Success, ElementCount)

    struct TestAction : PlainRecord<TestAction> {
        SAVED(std::string, actionName);
        SAVED(ActionType, action) = ActionType::Move;  // set by Init
        SAVED(VCoordinate, from);
        SAVED(VCoordinate, to);
    };
    struct TestGoal : PlainRecord<TestGoal> {
        SAVED(std::string, typeName);
        SAVED(GoalType, type) = GoalType::Success;  // set by Init
        SAVED(std::string, elementName);
        SAVED(VElementName, element) = VElementName::NULL_;  // set by Init
        SAVED(int, elementCount) = 0;
    };

    SAVED(std::string, levelName);  // the file of the page, in the folder of the test
    SAVED(std::string, description);
    SAVED(bool, canDrop) = false;  // else nothing falls, and nothing new comes
    SAVED(List<TestAction>, actions);
    SAVED(List<TestGoal>, goals);

    VUnitTestData();
    static VUnitTestData Read(std::string_view json);  // raises an Error for what is no test
    void Init();                                       // after reading: finds the values that the names stand for
};

class VUnitTest {
public:
    explicit VUnitTest(VUnitTestData data) : taskData_(std::move(data)) {}
    int actionCount() const { return taskData_.actions.Count(); }
    bool DoAction(VEraseFlow& flow, int index) const;  // false when the board refuses it
    bool IsTaskPassed(const VEraseMap& map, bool isSucceed) const;

private:
    const VUnitTestData taskData_;
};

class VUnitRunner : public HeadlessPlay {
public:
    VUnitRunner(Shared<VEraseMapData> page, const VUnitTestData& test);
    bool Run();  // whether it has passed

private:
    const VUnitTest unitTask_;
};
}  // namespace VMatch3
