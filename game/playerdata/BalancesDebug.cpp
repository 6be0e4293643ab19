#include "game/debug/DebugCommands.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/ItemKind.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"

static void grantForTest(VItemType kind, int count) {
    Send(GameEvents::UserAddItemWithAnim::Create(kind, count, "tool"));
}

static void grantForTest(int itemId, int count) {
    Send(GameEvents::UserAddItemWithAnim::Create(itemId, count, "tool"));
}

static EnergyData& playersEnergy() { return *VUserData::Current()->energyData; }

static const DebugCommands energyCommands(9, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("加能量", [] { grantForTest(VItemType::ENERGY, 1); }, ItemGroup::Default);
    dialog.AddButton("减能量", [] { playersEnergy().DecreaseEnergy(1); }, ItemGroup::Default);
});

static const DebugCommands currencyCommands(12, [](VCommonDebugDialog& dialog) {
    constexpr auto money = ItemGroup::Default;
    const auto alsoInLevels = ItemGroup::Default | ItemGroup::M3;
    dialog.AddButton("加金币", [] { grantForTest(VItemType::COIN, 100000); }, money);
    dialog.AddButton("减金币", [] { grantForTest(VItemType::COIN, -100000); }, money);
    dialog.AddButton("加钻石", [] { grantForTest(VItemType::GEM, 10000); }, alsoInLevels);
    dialog.AddButton("减钻石", [] { grantForTest(VItemType::GEM, -10000); }, alsoInLevels);
    dialog.AddButton("加Ticket", [] { grantForTest(VItemType::TICKET, 10000); }, ItemGroup::None);
    dialog.AddButton("减Ticket", [] { grantForTest(VItemType::TICKET, -10000); }, ItemGroup::None);
});

// The gems go down by the number of coins too: who has more of them keeps the rest, as testers know this button.
static void emptyPurse() {
    VUserData& player = *VUserData::Current();
    const int coins = player.GetCoins();
    player.ModifyCoins(-coins, true);
    player.ModifyGems(-coins, true);
}

static const DebugCommands purseCommands(21, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("金币钻石清0", &emptyPurse, ItemGroup::None);
});

static const DebugCommands refillCommands(32, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("体力全满道具+1", [] { VUserData::Current()->m3UserData->AddBoosterCount("fill_energy", 1); },
                     ItemGroup::None);
});

// Of unlimited energy a negative grant takes nothing.
static void takeForTest(int itemId, int count) {
    if (itemId == ItemKind::Of(VItemType::UNLIMITED_ENERGY).itemId) playersEnergy().DecreaseUnlimitedTimeStamp(count);
    grantForTest(itemId, -count);
}

static const DebugCommands itemCommands(73, [](VCommonDebugDialog& dialog) {
    const auto group = ItemGroup::Default | ItemGroup::M3;
    int &count = dialog.Keep(0), &itemId = dialog.Keep(1);
    dialog.AddInputField("减少item", Typed(count), group, {.placeholder = "itemCount", .type = InputType::Integer});
    dialog.AddInputField("添加item", Typed(itemId), group, {.placeholder = "itemId", .type = InputType::Integer});
    dialog.AddButton("添加item", [&] {
        if (count != 0) grantForTest(itemId, count);
    }, group);
    dialog.AddButton("减少item", [&] {
        if (count != 0) takeForTest(itemId, count);
    }, group);
});

static void moveUnlimitedEnergy(int seconds) {
    if (seconds >= 1)
        playersEnergy().IncreaseUnlimitedTimeStamp(seconds);
    else
        playersEnergy().DecreaseUnlimitedTimeStamp(-seconds);
}

static const DebugCommands unlimitedEnergyCommands(93, [](VCommonDebugDialog& dialog) {
    int& seconds = dialog.Keep(0);
    const DebugInput input{.placeholder = "UnlimitedTime", .type = InputType::Integer};
    dialog.AddInputField("调整无限体力时间", Typed(seconds), ItemGroup::None, input);
    dialog.AddButton("调整无限体力时间", [&] { moveUnlimitedEnergy(seconds); }, ItemGroup::None);
});
