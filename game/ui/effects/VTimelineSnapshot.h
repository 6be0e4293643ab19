// Marks the pictures of a story's scene for whoever edits it. The game itself takes no snapshots.
#pragma once
#include "engine/ui/Image.h"

class VTimelineSnapshot : public Component {
public:
    PROP(int, Chapter) = 0;
    PROP(std::string, Name);
    NODE(Image, background);
    NODES(Image, front);
    Shared<Texture> Snapshot() const { return nullptr; }
};
