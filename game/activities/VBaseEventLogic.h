// Keeps a timed event's record in step with the rows of its tag: it announces a period, opens it, lets it wait for its
// bundle and its story, and closes it. After each refresh it sends EventBase::UpdateState.
//
//   class VPicnicLogic : public VBaseEventLogic<VPicnicData> {
//
// A subclass's ON marks hear an event before this class does, and what its Init listens to hears it afterwards.
#pragma once
#include "game/activities/IEventHandle.h"
#include "game/activities/VBaseEventData.h"
#include "game/runtime/VLogicBase.h"

class TimedEventLogic : public VLogicBase, public IEventHandle {
public:
    int CurrentEventId() const override { return Record()->EventId(); }
    List<StoryTimingData> GetCorrectStoryTimings() const override;
    void RefreshEventState();

protected:
    virtual Ptr<VBaseEventData> Record() const = 0;
    virtual void Init() {}

    // ---- around a refresh ----
    virtual void RefreshEventStateBeforeHandle() {}
    virtual void RefreshEventStateAfterHandle() {}
    virtual int GetActivityUniqueId(VActivityState& activityState);  // -1: it does not run

    // ---- opening ----
    virtual int GetOpenNewEventId();  // -1: none
    virtual void HandleBeforeEventOpen(int /*eventId*/) {}
    virtual bool CheckNewEventOpenCondition(int eventId, int newUniqueId);
    virtual bool IsVerifyCorrectCloseEvent() { return true; }  // the period before must have been closed
    virtual bool IsLocalRunningCanOpenEvent() { return false; }
    virtual bool CheckBlockedOpenEvent(int uniqueId, int eventId, VActivityState activityState);
    virtual void OpenNewEvent(int uniqueId, int eventId);
    virtual void HandleAfterEventOpen(VActivityState activityState);  // lets it wait for its bundle and its story

    // ---- announcing ----
    virtual int GetNoticeEventId();  // -1: none
    virtual bool CheckBlockNoticeEvent(VActivityState) { return false; }

    // ---- closing ----
    // True once for a period: that is the moment to settle it. Until the calendar is known a close is only for now.
    virtual bool Close();
    virtual bool IsEventCorrectClose();

    // ---- what opens by itself ----
    bool MayOpenByItself() const;             // it runs, and he has its level
    bool StaysClosed(const char* why) const;  // tells the log why, and answers false

    virtual List<std::string> GetEventManuallyBundleNames() { return {}; }  // bundles that it needs after its end too
    void TryManuallyLoadEventBundle();
    void SetEventData(EventState state, VActivityState activityState);

private:
    void registerEvents() final;
    template <class Heard> void RefreshOnOwn();
    template <class Heard> void RefreshAndLoadOn();
    void EnterPeriod(EventState state, VActivityState activityState);
    void AnnouncePeriod(VActivityState activityState);
    bool MustWait() const;
};

template <class Data> class VBaseEventLogic : public TimedEventLogic {
public:
    virtual Ptr<Data> EventData() const = 0;

private:
    Ptr<VBaseEventData> Record() const final { return EventData().get(); }
};
