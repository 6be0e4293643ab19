/*
 * Turns a touch into one EngineEvent, with its world position converted to the screen's and this
 * object attached.
 */
#include "game/ui/widgets/VViewEventHandler.h"

#include "engine/view/Screen.h"

TYPE_NAME(VViewEventHandler, "VViewEventHandler");

void VViewEventHandler::Tell(EventType type, const Pointer& pointer) {
    Send(GameEvents::EngineEvent::Create(type, Screen::FromWorld(pointer.at), object));
}
