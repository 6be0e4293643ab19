#include "engine/view/Arrivals.h"
#include "engine/view/Device.h"
#include "engine/view/Screen.h"
#include "game/events/Ask.h"
#include "game/room/VFurnitureEffect.h"
#include "game/room/VFurnitureGroupIcon.h"
#include "game/room/VLookEntrance.h"
#include "game/ui/VUIManager.h"
#include "tests/AsInAWindow.h"
#include "tests/Templates.h"
#include "tests/game/resources/Bundles.h"
#include "tests/game/room/InARoom.h"

struct FurnitureView : InARoom {
    void Show(int group, int furniture, VFurnitureEntrance how) {
        ViewOf(group)->UpdateDecoratedFurniture(VTableManager::GetFurnitureByID(furniture), how);
    }
    Ref<SceneObject> Arts(int group) const { return ViewOf(group)->object->Find("furniture"); }
    bool IsSeen(int group) const {
        auto image = Arts(group)->Children().back()->Find("image")->Get<Image>();
        return image->Running() && image->color.a == 1 && image->fill == 1;
    }
};

TEST_F(FurnitureView, EveryLookOfTheDemoEntersAndStays) {
    ReachLevel(9);
    Furnish(Room());
    for (int roomId : {1, 2}) {
        Houses().setCurrentRoom(VTableManager::GetRoomByID(roomId));
        EnterWith(99);
        VUIManager::ClearDialogsTillLevel(1);
        for (auto [look, how] : {std::pair{1, VFurnitureEntrance::FULL},
                                 {2, VFurnitureEntrance::FIRSTTIME},
                                 {3, VFurnitureEntrance::NO_SOUND}}) {
            for (auto& group : Room()->furnitureGroups()) Show(group->id(), group->entry()->SelectShow[look - 1], how);
            World::Run(3.2);
            for (auto& group : Room()->furnitureGroups()) {
                EXPECT_EQ(Arts(group->id())->ChildCount(), 1) << group->id();
                EXPECT_TRUE(IsSeen(group->id())) << group->id() << " look " << look;
            }
            Shot(Format("room{0}_look{1}", roomId, look));
        }
    }
}

TEST_F(FurnitureView, AWallUnrollsOverTheOldOneOrIsThereAtOnce) {
    EnterWith(2);
    Hear<GameEvents::PlaySound>([](auto& e) { return e.audioName; });
    ViewOf(Wall)->Entrance()->RecordLastFurniture(1091);
    Show(Wall, 1092, VFurnitureEntrance::FULL);
    World::Run(0.5);
    Shot("wall_unrolls");
    EXPECT_EQ(Arts(Wall)->Child(0)->name, "wall_1");
    EXPECT_FALSE(IsSeen(Wall));
    World::Run(1);
    EXPECT_TRUE(IsSeen(Wall));
    EXPECT_EQ(Heard(), "ui_fur_wall");

    Put(VTableManager::GetFurnitureGroup(), {{{"ID_ID", "109"}, {"ID_DEFAULT_SHOW", "0"}}});
    ViewOf(Wall)->Entrance()->ResetLastFurId();
    Show(Wall, 1093, VFurnitureEntrance::FULL);
    EXPECT_TRUE(IsSeen(Wall));
}

TEST_F(FurnitureView, TheFormerLookStaysUntilTheNextIsPainted) {
    AsInAWindow window;
    EnterWith(4);
    World::Run(0.5);
    auto isThereAFloor = [this] {
        return std::ranges::any_of(Arts(Floor)->Children(),
                                   [](auto& look) { return engine::Arrivals::WasSeen(*look); });
    };
    for (int look : {1102, 1103, 1101}) {
        Show(Floor, look, VFurnitureEntrance::NONE);
        for (int frame = 0; frame < 5; ++frame) {
            World::Frame();
            EXPECT_TRUE(isThereAFloor()) << look << " after " << frame << " frames";
        }
        EXPECT_EQ(Arts(Floor)->ChildCount(), 1);
    }
}

TEST_F(FurnitureView, TheSelectedGroupBreathesAroundItsOwnColours) {
    EnterWith(1);
    Device::OpenMemory();
    auto light = [] {
        Device::DrawWorld();
        const Vector2 onTheSofa = Screen::FromWorld({-384, -292});
        Color sofa = Device::Read()->ColorAt({onTheSofa.x / Screen::width, onTheSofa.y / Screen::height});
        return sofa.r + sofa.g + sofa.b;
    };
    const float plain = light();
    ViewOf(Sofa)->SetSelected(true);
    EXPECT_NEAR(light(), plain, 0.02);
    World::Run(0.45);
    EXPECT_GT(light(), plain + 0.1);
    World::Run(0.9);
    EXPECT_LT(light(), plain - 0.1);
    ViewOf(Sofa)->SetSelected(false);
    EXPECT_EQ(light(), plain);
}

TEST_F(FurnitureView, IconsThatWaitComeEvenWhenTheHomeWasSwitchedOff) {
    Send<GameEvents::UserDataLoaded>();
    while (!View()) World::Frame();
    EXPECT_FALSE(IconOf(Sofa)->Active());
    Ref<SceneObject> room = View()->object;
    room->SetActive(false);
    World::Run(2);
    room->SetActive(true);
    World::Run(0.5);
    EXPECT_TRUE(IconOf(Sofa)->Active());
    EXPECT_EQ(IconOf(Sofa)->scale.x, 1);
}

TEST_F(FurnitureView, ArtThatIsNotDownloadedComesWithItsBundle) {
    Put(VTableManager::GetFurnitureGroup(), {{{"ID_ID", "101"}, {"ID_IS_USE_DEFAULT", "1"}}});
    const std::string art = "Rooms/room1/sofa_1";
    Bundles::Set("sofas", VResourceStatus::DownloadWait, {art});
    EnterWith(1);
    Hear<GameEvents::ResourceSetFurnitureGroupBundlesToTop>("first");
    EXPECT_EQ(ViewOf(Sofa)->ShownArt(), "Rooms/room1/sofa_0");
    Touch(IconOf(Sofa)->Parent()->Find("Fur_Missing_Icon"));
    EXPECT_EQ(Heard(), "first");
    EXPECT_FALSE(Looks());

    Send(GameEvents::ResourceBundleDownloadDone::Create("chairs"));
    EXPECT_TRUE(ViewOf(Sofa)->Icon()->IsDisplayDownloading());
    Bundles::Set("sofas", VResourceStatus::None);
    Send(GameEvents::ResourceBundleDownloadDone::Create("sofas"));
    EXPECT_FALSE(ViewOf(Sofa)->Icon()->IsDisplayDownloading());
    EXPECT_EQ(ViewOf(Sofa)->ShownArt(), art);
}

TEST_F(FurnitureView, ALoadThatWasOvertakenLeavesNothingBehind) {
    EnterWith(1);
    Bundles::Set("sofas", VResourceStatus::BundleUnuse, {"Rooms/room1/sofa_2"});
    Show(Sofa, 1012, VFurnitureEntrance::NONE);
    Show(Sofa, 1013, VFurnitureEntrance::NONE);
    World::Run(0.2);
    EXPECT_EQ(Arts(Sofa)->Children().back()->name, "sofa_3");
    EXPECT_FALSE(Arts(Sofa)->Find("sofa_2") || World::Find("sofa_2"));
}

TEST_F(FurnitureView, AddOnsGoUnderTheirRootsAndAnArtMayMoveItsGroup) {
    AddTemplate("Art/moved", R"(
{area, class: VFurnitureInfo, PositionInfo: [100, 50, 0], size: 0}:
- {image: image, sprite: sofa, size: 200, position: [0, 0]}:
  - {image: part, sprite: teddy, size: 50, position: [10, 0]})");
    Put(VTableManager::GetFurniture(), {{{"ID_ID", "1012"},
                                         {"ID_ART_RES", "Art/moved"},
                                         {"ID_ART_RES_ADDONS_1", "Rooms/room1/cat_1"},
                                         {"ID_ART_RES_ADDONS_2", "_null"},
                                         {"ID_ART_RES_ADDONS_3", "Rooms/room1/cat_2"}}});
    EnterWith(1);
    auto view = ViewOf(Sofa);
    view->addOnsRoots = {SceneObject::Make("a", view->object), SceneObject::Make("b", view->object)};
    const Vector3 outline = view->object->Find("outline_button")->WorldPosition();
    Show(Sofa, 1012, VFurnitureEntrance::FIRSTTIME);
    World::Run(0.5);
    EXPECT_TRUE(view->object->Find("a/cat_1") && view->object->Find("b/cat_2"));
    EXPECT_EQ(view->object->Find("b/cat_2/image")->Get<Image>()->color.a, 1);
    EXPECT_EQ(view->object->position, Vector3(100, 50));
    EXPECT_EQ(view->object->Find("outline_button")->WorldPosition(), outline);
    EXPECT_EQ(Arts(Sofa)->Find("moved/part")->Get<Image>()->color.a, 1) << "it stands beside its picture now";
    Show(Sofa, 1011, VFurnitureEntrance::NONE);
    EXPECT_FALSE(view->object->Find("a/cat_1"));
}

TEST_F(FurnitureView, ToysAreLentAndComeBackToTheirPlaces) {
    Fill(VTableManager::GetToy(),
         {{{"ID_ID", "1"}, {"ID_FURNITURE_ID", "1011"}}, {{"ID_ID", "2"}, {"ID_FURNITURE_ID", "1021"}}});
    EnterWith(3);
    const auto order = View()->object->Children();
    auto stage = SceneObject::Make("stage");
    Hear<GameEvents::PlayPetToyAnimation>([](auto& e) { return std::to_string(e.ToyFurId); });
    EXPECT_TRUE(Ask<GameEvents::HaveToyFurnitures>());
    Send(GameEvents::BorrowToyFurnitures::Create(stage));
    EXPECT_EQ(stage->ChildCount(), 2);
    Send(GameEvents::UpdateAllRoomUis::Create());  // a dialog closes
    EXPECT_FALSE(View()->petRoot->Active()) << "it is on the stage";
    ViewOf(Sofa)->OnClickButton();
    EXPECT_EQ(Heard(), "1011");
    Send(GameEvents::ReturnToyFurnitures::Create(0));
    World::Frame();
    EXPECT_EQ(View()->object->Children(), order);
    EXPECT_TRUE(View()->petRoot->Active());
}

TEST_F(FurnitureView, OutlinesAreMadeOnceFromTheirSizes) {
    auto props = SceneObject::Make("props", SceneObject::Make("art"))->Add<VFurnitureEffectProps>();
    props->isAuto = true;
    props->outlineVFX.resize(3);
    props->outlineVFX[2].size = {300, 400};
    auto effect = props->GenerateFurnitureEffect()->Get<VFurnitureEffect>();
    EXPECT_EQ(effect->object->ChildCount(), 6);
    EXPECT_EQ(effect->object->SiblingIndex(), 0);
    EXPECT_FLOAT_EQ(effect->lizi[2]->rate * effect->lizi[2]->lifetime, 25);
    EXPECT_FALSE(props->GenerateFurnitureEffect());
}

TEST_F(FurnitureView, APackPreviewsItsFurnitureOfThisRoomAndPutsAllBack) {
    constexpr int bedroomWall = 2072;
    EnterWith(1);
    View()->ShowFurniturePreview({1013, 1022, bedroomWall});
    EXPECT_EQ(ViewOf(Sofa)->ShownArt(), "Rooms/room1/sofa_3");
    EXPECT_EQ(ViewOf(Plant)->ShownArt(), "Rooms/room1/plant_2");
    EXPECT_EQ(ViewOf(Wall)->ShownArt(), "Rooms/room1/wall_0");
    View()->HideFurniturePreview();
    EXPECT_EQ(ViewOf(Sofa)->ShownArt(), "Rooms/room1/sofa_1");
    EXPECT_EQ(ViewOf(Plant)->ShownArt(), "Rooms/room1/plant_0");
}
