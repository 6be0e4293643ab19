#include "game/festival/VUserFestivalCurrencyLabel.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/FlyingReward.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/ui/counters/CurrencyLabels.h"
#include "game/ui/counters/VUnlimitedEnergyComp.h"
#include "game/ui/counters/VUserEnergyComp.h"
#include "game/ui/counters/VUserLevelLabel.h"
#include "game/ui/counters/VUserNameLabel.h"
#include "game/ui/rewards/VCommonGetRewardDialog.h"
#include "game/ui/rewards/VCommonGetRewardFullDialog.h"
#include "game/ui/widgets/ILabelUpdateAnim.h"
#include "tests/game/ui/Prompts.h"

using enum VItemType;

// With a real player behind them.
struct Counters : Prompts {
    Counters() {
        user = Own<VUserData>::Make();
        user->BecomeCurrent();
        Add<VUserDataLogic>();
        Grant(COIN, 1000 - Balance(COIN));
        Grant(GEM, 200 - Balance(GEM));
        World::Frame();
        hearts = energy->Get<VUserEnergyComp>();
    }
    static void Grant(VItemType type, int count) { Send(GameEvents::UserAddItem::Create(type, count, "test")); }
    static void Spend(VItemType type, int count) {
        Send(GameEvents::UserCheckAndCostItem::Create(type, count, [](bool) {}));
    }
    static int Balance(VItemType type) {
        int64_t balance = 0;
        Send(GameEvents::GetCurrencyCount::Create(type, loose([&](int64_t count) { balance = count; })));
        return static_cast<int>(balance);
    }
    static int Shown(const Ref<SceneObject>& counter) { return ParseInt(counter->FindBelow<Text>("label")->text); }
    std::string Hearts() const {  // all that the energy counter shows
        std::string all;
        for (auto& part : energy->Children()) {
            Ref<Text> text = part->Get<Text>();
            if (part->Active() && part->name != "flyTarget") all += (text ? text->text : part->name) + ", ";
        }
        return all;
    }
    Own<VUserData> user;
    Ref<VUserEnergyComp> hearts;
};

TEST_F(Counters, HoldWhileARewardFliesAndCountUpWhenItHasLanded) {
    Send(GameEvents::UserAddItemWithAnim::Create(1, 500, "test", {100, -150}, "", 0, Note("finish")));
    EXPECT_EQ(Balance(COIN), 1500);
    World::Run(1.35);  // it sets out after a tenth of a second
    ASSERT_EQ(Flying().size(), 1u);
    EXPECT_EQ(Flying()[0]->object->WorldPosition(), coins->Find("icon")->WorldPosition());
    EXPECT_EQ(Shown(coins), 1000);
    EXPECT_EQ(Heard(), "ui_coin ui_coin_fly ui_coin ");
    World::Run(0.15);
    EXPECT_EQ(Heard(), "finish ");
    EXPECT_GT(Shown(coins), 1000);
    EXPECT_LT(Shown(coins), 1500);
    World::Run(0.2);
    EXPECT_EQ(Shown(coins), 1500);
    EXPECT_EQ(Shown(gems), 200);
}

TEST_F(Counters, ThatAppearWhileARewardFliesBeginWithoutIt) {
    auto reward = FlyingReward::Grant(COIN, 500, "test");
    auto late = Widget("Coin_Counter", {});
    World::Run(1);
    EXPECT_EQ(Shown(late), 1000);
    reward.Release();
    World::Run(0.3);
    EXPECT_EQ(Shown(late), 1500);
    EXPECT_EQ(Shown(coins), 1500);
}

TEST_F(Counters, FollowTheirBalanceAtOnceWhenNothingFlies) {
    int before = Shown(tickets);
    Grant(GEM, 7);
    Grant(TICKET, 2);
    EXPECT_EQ(Shown(gems), 207);
    EXPECT_EQ(Shown(tickets), before + 2);
}

TEST_F(Counters, LeaveOutOnlyWhatStillFlies) {
    const auto some = FlyingReward::Grant(COIN, 500, "test"), more = FlyingReward::Grant(COIN, 50, "test");
    EXPECT_EQ(Shown(coins), 1000);
    Grant(COIN, 3);
    EXPECT_EQ(Shown(coins), 1003) << "this one does not fly";
    Spend(COIN, 200);
    EXPECT_EQ(Shown(coins), 803);
    some.Release();
    World::Run(0.3);
    EXPECT_EQ(Shown(coins), 1303);
    more.Release();
    World::Run(0.3);
    EXPECT_EQ(Shown(coins), 1353);
}

TEST_F(Counters, TakeInWhatHePaysWith) {
    const auto kept = FlyingReward::Grant(GEM, 50, "test");  // as a page does that is still open
    Spend(GEM, 220);
    EXPECT_EQ(Shown(gems), 30);
    kept.Release();
    World::Run(0.3);
    EXPECT_EQ(Shown(gems), 30);
}

TEST_F(Counters, LeaveOutNothingOfAnotherPlayer) {
    const auto reward = FlyingReward::Grant(GEM, 50, "test");
    EndsWithPlayer::BeginAnew();
    Grant(GEM, 1);
    EXPECT_EQ(Shown(gems), 251);
}

TEST_F(Counters, OfAFestivalLeaveOutOnlyItsOwnCurrency) {
    constexpr int snowflakes = 2801, shells = 2802;
    const auto shown = Add<Text>();
    shown->object->Add<VUserFestivalCurrencyLabel>()->currencyType = "winter_joy";
    Send(GameEvents::UserAddItem::Create(snowflakes, 30, "test"));
    World::Frame();
    const auto flying = FlyingReward::Grant(snowflakes, 5, "test"), other = FlyingReward::Grant(shells, 7, "test");
    EXPECT_EQ(shown->text, "30");
}

TEST_F(Counters, KeepAnAnimationForTheNextChange) {
    Send(GameEvents::UserResSyncAnim::Create<LabelUpdateAnimCommon>(COIN, true));
    Grant(COIN, 100);
    EXPECT_EQ(Shown(coins), 1000);
    World::Run(0.3);
    EXPECT_EQ(Shown(coins), 1100);
    Grant(COIN, 100);
    EXPECT_EQ(Shown(coins), 1200);
}

TEST_F(Counters, EndOnTheBalanceWhateverInterruptsTheirCounting) {
    auto second = Widget("Coin_Counter", {});
    World::Frame();
    auto countUp = [](int count) {
        Send(GameEvents::UserResSyncAnim::Create<LabelUpdateAnimCommon>(COIN, false));  // one for both counters
        Grant(COIN, count);
    };
    countUp(100);
    World::Run(0.3);
    EXPECT_EQ(Shown(coins), 1100);
    EXPECT_EQ(Shown(second), 1100);

    countUp(100);
    World::Run(0.1);
    Grant(COIN, 5);
    World::Run(0.3);
    EXPECT_EQ(Shown(coins), 1205);
    EXPECT_EQ(Shown(second), 1205);
}

TEST_F(Counters, StartFromTheValueThatTheirDialogGives) {
    auto counter = Widget("Coin_Counter", {});
    counter->GetBelow<VUserCoinLabel>()[0]->SetInitValue(400);
    World::Run(1);
    EXPECT_EQ(Shown(counter), 400);
    Send(GameEvents::UserResSyncAnim::Create<LableUpdateAnimNone>(COIN, true));
    EXPECT_EQ(Shown(counter), 1000);
}

TEST_F(Counters, EnergyShowsEachOfItsStates) {
    EXPECT_EQ(Hearts(), "limitedHeartGo, 5, imgFull, ");
    Shot("energy_full");
    Grant(ENERGY, 7);
    EXPECT_EQ(Hearts(), "fullEnergyBar, limitedHeartGo, 12, imgFull, ");
    Shot("energy_over");

    for (int level = 0; level < 9; ++level) user->energyData->DecreaseEnergy(1);
    Send(GameEvents::UserResNotify::Create(ENERGY));
    const std::string countdown = hearts->cdValue->text;
    EXPECT_EQ(Hearts(), "limitedHeartGo, 3, " + countdown + ", plus, ");
    EXPECT_EQ(hearts->cdValue->fontSize, 28);
    World::Frame();
    Shot("energy_waiting");
    energy->SetActive(false);
    energy->SetActive(true);
    World::Run(2);
    EXPECT_LT(hearts->cdValue->text, countdown);

    Send(GameEvents::ShowOrHideImportantElementsMask::Create(true, false));
    EXPECT_TRUE(hearts->plus->Active());
    Send(GameEvents::ShowOrHideImportantElementsMask::Create(true));
    EXPECT_FALSE(hearts->plus->Active());

    Grant(UNLIMITED_ENERGY, 3600);
    EXPECT_EQ(Hearts(), "unlimitedHeartGo, 01 : 00 : 00, ");
    EXPECT_EQ(hearts->cdValue->fontSize, 22);
    Shot("energy_unlimited");
    ExpectUsable(home);
}

TEST_F(Counters, EnergyStandsStillUntilItsRewardHasLanded) {
    user->energyData->DecreaseEnergy(3);
    Send(GameEvents::UserResNotify::Create(ENERGY));
    for (auto [type, count, after] : {std::tuple{ENERGY, 3, "limitedHeartGo, 5, imgFull, "},
                                      {UNLIMITED_ENERGY, 7200, "unlimitedHeartGo, 01 : 59 : 5"}}) {
        const std::string before = Hearts();
        FlyingReward::Grant(type, count, "test").Fly({});
        World::Run(1.25);
        EXPECT_EQ(Hearts(), before);
        World::Run(0.1);
        EXPECT_TRUE(Hearts().starts_with(after)) << Hearts();
    }
}

TEST_F(Counters, EnergyOpensItsDialog) {
    Hear<GameEvents::ShowEnergyDialog>("dialog");
    Hear<GameEvents::CheckMainDialogMenu>("menu");
    Tap(energy->WorldPosition());
    EXPECT_EQ(Heard(), "dialog menu ");
}

TEST_F(Counters, LevelNameAndFreePlayAreFollowedToo) {
    auto level = Add<Text>(), named = Add<Text>(), name = Add<Text>();
    level->object->Add<VUserLevelLabel>();
    named->object->Add<VUserLevelLabel>()->usedTid = "TID_CODE_LEVEL";
    name->object->Add<VUserNameLabel>();
    auto price = Add<VUnlimitedEnergyComp>();
    price->target = SceneObject::Make("price");
    World::Frame();
    EXPECT_EQ(level->text, "1");
    EXPECT_TRUE(price->target->Active());

    Send(UserDataProps::Level::Create(12));
    Send(UserDataProps::Name::Create("小狐"));
    Grant(UNLIMITED_ENERGY, 60);
    EXPECT_EQ(named->text, "第12关");
    EXPECT_EQ(name->text, "小狐");
    EXPECT_FALSE(price->target->Active());
    Send<GameEvents::UserDataLoaded>();
    EXPECT_EQ(level->text, "1");
}

// ---- the dialogs that rewards fly from ----
struct RewardDialogs : Counters {
    static VChestRewardItem Reward(int id, int count) {
        return {.ItemEntry = VTableManager::GetItemByID(id), .Count = count};
    }
};

TEST_F(RewardDialogs, OneItemFliesAndReleasesTheCounterThatItsGiverHeld) {
    EXPECT_FALSE(VCommonGetRewardDialog::Show(PET, 1, true));
    const auto reward = FlyingReward::Grant(GEM, 50, "test");
    auto d = VCommonGetRewardDialog::Show(GEM, 50, true, Note("collected"));
    d->messageLabel->text = "感谢邀请好友，请收下奖励";
    World::Run(0.5);
    Shot("reward_one");
    EXPECT_TRUE(IsShown("x50"));
    EXPECT_EQ(d->itemIcon->Shown(), "gem");
    Heard();
    EXPECT_TRUE(Press(d->object, "OnButton"));
    EXPECT_TRUE(Heard().starts_with("collected "));
    World::Run(1.2);
    EXPECT_FALSE(d);
    EXPECT_EQ(Shown(gems), 200);
    World::Run(0.5);
    EXPECT_EQ(Shown(gems), 250);
    EXPECT_EQ(Balance(GEM), 250);
}

TEST_F(RewardDialogs, ManyAreMergedGrantedAtOnceAndFlyFromTheirCells) {
    auto d = VUIManager::PushDialog<VCommonGetRewardFullDialog>("Common_Get_Reward_Full_Dialog");
    bool done = false;
    d->Init({Reward(1, 100), Reward(2, 5), Reward(1, 50), Reward(3, 2)}, "quiz", loose([&] { done = true; }));
    EXPECT_EQ(Balance(COIN), 1150);
    World::Run(0.5);
    Shot("reward_full");
    ExpectUsable(d);
    std::string cells;
    List<Vector3> places, starts;
    for (auto& cell : d->object->GetBelow<VSimpleRewardItem>()) {
        cells += cell->ImageIcon->sprite + cell->TextNumber->text + " ";
        places.push_back(cell->object->WorldPosition());
    }
    EXPECT_EQ(cells, "coinx150 gemx5 energyx2 ");

    Tap({0, -300});
    while (d) World::Frame();
    for (auto& icon : Flying()) starts.push_back(icon->object->WorldPosition());
    EXPECT_EQ(starts, places);
    World::Run(0.3);
    Shot("fly_appearing");
    World::Run(0.35);
    EXPECT_FALSE(done);
    World::Run(0.4);
    Shot("fly_flying");
    EXPECT_TRUE(done);
    World::Run(0.23);
    EXPECT_EQ(Shown(coins) + Shown(gems), 1200);
    World::Run(0.08);
    Shot("fly_landed");
    EXPECT_EQ(hearts->energyCurValue->text, "7");
    World::Run(0.3);
    EXPECT_EQ(Shown(coins), 1150);
    EXPECT_EQ(Shown(gems), 205);
}

// Whatever is paid, spent, kept back and flown over each other, in the end each counter tells what the player has.
TEST_F(Counters, TellTheBalanceInTheEnd) {
    List<FlyingReward> kept;
    Ref<VGameDialogBase> shop;
    VItemType type{};
    int count = 0;
    const Action steps[] = {
        [&] { Grant(type, count); },
        [&] { Send(GameEvents::UserAddItemWithAnim::Create(type, count, "test")); },
        [&] {
            if (type != ENERGY) Spend(type, count);
        },
        [&] { kept.push_back(FlyingReward::Grant(type, count, "test")); },
        [&] {
            if (!kept.empty()) kept.Take(0).Fly({100, 100});
        },
        [&] {
            if (!kept.empty()) kept.Take(0).Release();
        },
        [&] {
            if (shop) return shop->CloseDialog();
            shop = VUIManager::PushDialog<VGameDialogBase>("Shop");
            for (auto name : {"Coin_Counter", "Gem_Counter", "Energy_Counter"}) Widget(name, {}, shop->object);
        },
        [&] { World::Run(Random::Range(0.f, 1.f)); },
    };
    for (int round = 0; round < 300 && !HasFailure(); ++round) {
        std::string played;
        for (int i = Random::Range(3, 12); i > 0; --i) {
            constexpr VItemType types[] = {COIN, GEM, TICKET, ENERGY};
            type = types[Random::Range(0, static_cast<int>(std::size(types)))];
            count = Random::Range(0, 20);
            const int step = Random::Range(0, static_cast<int>(std::size(steps)));
            played += Format("step {0}, {1} of {2}\n", step, count, NameOf(type));
            steps[step]();
        }
        kept.clear();
        World::Run(4);
        for (const Ref<VUserResLabel>& label : VUIManager::Instance()->object->GetBelow<VUserResLabel>()) {
            const auto energy = label.as<VUserEnergyComp>();
            const Ref<Text> text = energy ? energy->energyCurValue : label->object->Get<Text>();
            const int balance = energy ? user->energyData->curValue() : Balance(label->GetItemType());
            EXPECT_EQ(ParseInt(text->text), balance) << NameOf(label->GetItemType()) << "\n" << played;
        }
    }
}
