#include "game/events/WaitForGameEvent.h"

namespace {
EVENT(Happened) {
    std::string name;
    int count{};
    CREATE(name);
    CREATE(name, count);
};
EVENT(Asked) {
    Callback<bool> callback;
    CREATE(callback);
    UNHEARD(callback(false));
};
EVENT(Coins) {
    int coins{};
    CREATE(coins);
};
struct Ear : VComponentBase {
    std::string heard;
    ON(Happened, e) { heard += e.name + std::to_string(e.count); }
    ON(Coins, e) { heard += "coins" + std::to_string(e.coins); }
};
struct Purse : VLogicBase {
    int coins = 5;
    void registerEvents() override {
        DefineProperty<Coins>([this] { return Coins::Create(coins); });
    }
    void Add(int n) {
        coins += n;
        NotifyProperty<Coins>();
    }
};
struct Waiter : Runner {
    Routine Wait() {
        co_await WaitForGameEvent<Happened>();
        log += "happened ";
        co_await WaitForGameEvent<Happened>([this](Happened& e) { return e.count == wanted; });
        log += "wanted ";
        co_await WaitForGameEvent<Coins>([](Coins& e) { return e.coins >= 5; });
        log += "rich";
    }
    int wanted = 2;
    std::string log;
};
}  // namespace

TEST_F(Game, TheLastRegisteredHearsFirstAndAFailureStopsNobody) {
    std::string log;
    auto events = Add<VGameEventComponent>();
    auto first = events->Listen<Happened>([&](Happened&) { log += "a"; });
    events->Listen<Happened>([&](Happened& e) {
        log += "b";
        e.name = "answer";
        events->RemoveListener(first);
        events->Listen<Happened>([&](Happened&) { log += "new"; });
    });
    events->Listen<Happened>([&](Happened& e) {
        log += "c" + e.name;
        throw Error("no");
    });
    auto e = Happened::Create("x");
    Send(e);
    EXPECT_EQ(log, "cxb");
    EXPECT_EQ(e->name, "answer");
    EXPECT_TRUE(Logged("Exception in listener: Happened: no"));
    log.clear();
    Destroy(events->object);
    Send(Happened::Create("y"));
    EXPECT_EQ(log, "");
}

TEST_F(Game, WhatACallbackHoldsEndsWithItsEvent) {
    auto held = std::make_shared<int>();
    Send(GameEvents::UserCheckAndCostItem::Create(VItemType::COIN, 1, loose([held](bool) {})));
    EXPECT_EQ(held.use_count(), 1);
}

TEST_F(Game, WhatAListenerHoldsEndsWithItsOwner) {
    auto held = std::make_shared<int>();
    auto owner = Add<Ear>();
    VEventManager::Instance()->Listen<Happened>([held](Happened&) {})->EndsWith(owner);
    Destroy(owner->object);
    Send(Happened::Create("x"));
    EXPECT_EQ(held.use_count(), 1);
}

TEST_F(Game, WhatAListenerHoldsMaySendTheSameEventAsItEnds) {
    auto owner = Add<Ear>();
    auto last = Add<Ear>();
    VEventManager::Instance()->Listen<Happened>([](Happened&) {})->EndsWith(owner);
    VEventManager::Instance()
        ->Listen<Happened>([told = Hold([] { Send(Happened::Create("end")); })](Happened&) {})
        ->EndsWith(owner);
    auto ear = Add<Ear>();
    Destroy(owner->object);
    Send(Happened::Create("x"));
    EXPECT_EQ(ear->heard, "x0end0");
    EXPECT_EQ(last->heard, "x0end0");
}

TEST_F(Game, MarksHearWhileTheirComponentLives) {
    auto ear = Add<Ear>();
    Send(Happened::Create("x", 2));
    Send(Happened::Create("y"));  // pooled: the count is still there
    EXPECT_EQ(ear->heard, "x2y2");
    Ear* memory = ear.get();
    Destroy(ear->object);
    Send(Happened::Create("z", 1));
    EXPECT_EQ(memory->heard, "x2y2");
}

TEST_F(Game, QuestionsAnswerThemselvesWhenNobodyDoes) {
    std::string answers;
    auto note = [&](bool yes) { answers += yes ? "yes" : "no"; };
    Send(Asked::Create(loose(note)));
    EXPECT_EQ(answers, "no");
    Add<VGameEventComponent>()->Listen<Asked>([](Asked& e) { e.callback(true); });
    Send(Asked::Create(loose(note)));
    EXPECT_EQ(answers, "noyes");
}

TEST_F(Game, PropertiesGiveTheirValueToNewcomers) {
    auto early = Add<Ear>();
    auto purse = Add<Purse>();
    EXPECT_EQ(early->heard, "coins5");  // defining it tells those that wait
    auto late = Add<Ear>();
    EXPECT_EQ(late->heard, "coins5");
    EXPECT_EQ(early->heard, "coins5");
    purse->Add(1);
    EXPECT_EQ(early->heard, "coins5coins6");
    Destroy(purse->object);
    EXPECT_EQ(Add<Ear>()->heard, "");
}

TEST_F(Game, AListenerMaySendTheSameEventAndRemoveOthers) {
    std::string log;
    auto events = Add<VGameEventComponent>();
    List<Shared<VEventListener>> all;
    auto listen = [&](std::string name, Function<void(Happened&)> then = {}) {
        all.push_back(events->Listen<Happened>([&log, name, then](Happened& e) {
            log += name + e.name + " ";
            then(e);
        }));
    };
    listen("a");
    listen("b");
    listen("c");
    listen("d", [&](Happened& e) {
        if (e.name != "1") return;
        events->RemoveListener(all[3]);
        events->RemoveListener(all[1]);
        Send(Happened::Create("2"));
        log += "still" + e.name + " ";  // the inner one was another object
    });
    Send(Happened::Create("1"));
    EXPECT_EQ(log, "d1 c2 a2 still1 c1 a1 ");
    log.clear();
    listen("e", [&](Happened&) {
        VEventManager::Instance()->RemoveAllListenersForEvent<Happened>();
        listen("new");
    });
    Send(Happened::Create("3"));
    EXPECT_EQ(log, "e3 ");
    Send(Happened::Create("4"));
    EXPECT_EQ(log, "e3 new4 ");
}

TEST_F(Game, ASignalCarriesNoValues) {
    auto ear = Add<Ear>();
    Send(Happened::Create("old", 7));
    Send<Happened>();
    EXPECT_EQ(ear->heard, "old70");
}

TEST_F(Game, EveryProviderOfAPropertyAnswers) {
    auto first = Add<Purse>(), second = Add<Purse>();
    second->Add(1);
    auto broken = Add<VGameEventComponent>();
    broken->DefineProperty<Coins>([]() -> Event<Coins> { throw Error("no purse"); });
    EXPECT_EQ(Add<Ear>()->heard, "coins6coins5");
    EXPECT_TRUE(Logged("Exception in listener: Coins: no purse"));
    int coins = 0;  // a look at the value, and no more
    auto* bus = VEventManager::Instance().get();
    bus->RemoveListener(bus->Listen<Coins>([&](Coins& e) { coins = e.coins; }));
    EXPECT_EQ(std::exchange(coins, 0), 5);
    first->Add(10);
    EXPECT_EQ(coins, 0);
}

TEST_F(Game, RoutinesWaitForEvents) {
    auto waiter = Add<Waiter>();
    waiter->StartRoutine(waiter->Wait());
    World::Run(1);
    EXPECT_EQ(waiter->log, "");
    for (int count : {1, 1, 2}) {
        Send(Happened::Create("x", count));
        World::Frame();
    }
    EXPECT_EQ(waiter->log, "happened wanted ");
    Add<Purse>();  // its value is already as wanted
    World::Frame();
    EXPECT_EQ(waiter->log, "happened wanted rich");
    waiter->StartRoutine(waiter->Wait());
    Destroy(waiter->object);
    Send(Happened::Create("nobody waits any more"));
}

TEST_F(Game, AQuestionIsAnsweredOnceWhoeverFails) {
    using Question = GameEvents::UserCheckAndCostItem;
    Callback<bool> kept;
    const struct {
        Function<void(Question&)> listener;
        std::string answers;
    } cases[] = {
        {[](Question& e) { e.callback(true); }, "yes "},
        {[](Question& e) { Callback<bool>(e.callback)(true); }, "yes "},
        {[](Question&) { throw Error("broken"); }, "no "},
        {[&](Question& e) {
             kept = e.callback;
             throw Error("broken");
         },
         "no "},
    };
    for (auto& c : cases) {
        std::string answers;
        auto listener = VEventManager::Instance()->Listen<Question>(c.listener);
        auto answered = loose([&](bool paid) {
            answers += paid ? "yes " : "no ";
            if (paid) throw Error("broken");
        });
        Send(Question::Create(VItemType::GEM, 5, answered));
        std::exchange(kept, nullptr)(true);
        EXPECT_EQ(answers, c.answers);
        VEventManager::Instance()->RemoveListener(listener);
    }
    EXPECT_TRUE(Logged("broken"));
}

TEST_F(Game, AWaitThatIsDoneListensNoMore) {
    int asked = 0;
    auto wait = WaitForGameEvent<GameEvents::LoadingFinish>([&](auto&) { return ++asked == 2; });
    for (int i = 0; i < 4; ++i) Send<GameEvents::LoadingFinish>();
    EXPECT_EQ(asked, 2);
}
