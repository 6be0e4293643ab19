/*
 * Plays random rounds against the dialog stack: steps push, close, clear or let time pass, then
 * the world runs so that things settle. What is active, masked or moved aside is then compared
 * with a model worked out from the dialogs still listed. Each round ends by clearing down to the
 * home and comparing again, while the counters run on through all rounds.
 */
#include "engine/core/Random.h"
#include "game/ui/VDialogTransitionLogic.h"
#include "game/ui/VUIManager.h"
#include "tests/Fixture.h"
#include "tests/Templates.h"

// Whatever opens and closes in whatever order, in the end all is as if only the dialogs that are left had ever opened.
struct DialogsAtRandom : Game {
    DialogsAtRandom() {
        AddEmptyDialogs({"Home", "A", "B", "C", "D"});
        Add<VDialogTransitionLogic>();
        World::Frame();
        auto bus = VEventManager::Instance();
        // An event without needAction leaves the flag as it was, here and in the next listener.
        bus->Listen<GameEvents::HideAllRoomUis>([this](auto& e) { isHomeAside |= e.needAction; });
        bus->Listen<GameEvents::UpdateAllRoomUis>([this](auto& e) { isHomeAside &= !e.needAction; });
    }
    static bool Chance(int oneIn) { return Random::Range(0, oneIn) == 0; }

    void Push() {
        const std::string name(1, static_cast<char>('A' + Random::Range(0, 4)));
        DialogOptions options{.callback = loose([this] { ++opened; }), .isTop = Chance(5)};
        options.dialogAwakeCallBack = loose([this](const Ref<VGameDialogBase>& dialog) {
            if (!Chance(3)) dialog->DialogType = VDialogType::Popup;
            dialog->isFullScreen = Chance(5);
            dialog->isIgnoreMask = Chance(5);
            if (Chance(3)) dialog->openAnimName = dialog->closeAnimName = "";
            if (Chance(6)) dialog->PushDelayTime = 0.3f;
            dialog->ClosedEvent += loose([this] { ++closed; });
            played += Format("push {0}, type {1}, full screen {2}, top {3}, without mask {4}, clip {5}, delay {6}\n",
                             dialog->dialogName, NameOf(dialog->DialogType), dialog->isFullScreen, dialog->isTopUI,
                             dialog->isIgnoreMask, dialog->closeAnimName, dialog->PushDelayTime);
        });
        VUIManager::PushDialog<VGameDialogBase>(name, options);
        ++pushed;
    }
    void Step() {
        const int place = Random::Range(1, VUIManager::GetDialogDepth());  // 1 also when there is only the home
        // With only the home open, place 1 does not exist, so one is null and steps 5 to 7 fall
        // through to the last line, which lets time pass.
        const Ref<VGameDialogBase> one = VUIManager::Dialogs().Has(place) ? VUIManager::Dialogs()[place] : nullptr;
        const int step = Random::Range(0, 11);
        played += Format("step {0} with {1}\n", step, place);
        if (step < 5) return Push();
        if (step < 7 && one) return one->CloseDialog();
        if (step == 7 && one) return one->CloseAndPreserveMask();
        if (step == 8) return VUIManager::ClearDialogsTillLevel(place + 1);
        if (step == 9) return VUIManager::ClearDialogsExcept({"Home", "A", "B"});
        World::Run(Random::Range(0.f, 0.8f));
    }
    void Check() {
        const List<Ref<VGameDialogBase>>& all = VUIManager::Dialogs();
        // With four dialogs and the highest full-screen one at index 2, rend() - highest is 3, so
        // lowestSeen is 2 and the two below must be inactive. With none it is 0 - 1, lifted to 0:
        // all must be active.
        const auto highest = std::ranges::find_if(std::views::reverse(all), &VGameDialogBase::isFullScreen, Raw);
        const int lowestSeen = std::max(static_cast<int>(all.rend() - highest) - 1, 0);
        // Places are counted without the dialogs on top. Home, A without mask and B give
        // placeOfMask 2; if only the home wants a mask it stays 0 and the layer must be hidden.
        int place = 0, inContent = 0, placeOfMask = 0;
        bool hasPopup = false;
        for (auto& dialog : all) {
            EXPECT_EQ(dialog->object->Active(), place++ >= lowestSeen) << dialog->dialogName;
            hasPopup |= dialog->DialogType == VDialogType::Popup && !dialog->isFullScreen;
            if (dialog->isTopUI) continue;
            if (!dialog->isIgnoreMask) placeOfMask = inContent;
            ++inContent;
        }
        EXPECT_EQ(VUIManager::Instance()->maskLayer->object->Active(), placeOfMask > 0);
        EXPECT_FALSE(VUIManager::Instance()->transMaskLayer->Running()) << "no finger would reach the game";
        EXPECT_EQ(isHomeAside, hasPopup);
        // The 1 is the home, which was pushed without being counted: after three pushes with two
        // dialogs left, 3 + 1 - 2 = 2 must have closed.
        EXPECT_EQ(closed, pushed + 1 - all.Count());
    }
    static VGameDialogBase& Raw(const Ref<VGameDialogBase>& dialog) { return *dialog; }

    int pushed = 0, opened = 0, closed = 0;
    bool isHomeAside = false;  // it has made room
    std::string played;
};

TEST_F(DialogsAtRandom, LeaveNothingBehind) {
    VUIManager::PushDialog<VGameDialogBase>("Home");
    for (int round = 0; round < 1000 && !HasFailure(); ++round) {
        played.clear();
        for (int i = Random::Range(2, 9); i > 0; --i) Step();
        World::Run(2);
        // The trace copies the text at this point, so it has to follow the run, in which callbacks
        // may still add lines.
        SCOPED_TRACE(played);
        Check();
        VUIManager::ClearDialogsTillLevel(1);
        World::Run(2);
        Check();
        EXPECT_EQ(opened, pushed) << "who waits for a dialog hears of it, even if it was covered until it went";
    }
}
