#pragma once

// Interface of a DragHandler that wants to hear of a finger as it comes down, before anybody knows whether it drags.
class GrabHandler {
public:
    virtual ~GrabHandler() = default;
    virtual void OnGrab() = 0;
};
