// The order of life, destruction in the middle of things, the error boundary.
namespace {
std::string lifeTrace;

struct Life : Component {
    void Wake() override { lifeTrace += "wake "; }
    void Enabled() override { lifeTrace += "enabled "; }
    void Start() override { lifeTrace += "start "; }
    void Step() override { lifeTrace += "step "; }
    void Frame() override { lifeTrace += "frame "; }
    void LateFrame() override { lifeTrace += "late "; }
    void Disabled() override { lifeTrace += "disabled "; }
    void Removed() override { lifeTrace += "removed "; }
};
struct Bad : Component {
    // Nothing fills this mark, since the component is added without a template. Using it throws an
    // error that can name the member.
    NODE(Text, missing);
    // A plain reference doesn't know its own name, so the error can only say which component holds
    // it.
    Ref<Text> unmarked;
    void Frame() override { missing->text = "x"; }
    void LateFrame() override { unmarked->text = "x"; }
};
struct Shop : Component {
    Callback<bool> Buy() {
        // The callback made by own keeps the memory of the Shop, so this stays valid after the
        // component is destroyed. gone() tells the two states apart.
        return own([this](bool paid) {
            coins += paid ? 10 : 0;
            lifeTrace += gone() ? "gone " : "there ";
            // The component's own fields may still be written at this point, but its object is no
            // longer there to be named.
            if (gone()) return;
            object->name = "bought";
        });
    }
    int coins = 0;
};
struct Priced {
    virtual ~Priced() = default;
    virtual int Price() const = 0;
};
// The Component part doesn't start at the address of the Chair, so a lookup by Priced has to
// convert the pointer properly instead of reinterpreting it.
struct Chair : Priced, Component {  // it begins with the interface, not with the component
    int Price() const override { return price; }
    int price = 30;
};
}  // namespace

TEST_F(Game, AComponentLivesInAFixedOrder) {
    auto parent = SceneObject::Make("parent");
    // In an inactive tree, adding a component calls no hook until the tree is shown.
    parent->SetActive(false);
    Ref<Life> life = SceneObject::Make("child", parent)->Add<Life>();
    EXPECT_EQ(lifeTrace, "");
    parent->SetActive(true);
    EXPECT_EQ(lifeTrace, "wake enabled ");
    lifeTrace.clear();
    // 0.02 seconds are enough for one Step. The default frame used further down brings none, which
    // is why "step " is missing there.
    World::Frame(0.02);
    EXPECT_EQ(lifeTrace, "start step frame late ");
    parent->SetActive(false);
    parent->SetActive(true);
    // Showing the object again calls Enabled but neither Wake nor Start, which come once in a
    // life.
    EXPECT_EQ(lifeTrace, "start step frame late disabled enabled ");
    lifeTrace.clear();
    Destroy(parent);
    EXPECT_EQ(lifeTrace, "disabled removed ");
    EXPECT_FALSE(life);  // gone at once
    EXPECT_THROW(life->Running(), NullReference);
    lifeTrace.clear();
    World::Frame();
    EXPECT_EQ(lifeTrace, "");

    auto asleep = SceneObject::Make("asleep");
    asleep->SetActive(false);
    asleep->Add<Life>();
    Destroy(asleep);
    // It never woke, so there is no Disabled to match, yet Removed still comes.
    EXPECT_EQ(lifeTrace, "removed ");
}

TEST_F(Game, ComponentsCanBeRemovedAndSwitchedOff) {
    Ref<Life> life = Add<Life>();
    Ref<SceneObject> object = life->object;
    // Switched off before its first frame, so even Start does not run.
    life->SetEnabled(false);
    lifeTrace.clear();
    World::Frame();
    EXPECT_EQ(lifeTrace, "");
    Destroy(life);
    // It was already disabled, and Disabled is not called a second time.
    EXPECT_EQ(lifeTrace, "removed ");
    EXPECT_TRUE(object);
    EXPECT_FALSE(object->Get<Life>());
}

TEST_F(Game, AnErrorEndsOnlyItsCall) {
    // Added before Life, so that the trace of Life shows the frame going on after each of the two
    // errors.
    Add<Bad>();
    Add<Life>();
    lifeTrace.clear();
    World::Frame();
    EXPECT_TRUE(Logged("E Bad.Frame: Bad.missing: Text is empty"));
    EXPECT_TRUE(Logged("E Bad.LateFrame: Bad, a member without NODE: Text is empty"));
    EXPECT_EQ(lifeTrace, "start frame late ");
}

TEST_F(Game, CallbacksOutliveTheirOwner) {
    auto shop = Add<Shop>();
    // The reference reads as empty after Destroy, so the test needs the bare address. It stays
    // valid only as long as one of the two callbacks holds the memory.
    Shop* memory = shop.get();
    Callback<bool> paid = shop->Buy(), again = paid;
    Destroy(shop->object);
    World::Frame();
    paid(true);
    EXPECT_EQ(memory->coins, 10);
    EXPECT_EQ(lifeTrace, "gone ");
    // Two copies of the callback pin the object once, and both must be let go before it is freed.
    EXPECT_EQ(Object::StillPinned().size(), 1u);
    paid = again = nullptr;
    EXPECT_TRUE(Object::StillPinned().empty());
}

TEST_F(Game, SignalsChangeWhileTheyAreRaised) {
    std::string heard;
    Signal<int> signal;
    auto host = Add<Runner>();
    // The number that += returns is what -= takes to remove the listener.
    int first = signal += loose([&](int i) { heard += "a" + std::to_string(i); });
    // Listen ties the listener to the host, so destroying the host's object silences it without a
    // -=.
    host->Listen(signal, [&](int) {
        heard += "b";
        signal -= first;
        signal += loose([&](int) { heard += "new"; });
        throw Error("no");
    });
    signal += loose([&](int) { heard += "c"; });
    signal(1);
    // The first listener had its turn before it was removed, the new one has to wait for the next
    // raise, and the exception doesn't keep "c" from being called.
    EXPECT_EQ(heard, "a1bc");
    Destroy(host->object);
    heard.clear();
    signal(2);
    // The first listener was removed and the host is destroyed, which leaves "c" and the one added
    // during the first raise.
    EXPECT_EQ(heard, "cnew");
    EXPECT_TRUE(Logged("E signal: no"));
}

TEST_F(Game, ComponentsAreFoundByWhateverTheyAre) {
    const Ref<Chair> first = Add<Chair>(), second = Add<Chair>();
    second->price = 50;
    // Add makes an object of its own for each component, so the chairs are not found from here.
    EXPECT_FALSE(Add<Life>()->object->Get<Priced>());
    EXPECT_EQ(first->object->Get<Priced>()->Price(), 30);
    EXPECT_EQ(second->object->Get<Priced>()->Price(), 50);
    EXPECT_EQ(second->object->Get<Component>(), second);
}

TEST_F(Game, ObjectsAreFoundInTheirTree) {
    auto a = SceneObject::Make("a"), b = SceneObject::Make("b", a), c = SceneObject::Make("c", b);
    auto text = c->Add<Text>();
    EXPECT_EQ(World::Find("a/b/c"), c);
    EXPECT_EQ(a->FindBelow<Text>("c"), text);
    EXPECT_EQ(a->GetBelow<Component>().Count(), 1);  // by base class
    b->SetActive(false);
    // An inactive branch is skipped unless true is passed.
    EXPECT_EQ(a->GetBelow<Text>().Count(), 0);
    EXPECT_EQ(a->GetBelow<Text>(true).Count(), 1);
    auto d = SceneObject::Make("d", a);
    d->SetSiblingIndex(0);
    // d took index 0 and pushed b from 0 to 1.
    EXPECT_EQ(b->SiblingIndex(), 1);
    // c lies below a, so this would close a circle.
    EXPECT_THROW(a->SetParent(c), Error);
    c->SetParent(nullptr);
    // Leaving the hidden b makes c active again, and its components run without being switched on.
    EXPECT_TRUE(text->Running());
    EXPECT_FALSE(c->Parent());
}

TEST_F(Game, ScenesChangeAndSurvivorsStay) {
    Scenes::Define("Main", [] { SceneObject::Make("main"); });
    auto old = SceneObject::Make("old"), survivor = SceneObject::Make("survivor");
    survivor->SurviveScenes();
    auto loading = Scenes::LoadAsync("Main");
    // Holds the change back: progress stops at 0.9 and the old scene stays alive until this is set
    // again.
    loading->allowed = false;
    World::Run(1);
    EXPECT_TRUE(old && !loading->IsDone() && loading->Progress() == 0.9f);
    loading->allowed = true;
    World::Run(0.1);
    EXPECT_TRUE(!old && survivor && loading->IsDone() && World::Find("main"));
    EXPECT_EQ(Scenes::Active(), "Main");
    EXPECT_THROW(Scenes::Load("Nowhere"), Error);
}
