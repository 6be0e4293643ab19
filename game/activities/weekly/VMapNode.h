// A number on a map, for templates whose levels need no more than that. No map has such levels yet.
#pragma once
#include "game/runtime/VComponentBase.h"

class VMapNode : public VComponentBase {
public:
    void Init(int levelId) { text->text = std::to_string(levelId); }

private:
    NODE(Text, text);
};
