// What tests stand on. Each test runs in a process of its own, with stepped clocks and an empty data folder.
#pragma once
#include <gtest/gtest.h>

#include "engine/scene/World.h"

class Table;

// Whether this was logged. Whoever asks for an error expects it: any other error in the log fails the test.
bool Logged(std::string_view part);
void ExpectNoErrorsLogged();  // every test ends with it

namespace standin {
class Device;
class Transport;
}  // namespace standin

// A table with rows of these cells; the others are empty.
//   Fill(VTableManager::GetBooster(), {{{"ID_ID", "in_shuffle"}, {"ID_BUY_NUM", "3"}}, {{"ID_ID", "in_one_erase"}}});
using Cells = std::vector<std::pair<const char*, std::string>>;
void Fill(Table& table, std::initializer_list<Cells> rows);
void Change(List<std::string>& row, const Table& table, const Cells& cells);  // raises an error for a misspelt column

class Game : public testing::Test {
protected:
    Game();
    ~Game() override;

    template <class T> Ref<T> Add(const char* name = "object") { return SceneObject::Make(name)->Add<T>(); }
    static standin::Device& Device();      // standin/device/Device.h
    static standin::Transport& Network();  // standin/server/Transport.h, with its server
    std::string dataFolder;
};

// What a test starts things on.
class Runner : public Component {
public:
    using Component::Delay;
    using Component::Listen;
    using Component::own;
    using Component::Repeat;
    using Component::StartRoutine;
};
