// Somebody who waits for nothing that comes or goes. Whatever he did, the home looks afterwards as it did before.
#include <random>

#include "engine/host/Input.h"
#include "game/home/photo/VTakePhotoLogic.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/room/VFurnitureGroupView.h"
#include "game/room/VRoomView.h"
#include "game/room/panels/VDecorationSelectPanel.h"
#include "game/shell/maindialog/VMainDialog.h"
#include "tests/Finger.h"
#include "tests/Touchable.h"
#include "tests/game/home/Homes.h"
#include "tests/game/shell/OnHomeScreen.h"

namespace {
struct Haste : OnHomeScreen, testing::WithParamInterface<unsigned> {
    Haste() {
        AddLogic<VTakePhotoLogic>();
        VEventManager::Instance()->Listen<GameEvents::VGTP_RequestGalleryPermission>(
            [](auto& e) { std::exchange(e.callBack, nullptr)(true); });
        user->ModifyCoins(5000, true);
        Furnish(Room(), 4);
        OnHomeScreen::Enter();
    }
    static Ref<VMainDialog> Screen() { return World::Find<VMainDialog>(); }
    static Ref<VRoomView> View() { return World::Find<VRoomView>(); }
    static std::string HandlerOf(const Ref<SceneObject>& node) {
        const auto button = node->Get<Button>();
        return button ? button->handler : "";
    }
    bool IsAtRest() const {
        return Top() == "Main_Dialog" && !View()->IsDecorationMode() && !Screen()->HasDecorationShowing() &&
               !Screen()->IsPetToyMode() && !home->isPlayingRoomFinishAnim();
    }

    void DoSomething() {
        const double choice = Chance();
        if (choice < 0.2) return Do("back", &Input::PressBack);
        if (choice < 0.23) return Do("a popup", [] { Open("Main_Age_Labeling_Dialog"); });
        if (choice < 0.24) return Do("home", &OnHomeScreen::EnterRoom);
        if (choice < 0.34 && IsAtRest()) return Do("toys", [] { Send<GameEvents::EnterPetToyMode>(); });
        if (choice < 0.44 && IsAtRest()) return Do("decoration mode", [] { Screen()->OnEnterDecortaionModel(); });
        TouchSomething();
    }
    void TouchSomething() {
        static const std::set<std::string> leadToLevels{"OnMatch3", "OnGo", "Main_Get_Coin_Dialog.OnConfirm"};
        List<Touchable> all = EverythingTouchable();
        std::erase_if(all, [](const Touchable& one) {
            const std::string handler = HandlerOf(one.object);
            return leadToLevels.contains(handler) || leadToLevels.contains(Top() + "." + handler);
        });
        if (all.empty()) return;
        const Touchable one = all[static_cast<size_t>(Chance() * all.Count())];
        Do(one.object->name + "." + HandlerOf(one.object), [&] { Finger::Tap(one.at); });
    }
    void Do(const std::string& what, const Action& action) {
        const double wait = Chance() < 0.7 ? 0.4 * Chance() : 1;
        did += Format("{0}, {1:F2} s; ", what, wait);
        action();
        World::Run(wait);
    }

    void ComeToRest() {
        World::Run(8);
        for (int steps = 0; steps < 40 && !IsAtRest(); ++steps) {
            LeaveWhatIsOpen();
            World::Run(5);
        }
        ASSERT_TRUE(IsAtRest()) << did << VUIManager::DumpUIStack();
        World::Run(2);
    }
    static void LeaveWhatIsOpen() {
        for (auto& button : VUIManager::GetTop()->object->GetBelow<Button>())
            if (button->handler == "OnReward") return TapOn(button->object);
        const Ref<VDecorationSelectPanel> looks = World::Find<VDecorationSelectPanel>();
        if (Top() != "Main_Dialog" || !looks || !looks->Running()) return Input::PressBack();
        TapOn(looks->NodeOf(1)->object);  // what was just bought has to have one
        World::Run(1);
        TapOn(ButtonOf("onConfirm"));
    }

    // All that is in view, and whatever keeps touches or popups off.
    static std::string Looks() {
        std::string looks;
        for (auto name :
             {"uiHeart", "uiCoin", "uiGem", "uiHome", "uiMatch3", "uiBottomMenu", "uiFurniture", "uiLayout"})
            if (IsInView(Screen()->object->FindBelow(name))) looks += Format("{0} ", name);
        for (auto name : {"PetMask", "uiBackgroundPanelAll"})
            if (Screen()->object->FindBelow(name)->Active()) looks += Format("{0} ", name);
        return looks + (Screen()->IsPhotoMode() ? "photo mode" : "");
    }
    static void ExpectIconsOfWhatWaits() {
        for (auto& group : View()->GetFurnitureList()) {
            const auto icon = View()->IconParentTransform()->Find(group->groupEntry()->PositionParam + "/icon_button");
            EXPECT_EQ(icon && icon->Active(), group->GetData()->iconShowing()) << group->GetData()->id();
        }
    }

    double Chance() { return std::uniform_real_distribution<>(0, 1)(_generator); }
    std::mt19937 _generator{GetParam()};
    std::string did;
};
}  // namespace

TEST_P(Haste, LeavesTheHomeAsItWas) {
    const std::string before = Looks();
    for (int round = 0; round < 25; ++round) {
        did.clear();
        for (int i = 0; i < 6; ++i) DoSomething();
        ASSERT_NO_FATAL_FAILURE(ComeToRest());
        EXPECT_EQ(Looks(), before) << did;
        ExpectIconsOfWhatWaits();
        if (HasFailure()) FAIL() << did;
    }
}
INSTANTIATE_TEST_SUITE_P(Seed, Haste, testing::Values(9u, 11u, 13u, 38u));
