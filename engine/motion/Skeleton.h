// A figure that plays named animations, wears a skin and holds pictures in its slots.
// NOT THERE YET: bones. The animations are clips, played by the child "body".
#pragma once
#include "engine/ui/Animation.h"

class Skeleton : public Component {
public:
    PROP(std::string, skin) = "default";
    PROP(std::string, animation);  // what it does from the beginning
    PROP(bool, loop) = true;
    Signal<> completed;  // after each time

    // One that it does not know is complete at once. `done` comes when this one is complete, not when another replaces
    // it.
    void Play(const std::string& name, bool loops = false, Callback<> done = {});
    const std::string& Playing() const { return playing_; }
    const Ref<Animation>& Body();
    void PutInto(const std::string& slot, const std::string& sprite);  // none: empties it

private:
    void Start() override;
    void Frame() override;
    Ref<Animation> body_;
    std::string playing_;
    Callback<> done_;
    bool loops_ = false;
    double since_ = 0;
};
