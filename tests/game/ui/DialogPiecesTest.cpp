#include "engine/view/Pictures.h"
#include "game/level/VEraseManager.h"
#include "game/resources/VResourceManager.h"
#include "game/ui/VCommonEmptyDialog.h"
#include "game/ui/VDialogTapBankAreaClose.h"
#include "game/ui/VLoadingView.h"
#include "game/ui/VMainWaitingDialog.h"
#include "game/ui/VUICommonConfig.h"
#include "game/ui/VUIManager.h"
#include "game/ui/widgets/ClickHideTarget.h"
#include "tests/Finger.h"
#include "tests/Looks.h"
#include "tests/Templates.h"

namespace {
struct DialogPieces : Game {
    std::string heard;

    DialogPieces() {
        VTableManager::LoadOneTable("string", *Resources::Text("Tables/0/string_0"));
        VUIManager::Instance();
        auto home = SceneObject::Make("home");
        home->SetSiblingIndex(0);  // behind all layers
        home->Add<Image>()->sprite = "@garden";
        home->Get<Image>()->Rectangle().Fill();
        home->Add<ClickHideTarget>()->howToClose = loose([this](auto) { heard += "home "; });
        VEventManager::Instance()->Listen<GameEvents::VGH_ProtectMainDialogFromInterrupting>(
            [this](auto& e) { heard += e.protecting ? "held " : "free "; });
    }
    std::string Heard() { return std::exchange(heard, ""); }
    bool ReachesHome(Vector2 at) {
        Heard();
        Finger::Tap(at);
        return Heard() == "home ";
    }
    static Ref<VCommonEmptyDialog> PushEmpty() {
        return VUIManager::PushDialog<VCommonEmptyDialog>("Common_Empty_Dialog");
    }
};
struct TipPopup : VGameDialogBase {
    NODE(Text, title, description);
};
}  // namespace

TEST_F(DialogPieces, WaitingEndsWithTheLastWhoWaits) {
    VMainWaitingDialog::HideWaiting();  // one too many
    VMainWaitingDialog::ShowWaiting("TID_CODE_ROOM_DOWNLOADING");
    World::Run(0.5);
    EXPECT_TRUE(IsShown("房间下载中，请稍候"));
    ExpectUsable(World::Find<VMainWaitingDialog>());
    Shot("waiting");

    auto later = SceneObject::Make("later", VUIManager::Instance()->topUITrans);
    VMainWaitingDialog::ShowWaiting();
    EXPECT_FALSE(IsShown("房间下载中，请稍候"));
    EXPECT_GT(World::Find<VMainWaitingDialog>()->object->SiblingIndex(), later->SiblingIndex());
    VMainWaitingDialog::HideWaiting();
    EXPECT_FALSE(ReachesHome({-950, 530}));
    VMainWaitingDialog::HideWaiting();
    EXPECT_TRUE(ReachesHome({}));

    Destroy(World::FindAll<VMainWaitingDialog>(true)[0]->object);
    VMainWaitingDialog::ShowWaiting();
    EXPECT_FALSE(ReachesHome({}));
    EXPECT_NE(World::Find<VMainWaitingDialog>()->object->FindBelow("rotateObj")->rotation.z, 0);
}

TEST_F(DialogPieces, WaitingEndsAlsoWhenNobodyAnswers) {
    Callback<> reply = loose([waiting = VMainWaitingDialog::Wait()] {});
    EXPECT_EQ(VMainWaitingDialog::waitingDepth, 1);
    reply = nullptr;
    EXPECT_EQ(VMainWaitingDialog::waitingDepth, 0);
}

TEST_F(DialogPieces, TheEmptyDialogHoldsTheHomeScreenUntilAfterTheFlight) {
    AddTemplate("Spark", "{image, sprite: star, size: 100}");
    Callback<> land;
    VEventManager::Instance()->Listen<GameEvents::FlyEffectAnim>([&](auto& e) {
        EXPECT_EQ(e.flyObj->WorldPosition(), Vector3(30, 40));
        land = e.onFinish;
    });
    auto dialog = PushEmpty();
    dialog->DisappearEvent += loose([this] { heard += "disappeared "; });
    dialog->Init("Spark", SceneObject::Make("target"), {30, 40}, loose([this] { heard += "landed "; }));
    World::Run(1);
    EXPECT_EQ(Heard(), "held ");
    EXPECT_TRUE(ReachesHome({500, 0}));
    dialog->TurnOnBlockClick();
    EXPECT_FALSE(ReachesHome({500, 0}));

    Clock::scale = 0;
    std::exchange(land, nullptr)();
    World::Run(0.15);
    EXPECT_EQ(Heard(), "landed ");
    World::Run(0.1);
    EXPECT_EQ(Heard(), "free disappeared ");
    EXPECT_FALSE(dialog);
}

TEST_F(DialogPieces, TheEmptyDialogAlwaysLetsGo) {
    PushEmpty();
    World::Frame();
    Send<GameEvents::CloseDialogEmpty>();
    VUIManager::ClearDialogs();
    World::Run(0.3);
    EXPECT_EQ(Heard(), "held free ");

    auto dialog = PushEmpty();
    dialog->Init("no such template", nullptr, {}, loose([this] { heard += "landed "; }));
    World::Run(0.3);
    EXPECT_EQ(Heard(), "landed held free ");
    EXPECT_FALSE(dialog);
}

TEST_F(DialogPieces, TheEndOfAFlightMayBeginTheNextOne) {
    AddTemplate("Spark", "{image, sprite: star, size: 100}");
    Callback<> land;
    VEventManager::Instance()->Listen<GameEvents::FlyEffectAnim>([&](auto& e) { land = e.onFinish; });
    Ref<VCommonEmptyDialog> first = PushEmpty(), next;
    first->Init("Spark", SceneObject::Make("target"), {}, loose([&] { next = PushEmpty(); }));
    World::Run(0.1);
    std::exchange(land, nullptr)();
    World::Run(1);
    EXPECT_FALSE(first);
    EXPECT_TRUE(next) << "its own flight is still on the way";
}

TEST_F(DialogPieces, ATapOutsideClosesAPopup) {
    AddTemplate("Dialogs/Tip_Popup", "{Dialog, label: title, close: OnClose}: [{label: description}]");
    auto popup = VUIManager::PushDialog<TipPopup>("Tip_Popup");
    popup->description->text = "点旁边就能关掉";
    auto outside = popup->object->Add<VDialogTapBankAreaClose>();
    World::Run(0.5);
    Finger::Tap({-330, -130});  // on its panel
    outside->isClickClose = false;
    Finger::Tap({-900, 500});
    EXPECT_TRUE(VUIManager::IsDialogShow(popup));
    outside->isClickClose = true;
    Finger::Tap({-900, 500});
    EXPECT_FALSE(VUIManager::IsDialogShow(popup));

    auto alone = Add<VDialogTapBankAreaClose>();
    World::Frame();
    EXPECT_TRUE(Logged("VDialogTabBankAreaClose not found VGameDialogBase"));
    EXPECT_FALSE(alone->TapBtn());
}

TEST_F(DialogPieces, FiltersLetTouchesThrough) {
    AddTemplate("Covers", R"(
{node}:
- {image, class: VMaskArea, size: 600, position: [-400, 0]}:
  - {area: maskArea, size: 50, position: [100, 0], scale: 2}
- {image, class: VMaskArea, size: 200, position: [200, 0]}
- {image, class: VEventPass, size: 200, position: [600, 0]})");
    VResourceManager::CreateSync<SceneObject>("Covers");
    for (auto [x, passes] : {std::pair{-260.f, true}, {-240.f, false}, {200.f, false}, {600.f, true}})
        EXPECT_EQ(ReachesHome({x, 0}), passes) << x;
}

TEST_F(DialogPieces, TheLoadingViewShowsTheLevelsPaperAndThenAPet) {
    VMatch3::VEraseManager::CurrentMatchBackground = "Match/garden";
    Pictures::Add("Match/garden_zhou", Shared<Texture>::Make(1, 1, Texture::Pixels{0xFF804020}));
    auto view = Instantiate<VLoadingView>("Widgets/VLoadingView");
    EXPECT_EQ(view->imageJuan[1]->Shown(), "Match/garden_zhou");
    EXPECT_EQ(view->imageWallPage[0]->Shown(), view->imageWallPage[0]->sprite);
    Ref<SceneObject> pet = view->attachPoint->Child(0);
    World::Run(0.4);
    EXPECT_FALSE(pet->Active());
    World::Run(0.2);
    EXPECT_TRUE(pet->Active() && pet->Get<Animation>()->IsPlaying());
}

TEST_F(DialogPieces, EachLoadingPictureIsAnotherOne) {
    auto view = Instantiate<VLoadingView>("Widgets/VLoadingView");
    World::Run(0.6);
    Set<std::string> seen;
    for (auto& name : view->imageNames) {
        Destroy(view->attachPoint->Child(0));
        auto picture = VResourceManager::CreateSync<SceneObject>("Dialogs/loading/" + name, view->attachPoint);
        picture->Add<Animation>()->Rest("Change4_loading_1", 0.3f);
        for (const std::string& sprite :
             {picture->FindBelow<Image>("pet")->sprite, picture->FindBelow<Image>("toy")->sprite}) {
            EXPECT_TRUE(Pictures::Has(sprite)) << sprite;
            seen.Add(sprite);
        }
        EXPECT_FALSE(picture->FindBelow<Text>("caption")->text.starts_with("TID_")) << name;
        ExpectUsable(view);
        Shot(name);
    }
    EXPECT_EQ(seen.Count(), 2 * view->imageNames.Count());
}

TEST_F(DialogPieces, ClubsFindTheirPictures) {
    auto config = VUICommonConfig::Instance();
    EXPECT_EQ(config->GetClubShadow("crown"), "crown");
    EXPECT_EQ(config->GetClubShadow("Crown"), "");
    EXPECT_EQ(config->_clubColorBgs.Count(), 5);
}
