// What happens in a club while real members are in it. It is told up to the moment whenever one of them asks.
#pragma once
#include "standin/server/Clubs.h"

namespace standin::ClubLife {
// The kinds of a club's messages, and of the lines that the server writes. Clients know the numbers.
enum Kind { Text = 1, Line, Call, Gift };
enum News { Joined = 1, Left, Expelled, NewLeader, Built = 6 };

void GoOn(Exchange& exchange, Club& club);
void TellOf(Exchange& exchange, Club& club, const std::string& member, int64_t time, News news);
void Answer(Exchange& exchange, Club& club);  // to what a real member has just written

// ---- energy: somebody calls, and each of the others may help once ----
constexpr int HelpersNeeded = 5, MostHelpsADay = 5;
Json& CallForEnergy(Club& club, const std::string& creator, int64_t time);
void Help(Exchange& exchange, Club& club, Json& call, const std::string& helper, int64_t time);
Json& Calls(Club& club);                                                              // by their ids
int64_t HelpsOfTheDay(Exchange& exchange, const std::string& account, int64_t time);  // that he has got, not given
bool HasHadAll(Exchange& exchange, const std::string& account, int64_t time);         // all that may come on that day
}  // namespace standin::ClubLife
