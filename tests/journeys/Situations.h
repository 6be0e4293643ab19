// What happens to few players, or on few days: a monkey that begins there meets it. Another one is another row.
#pragma once
#include "engine/core/Callback.h"

class Monkey;
namespace standin {
class Device;
class Transport;
}  // namespace standin

struct Situation {
    const char* name;
    int level = 60, day = 0;                      // of the calendar, as in MonkeyTest.cpp
    List<std::string> events = {};                // all that there are; none: those of every day
    Function<void(Monkey&)> be = [](Monkey&) {};  // what it is like
    Function<void(standin::Device&, standin::Transport&)> arrange = [](auto&, auto&) {};
    Action before = [] {};       // what it has done, in a run of its own
    bool isReinstalled = false;  // only the server knows it
};
const List<Situation>& Situations();

void RefusePhotos(standin::Device& device);  // the player lets the game save none
