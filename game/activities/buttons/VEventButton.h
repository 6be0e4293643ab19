// The home screen's button of a timed event: it shows while the event says so, and counts down to its end.
// Its template starts it active, or it would never listen.
#pragma once
#include "game/runtime/VComponentBase.h"
#include "game/runtime/VTimerManager.h"

class VEventButton : public VComponentBase {
public:
    virtual void UpdateUI();

protected:
    virtual std::string ActivityTag() const = 0;
    virtual bool ShouldShowButton() const = 0;
    virtual int GetCountDown() const;  // below 0: the text stays
    virtual void UpdateCountDownUI();
    virtual void UpdateOtherUI() {}
    static void ShowIconOf(Row<VTableEvent::Entry> event, const Ref<Image>& icon);  // without one the template's stays

    // ---- what the last level has added; the queue of dialogs waits for it ----
    virtual bool ShouldAddScore() const { return false; }
    virtual std::string AddScoreAnimation() const { return "main_dialog_activity_tournament"; }
    virtual std::string AddScoreSound() const { return "ui_tournament_add"; }
    virtual void RefreshAddScoreUI() {}
    virtual float OnPlayAnimation();  // answers how many seconds it takes
    virtual void OnAnimationFinished();

    void Start() override;
    void Disabled() override;
    void StartSchedule();
    void StopSchedule() { _loopedCallback.Stop(); }

    NODE(Text, TxtTime);
    OPTIONAL_NODE(SceneObject, AfterLevelAnimationObject);  // may be the button itself

private:
    void OnAfterLevelAnimation(PopDialogEvents::AfterLevelAnimation& e);
    void UpdateSoon();

    VelSDK::LoopedCallback _loopedCallback;
    Callback<> _releaseCallback;
};
