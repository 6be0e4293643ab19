// The testers' tools as a whole. Only the program's `--debug` and tests open them: no save, reply or link does.
#pragma once

class DebugTools {
public:
    static void OpenOnceLoaded(int levelOfSamplePlayer = 0);  // 0: the save's own player
};
