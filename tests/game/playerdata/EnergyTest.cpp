#include "game/playerdata/EnergyData.h"

#include "game/playerdata/VEnergyTimeFormatUtils.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/runtime/Clocks.h"
#include "tests/game/playerdata/Player.h"

namespace {
struct Energy : Player {
    EnergyData* energy;
    StableTime start = StableTime::Now();
    int told = 0;
    Energy() {
        Fill(VTableManager::GetGameConfig(), {{{"ID_ID", "1"},
                                               {"ID_MAX_ENERGY", "5"},
                                               {"ID_MAX_ENERGY_MEMBERSHIP", "8"},
                                               {"ID_PER_ENERGY_RECOVER_CD", "1800"}}});
        user = Own<VUserData>::Make();
        user->BecomeCurrent();
        energy = &*user->energyData;
        user->EnergyChangedEvent += loose([this] { ++told; });
    }
};
}  // namespace

TEST_F(Energy, ComesBackOneByOne) {
    Add<VUserDataLogic>();
    EXPECT_EQ(energy->curValue(), 5);
    EXPECT_EQ(energy->cdStart().Number(), -1);
    energy->DecreaseEnergy(1);
    EXPECT_EQ(energy->cdStart(), start);
    Clock::upTime += 200;
    energy->DecreaseEnergy(1);
    EXPECT_EQ(energy->cdStart(), start);
    Clock::upTime += 1700;
    World::Run(0.2);
    EXPECT_EQ(energy->curValue(), 4);
    EXPECT_EQ(energy->cdStart(), start + 1800);  // the 100 seconds count for the next one
    Clock::upTime += 9000;
    World::Run(0.2);
    EXPECT_EQ(energy->curValue(), 5);
    EXPECT_EQ(energy->cdStart(), start + 3600);
}

TEST_F(Energy, GiftsGoBeyondTheLimit) {
    energy->IncreaseEnergy(2, false);
    energy->IncreaseEnergy(3, true);
    EXPECT_EQ(energy->curValue(), 7);
    EXPECT_EQ(told, 2);
    energy->DecreaseEnergy(8);
    EXPECT_EQ(energy->curValue(), 7);
    EXPECT_EQ(told, 2);
}

TEST_F(Energy, ALevelsCostShowsWhenItIsOver) {
    energy->TempDecreaseEnergy(1);
    EXPECT_TRUE(energy->hasFullEnergy());
    energy->IncreaseEnergy(3, true);
    energy->ClearTempEnergy();
    EXPECT_EQ(energy->curValue(), 4);
    EXPECT_EQ(ToJson(*energy), (Json{{"curValue", 4}, {"cdStart", start.Number()}, {"unlimitedTimeStamp", 0}}));
}

TEST_F(Energy, TellsWhenThereWillBeSome) {
    EXPECT_TRUE(energy->hasFullEnergyInFuture(-5));
    EXPECT_FALSE(energy->energyFullDateTime());
    energy->DecreaseEnergy(5);
    EXPECT_FALSE(energy->hasNonEmptyEnergyInFuture(1799) || energy->hasFullEnergyInFuture(8999));
    EXPECT_TRUE(energy->hasNonEmptyEnergyInFuture(1800) && energy->hasFullEnergyInFuture(9000));
    EXPECT_EQ(*energy->energyFullDateTime() - LocalDate::Of(start), 9000);
    int stored = energy->curValue();
    energy->FromJson(nullptr);
    EXPECT_EQ(energy->curValue(), stored);
    energy->FromJson({{"cdStart", (start + 500).Number()}});
    energy->FixEnergyCd();
    EXPECT_EQ(energy->cdStart(), start);
    EXPECT_EQ(energy->curValue(), 0);
}

TEST_F(Energy, CountsDownOnLabels) {
    auto label = Add<Text>();
    struct {
        int seconds;
        const char* text;
    } cases[] = {
        {0, "00 : 00 : 00"},
        {45, "00 : 00 : 45"},
        {359999 - 45, "99 : 59 : 59"},
        {1, "100 : 00"},
    };
    for (auto& c : cases) {  // each adds to the ones before
        energy->IncreaseUnlimitedTimeStamp(c.seconds);
        VEnergyTimeFormatUtils::UpdateUnlimitedRemainTime(label);
        EXPECT_EQ(label->text, c.text);
    }
    Clock::upTime += 400000;
    EXPECT_FALSE(energy->hasUnlimitedEnergy());
    energy->IncreaseUnlimitedTimeStamp(60);
    EXPECT_EQ(energy->unlimitedEnergyRemainingTime(), 60);
    energy->DecreaseEnergy(1);
    VEnergyTimeFormatUtils::UpdateHeartCdTime(label);
    EXPECT_EQ(label->text, "30 : 00");
}
