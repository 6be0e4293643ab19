// Tells everybody what fingers do on its object, with the event EngineEvent. No screen has one yet.
#pragma once
#include "engine/ui/Pointer.h"
#include "game/runtime/VComponentBase.h"

class VViewEventHandler : public VComponentBase, public PressHandler, public DragHandler {
    using EventType = GameEvents::EngineEvent::EventType;

    void OnPointerDown(const Pointer& p) override { Tell(EventType::PointerDown, p); }
    void OnPointerUp(const Pointer& p) override { Tell(EventType::PointerUp, p); }
    void OnPointerClick(const Pointer& p) override { Tell(EventType::PointerClick, p); }
    void OnBeginDrag(const Pointer& p) override { Tell(EventType::BeginDrag, p); }
    void OnDrag(const Pointer& p) override { Tell(EventType::Drag, p); }
    void Tell(EventType type, const Pointer& pointer);
};
