#include "engine/ui/Image.h"
#include "engine/view/Arrivals.h"
#include "game/tables/defs/VTableAudio.h"
#include "game/ui/VBackButton.h"
#include "game/ui/VUIManager.h"
#include "tests/AsInAWindow.h"
#include "tests/Fixture.h"
#include "tests/Templates.h"

struct DialogBase : Game {
    struct Shown : VGameDialogBase {
        void OnAppearStart() override { heard += "appears "; }
        void OnAppearFinished() override {
            heard += "appeared ";
            VGameDialogBase::OnAppearFinished();
        }
        void OnDisappearFinished() override {
            heard += "disappeared ";
            VGameDialogBase::OnDisappearFinished();
        }
    };
    static inline std::string heard;
    DialogBase() {
        heard.clear();
        AddEmptyDialogs({"A", "Below"});
        Fill(VTableManager::GetAudio(),
             {{{"ID_ID", "1"}, {"ID_RESOURCE", "ui_open"}}, {{"ID_ID", "2"}, {"ID_RESOURCE", "ui_close"}}});
        VEventManager::Instance()->Listen<GameEvents::PlaySound>([](auto& e) { heard += e.audioName + " "; });
    }
    static std::string Heard() { return std::exchange(heard, ""); }
    static void Tell(Signal<>& signal, const char* what) {
        signal += loose([=] { heard += what; });
    }
    template <class T = Shown> Ref<T> Push(Callback<Ref<VGameDialogBase>> setUp = {}) {
        return VUIManager::PushDialog<T>("A", {.dialogAwakeCallBack = setUp});
    }
    static Ref<Shown> PushHalfASecondLate(bool& opened) {
        return VUIManager::PushDialog<Shown>(
            "A", {.callback = loose([&opened] { opened = true; }),
                  .dialogAwakeCallBack = loose([](auto dialog) { dialog->PushDelayTime = 0.5f; })});
    }
};

struct DialogInAWindow : DialogBase {
    AsInAWindow window;
};

TEST_F(DialogInAWindow, IsNotSeenBeforeItsPictures) {
    World::Frame();
    auto d = Push([](const Ref<VGameDialogBase>& dialog) { dialog->object->Add<Image>()->sprite = "@panel"; });
    EXPECT_TRUE(IsStillComing(*d->object));
    World::Run(1);
    EXPECT_FALSE(IsStillComing(*d->object));
    EXPECT_TRUE(Heard().ends_with("appeared "));
}

TEST_F(DialogInAWindow, HasAppearedAlsoWhenItDrawsNothing) {
    World::Frame();
    bool isOpen = false;
    VUIManager::PushDialog<Shown>("A", {.callback = loose([&] { isOpen = true; })});
    World::Run(1);
    EXPECT_TRUE(isOpen);
}

TEST_F(DialogInAWindow, CoversNothingBeforeItIsSeen) {
    auto below = Push();
    World::Run(1);
    auto full = Push([](const Ref<VGameDialogBase>& dialog) {
        dialog->isFullScreen = true;
        dialog->object->Add<Image>()->sprite = "@garden";
    });
    auto isThereAtOnce = [](const Ref<VGameDialogBase>& dialog) { dialog->openAnimName.clear(); };
    VUIManager::PushDialog<VGameDialogBase>("Below", {.dialogAwakeCallBack = isThereAtOnce});
    EXPECT_TRUE(below->object->ActiveItself());
    World::Run(3);
    EXPECT_FALSE(below->object->ActiveItself());
    full->CloseDialog();
    EXPECT_TRUE(full && below->object->ActiveItself()) << "it stays until that is painted";
    World::Run(2);
    EXPECT_FALSE(full);
}

TEST_F(DialogBase, LivesFromItsFirstClipToItsLast) {
    auto d = Push();
    EXPECT_EQ(Heard(), "ui_open appears ");
    World::Run(d->PushTime() + 0.05);
    EXPECT_EQ(Heard(), "appeared ");
    Tell(d->ClosedBeginEvent, "[closes] ");
    Tell(d->DisappearEvent, "[disappeared] ");
    Tell(d->ClosedEvent, "[closed] ");
    EXPECT_TRUE(Press(d->object, "OnClose"));
    EXPECT_EQ(Heard(), "[closes] ui_close ");
    EXPECT_TRUE(d->isClosing);
    d->Appear();
    EXPECT_EQ(Heard(), "");
    World::Run(d->PopTime() + 0.05);
    EXPECT_EQ(Heard(), "disappeared [disappeared] [closed] ");
    EXPECT_FALSE(d);
}

TEST_F(DialogBase, IsGoneAtOnceWithoutClips) {
    auto d = Push([](auto d) {
        d->openAnimName = "";
        d->closeAnimName = "no such clip";
        d->closeSound = ButtonSound::None;
    });
    EXPECT_EQ(Heard(), "ui_open appears appeared ");
    Tell(d->ClosedEvent, "[closed] ");
    d->CloseDialog();
    EXPECT_EQ(Heard(), "[closed] ");
    EXPECT_FALSE(d);
}

TEST_F(DialogBase, HidesAndReturns) {
    auto d = Push();
    World::Run(1);
    Heard();
    bool hidden = false;
    EXPECT_GT(d->Disappear(loose([&] { hidden = true; }), false), 0);
    World::Run(1);
    EXPECT_TRUE(hidden && d);
    d->Appear();
    World::Run(1);
    EXPECT_EQ(Heard(), "disappeared appears appeared ");
}

TEST_F(DialogBase, WaitsForItsTime) {
    VUIManager::PushDialog<Shown>("Below");
    World::Run(1);
    bool opened = false;
    auto d = PushHalfASecondLate(opened);
    Heard();
    World::Run(0.4);
    EXPECT_FALSE(d->object->Active());
    EXPECT_FALSE(VUIManager::Instance()->maskLayer->Running());
    World::Run(0.15);
    EXPECT_TRUE(d->object->Active());
    EXPECT_TRUE(VUIManager::Instance()->maskLayer->Running());
    EXPECT_FALSE(opened);
    World::Run(0.5);
    EXPECT_TRUE(opened);
    EXPECT_EQ(Heard(), "appears appeared ");
}

TEST_F(DialogBase, IsNotShownWhenItClosedBeforeItsTime) {
    VUIManager::PushDialog<Shown>("Below");
    bool opened = false;
    auto d = PushHalfASecondLate(opened);
    d->CloseDialog();
    Heard();
    World::Run(1);
    EXPECT_TRUE(opened) << "who waits for it goes on";
    EXPECT_EQ(Heard().find("appears"), std::string::npos);
}

TEST_F(DialogBase, KeepsItsPaceUnlessItFollowsTheBoards) {
    VComponentBase::timeScale = 2;
    for (bool follows : {false, true}) {
        auto d = Push(loose([=](auto d) { d->applyTimescale = follows; }));
        Heard();
        World::Run(d->PushTime() * 1.5);
        EXPECT_EQ(Heard(), follows ? "appeared " : "");
        World::Run(d->PushTime());
        EXPECT_EQ(Heard(), follows ? "" : "appeared ");
    }
}

TEST_F(DialogBase, PressesItsBackButton) {
    struct Case {
        const char* button;
        bool closes;
    } cases[] = {{"{Close, tap: OnClose}", true},
                 {"{Close, tap: OnClose, class: VBackButton}", true},
                 {"{Close, tap: OnClose, class: VBackButton, hidden}", true},
                 {"{Close, tap: OnClose, class: VBackButton, hidden, onlyWhenVisible}", false}};
    int n = 0;
    for (auto& c : cases) {
        std::string name = "Back" + std::to_string(++n);
        AddTemplate("Dialogs/" + name, Format("{{Screen}}: [{0}]", c.button));
        auto d = VUIManager::PushDialog<Shown>(name);
        VUIManager::OnBackKey();
        EXPECT_EQ(!VUIManager::IsDialogShow(d), c.closes) << c.button;
    }
}

TEST_F(DialogBase, TakesWhatTheTemplateSays) {
    AddTemplate("Dialogs/A", R"(
{Dialog, close: OnClose, DialogType: Popup, openSound: None, isTopUI, FaceElements: [Currency_Coin, Currency_Gem],
 openAnimName: ""})");
    auto d = Push();
    EXPECT_EQ(d->DialogType, VGameDialogBase::DialogTypes::Popup);
    EXPECT_EQ(d->FaceElements, FaceElementTypes::Currency_Coin | FaceElementTypes::Currency_Gem);
    EXPECT_EQ(d->object->Parent(), VUIManager::Instance()->topUITrans);
    EXPECT_EQ(Heard(), "appears appeared ");
}

TEST_F(DialogBase, EndsItsBannerAndWhatFliesToIt) {
    int hidden = 0;
    VEventManager::Instance()->Listen<GameEvents::VGA_TryShowBanner>([](auto& e) { e.onShowSuccess(); });
    VEventManager::Instance()->Listen<GameEvents::VGA_HideBanner>([&](auto&) { ++hidden; });
    auto a = Push();
    auto first = SceneObject::Make("first"), second = SceneObject::Make("second");
    a->SetFlyFx(first);
    a->SetFlyFx(second);
    a->CloseDialog();
    EXPECT_EQ(hidden, 1);
    EXPECT_FALSE(first || second);
    auto b = Push();
    auto covered = SceneObject::Make("covered");
    b->SetFlyFx(covered);
    Push();
    EXPECT_FALSE(covered);
}
