// What is true of a timed event now: the one answer for its logic, its dialogs and whoever else asks. It is about the
// row of the tag that runs, else about the one that is announced; idle rows never count.
//
//   void VPicnicLogic::registerEvents() {
//       FollowEvent(this, "picnic", [this](const EventNow& now) { Follow(now); });
//   }
//   void VPicnicLogic::Follow(const EventNow& now) {
//       VPicnicData& picnic = *VUserData::Current()->picnicData;
//       switch (now.StepFrom(picnic.IsOpen(), picnic.Id())) {
//           case PeriodStep::None: return;
//           case PeriodStep::OpenNew: picnic.Open(now.uniqueId, now.parameter); break;  // from nothing
//           case PeriodStep::Reopen: picnic.Reopen(); break;                            // with what he had
//           case PeriodStep::Close: picnic.Close(); break;
//       }
//       NotifyProperty<PicnicProps::State>();
//   }
#pragma once
#include "game/activities/VActivityState.h"
#include "game/events/VGameEventComponent.h"
#include "game/tables/VTableManager.h"

enum class PeriodStep { None, OpenNew, Reopen, Close };

// How the bundle with an event's pictures stands. At each start one that is on the device takes some seconds to load.
enum class EventBundle { Awaited, Missing, Ready };  // Ready: also when the event needs none

struct EventNow {
    static EventNow Of(const std::string& tag);

    Row<VTableEvent::Entry> row;  // none: it is idle, or a beginner event
    int beginnerEventId = 0;      // a new player's own event with this tag, which goes before the calendar's
    std::string parameter;        // the event's second one: most often an id of the feature's own table
    int uniqueId = 0;             // of the period that runs: its start, in seconds since 1970

    bool isKnown = false;  // not while the game starts: then "it does not run" means nothing
    bool runs = false;
    bool isOnline = false;  // without the server no period begins
    bool isUnlocked = false;
    EventBundle bundle = EventBundle::Awaited;
    bool isCertain = false;  // the server's calendar is here too: what does not run is over

    bool IsOpenToPlayer() const { return runs && isOnline && isUnlocked; }
    bool CanShow() const { return bundle == EventBundle::Ready; }
    bool IsAnnounced() const { return row && !runs; }
    Row<VTableEvent::Entry> RunningRow() const { return runs ? row : nullptr; }
    VActivityState State() const;  // of an idle row it is always NotYetCome

    // What a feature does whose record is open or closed, and belongs to the period `id` (0: to none). It is None
    // unless something has really changed, so no start changes the save. A feature's own conditions for opening come on
    // top.
    PeriodStep StepFrom(bool isOpen, int id) const;

    // The period `id` never comes back: the moment to pay what is left of it. A period can also follow another
    // directly, so whoever settles asks this before he opens the next one.
    bool HasEnded(int id) const { return isCertain && id > 0 && !(runs && uniqueId == id); }
};

// Calls `follow` now and whenever one of these answers may have changed, as long as the owner lives.
void FollowEvent(VelSDK::VBehaviourBase* owner, const std::string& tag, Function<void(const EventNow&)> follow);
