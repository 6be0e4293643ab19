/*
 * Adds tools for the cake event to the debug dialog: running, showing and reweighting the pool,
 * handing out cakes, and dumping the event's data. Two static objects register them, each with a
 * function that fills the dialog it is given. Typed numbers live in the dialog, and the buttons
 * read them when they are pressed.
 */
#include "game/activities/bakecake/VBakeCakeHelper.h"
#include "game/activities/bakecake/VBakeCakePoolHelper.h"
#include "game/debug/DebugCommands.h"

using Helper = VBakeCakeHelper;
using Pool = VBakeCakePoolHelper;

static void runPool(int times) {
    std::string text = Format("<BakeCake> Run {0} Times!", times);
    // Without a current event nothing is picked and just the headline is logged. The same holds
    // for the -1 that stands there before a number is typed; the pool is then not refilled either.
    const int runs = Helper::CurrentEventCfg() ? times : 0;
    for (int i = 0; i < runs; ++i) text += "\n" + Pool::DumpPick();
    Log::Info(text);
    if (runs > 0) Pool::FillAnew();  // or no level would bake a cake from now on
}

static void tell(const std::string& key, const std::string& text) {
    Send(GameEvents::DebugSetValue::Create(key, text));
}

static const DebugCommands cakePoolCommands(335, [](VCommonDebugDialog& dialog) {
    constexpr auto events = ItemGroup::Group6;
    const TypedNumber orZero{.empty = Unread::Fails, .otherwise = 0};
    // Keep gives a reference to a number held by the dialog, so the button below may capture it by
    // reference although this function has long returned. A plain local int would be gone by then.
    int& times = dialog.Keep(-1);
    dialog.AddInputField("随机池运行次数", Typed(times, orZero), events,
                         {.placeholder = "运行次数", .type = InputType::Integer});
    dialog.AddButton("运行随机池", [&times] { runPool(times); }, events);
    dialog.AddButton("打印随机池", [] { tell("cake pool", Pool::DumpPool()); }, events);

    int &cake = dialog.Keep(-1), &count = dialog.Keep(-1);
    dialog.AddInputField("发放蛋糕ID", Typed(cake, orZero), events,
                         {.placeholder = "蛋糕ID", .type = InputType::Integer});
    dialog.AddInputField("发放蛋糕数量", Typed(count, orZero), events,
                         {.placeholder = "蛋糕数量", .type = InputType::Integer});
    // Cake and count are read at the click, so the two fields can be filled in any order.
    dialog.AddButton("发放蛋糕", [&cake, &count] { Send(BakeCakeEvents::DebugSendCake::Create(cake, count)); }, events);

    int &weighed = dialog.Keep(-1), &weight = dialog.Keep(-1);
    dialog.AddInputField("权重蛋糕ID", Typed(weighed, orZero), events,
                         {.placeholder = "蛋糕ID", .type = InputType::Integer});
    dialog.AddInputField("蛋糕权重", Typed(weight, orZero), events,
                         {.placeholder = "蛋糕权重", .type = InputType::Integer});
    dialog.AddButton("更改蛋糕权重", [&weighed, &weight] { Pool::DebugSetCakeWeight(weighed, weight); }, events);
});

static void bakeOne() {
    // 0 means that the pool gave no cake, and then nothing is sent.
    if (const int cake = Pool::PickCake()) Send(BakeCakeEvents::CollectCake::Create(cake, ""));
}

static const DebugCommands cakeCommands(351, [](VCommonDebugDialog& dialog) {
    constexpr auto events = ItemGroup::Group5;
    dialog.AddButton("[蛋糕]获得一个蛋糕", &bakeOne, events);
    dialog.AddButton("[蛋糕]Dump BakeData", [] { tell("bakeData:", Helper::DumpBakeData()); }, events);
    dialog.AddButton("[蛋糕]Dump CakeInfo", [] { tell("bakeData:", Helper::DumpBakeCake()); }, events);
});
