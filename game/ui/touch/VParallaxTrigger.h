#pragma once

// A rectangle on a layer of a VParallax, which hears whether it is in view. So far it only logs that.
class VParallaxTrigger : public Component {
public:
    Box Bounds() const { return object->GetOrAdd<Rect>()->WorldArea(); }
    void Play();
    void Stop();

private:
    bool _played = false;
};
