#include "engine/ui/Image.h"
#include "engine/view/Screen.h"
#include "game/ui/DialogColors.h"
#include "game/ui/VBackButton.h"
#include "game/ui/VMainWaitingDialog.h"
#include "game/ui/VUIManager.h"
#include "tests/Fixture.h"
#include "tests/Templates.h"
#include "tests/Touchable.h"

struct DialogStack : Game {
    static inline std::string heard;  // what dialogs and listeners were told, in that order

    struct Plain : VGameDialogBase {
        void OnLoseTop() override { heard += dialogName + " loses. "; }
        void OnBecomeTop(bool fromPush) override { heard += dialogName + (fromPush ? " is new. " : " is top. "); }
        void OnBackKey() override { heard += dialogName + " goes back. "; }
    };
    struct Sudden : Plain {  // without clips
        Sudden() { openAnimName = closeAnimName = ""; }
    };
    struct Other : VGameDialogBase {};

    DialogStack() {
        heard.clear();
        AddEmptyDialogs({"A", "B", "C", "D", "E", "F"});
    }
    template <class E> void Hear(const char* what) {
        VEventManager::Instance()->Listen<E>([what](E& e) { heard += what + (" " + e.dialogName) + ". "; });
    }
    void HearAll() {
        Hear<VUIEvents::DialogPushBefore>("before");
        Hear<VUIEvents::DialogPush>("push");
        Hear<VUIEvents::DialogPushFinish>("opened");
        Hear<VUIEvents::DialogPop>("pop");
        Hear<VUIEvents::DialogPopFinish>("closed");
    }
    static std::string Heard() { return std::exchange(heard, ""); }
    template <class T = Plain> static Ref<T> Push(const std::string& name, const DialogOptions& o = {}) {
        return VUIManager::PushDialog<T>(name, o);
    }
    static std::string Names() {  // bottom first, those that are switched off in brackets
        std::string names;
        for (auto& d : VUIManager::Dialogs()) names += d->object->Active() ? d->dialogName : "(" + d->dialogName + ")";
        return names;
    }
    static Image& Mask() { return *VUIManager::Instance()->maskLayer; }
    static std::string Layer() {
        std::string names;
        for (auto& o : VUIManager::Instance()->contentTrans->Children())
            if (o->ActiveItself()) names += o->name + " ";
        return names;
    }
};

TEST_F(DialogStack, TellsWhatOpensAndClosesInOrder) {
    HearAll();
    Push("A");
    World::Run(1);
    EXPECT_EQ(Heard(), "before A. A is new. push A. opened A. ");

    bool opened = false, closed = false;
    auto b = Push("B", {.callback = loose([&] { opened = true; }),
                        .dialogAwakeCallBack = loose([](const Ref<VGameDialogBase>& d) {
                            heard += d->dialogName + " awakes. ";
                            EXPECT_FALSE(VUIManager::IsDialogShow(d));
                        })});
    EXPECT_EQ(Heard(), "before B. B awakes. A loses. B is new. push B. ");
    EXPECT_FALSE(opened);
    World::Run(1);
    EXPECT_TRUE(opened);
    EXPECT_EQ(Heard(), "opened B. ");

    EXPECT_TRUE(VUIManager::PopDialog(b, loose([&] { closed = true; })));
    EXPECT_EQ(Heard(), "B loses. pop B. ");
    EXPECT_TRUE(b) << "it still plays its closing clip";
    EXPECT_EQ(VUIManager::GetTop()->dialogName, "A");
    EXPECT_TRUE(VUIManager::Instance()->transMaskLayer->Running());
    EXPECT_FALSE(VUIManager::PopDialog(b));
    World::Run(1);
    EXPECT_FALSE(b);
    EXPECT_TRUE(closed);
    EXPECT_FALSE(VUIManager::Instance()->transMaskLayer->Running());
    EXPECT_EQ(Heard(), "A is top. closed B. ");
}

TEST_F(DialogStack, KeepsTouchesOffUntilTheLastOfSeveralHasClosed) {
    Push("A");
    auto b = Push("B"), c = Push("C");
    World::Run(1);
    VUIManager::PopDialog(c);
    World::Run(0.1);
    VUIManager::PopDialog(b);
    while (c) World::Frame();
    EXPECT_TRUE(b);
    EXPECT_TRUE(VUIManager::Instance()->transMaskLayer->Running());
    World::Run(1);
    EXPECT_FALSE(VUIManager::Instance()->transMaskLayer->Running());
}

// A dialog that closes may be an offer that costs something, and lies in front of what opens meanwhile.
TEST_F(DialogStack, WhatClosesAnswersNoFinger) {
    AddTemplate("Dialogs/Offer", "{Dialog, close: OnClose}");
    Push("A");
    for (bool isClearedAway : {false, true}) {
        SCOPED_TRACE(isClearedAway);
        auto offer = Push("Offer");
        auto answers = [&] {
            return std::ranges::any_of(EverythingTouchable(),
                                       [&](auto& one) { return one.object->IsBelow(offer->object); });
        };
        World::Run(1);
        EXPECT_TRUE(answers());
        isClearedAway ? VUIManager::ClearDialogsTillLevel(1) : void(VUIManager::PopDialog(offer));
        Push("B");
        World::Frame();
        ASSERT_TRUE(offer);
        EXPECT_FALSE(answers());
        VUIManager::ClearDialogsTillLevel(1);
        World::Run(1);
    }
}

TEST_F(DialogStack, LetsTouchesThroughAgainWhenOthersWereClearedAway) {
    Push("A");
    auto b = Push("B"), c = Push("C");
    World::Run(1);
    VUIManager::PopDialog(c);
    World::Run(0.1);
    VUIManager::ClearDialogsTillLevel(1);
    while (c) World::Frame();
    EXPECT_TRUE(b);
    World::Run(1);
    EXPECT_FALSE(VUIManager::Instance()->transMaskLayer->Running());
}

TEST_F(DialogStack, KnowsItsDialogsByName) {
    auto low = Push("A"), b = Push("B");
    Push("A");
    EXPECT_EQ(VUIManager::FindDialogByName("A"), low);
    EXPECT_EQ(VUIManager::GetTopWithOut("A"), b);
    EXPECT_EQ(VUIManager::DumpUIStack(), "A\nB\nA\n");
    EXPECT_FALSE(VUIManager::PushDialogIfNotExist<Plain>("B"));
    EXPECT_TRUE(Logged("The dialog: B has existed!"));
    EXPECT_TRUE(VUIManager::PopDialog("A"));
    EXPECT_EQ(VUIManager::FindDialogIndex(low), -1);
    EXPECT_FALSE(VUIManager::PopDialog("C"));
    VUIManager::ForceDialogTop("B");
    EXPECT_EQ(Names(), "AB");
    Destroy(b->object);  // nobody closed it
    EXPECT_EQ(Names(), "A");
    Push<VGameDialogBase>("Main_Dialog");
    EXPECT_TRUE(VUIManager::FindDialogByName("Main_Dialog_Lite")) << "of a new player";
    EXPECT_FALSE(VUIManager::HasLoginUI());
    Push<VGameDialogBase>("Main_Festival_Login_Dialog");
    EXPECT_TRUE(VUIManager::HasLoginUI());
}

// The mask lies below the topmost dialog that wants it, and is off when that is the lowest.
TEST_F(DialogStack, PutsTheMaskBelowTheTopmostThatWantsIt) {
    struct Case {
        const char *ignoring, *inFront, *order;
    } cases[] = {{"", "", "A B mask C "}, {"C", "", "A mask B C "}, {"BC", "", "A B C "},
                 {"", "C", "A mask B "},  {"A", "BC", "A "},        {"", "A", "B mask C "}};
    for (auto& c : cases) {
        for (std::string name : {"A", "B", "C"}) {
            auto d = Push<Sudden>(name, {.isTop = std::string(c.inFront).find(name) != std::string::npos});
            d->SetIgnoreMask(std::string(c.ignoring).find(name) != std::string::npos);
        }
        EXPECT_EQ(Layer(), c.order) << "ignoring: " << c.ignoring << ", in front: " << c.inFront;
        VUIManager::ClearDialogs();
        EXPECT_EQ(Layer(), "");
    }
}

TEST_F(DialogStack, FadesTheMaskForTheFirstPopupOnly) {
    constexpr float dark = 191 / 255.f;
    Push("A");
    World::Run(1);
    auto b = Push("B");
    EXPECT_EQ(Mask().color.a, 0);
    World::Run(0.32);
    EXPECT_FLOAT_EQ(Mask().color.a, dark);
    Push("C");
    EXPECT_FLOAT_EQ(Mask().color.a, dark);
    VUIManager::PopDialog("C");
    World::Run(0.1);
    EXPECT_FLOAT_EQ(Mask().color.a, dark);
    World::Run(1);

    b->CloseDialog();
    World::Run(b->PopTime() * 0.9);
    EXPECT_LT(Mask().color.a, dark / 2);
    World::Run(0.1);
    EXPECT_FALSE(Mask().object->Active());
    EXPECT_FLOAT_EQ(Mask().color.a, dark);
}

TEST_F(DialogStack, KeepsTheMaskForTheNextDialog) {
    Push("A");
    Push("B");
    World::Run(1);
    float dark = Mask().color.a;
    bool preserved = false;
    VEventManager::Instance()->Listen<VUIEvents::DialogPush>([&](auto& e) { preserved = e.preserveMask; });
    VUIManager::GetTop()->CloseAndPreserveMask(loose([&] { Push("C"); }));
    for (int i = 0; i < 60; ++i) {
        World::Frame();
        ASSERT_EQ(Mask().color.a, dark);
        ASSERT_TRUE(Mask().object->Active());
    }
    EXPECT_EQ(Names(), "AC");
    EXPECT_TRUE(preserved);
    Push("D");
    EXPECT_FALSE(preserved);
}

TEST_F(DialogStack, TakesTheMaskBackFromADialogThatNeverComes) {
    for (auto name : {"A", "B", "C"}) Push(name);
    World::Run(1);
    VUIManager::GetTop()->CloseAndPreserveMask();
    World::Run(1);
    EXPECT_EQ(Layer(), "A mask B ");
}

TEST_F(DialogStack, KeepsTheMaskWhileTheServerIsAskedForTheNextDialog) {
    for (auto name : {"A", "B"}) Push(name);
    World::Run(1);
    Hold answer;
    VUIManager::GetTop()->CloseAndPreserveMask(loose([&] { answer = VMainWaitingDialog::Wait(); }));
    World::Run(5);
    EXPECT_TRUE(Mask().object->Active());
    answer.End();
    World::Run(1);
    EXPECT_FALSE(Mask().object->Active()) << "it has brought none";
}

TEST_F(DialogStack, SwitchesOffWhatAFullScreenDialogCovers) {
    Push("A");
    Push("B")->SetVisible(false);
    Push("C");
    auto full = Push("F", {.dialogAwakeCallBack = loose([](auto d) { d->isFullScreen = true; })});
    EXPECT_EQ(Names(), "A(B)CF") << "still seen while it opens";
    World::Run(1);
    EXPECT_EQ(Names(), "(A)(B)(C)F");
    Push("D");
    World::Run(1);
    EXPECT_EQ(Names(), "(A)(B)(C)FD");
    full->CloseDialog();
    EXPECT_EQ(Names(), "A(B)CD") << "what was off before stays off";
}

TEST_F(DialogStack, OneThatIsCoveredMayCloseTheNext) {
    struct Guide : Component {  // goes with the dialog that it leads to
        Ref<VGameDialogBase> next;
        void Disabled() override { next->CloseDialog(); }
    };
    auto guide = Push("A")->object->Add<Guide>();
    guide->next = Push<Sudden>("B");
    Push("C");
    Push("F", {.dialogAwakeCallBack = loose([](auto d) { d->isFullScreen = true; })});
    World::Run(1);
    EXPECT_EQ(Names(), "(A)(C)F");
}

// Nothing uncovers such a dialog any more, and no touch would reach the game until it has gone.
TEST_F(DialogStack, OneThatIsCoveredAndTakesItsTimeClosesAtOnce) {
    struct Slow : Plain {
        float Disappear(Callback<> closed, bool isDestroyed) override {
            auto leave = own([=, this] { Plain::Disappear(closed, isDestroyed); });
            Delay(1, [due = Owed<>(leave)]() mutable { due(); });
            return 1;
        }
    };
    for (bool isClearedAway : {false, true}) {
        SCOPED_TRACE(isClearedAway);
        Push("A");
        auto slow = Push<Slow>("B");
        Push("F", {.dialogAwakeCallBack = loose([](auto d) { d->isFullScreen = true; })});
        World::Run(1);
        ASSERT_EQ(Names(), "(A)(B)F");
        isClearedAway ? VUIManager::ClearDialogsTillLevel(1) : void(VUIManager::PopDialog(slow));
        World::Run(2);
        EXPECT_FALSE(slow);
        EXPECT_FALSE(VUIManager::Instance()->transMaskLayer->Running());
        VUIManager::ClearDialogs();
        World::Run(1);
    }
}

TEST_F(DialogStack, ClearsFromTheTop) {
    HearAll();
    for (auto name : {"A", "B", "C", "D", "E"}) Push(name);
    World::Run(1);
    Heard();
    VUIManager::ClearDialogsExcept({"A", "C", "D"});
    EXPECT_EQ(Heard(), "pop E. closed E. pop B. closed B. D is top. ");
    VUIManager::ClearDialogsTillLevel(1);
    EXPECT_EQ(Heard(), "pop D. closed D. pop C. closed C. A is top. ");
    VUIManager::ClearDialogs();
    EXPECT_EQ(VUIManager::GetDialogDepth(), 0);
}

TEST_F(DialogStack, ClearsAlsoThoseThatCloseEachOther) {
    Push("A");
    auto owner = Push<Sudden>("B"), page = Push<Sudden>("C");
    page->ClosedEvent += loose([owner] { owner->CloseDialog(); });
    HearAll();
    Heard();
    VUIManager::ClearDialogsTillLevel(1);
    EXPECT_EQ(Names(), "A");
    // A hears it twice: when B closes, and when all is cleared.
    EXPECT_EQ(Heard(), "pop C. B loses. pop B. A is top. closed B. closed C. A is top. ");
}

TEST_F(DialogStack, GivesTheBackKeyToTheTop) {
    Push("A");
    Push("B")->isPassBackButtonEvent = true;
    Push("C")->isPassBackButtonEvent = true;
    Heard();
    VUIManager::OnBackKey();
    EXPECT_EQ(Heard(), "C goes back. B goes back. A goes back. ");
    Push("D");
    Heard();
    VUIManager::OnBackKey();
    EXPECT_EQ(Heard(), "D goes back. ");
}

TEST_F(DialogStack, InsertsBelow) {
    Push("A");
    auto b = Push("B");
    HearAll();
    Heard();
    VUIManager::InsertDialogBelow<Plain>(b, "C")->sendPushEvent = false;
    EXPECT_EQ(Names(), "ACB");
    EXPECT_EQ(Heard(), "before C. A loses. B is top. push C. ");
    World::Run(1);
    EXPECT_EQ(Heard(), "opened A. opened B. opened C. ");
}

TEST_F(DialogStack, PutsTheOnlyDialogBehindAllElse) {
    SceneObject::Make("counters", VUIManager::Instance()->contentTrans);
    Push("A");
    EXPECT_EQ(Layer(), "A counters ");
}

TEST_F(DialogStack, RefusesWhatItCannotOpen) {
    Push("A");
    const int objects = VUIManager::Instance()->contentTrans->ChildCount();
    HearAll();
    Heard();
    EXPECT_THROW(Push<VGameDialogBase>("Nobody_Has_Written_It"), Error);
    EXPECT_THROW(Push<Plain>("Nobody_Has_Written_It"), Error);
    EXPECT_TRUE(Push<VGameDialogBase>("B")) << "a template may do without a class";
    Heard();
    AddTemplate("Dialogs/C", "no template");
    EXPECT_THROW(Push<Plain>("C"), Error);
    EXPECT_EQ(Names(), "AB");
    EXPECT_EQ(Heard(), "");
    EXPECT_EQ(VUIManager::Instance()->contentTrans->ChildCount(), objects + 1) << "only B has stayed";
}

struct RegisteredDialog : VGameDialogBase {
    NODE(Image, icon);
};
TYPE_NAME(RegisteredDialog, "Registered_Dialog");

TEST_F(DialogStack, TakesTheClassOfTheTemplate) {
    AddTemplate("Dialogs/Registered_Dialog", "{Dialog, close: OnClose}: [{Hero, image: icon}]");
    EXPECT_TRUE(VUIManager::PushDialog<VGameDialogBase>("Registered_Dialog").as<RegisteredDialog>()->icon);
    try {
        Push<Other>("Registered_Dialog");
        ADD_FAILURE() << "its opener expects another class";
    } catch (const Error& e) {
        EXPECT_NE(std::string(e.what()).find("does not expect a RegisteredDialog"), std::string::npos) << e.what();
    }
    EXPECT_EQ(VUIManager::GetDialogDepth(), 1);
}

struct Tablet {
    Tablet() { Screen::TakeShapeOf({2048, 1536}); }
};
struct DialogStackOnATablet : Tablet, DialogStack {};

TEST_F(DialogStackOnATablet, TakesTheVariantThatIsMadeForIt) {
    AddTemplate("Dialogs/A_Square", "{Screen, unseen: [OnClose]}: [{node: mark}]");
    const auto variant = Push<VGameDialogBase>("A"), usual = Push<VGameDialogBase>("B");
    EXPECT_TRUE(variant->object->Find("mark"));
    EXPECT_EQ(variant->resolutionType, VUIResolutionType::SQUARE);
    EXPECT_EQ(usual->resolutionType, VUIResolutionType::DEFAULT);
}

TEST_F(DialogStack, FindsTemplatesInTheirPlaces) {
    VUIManager::UIResolution wide{VUIManager::UIResolutionType::SQUARE, 1.5f, 2, "_Wide"};
    VUIManager::Instance()->currentUIResolution = &wide;
    Fill(VTableManager::GetEvent(),
         {{{"ID_ID", "1"}, {"ID_OTA_BUNDLE", "_null"}}, {{"ID_ID", "2"}, {"ID_OTA_BUNDLE", "cake"}}});
    struct Case {
        const char *path, *name, *bundle;
    } cases[] = {{"Dialogs/P", "P", ""},
                 {"Dialogs/Q_Wide", "Q", ""},
                 {"Pet/base/Dialogs/R", "R", ""},
                 {"Event/juice/Dialogs/S", "S", "juice"},
                 {"Event/cake/Dialogs/T", "T", ""},
                 {"Festival/spring/Dialogs/U", "U", "spring"},
                 {"Pet/Ota/Dialogs/V", "V", ""}};
    for (auto& c : cases) {
        AddTemplate(c.path, "{Screen, unseen: [OnClose]}: [{node: mark}]");
        auto d = Push<VGameDialogBase>(c.name, {.bundleName = c.bundle});
        EXPECT_TRUE(d->object->Find("mark")) << c.path;
        EXPECT_EQ(d->dialogName, c.name);
        EXPECT_EQ(d->resolutionType == wide.type, std::string(c.path).ends_with("_Wide"));
    }
    EXPECT_TRUE(VUIManager::PushDialogWithFullName<VGameDialogBase>("Event/juice/Dialogs/S"));
    EXPECT_EQ(VUIManager::lastTimePushDialogName, "S");
}

TEST_F(DialogStack, OpensInALaterFrame) {
    RoutineRetWrapper<Ref<Plain>> wrapper;
    auto host = Add<Runner>();
    host->StartRoutine(VUIManager::PushDialogAsync<Plain>("A", wrapper));
    EXPECT_FALSE(wrapper.ret);
    EXPECT_EQ(VUIManager::lastTimePushDialogName, "A");
    World::Run(0.1);
    EXPECT_EQ(VUIManager::GetTop(), wrapper.ret);
}

TEST_F(DialogStack, GoesOnWhenADialogFails) {
    struct Failing : Sudden {
        void OnBecomeTop(bool) override { throw Error("cannot be top"); }
    };
    Push<Failing>("A");
    auto b = Push("B");
    World::Run(1);
    bool closed = false;
    VUIManager::PopDialog(b, loose([&] { closed = true; }));
    World::Run(1);
    EXPECT_TRUE(closed);
    EXPECT_FALSE(VUIManager::Instance()->transMaskLayer->Running());
    EXPECT_TRUE(Logged("cannot be top"));
}

TEST_F(DialogStack, GoesOnWhenADialogIsDestroyedWhileItCloses) {
    Push("A");
    auto b = Push("B");
    World::Run(1);
    bool closed = false;
    VUIManager::PopDialog(b, loose([&] { closed = true; }));
    World::Frame();
    Destroy(b->object);
    EXPECT_TRUE(closed);
    EXPECT_FALSE(VUIManager::Instance()->transMaskLayer->Running());
}

// Also through another plain one: a reward over a question over an event belongs to the event.
TEST_F(DialogStack, APlainDialogWearsTheColoursOfTheEventBelow) {
    const std::pair<const char*, const char*> cases[] = {
        {"{QuizFace, close: OnClose}", "quiz"},
        {"{EventNote, face: streak, close: OnClose}", "streak"},
        {"{Screen}: [{node, class: ColorsAbove, colors: palace}, {node, tap: OnClose}]", "palace"},
        {"{Dialog, close: OnClose}: [{Ribbon, role: second}]", "ribbon"}};
    AddTemplate("Dialogs/Question", "{Dialog, label: title, close: OnClose}");
    AddTemplate("Dialogs/Reward", "{Dialog, label: title, close: OnClose}");
    for (auto& [below, colors] : cases) {
        const std::string name = std::string("Below_") + colors;
        AddTemplate("Dialogs/" + name, below);
        Push<Plain>(name);
        Push("Question");
        const Ref<Plain> reward = Push("Reward");
        EXPECT_EQ(reward->object->FindBelow("title")->Get<Text>()->style, std::string("title.") + colors);
        List<std::string> skins;
        for (auto& image : reward->object->GetBelow<Image>()) skins.push_back(image->sprite);
        EXPECT_TRUE(skins.Contains(std::string("@ribbon.") + colors)) << colors;
        VUIManager::ClearDialogs();
        World::Run(1);
    }
}

TEST_F(DialogStack, APlainDialogWearsTheColoursOfWhatItOpensOver) {
    AddTemplate("Dialogs/Feast", "{stack, unseen: [OnClose]}: [{image, sprite: \"@panel.palace\", size: 100}]");
    AddTemplate("Dialogs/Question", "{stack, unseen: [OnClose]}: [{image: frame, sprite: \"@panel\", size: 100}]");
    AddTemplate("Dialogs/Note", "{like: Dialogs/Question}");
    auto frameOfAQuestion = [] {
        auto question = Push("Question");
        const std::string worn = question->object->FindBelow("frame")->Get<Image>()->sprite;
        World::Run(1);
        VUIManager::PopDialog(question);
        World::Run(1);
        return worn;
    };
    Push("A");
    EXPECT_EQ(frameOfAQuestion(), "@panel");
    Push("Feast");
    for (int time = 0; time < 2; ++time) EXPECT_EQ(frameOfAQuestion(), "@panel.palace");

    VUIManager::ClearDialogs();
    auto note = Push("Note");
    EXPECT_EQ(frameOfAQuestion(), "@panel");
    WearColors(*note->object, "juice");
    EXPECT_EQ(frameOfAQuestion(), "@panel.juice") << "also when it has dressed anew";
}
