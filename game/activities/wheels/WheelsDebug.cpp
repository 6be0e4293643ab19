#include "engine/data/Json.h"
#include "game/activities/wheels/VGiftWheelData.h"
#include "game/activities/wheels/VGiftWheelHelper.h"
#include "game/activities/wheels/VMainGiftLuckyWheelDialog.h"
#include "game/debug/DebugCommands.h"
#include "game/playerdata/VUserData.h"
#include "game/ui/VUIManager.h"

// ---- a wheel that no save holds ----
static VWheelData wheelWithAFurniture() {
    constexpr int wheelId = 1, furniture = 321303;
    VWheelData wheel(VUserData::Current(), wheelId);
    wheel.SetMainReward(furniture, 1);
    return wheel;
}

static VWheelData wheelWithManySpins() {
    constexpr int wheelId = 7, spins = 1100;
    VWheelData wheel(VUserData::Current(), wheelId);
    wheel.SetLeftFreeTimes(spins);
    return wheel;
}

static const DebugCommands testWheelCommands(220, [](VCommonDebugDialog& dialog) {
    auto& wheel = dialog.Keep(Shared<VWheelData>());
    dialog.AddButton("重置Debug轮盘", [&] { wheel = Shared<VWheelData>::Make(wheelWithAFurniture()); },
                     ItemGroup::None);
    dialog.AddButton("Debug轮盘", [&] {
        if (!wheel) wheel = Shared<VWheelData>::Make(wheelWithManySpins());
        VUIManager::PushDialog<VMainGiftLuckyWheelDialog>("Main_Gift_Wheel_Dialog")->Init([wheel] {
            return Ptr<VWheelData>(wheel.get());
        }, VGiftWheelOpenScene::FromDefault);
    }, ItemGroup::None);
});

// ---- the player's own ----
static void beginGiftWheelAgain() {
    VGiftWheelData& gift = VGiftWheelHelper::GiftWheelData();
    auto row = gift.WheelData().WheelCfg();
    if (!row) return Log::Info("the gift wheel has never been open");
    gift.Open(gift.EventUniqueId(), gift.TableId(), row->Id);
    VUserData::Current()->NotifyWheelDataChange(row->Id);
}

static void addSpins(int count) {
    VWheelData& wheel = VGiftWheelHelper::GiftWheelData().WheelData();
    wheel.SetLeftFreeTimes(std::max(0, wheel.LeftFreeTimes() + count));
}

static const DebugCommands giftWheelCommands(243, [](VCommonDebugDialog& dialog) {
    int& count = dialog.Keep(0);
    dialog.AddButton("节日轮盘Data", [] { Log::Info(PrintJson(ToJson(VGiftWheelHelper::GiftWheelData()))); },
                     ItemGroup::None);
    dialog.AddButton("重置节日轮盘", &beginGiftWheelAgain, ItemGroup::None);
    dialog.AddInputField("加节日轮盘", Typed(count), ItemGroup::None, {.placeholder = "轮盘次数"});
    dialog.AddButton("加节日轮盘", [&count] { addSpins(count); }, ItemGroup::None);
});
