// The newer events of a player's first days. NOT THERE YET: they are over.
#pragma once

class VNewBeginnerEventHelper {
public:
    static bool IsFinished() { return true; }
};
