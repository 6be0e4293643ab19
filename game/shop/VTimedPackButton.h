// A pack's button on the home screen: it shows while the pack is on offer, with the time that is left.
#pragma once
#include "engine/ui/Image.h"
#include "game/runtime/VComponentBase.h"
#include "game/runtime/VTimerManager.h"

class VTimedPackButton : public VComponentBase {
public:
    void InitEntry();
    CLICK(OnShowDetailDialog);

protected:
    void Start() override { InitEntry(); }
    template <class... Event> void initOn() {
        (Listen<Event>([this](auto&) { InitEntry(); }), ...);
    }

private:
    virtual bool isOffered() const = 0;
    virtual bool showsOffline() const { return false; }
    virtual bool isLoaded() const = 0;      // until then it stays hidden
    virtual bool isDownloaded() const = 0;  // until then a tap only says so
    virtual void load() const {}
    virtual std::string icon() const { return {}; }  // empty: that of its template
    virtual int secondsLeft() const = 0;
    virtual int reminderFrom() const = 0;  // its mark shows when no more seconds are left
    virtual void showMarks() {}
    virtual void showPack() const = 0;

    void Enabled() override;
    void CheckButton();  // shows the time left, and hides the button when that is over

    NODE(Text, txtCountdown);
    OPTIONAL_NODE(Image, imgIcon);
    OPTIONAL_NODE(SceneObject, expire);
    VelSDK::LoopedCallback _refreshing;  // also while it is hidden: a pack ends in the closed list of offers too
};
