#include "standin/server/Profiles.h"

#include "engine/core/Text.h"
#include "engine/data/Json.h"
#include "standin/server/Clubs.h"
#include "standin/server/JsonText.h"

namespace standin {
namespace {
Dict<std::string, PersonsField::Reader>& personsFields() {
    static Dict<std::string, PersonsField::Reader> all;
    return all;
}

// ---- of an account ----

Json fieldOf(std::string_view save, const std::string& path) {
    for (const std::string& step : Split(path, '.')) save = JsonText::Member(save, step);
    Json value;
    TryParseJson(save, value);
    return value;
}

int64_t savedAt(Exchange& exchange, const std::string& id) {
    return IntOf(exchange.server.accounts.State("savedAt"), id.c_str(), exchange.request.time);
}

// ---- of an invented player ----

Json numberText(int64_t value) { return std::to_string(value); }
Json unknown(const Person&) { return nullptr; }  // only accounts have it

// The level with which an invented player comes to each room of the two houses.
constexpr int levelOfRoom[]{1, 9, 15, 28, 42};
constexpr int roomsOfTheFirstHouse = 3;

int roomOf(const Person& person) {
    return static_cast<int>(std::ranges::upper_bound(levelOfRoom, person.level) - std::begin(levelOfRoom));
}

const PersonsField usualFields[]{
    {"_userId", [](const Person& person) -> Json { return person.id; }},
    {"_userName", [](const Person& person) -> Json { return person.name; }},
    {"_playerHeadIconId", [](const Person& person) { return numberText(person.picture); }},
    {"_playerHeadFrameId", [](const Person& person) { return numberText(person.frame); }},
    {"_level", [](const Person& person) { return numberText(person.level); }},
    {"_ownedHouses.newestHouseId",
     [](const Person& person) { return numberText(roomOf(person) > roomsOfTheFirstHouse ? 2 : 1); }},
    {"_ownedHouses.newestRoomId", [](const Person& person) { return numberText(roomOf(person)); }},
    {"_ownedHouses.newestRoomFurnitureValue", [](const Person& person) { return numberText(person.furniture); }},
    {"_battlePassData._isBoughtCredit", [](const Person& person) { return YesOrNo(BoolOf(person.line, "pass")); }},
    {"_petData._hasClaimed", [](const Person& person) { return YesOrNo(person.line.contains("pet")); }},
    {"_petData._petName", [](const Person& person) -> Json { return TextOf(person.line, "pet"); }},
    {"_tournamentData._divisionIndex", [](const Person& person) { return numberText(IntOf(person.line, "division")); }},
    {"_achievementData._achievementScore", [](const Person& person) { return numberText(person.level * 10); }},
    {"_facebookName", unknown},
    {"_userAvatarUrl", unknown},
    {"_challengeData._stepLeft", unknown},
};

// ---- the request ----

void loadUserFiles(Exchange& exchange) {
    List<std::string> paths;
    for (const Json& path : ChildOf(exchange.Body(), "fields")) paths.push_back(path.get<std::string>());
    const bool withClubs = BoolOf(ChildOf(exchange.Body(), "options"), "is_need_guild_info");
    Json& briefs = exchange.reply["briefs"] = Json::object();
    for (const Json& asked : ChildOf(exchange.Body(), "ids")) {
        const std::string uid = asked.get<std::string>();
        auto profile = Profiles::Of(exchange, uid, paths);
        if (!profile) continue;
        briefs[uid] = {{"data", **profile}, {"updated_at", savedAt(exchange, uid)}};
        const auto club = withClubs ? Club::Of(exchange, uid) : std::nullopt;
        if (!club) continue;
        const Json info = club->Info(false);
        briefs[uid]["extra_info"]["guild_info"] = {{"guild_id", club->Id()}, {"name", TextOf(info, "name")}};
    }
}

const Path userFiles{Service::game, "/v2/file/batch_load_user_files", Caller::Player, loadUserFiles};
}  // namespace

PersonsField::PersonsField(const std::string& path, Reader read) { personsFields()[path] = read; }

Json YesOrNo(bool is) { return is ? "True" : "False"; }

std::optional<JsonValue> Profiles::Of(Exchange& exchange, const std::string& uid, const List<std::string>& paths) {
    const auto person = FindPerson(exchange, uid);
    const auto save = person ? std::nullopt : exchange.server.accounts.File(uid);
    if (!person && !save) return std::nullopt;

    Json fields = Json::object();
    for (const std::string& path : paths) {
        const auto read = personsFields().Get(path);
        if (!read) continue;  // a save also holds what opens the account
        const Json value = person ? read(*person) : fieldOf(JsonText::Member(*save, "data"), path);
        if (!value.is_null()) fields[path] = value;
    }
    return JsonValue(fields);
}

std::string Profiles::Text(Exchange& exchange, const std::string& uid, const std::string& path) {
    auto profile = Of(exchange, uid, {path});
    return profile ? TextOf(**profile, path.c_str()) : "";
}
}  // namespace standin
