// What the tables promise a newcomer who never pays: furniture all along the way, energy for his first hour, and one
// new feature at a time.
#include <map>
#include <random>

#include "game/home/records/VOwnedHousesData.h"
#include "game/match3/game/M3LevelTableEntryExtension.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTableStoryMail.h"
#include "tests/game/playerdata/LivePlayer.h"

namespace {
constexpr int coin = 1, unlimitedEnergy = 5;  // ids of items

struct FirstHours : LivePlayer {
    static int InChest(int chestId, int itemId) {
        auto chest = VTableManager::GetChestByID(chestId);
        int count = 0;
        for (size_t slot = 0; chest && slot < chest->ItemId.size(); ++slot)
            if (chest->ItemId[slot] == itemId) count += chest->Num[slot];
        return count;
    }
    static int InLetters(int level, int itemId) {
        int count = 0;
        for (auto letter : VTableManager::GetStoryMail().entries)
            if (letter->Level == level && letter->RewardItem == itemId) count += letter->RewardItemNum;
        return count;
    }
    // Without what is left of the moves, quests and gifts: those are his to save.
    static int PaidFor(const VTableM3Level::Entry& level) {
        return level.RewardBasicCoin * VMatch3::M3LevelTableEntryExtension::GetLevelCoinMult(level);
    }
};

struct Spender {  // buys whatever waits for him as soon as he can
    explicit Spender(VUserData& player) : houses(*player.ownedHouses) {}

    int Buy() {
        int bought = 0;
        for (auto room = houses.currentRoom();; room = houses.currentRoom()) {
            auto group = First(room->iconShowingFurnitureGroups());
            if (group && group->entry()->PriceNum <= coins) {
                coins -= group->entry()->PriceNum;
                group->decorate();
                group->decorateWith(1, false);
                coins += ChestAfter(*room);
                ++bought;
            } else if (group || !houses.setCurrentRoom(VTableManager::GetRoomByID(room->entry()->NextRoom))) {
                return bought;
            }
        }
    }
    static int ChestAfter(const VRoomData& room) {
        auto row = room.entry();
        for (size_t i = 0; i < row->ProgressNum.size(); ++i) {
            const bool isLast = row->ProgressNum[i] == "_comp" && room.decorated();
            if (isLast || row->ProgressNum[i] == std::to_string(room.FurnitureOwnedCount()))
                return FirstHours::InChest(row->ProgressChest[i], coin);
        }
        return 0;
    }

    VOwnedHousesData& houses;
    int coins = VGameRuntime::GameConfig()->InitCoin;
};
}  // namespace

// Who takes gifts and finishes quests has about twice as much: tests/journeys/EconomyTest.cpp.
TEST_F(FirstHours, WhatLevelsPayBringsFurnitureAllTheWay) {
    const int last = VTableManager::GetM3Level().entries.Count();
    Spender player(*user);
    constexpr int lastRoom = 5;
    int dry = 0, doneAt = 0;
    for (int level = 1; level <= last; ++level) {
        user->SetLevel(level + 1);
        player.houses.currentRoom()->tryUnlockNextRoom();
        player.coins += PaidFor(*VTableManager::GetM3LevelByID(level)) + InLetters(level + 1, coin);
        dry = player.Buy() > 0 ? 0 : dry + 1;
        const bool isDone = player.houses.currentRoom()->id() == lastRoom && player.houses.currentRoom()->decorated();
        if (isDone && doneAt == 0) doneAt = level;
        const int mostDry = player.houses.currentRoom()->id() <= 2 ? 1 : 2;
        EXPECT_TRUE(dry <= mostDry || isDone) << "nothing new after level " << level << ", with " << player.coins
                                              << " coins in room " << player.houses.currentRoom()->id();
    }
    EXPECT_TRUE(doneAt == 0 || doneAt > last - 4) << "nothing is left to furnish from level " << doneAt << " on";
}

TEST_F(FirstHours, HardlyAnybodyWaitsForEnergy) {
    constexpr int players = 2000, attemptSeconds = 150, hour = 3600;
    constexpr int firstRoomDoneAt = 9;  // with what levels pay
    auto config = VGameRuntime::GameConfig();
    const int finishedRoom = InChest(VTableManager::GetRoomByID(1)->ProgressChest.back(), unlimitedEnergy);
    int waiting = 0;
    for (unsigned seed = 0; seed < players; ++seed) {
        std::mt19937 random(seed);
        int energy = config->MaxEnergy, level = 1, freeUntil = 0, nextEnergy = 0;
        for (int now = 0; now < hour; now += attemptSeconds) {
            for (; energy < config->MaxEnergy && now >= nextEnergy; nextEnergy += config->PerEnergyRecoverCd) ++energy;
            const bool isFree = now < freeUntil;
            if (!isFree && energy < config->EnterM3Energy) {
                ++waiting;
                break;
            }
            if (!isFree && energy == config->MaxEnergy) nextEnergy = now + config->PerEnergyRecoverCd;
            if (!isFree) energy -= config->EnterM3Energy;
            const bool isHard = VTableManager::GetM3LevelByID(level)->HardLevel > 0;
            const unsigned chance = level <= 5    ? 97
                                    : level <= 20 ? 85
                                    : isHard      ? 40
                                                  : 70;  // to win, in percent: what levels are tuned for
            if (random() % 100 >= chance) continue;
            if (!isFree) energy += config->SuccessM3Energy;
            ++level;
            const int gift = InLetters(level, unlimitedEnergy) + (level == firstRoomDoneAt ? finishedRoom : 0);
            if (gift > 0) freeUntil = std::max(freeUntil, now + attemptSeconds) + gift;
        }
    }
    EXPECT_LE(waiting, players / 100);
}

TEST_F(FirstHours, FeaturesOpenOneAtATime) {
    constexpr int first = 3, last = 60, never = 9999;
    constexpr int levelsToBreathe = 9;  // on which nothing opens
    std::map<int, std::string> opened;
    auto open = [&](int level, const std::string& what) {
        if (level == never) return;
        EXPECT_TRUE(level >= first && level <= last) << what << " opens at " << level;
        auto [before, isFree] = opened.emplace(level, what);
        EXPECT_TRUE(isFree || before->second == what) << what << " and " << before->second << " open at " << level;
    };
    for (auto booster : VTableManager::GetBooster().entries)
        if (booster->UnlockLevel > 1) open(booster->UnlockLevel, booster->Id);
    for (auto feature : VTableManager::GetNewFeature().entries) open(feature->UnlockLevel, feature->Id);
    for (auto event : VTableManager::GetEvent().entries) {
        const std::string& tag = event->EventParam[0];
        open(event->Level, tag == "battle_pass_double_points" ? "battle_pass" : tag);
    }
    auto config = VGameRuntime::GameConfig();
    open(config->BeginnerPackOpenLevel, "the beginner's pack");
    open(config->M3EnergyOpenLevel, "the energy bar of levels");
    open(config->ShowAdLevel, "adverts");
    EXPECT_LE(opened.size(), static_cast<size_t>(last - first + 1 - levelsToBreathe));
    List<std::string> free;
    for (int level = first; level <= last; ++level)
        if (!opened.contains(level)) free.push_back(std::to_string(level));
    if (HasFailure()) ADD_FAILURE() << "nothing opens yet at " << Join(free, ", ");
}
