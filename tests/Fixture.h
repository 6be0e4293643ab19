// What tests stand on. Each test runs in a process of its own, with stepped clocks and an empty data folder.
#pragma once
#include <gtest/gtest.h>

#include "engine/scene/World.h"

// Whether this was logged. An error that no test asked for fails it.
bool Logged(std::string_view part);

class Game : public testing::Test {
protected:
    Game();
    ~Game() override;

    template <class T> Ref<T> Add(const char* name = "object") { return SceneObject::Make(name)->Add<T>(); }
    std::string dataFolder;
};

// What a test starts things on.
class Host : public Component {
public:
    using Component::Delay;
    using Component::Listen;
    using Component::own;
    using Component::Repeat;
    using Component::StartRoutine;
};
