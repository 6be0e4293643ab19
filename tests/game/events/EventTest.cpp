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
    void unheard() { callback(false); }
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
    void Add(int n) { coins += n, NotifyProperty<Coins>(); }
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
    events->Listen<Happened>([&](Happened& e) { log += "c" + e.name, throw Error("no"); });
    auto e = Happened::Create("x");
    Send(e);
    EXPECT_EQ(log, "cxb");
    EXPECT_EQ(e->name, "answer");
    EXPECT_TRUE(Logged("Exception in listener: Happened"));
    EXPECT_TRUE(Logged("E no"));
    log.clear();
    Destroy(events->object);
    Send(Happened::Create("y"));
    EXPECT_EQ(log, "");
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
