// How long each frame computes on the game's own thread, however busy the machine is, and what the long ones did.
#pragma once

namespace standin {
class Transport;
}

class FrameWatch {
public:
    static bool IsWanted();  // FRAMES=16: the limit, in milliseconds. WINDOW=1 opens a real one

    // From now on frames are painted as in the window, with painters, sound, disk and server on threads of their own.
    static void Start(standin::Transport& server);
    static void Stop();  // and prints the table

private:
    static void FrameEnds();
};
