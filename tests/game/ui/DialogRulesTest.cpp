#include "engine/ui/CanvasGroup.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/VMainFace.h"
#include "game/tables/defs/VTableConflictDialogs.h"
#include "game/ui/VDialogConflictLogic.h"
#include "game/ui/VDialogTransitionLogic.h"
#include "game/ui/VFaceElementView.h"
#include "game/ui/VUIManager.h"
#include "game/ui/counters/VUserResourceTarget.h"
#include "tests/Fixture.h"
#include "tests/Templates.h"

struct Popup : VGameDialogBase {
    Popup() { DialogType = DialogTypes::Popup; }
};

// ---- dialogs that hide others ----
struct DialogConflict : Game {
    DialogConflict() {
        Fill(VTableManager::GetConflictDialogs(), {{{"ID_ID", "A"}, {"ID_DIALOGS_CLOSE", "B;C"}}});
        AddEmptyDialogs({"A", "B", "C", "D"});
        Add<VDialogConflictLogic>();
    }
    static bool Shown(const Ref<VGameDialogBase>& d) { return d->object->Get<CanvasGroup>()->alpha > 0.5f; }
    static bool Touchable(const Ref<VGameDialogBase>& d) { return d->object->Get<CanvasGroup>()->blocksRaycasts; }
    static Ref<Popup> Push(const char* name) {
        auto d = VUIManager::PushDialog<Popup>(name);
        World::Run(1);
        return d;
    }
};

TEST_F(DialogConflict, HidesTheOthersUntilItCloses) {
    auto b = Push("B"), c = Push("C"), d = Push("D");
    auto a = VUIManager::PushDialog<Popup>("A");
    EXPECT_FALSE(a->object->Active()) << "it waits until they are gone";
    World::Run(1);
    EXPECT_TRUE(a->object->Active() && Shown(a) && Shown(d));
    for (auto& hidden : {b, c}) EXPECT_FALSE(Shown(hidden) || Touchable(hidden));
    EXPECT_EQ(VUIManager::GetDialogDepth(), 4);

    a->CloseDialog();
    World::Run(1);
    for (auto& back : {b, c}) EXPECT_TRUE(Shown(back) && Touchable(back));
}

TEST_F(DialogConflict, TakesItsOwnBackAndNoOthers) {
    auto b = Push("B");
    auto first = Push("A"), second = Push("A");  // the second has nothing to hide
    second->CloseDialog();
    World::Run(1);
    EXPECT_FALSE(Shown(b));
    Destroy(b->object);
    first->CloseDialog();  // what it hid is gone
    World::Run(1);
}

TEST_F(DialogConflict, LogsThatWhatItHidWasClearedAway) {
    Push("B");
    Push("A");
    Send<VUIEvents::ClearDialog>();
    VUIManager::PopDialog("A");
    EXPECT_TRUE(Logged("pop count = 1,but dialogStack only have 0 dialogs"));
}

// ---- room for popups ----
struct DialogTransition : Game {
    std::string heard;  // "open2 ": a popup keeps the gems in view; "!": the home screen moves for it
    DialogTransition() {
        AddEmptyDialogs({"A", "Home", "Page"});
        Add<VDialogTransitionLogic>();
        World::Frame();
        auto bus = VEventManager::Instance();
        auto say = [this](const char* what, FaceElementTypes kinds, bool moves) {
            heard += what + std::to_string(static_cast<int>(kinds)) + (moves ? "! " : " ");
        };
        bus->Listen<GameEvents::PlayFaceElementAnimationWhenUIOpen>(
            [=](auto& e) { say("open", e.exceptType, e.needMainDialogAction); });
        bus->Listen<GameEvents::PlayFaceElementAnimationWhenUIClose>(
            [=](auto& e) { say("close", e.exceptType, e.needMainDialogAction); });
        bus->Listen<GameEvents::HideAllRoomUis>([this](auto& e) { heard += e.needAction ? "room-! " : ""; });
        bus->Listen<GameEvents::UpdateAllRoomUis>([this](auto& e) { heard += e.needAction ? "room+! " : ""; });
    }
    std::string Heard() { return std::exchange(heard, ""); }
    static Ref<Popup> Push(FaceElementTypes kept) {
        return VUIManager::PushDialog<Popup>("A",
                                             {.dialogAwakeCallBack = loose([=](auto d) { d->FaceElements = kept; })});
    }
    static Ref<VMainFace> Face() { return World::Find<VMainFace>(); }
};

TEST_F(DialogTransition, MovesTheHomeScreenForTheFirstAndTheLastPopup) {
    auto a = Push(FaceElementTypes::Currency_Coin);
    EXPECT_EQ(Heard(), "open1! room-! ");
    auto b = Push(FaceElementTypes::Currency_Gem);
    EXPECT_EQ(Heard(), "open2 ");
    b->CloseDialog();
    EXPECT_EQ(Heard(), "close2 ");
    a->CloseAndPreserveMask();
    EXPECT_EQ(Heard(), "close1! room+! open0! room-! ");
    auto c = Push(FaceElementTypes::None);
    EXPECT_EQ(Heard(), "close0! room+! open0! room-! ");
    c->popDialogNeedUpdateAllRoomUis = false;
    c->CloseDialog();
    EXPECT_EQ(Heard(), "close0! ");
}

TEST_F(DialogTransition, KeepsTheCountersAboveThePopupAndBelowWhatCoversIt) {
    struct Page : VGameDialogBase {};
    auto layer = VUIManager::Instance()->contentTrans;
    VUIManager::PushDialog<Page>("Home");
    EXPECT_EQ(Face()->object->Parent(), layer);
    auto popup = Push(FaceElementTypes::None);
    EXPECT_EQ(layer->Child(layer->ChildCount() - 1), Face()->object);
    VUIManager::PushDialog<Page>("Page");
    EXPECT_EQ(Face()->object->Parent(), popup->object);
    VUIManager::PopDialog(popup);
    EXPECT_EQ(Face()->object->Parent(), layer) << "it does not close with the popup";
}

TEST_F(DialogTransition, GivesTheRoomBackWhenThePopupsAreClearedAway) {
    VUIManager::PushDialog<VGameDialogBase>("Home");
    for (const char* lastClip : {"dialog_close", ""}) {  // without one it is gone at once
        SCOPED_TRACE(lastClip);
        Push(FaceElementTypes::Currency_Coin)->closeAnimName = lastClip;
        Heard();
        VUIManager::ClearDialogsTillLevel(1);
        EXPECT_EQ(Heard(), "close1! room+! ");
    }
}

TEST_F(DialogTransition, LeavesAPopupTheCountersThatAnotherOneWantedToo) {
    const auto both = FaceElementTypes::Currency_Coin | FaceElementTypes::Currency_Gem;
    auto shop = Push(FaceElementTypes::Currency_Coin), reward = Push(both);
    Heard();
    reward->CloseDialog();
    EXPECT_EQ(Heard(), "close2 ");
    Send(VUIEvents::ManuallyHideFaceElement::Create(both));
    EXPECT_EQ(Heard(), "close2 ") << "nor does a reward that has landed take them";
    shop->CloseDialog();
    EXPECT_EQ(Heard(), "close1! room+! ");
}

TEST_F(DialogTransition, MakesItsLayerAgainAndWarnsOfPopupsThatItNeverSaw) {
    Destroy(Face()->object);
    auto popup = Push(FaceElementTypes::Currency_Coin);
    EXPECT_TRUE(Face());
    Send(VUIEvents::DialogPop::Create("A", popup));
    EXPECT_FALSE(Logged("_uiStatck.count<=0 |A"));
    popup->CloseDialog();
    EXPECT_TRUE(Logged("[VDialogTransitionLogic]Dialog Pop: _uiStatck.count<=0 |A"));
}

TEST_F(DialogTransition, TakesCountersOfFeatures) {
    auto make = [this] {
        auto element = Add<VMainDialogUiElement>("own");
        element->object->Add<VUserResourceTarget>()->flyTarget = SceneObject::Make("target");
        return element;
    };
    auto coin = make(), newCoin = make(), strange = make();
    using Kind = FaceElementTypes;
    Dict<Kind, bool> placed;
    auto set = [&](Kind kind, Ref<VMainDialogUiElement> element) {
        Send(VUIEvents::DynamicSetFaceElementRes::Create({{kind, element}}, loose([&](auto p) { placed = p; }), true,
                                                         {}));
        return placed.Get(kind);
    };
    auto exists = [](Kind kind) {
        bool is = false;
        Send(VUIEvents::CheckFaceElementExist::Create(kind, loose([&](bool e) { is = e; })));
        return is;
    };
    EXPECT_FALSE(exists(Kind::Palace_Star));
    EXPECT_TRUE(set(Kind::Currency_Coin, coin));
    EXPECT_TRUE(exists(Kind::Currency_Coin));
    EXPECT_EQ(coin->object->Parent(), Face()->topRootTrans);

    auto target = coin->object->Get<VUserResourceTarget>()->flyTarget;
    EXPECT_TRUE(set(Kind::Currency_Coin, newCoin));
    EXPECT_FALSE(coin || target) << "the old one goes, with its target";
    EXPECT_FALSE(set(Kind::Currency_Coin | Kind::Currency_Gem, strange));
    EXPECT_FALSE(strange);
}

TEST_F(DialogTransition, MovesTheCountersOfAScreen) {
    auto view = Add<VFaceElementView>();
    Dict<std::string, Ref<SceneObject>> counters;
    for (auto name : {"UiCoin", "UiGem", "OtherElements[0]"}) {
        counters[name] = SceneObject::Make(name, view->object);
        counters[name]->Add<VMainDialogUiElement>();
    }
    auto shown = [&] {
        std::string names;
        for (auto& [name, o] : counters)
            names += o->ActiveItself() && !o->Get<VMainDialogUiElement>()->moved() ? name + " " : "";
        return names;
    };
    auto popup = Push(FaceElementTypes::Currency_Gem);
    EXPECT_EQ(shown(), "");
    popup->CloseDialog();
    EXPECT_EQ(shown(), "UiCoin OtherElements[0] ") << "the gems follow when the layer above has hidden its own";
    World::Run(0.5);
    EXPECT_EQ(shown(), "UiCoin UiGem OtherElements[0] ");
}

TEST_F(DialogTransition, SwitchesOnAWaitingCounterBeforeTheNextPopupSlidesItOut) {
    struct Watcher : Component {
        void Enabled() override { ++times; }
        int times = 0;
    };
    auto gems = SceneObject::Make("UiGem", Add<VFaceElementView>()->object);
    gems->Add<VMainDialogUiElement>();
    auto watcher = gems->Add<Watcher>();
    Push(FaceElementTypes::Currency_Gem)->CloseDialog();
    watcher->times = 0;
    Push(FaceElementTypes::None);
    EXPECT_EQ(watcher->times, 1);
    World::Run(1);
    EXPECT_EQ(watcher->times, 1) << "and not again behind that popup";
}
