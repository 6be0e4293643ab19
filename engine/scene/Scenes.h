// Scenes by name. Changing the scene ends everything at the top that was not told to survive.
#pragma once
#include <string>

#include "engine/scene/Routine.h"

class Scenes {
public:
    static void Define(const std::string& name, Action build);
    static const std::string& Active() { return active_; }
    static void Load(const std::string& name);  // at once; raises Error for a name nobody defined

    // In the background: ready when Progress is 0.9, enters once `allowed`.
    class Loading : public Operation {
    public:
        bool allowed = true;
        bool IsDone() const override { return progress_ == 1; }
        float Progress() const override { return progress_; }

    private:
        friend class Scenes;
        void step(const std::string& name);
        float progress_ = 0;
    };
    static Shared<Loading> LoadAsync(const std::string& name);

private:
    static inline std::string active_;
};
