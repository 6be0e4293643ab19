// The last lines of the log, for a label on the screen.
#pragma once
#include "engine/ui/Text.h"
#include "game/runtime/Singleton.h"

class VDebugLogger : public Singleton<VDebugLogger> {
public:
    static constexpr int LongestLog = 60;

    bool open = false;
    bool Switch(const Ref<Text>& label);  // shows or hides it; whether it is shown now
    void HandleLog(const std::string& logString);
    void Print() const;

private:
    Ref<Text> output;
    List<std::string> log;  // the oldest first
};
