// How long each frame computes on the game's own thread, however busy the machine is, and what the long ones did.
#pragma once

namespace standin {
class Transport;
}

class FrameWatch {
public:
    // FRAMES=16: the limit, in milliseconds. WINDOW=1 opens a real one. COUNT=690-720 counts the instructions of these
    // frames, under valgrind --tool=callgrind --instr-atstart=no --separate-threads=yes.
    static bool IsWanted();

    // From now on frames are painted as in the window, with painters, sound, disk and server on threads of their own.
    static void Start(standin::Transport& server);
    static void Stop();  // and prints the table

private:
    static void FrameEnds();
};
