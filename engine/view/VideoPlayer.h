// A film over the whole screen, with its sound. NOT THERE YET: none can be decoded, so each is over at once.
#pragma once
#include "engine/scene/SceneObject.h"

class VideoPlayer : public Component {
public:
    Signal<> over;
    void Play(const std::string& /*file*/) { over(); }
};
