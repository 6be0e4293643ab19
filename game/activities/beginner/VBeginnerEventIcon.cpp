#include "game/activities/beginner/VBeginnerEventIcon.h"

#include "game/activities/beginner/VBeginnerEventHelper.h"
#include "game/runtime/RepeatAlsoHidden.h"
#include "game/shell/maindialog/HomeButton.h"
#include "game/tables/VGameTableTools.h"

TYPE_NAME(VBeginnerEventIcon, "VBeginnerEventIcon");
static const HomeButton beginnerEventIcon("Button-new-player", HomeColumn::Right, 80,
                                          &VGameTableTools::GetMinOpenLevelForBeginnerEvent);

using Events = VBeginnerEventHelper;

void VBeginnerEventIcon::Start() {
    constexpr double secondsBetween = 0.2;
    RepeatAlsoHidden(this, secondsBetween, [this] { Refresh(); });
    Refresh();
}

void VBeginnerEventIcon::Refresh() {
    constexpr int firstShown = 2;  // the event before it explains itself
    object->SetActive(Events::SupportBeginnerEvent() && Events::BeginnerEventStarted() &&
                      Events::GetBeginnerEventState(firstShown) != VActivityState::NotYetCome &&
                      !Events::BeginnerEventsFinished() && !Events::IsVeteran());
}
