#include "game/home/records/HomeJson.h"

namespace HomeJson {
void Read(const Json& from, const char* key, int& value) { value = static_cast<int>(IntOf(from, key, value)); }
void Read(const Json& from, const char* key, bool& value) { value = BoolOf(from, key, value); }

void Read(const Json& from, const char* key, List<int>& ids) {
    const Json& list = ChildOf(from, key);
    if (!list.is_array()) return;
    ids.clear();
    for (const Json& element : list) {
        int id = 0;
        if (element.is_number_integer())
            ids.push_back(element.get<int>());
        else if (element.is_string() && TryParse(element.get<std::string>(), id))
            ids.push_back(id);
        else
            Log::Error("{0}: {1} is no number", key, PrintJson(element));
    }
}

void Read(const Json& from, const char* key, Set<int>& ids) {
    if (!ChildOf(from, key).is_array()) return;
    List<int> listed;
    Read(from, key, listed);
    ids.Clear();
    for (int id : listed) ids.Add(id);
}

void Require(const Json& from, const char* key) {
    if (!from.contains(key)) throw Error(Format("the home lacks its \"{0}\"", key));
}
}  // namespace HomeJson
