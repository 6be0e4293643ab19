#include "standin/server/People.h"

#include "engine/data/Json.h"
#include "standin/server/Calendar.h"

namespace standin {
namespace {
Person personAfter(double days, const Json& line, int lastLevel) {
    Person person{.id = TextOf(line, "id"), .name = TextOf(line, "name"), .line = line};
    person.picture = static_cast<int>(IntOf(line, "picture"));
    person.frame = static_cast<int>(IntOf(line, "frame"));
    const double level = NumberOf(line, "level") + NumberOf(line, "levelsADay") * days;
    person.level = static_cast<int>(std::min<double>(level, lastLevel));
    person.furniture = static_cast<int>(person.level * NumberOf(line, "taste", 0.8));
    return person;
}

double daysSinceTheFirst(Exchange& exchange, int64_t time) {
    constexpr double secondsOfADay = 86400;
    return static_cast<double>(time - FirstMoment(exchange)) / secondsOfADay;
}
}  // namespace

List<Person> Everybody(Exchange& exchange) { return EverybodyAt(exchange, exchange.request.time); }

List<Person> EverybodyAt(Exchange& exchange, int64_t time) {
    List<Person> people;
    for (const Json& line : *exchange.server.settings.people)
        people.push_back(personAfter(daysSinceTheFirst(exchange, time), line, exchange.server.settings.lastLevel));
    return people;
}

std::optional<Person> FindPerson(Exchange& exchange, const std::string& id) {
    const Settings& settings = exchange.server.settings;
    for (const JsonValue* list : {&settings.people, &settings.strangers})
        for (const Json& line : **list)
            if (TextOf(line, "id") == id)
                return personAfter(daysSinceTheFirst(exchange, exchange.request.time), line, settings.lastLevel);
    return std::nullopt;
}
}  // namespace standin
