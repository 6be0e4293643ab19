// Invitations. A player's code is his id, so that whoever uses it can ask him to be friends. One of the invented
// players uses it each day.
#include "engine/data/Json.h"
#include "standin/server/Profiles.h"

namespace standin {
namespace {
constexpr int64_t day = 86400, week = 7 * day;

// "since": when his period began; "invited": accounts that used his code; "by": whose code he has used. It begins when
// he first looks at it or somebody uses his code. The same activity comes again, with nobody invited yet.
Json& periodOf(Exchange& exchange, const std::string& account) {
    const int64_t now = exchange.request.time;
    Json& period = exchange.server.accounts.State("invitations")[TextOf(exchange.Body(), "activity_id")][account];
    if (now - IntOf(period, "since", now) > week) period = Json::object();
    if (!period.contains("since")) {
        period["since"] = now;
        exchange.server.accounts.Save();
    }
    return period;
}

void sendInfo(Exchange& exchange) {
    const Json& own = periodOf(exchange, exchange.account);
    Json invited = ChildOf(own, "invited").is_array() ? own["invited"] : Json::array();
    const int64_t days = (exchange.request.time - IntOf(own, "since")) / day;
    const List<Person> people = Everybody(exchange);
    for (int i = 0; i < std::min<int64_t>(days + 1, people.Count()); ++i)
        invited.push_back(people[people.Count() - 1 - i].id);
    exchange.reply["invite_info"] = {{"invite_code", exchange.account}, {"invited", invited}};
}

const Path info{Service::game, "/v2/activity/get_invite_info", Caller::Player, sendInfo};

void useCode(Exchange& exchange) {
    const std::string code = TextOf(exchange.Body(), "invite_code");
    const bool isPerson = bool(FindPerson(exchange, code));
    const bool isAccount = bool(exchange.server.accounts.File(code));
    if (const std::string by = TextOf(periodOf(exchange, exchange.account), "by"); !by.empty()) {
        if (by != code)
            exchange.code = ServerErrCode::RewardedInviteAlreadyInvitedByOthers;  // else the answer was lost
    } else if (code == exchange.account || (!isPerson && !isAccount)) {
        exchange.code = ServerErrCode::RewardedInviteInvalidCode;
    } else {
        periodOf(exchange, exchange.account)["by"] = code;
        if (isAccount) periodOf(exchange, code)["invited"].push_back(exchange.account);
        exchange.server.accounts.Save();
    }
}

const Path code{Service::game, "/v2/activity/use_invite_code", Caller::Player, useCode};

// The answer is OK also for a reward that he has had, or of a period that is over: the first one may have been lost.
const Path scoreReward{Service::game, "/v2/activity/get_invite_reward", Caller::Player, [](Exchange&) {}};
const Path taskReward{Service::game, "/v2/activity/record_invite_reward", Caller::Player, [](Exchange&) {}};

// Who stayed away for a week counts as come back for the next one.
void sendTags(Exchange& exchange) {
    Json& visits = exchange.server.accounts.State("visits")[TextOf(exchange.Body(), "user_id")];
    const int64_t now = exchange.request.time, last = IntOf(visits, "last", now);
    const int64_t returned = now - last > week ? now : IntOf(visits, "returned");
    visits = {{"last", now}, {"returned", returned}};
    exchange.server.accounts.Save();
    exchange.reply["tags"] = {{"can_be_returner", now - returned < week ? "true" : "false"}};
}

const Path tags{Service::data, "/v1/get_user_tags", Caller::Anyone, sendTags};

// ---- what those who were invited have reached since ----

constexpr int levelsForTheFirstRoom = 12;  // which they have furnished by then
bool hasReturned(const Person& person) { return person.picture % 3 == 0; }

const PersonsField fields[]{
    {"_inviteNewerData._finishRoom",
     [](const Person& person) { return YesOrNo(person.level > levelsForTheFirstRoom); }},
    {"_inviteNewerData._returnPlayer", [](const Person& person) { return YesOrNo(hasReturned(person)); }},
    {"_inviteNewerData._returnLogin", [](const Person& person) { return YesOrNo(hasReturned(person)); }},
    {"_inviteNewerData._questData._finishDailyQuestTimes",
     [](const Person& person) -> Json { return std::to_string(1 + person.picture % 3); }},
    {"_inviteNewerData._questData._purchaseTimes",
     [](const Person& person) -> Json { return std::to_string(person.picture % 5 == 0 ? 1 : 0); }},
};
}  // namespace
}  // namespace standin
