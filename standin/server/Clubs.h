// The player clubs, "guilds" on the wire: the invented ones of content/Server/clubs.json, and those that players found.
// While a club has a real member, life there goes on with the clock: others join, write, ask for energy and help.
#pragma once
#include "standin/server/People.h"

namespace standin {
// The invented players whom one only meets in clubs: their members, and newcomers who have none yet.
JsonValue StrangersOf(const Json& clubs);

class Club {
public:
    static constexpr int Closed = 1;  // of its mode
    static constexpr int MostMembers = 30;
    static constexpr size_t MostMessages = 2000;  // the oldest go

    static List<Club> All(Exchange& exchange);
    static std::optional<Club> Find(Exchange& exchange, const std::string& id);
    static std::optional<Club> OfPlayer(Exchange& exchange);          // of who asks, told up to the moment
    static std::optional<Club> OfPlayerOrRefuse(Exchange& exchange);  // without one the answer says so
    static std::optional<Club> Of(Exchange& exchange, const std::string& member);
    static Club Found(Exchange& exchange);  // by who asks

    std::string Id() const;
    bool IsFounded() const;                    // by a player
    Json& kept() const { return *_kept; }      // as it stands in the server's state
    Json Info(bool withMembers = true) const;  // as clients read it
    List<std::string> Members() const;         // the leader first, then who is there longest
    bool Has(const std::string& member) const;

    void Join(const std::string& member, int64_t time);
    void Remove(const std::string& member, int64_t time, bool forced);  // the next one leads; without anybody it ends
    void NoteHelp(const std::string& member, int64_t time);
    // What somebody has written, or the server about him. It has the next number of all clubs.
    Json& Write(const std::string& member, int kind, int64_t time, const Json& more);

private:
    Club(Exchange& exchange, Json& kept);
    Json infoOf(const std::string& member, const Json& line) const;
    Exchange* _exchange;
    Json* _kept;
};

// What real members have told of themselves, and when they were last removed from a club.
Json& ClubMemberState(Exchange& exchange, const std::string& account);
Json LookOfMember(Exchange& exchange, const std::string& member);  // name, picture and frame; also of one who has left
void NoteLevelOfTheWeek(Exchange& exchange, const std::string& account);  // before a new one is told
int64_t LevelsOfThisWeek(Exchange& exchange, const std::string& account);
}  // namespace standin
