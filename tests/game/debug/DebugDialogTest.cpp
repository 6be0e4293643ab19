#include "game/debug/VCommonDebugDialog.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VTimeUtils.h"
#include "game/ui/VUIManager.h"
#include "tests/Finger.h"
#include "tests/Looks.h"
#include "tests/RealGame.h"

// A tester in the started game.
class DebugDialog : public RealGame {
protected:
    DebugDialog() {
        Start();
        PassTheOpening();
        dialog = VCommonDebugDialog::Load();
        World::Run(1);
    }
    void Open() {
        dialog->OnShow();
        World::Run(0.1);
    }
    Ref<SceneObject> Control(const std::string& name) const { return dialog->object->FindBelow(name); }
    void Click(const std::string& label) {
        Control("btn_" + label)->Get<Button>()->Click();
        World::Run(0.1);
    }
    void Type(const std::string& key, const std::string& text) {
        auto field = Control("input" + key)->Get<InputField>();
        field->Set(text);
        field->onEndEdit(text);
    }
    std::string Command(int index, const std::string& arguments) {
        dialog->ChooseCommand(index);
        dialog->object->FindBelow<InputField>("cmdInput")->Set(arguments);
        dialog->DoCommand();
        return dialog->Line("cmd");
    }
    Ref<VCommonDebugDialog> dialog;
};

TEST_F(DebugDialog, ATesterFindsACommandAndGivesHimselfCoins) {
    Shot("debug_closed");
    TapOn(Control("open"));
    World::Run(0.2);
    Shot("debug_open");
    const int before = Player().GetCoins();
    TapOn("加金币");
    World::Run(0.2);
    EXPECT_EQ(Player().GetCoins(), before + 100000);

    Command(0, "加一天");
    World::Run(0.2);
    Shot("debug_found");
    EXPECT_TRUE(IsShown("加一天normal"));
    EXPECT_FALSE(IsShown("加金币"));
    Command(0, "");
    World::Run(0.1);
    EXPECT_TRUE(IsShown("加金币"));
    EXPECT_FALSE(IsShown("加一天normal"));

    TapOn("时间");
    World::Run(0.2);
    const int time = VTimeUtils::StableServerTime();
    TapOn("加一天normal");
    EXPECT_NEAR(VTimeUtils::StableServerTime() - time, VTimeUtils::One_Day_Second, 1);
}

// One after the other, first with empty inputs, then with a number in each.
TEST_F(DebugDialog, EverythingCanBePressed) {
    List<Ref<Button>> buttons;
    for (auto& button : dialog->object->GetBelow<Button>(true))
        if (button->object->name.starts_with("btn_")) buttons.push_back(button);
    auto pressAll = [&] {
        for (auto& button : buttons) {
            Log::Info("pressing " + button->object->name);
            button->Click();
            World::Run(0.1);
            VUIManager::ClearDialogsTillLevel(1);
        }
    };
    pressAll();
    for (auto& field : dialog->object->GetBelow<InputField>(true)) {
        field->Set("1");
        field->onEndEdit("1");
    }
    pressAll();
    World::Run(5);
    for (const char* refusal : {"no number", "no date"}) EXPECT_TRUE(Logged(refusal));
}
