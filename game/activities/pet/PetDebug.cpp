#include "game/activities/pet/VPetData.h"
#include "game/activities/pet/VPetHelper.h"
#include "game/debug/DebugCommands.h"
#include "game/playerdata/VUserData.h"

static void claimPet() {
    VUserData::Current()->PetData->HasClaimed = true;
    Send<PetEvents::NotifyChangePetName>();
}

static void openPetRoom() {
    VPetHelper::TryUnlockPetRoom();
    Send<PetEvents::PetStateChange>();
    VPetHelper::GotoPetRoom();
}

static const DebugCommands petCommands(58, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("获取宠物", &claimPet, ItemGroup::Group5);
    dialog.AddButton("打开宠物房间", &openPetRoom, ItemGroup::Group4);
    dialog.AddButton("装修宠物房间", &VPetHelper::DecoPetHouse, ItemGroup::Group4);
    dialog.AddButton("加宠物金币", [] {
        Send(GameEvents::UserAddItemWithAnim::Create(VItemType::PET_COIN, 10000, "tool"));
    }, ItemGroup::Group5);
});

static const DebugCommands claimedPetCommands(293, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("TestGotPet", [] { VUserData::Current()->PetData->HasClaimed = true; }, ItemGroup::None);
});
