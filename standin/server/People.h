// The invented players: they stand on leaderboards, offer their friendship and fill the clubs. What they have reached
// is computed from the clock, so they play on while nobody looks.
#pragma once
#include "standin/server/Server.h"

namespace standin {
struct Person {
    std::string id, name;
    int picture = 0, frame = 0;
    int level = 0, furniture = 0;  // that he owns
    const Json& line;              // of people.json, or one like it: for what only one feature asks
};

// The first of them are neighbours: two are his friends from the first day, and two more would like to be.
constexpr int neighbours = 4;

// Those of content/Server/people.json, without the strangers whom one only meets in clubs.
List<Person> Everybody(Exchange& exchange);
List<Person> EverybodyAt(Exchange& exchange, int64_t time);  // as they were then
std::optional<Person> FindPerson(Exchange& exchange, const std::string& id);
}  // namespace standin
