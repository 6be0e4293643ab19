// What others may see of a player, invented or not: fields of his save, each by its whole path. Saves keep texts.
//
//   std::string name = Profiles::Text(exchange, id, "_userName");
//
// Nobody sees a field that is not listed. A feature lists what it shows, with what the invented players have there:
//
//   const PersonsField logins{"_inviteNewerData._returnLogin", [](const Person& person) { return Json("True"); }};
#pragma once
#include "standin/server/People.h"

namespace standin {
struct PersonsField {
    using Reader = Json (*)(const Person& person);
    PersonsField(const std::string& path, Reader read);
};
Json YesOrNo(bool is);  // as saves write it

namespace Profiles {
// What is not listed, or not in his save, is left out. None when nobody has that id.
std::optional<JsonValue> Of(Exchange& exchange, const std::string& id, const List<std::string>& paths);
std::string Text(Exchange& exchange, const std::string& id, const std::string& path);
}  // namespace Profiles
}  // namespace standin
