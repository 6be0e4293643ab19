#include "standin/server/People.h"

#include "engine/data/Json.h"
#include "standin/server/Calendar.h"

namespace standin {
namespace {
Person meet(const Json& line, double days, int lastLevel) {
    Person person{.id = TextOf(line, "id"), .name = TextOf(line, "name"), .days = days, .line = line};
    person.picture = static_cast<int>(IntOf(line, "picture"));
    person.frame = static_cast<int>(IntOf(line, "frame"));
    const double level = NumberOf(line, "level") + NumberOf(line, "levelsADay") * days;
    person.level = static_cast<int>(std::min<double>(level, lastLevel));
    person.furniture = static_cast<int>(person.level * NumberOf(line, "taste", 0.8));
    return person;
}
}  // namespace

List<Person> Everybody(Exchange& exchange) {
    constexpr double secondsOfADay = 86400;
    const auto sinceTheFirst = static_cast<double>(exchange.request.time - FirstMoment(exchange));
    List<Person> people;
    for (const Json& line : *exchange.server.settings.people)
        people.push_back(meet(line, sinceTheFirst / secondsOfADay, exchange.server.settings.lastLevel));
    return people;
}

std::optional<Person> FindPerson(Exchange& exchange, const std::string& id) {
    for (const Person& person : Everybody(exchange))
        if (person.id == id) return person;
    return std::nullopt;
}
}  // namespace standin
