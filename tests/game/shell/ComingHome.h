// Somebody who has played before, on the home screen of the real game.
#pragma once
#include "game/runtime/VGameRuntime.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/shell/popup/VPopDialogLogic.h"
#include "tests/RealGame.h"
#include "tests/game/shell/OnHomeScreen.h"

struct ComingHome : RealGame {
    using Screen = OnHomeScreen;

    void PlayUntil(int level) {  // in an earlier run
        EarlierRun([level] {
            Start();
            ReachLevel(level);
            PassTheOpening();
            World::Run(3);
        });
    }
    static void ComeHome() {
        Start();
        World::Run(6);
        CloseAll();
        ASSERT_EQ(VUIManager::DumpUIStack(), "Main_Dialog\n");
    }
    // Gives the first dialog of a queue after a level. It is one that waits for nothing, so that it comes in any case.
    static Ref<VGameDialogBase> BeginTheQueue() {
        auto shown = std::make_shared<Ref<VGameDialogBase>>();
        OfferPopDialog(VGameRuntime::GetLogic<VPopDialogLogic>().get(), VPopEvent::brand_pk_end, [shown] {
            return *shown = VUIManager::PushDialog<VGameDialogBase>("Main_Age_Labeling_Dialog");
        });
        Send(PopDialogEvents::PopCondition::Create(VPopCondition::m3_pass));
        World::Run(2);
        return *shown;
    }
};
