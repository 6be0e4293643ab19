/*
 * Runs the widgets that show numbers through frames and seconds, and compares the text they show
 * and the calls they make. The fixture has one text to write into and notes the values that
 * controls tell. Counters and countdowns go on by themselves while the world runs; for a
 * NumberAnim the tests call Update after each frame.
 */
#include "engine/host/Input.h"
#include "game/ui/counters/VUserResLabel.h"
#include "game/ui/widgets/ILabelUpdateAnim.h"
#include "game/ui/widgets/NumberAnim.h"
#include "game/ui/widgets/NumberControlWithInputField.h"
#include "game/ui/widgets/NumberControlWithText.h"
#include "game/ui/widgets/VCountdownLabel.h"

namespace {
struct Numbers : Game {
    Ref<Text> text = Add<Text>();
    std::string heard;

    // The listener is set after Init, so the starting value isn't noted.
    template <class T> Ref<T> Control(int min, int max, int step) {
        auto control = Instantiate<T>("Widgets/" + engine::typeOf<T>().name);
        control->Init(min, max, step);
        control->OnValueChanged = loose([this](int value) { heard += Format("{0} ", value); });
        return control;
    }
};
using Type = NumberAnim::IncType;
}  // namespace

TEST_F(Numbers, CountersCountOrJump) {
    LabelUpdateAnimCommon count;
    count.Run(nullptr, text, 100, 160, "");
    EXPECT_EQ(text->text, "100");
    World::Run(0.1);
    EXPECT_TRUE(ParseInt(text->text) > 100 && ParseInt(text->text) < 160) << text->text;
    World::Run(0.15);
    EXPECT_EQ(text->text, "160");

    // The first count would take 5 seconds and the second takes its place on the same text. If it
    // still ran after a second, it would write over the result. The end value is too large for 32
    // bits.
    count.duration = 5;
    count.Run(nullptr, text, 0, 9, "");
    count.duration = 0.2f;
    count.Run(nullptr, text, 7, 9'000'000'000, "x{0}");  // in place of the slow one
    EXPECT_EQ(text->text, "x7");
    World::Run(1);
    EXPECT_EQ(text->text, "x9000000000");

    // Jumps to the end value at once, with no frame needed.
    LableUpdateAnimNone().Run(nullptr, text, 1, 5, "{0}/30");
    EXPECT_EQ(text->text, "5/30");
}

TEST_F(Numbers, CountersHearThatTheirAnimationRuns) {
    struct Counter : VUserResLabel {
        void OnRunLabelSyncAnim() override { ++runs; }
        int runs = 0;
    };
    auto counter = Add<Counter>();
    LabelUpdateAnimCommon().Run(counter, text, 1, 2, "");
    LableUpdateAnimNone().Run(counter, text, 1, 2, "");
    EXPECT_EQ(counter->runs, 2);
    // The count that still runs has to end without its text.
    Destroy(text->object);  // while it counts
    World::Run(1);
}

TEST_F(Numbers, AreWrittenByTheirType) {
    // A time shows its two largest units: 90061 is 1 day, 1 hour, 1 minute and 1 second, and ends
    // after the hour. Parts of a second are dropped, so 59.9 is 59S, while a plain 1234.5 is
    // rounded up to 1235. Zero is written although the pattern has just # signs.
    struct {
        Type type;
        const char* format;
        double value;
        const char* text;
    } cases[] = {{Type::VALUE, "###,###", 0, "0"},
                 {Type::VALUE, "###,###", 1234567, "1,234,567"},
                 {Type::VALUE, "######", 1234.5, "1235"},
                 {Type::VALUEwithMAX, "###,###", 0, "0 / 4,294,967,295"},
                 {Type::TIME, "", 90061, "1D 1H"},
                 {Type::TIME, "", 3725, "1H 2M"},
                 {Type::TIME, "", 61, "1M 1S"},
                 {Type::TIME, "", 59.9, "59S"},
                 {Type::NONE, "", 5, ""}};
    for (auto& c : cases) EXPECT_EQ(NumberAnim(c.type, c.format, 0, 4294967295, c.value).ToString(), c.text);
}

TEST_F(Numbers, RunEverFasterAndEndExactly) {
    NumberAnim number(Type::VALUE, "###,###", 0, 1000, 0);
    number.AddUIText(text);
    number.SetSpeed(1);
    number.SetReceiver(loose([this] { heard += "end "; }));
    // The target is held to the maximum of 1000, hence the ratio of 1.
    number.ChangeTo(5000);
    EXPECT_EQ(number.TargetRatio(), 1);
    for (double lastStep = 0; number.InChange();) {
        double before = number.Current();
        World::Frame();
        number.Update();
        // Each step has to be larger than the one before, but for the last, which is cut short to
        // end exactly at 1,000.
        EXPECT_TRUE(number.Current() - before > lastStep || !number.InChange());
        lastStep = number.Current() - before;
    }
    // One more update after the end must not call the receiver again.
    number.Update();
    EXPECT_EQ(text->text, "1,000");
    EXPECT_EQ(heard, "end ");

    number.SetIncMode(NumberAnim::IncMode::NORMAL);
    // At 60 a second a frame takes off 1, so five frames lead from 1,000 to 995. The second -10
    // counts from the target and not from the number shown, which makes it 980.
    number.SetSpeed(60);
    number.ChangeDelta(-10);
    number.ChangeDelta(-10);
    for (int i = 0; i < 5; ++i) {
        World::Frame();
        number.Update();
    }
    EXPECT_EQ(text->text, "995");
    EXPECT_EQ(number.Target(), 980);
}

TEST_F(Numbers, ControlsStepWithinTheirRange) {
    auto control = Control<NumberControlWithText>(1, 10, 4);
    control->ShowMaxValue = true;
    // At the minimum the button refuses the press, and a direct OnMinus changes nothing and isn't
    // told.
    EXPECT_FALSE(control->MinusButton->Press());
    control->OnMinus();
    // From 1 in steps of 4: 5, 9, then 13 held to 10.
    for (int i = 0; i < 3; ++i) EXPECT_TRUE(control->AddButton->Press());
    EXPECT_EQ(control->InputValue->text, "10/10");
    EXPECT_FALSE(control->AddButton->Press());
    control->OnAdd();
    EXPECT_TRUE(control->MinusButton->Press());
    // The step starts from the text in the field. "many" is no number and counts as 0, so the next
    // value is 4.
    control->InputValue->text = "many";
    control->OnAdd();
    EXPECT_EQ(heard, "5 9 10 6 4 ");
}

TEST_F(Numbers, ControlsDoNotWrapAround) {
    // With the whole range of int, 10 more than INT32_MAX - 1 would overflow; the value has to
    // stop at the limit. Setting a value by code isn't told, so heard has just the two steps.
    auto control = Control<NumberControlWithText>(INT32_MIN, INT32_MAX, 10);
    control->SetValue(INT32_MAX - 1);
    control->OnAdd();
    control->SetValue(INT32_MIN + 1);
    control->OnMinus();
    EXPECT_EQ(heard, "2147483647 -2147483648 ");
}

TEST_F(Numbers, ControlsTellWhatThePlayerTypes) {
    auto control = Control<NumberControlWithInputField>(1, 50, 1);  // it showed 1 already
    auto type = [](const char* keys) {
        Input::Type(keys);
        World::Frame();
    };
    control->InputValue->Focus();
    // The keys go behind the 1 that is shown, which gives 12 and then 123, told although the
    // maximum is 50. The x makes the text no number, and it falls back to 1; the bar in it is the
    // caret.
    type("2");
    type("3");
    type("x");
    EXPECT_EQ(control->InputValue->txtInput->text, "1|");
    control->SetValue(7);
    control->AddButton->Press();
    EXPECT_EQ(heard, "12 123 1 8 ") << "only the buttons keep to the range";
}

TEST_F(Numbers, CountdownsEndOnceAndGoWithTheirLabel) {
    VTableManager::LoadOneTable("string", "TID_CODE_X_DAYS\t\t\t{0}天\nTID_CODE_SECOND\t\t\t{0}秒\n");
    auto countdown = Instantiate<VCountdownLabel>("Widgets/VCountdownLabel");
    int asked = 0;
    countdown->Init([&] {
        ++asked;
        // Two days of 86400 seconds.
        return 172800;
    });
    EXPECT_EQ(countdown->CountdownLabel->text, "2天");

    // The game's clock stands still and the label is hidden, yet the countdown goes on, as it
    // follows real time.
    Clock::scale = 0;
    countdown->object->SetActive(false);
    countdown->Init([] { return 2 - ToInt(Clock::realTime); }, loose([this] { heard += "end "; }));
    World::Run(1.6);
    EXPECT_EQ(countdown->CountdownLabel->text, "1秒");
    World::Run(3);
    EXPECT_EQ(heard, "end ");
    // The second Init replaced the first function, which was asked once and never again.
    EXPECT_EQ(asked, 1);

    // Init asks at once, which makes it 2. With time still left, the countdown would go on asking
    // if it outlived its label.
    countdown->Init([&] { return ++asked; });
    Destroy(countdown->object);
    World::Run(2);
    EXPECT_EQ(asked, 2);
}

// Between two periods of an event nothing is left for a moment.
TEST_F(Numbers, ACountdownMayGetItsTimeAMomentLate) {
    VTableManager::LoadOneTable("string", "TID_CODE_SECOND\t\t\t{0}秒\n");
    auto countdown = Instantiate<VCountdownLabel>("Widgets/VCountdownLabel");
    int left = 0;
    countdown->Init([&] { return left; }, loose([this] { heard += "over "; }));
    // With nothing left at the start, the end is told straight from Init, but the countdown keeps
    // asking.
    EXPECT_EQ(heard, "over ");
    left = 5;
    World::Run(0.6);
    EXPECT_EQ(countdown->CountdownLabel->text, "5秒");
    // Running out anew is told once more, and the seconds spent at zero don't repeat it.
    left = 0;
    World::Run(3);
    EXPECT_EQ(heard, "over over ");
}
