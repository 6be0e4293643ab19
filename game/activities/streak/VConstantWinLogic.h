// Opens and closes the periods of the win streak, and shows at home what a level has changed. The wins themselves are
// counted with the level's results.
#pragma once
#include "game/activities/EventNow.h"
#include "game/activities/IEventHandle.h"
#include "game/activities/streak/VConstantWinHelper.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/VLogicBase.h"

class VConstantWinLogic : public VLogicBase, public IEventHandle {
public:
    std::string ActivityTag() const override { return VConstantWinHelper::activityTag; }
    bool IsEventRunning() const override;
    int CurrentEventId() const override;

private:
    void registerEvents() override;

    // ---- periods ----
    ON(GameEvents::DebugNormalTimeUpdated) { NotifyProperty<ConstantWinProp::State>(); }
    ON(GameEvents::PopNewFeature, e);
    ON(GameEvents::CheckConstantWinActive, e);
    ON(GameEvents::ActivityBundleLoaded, e) {
        if (e.activityTag == ActivityTag()) Notify();  // now the flags on the play button can be shown
    }
    void Follow(const EventNow& now);
    void OpenNewConstantWin(const EventNow& now, bool isNew);
    void CloseConstantWin();
    void Notify();
    bool TryConvertNewbieConstantWin();
    void Convert(Row<VTableBeginnerEvent::Entry> event);

    // ---- a level that was left by ending the app ----
    ON(GameEvents::CurrentlyEnterHome);
    ON(GameEvents::LoginFinished) { CheckLastFailed(); }
    void CheckLastFailed();

    // ---- what is shown at home ----
    ON(GameEvents::NewFeatureShown, e);
    ON(PopDialogEvents::PopEnterOrExitCondition, e);
    ON(PopDialogEvents::PopDialogsFinish, e);
    ON(GameEvents::ShowInGameConstantWin, e);
    Ref<VGameDialogBase> PopConstantWin();
    static bool IsAnimationDue(bool success);
    Ref<VGameDialogBase> PopConstantWinAnimation(bool success);
    static void CheckConstantAnimation();

    bool _isConverting = false;
    PerPlayer<bool> _changeWaits = false;  // the change that the last level brought waits in the queue of dialogs
};
