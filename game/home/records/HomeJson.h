// How the records of the home write and read: numbers as numbers, and a value of the wrong kind changes nothing.
#pragma once
#include "engine/data/Codec.h"
#include "engine/data/Json.h"

namespace HomeJson {
template <class T> void Write(JsonWriter& to, const char* key, const T& value) {
    to.Key(key);
    engine::write(value, to, JsonStyle::Plain);
}

void Read(const Json& from, const char* key, int& value);
void Read(const Json& from, const char* key, bool& value);
void Read(const Json& from, const char* key, List<int>& ids);  // logs and skips what is no number
void Read(const Json& from, const char* key, Set<int>& ids);
void Require(const Json& from, const char* key);  // raises an error when it is missing

// Makes a record for each object of the list, and raises an error when there is no such key.
template <class Record, class Holder>
void ReadRecords(const Json& from, const char* key, Holder* holder, List<Own<Record>>& records) {
    Require(from, key);
    const Json& list = ChildOf(from, key);
    if (!list.is_array()) return;
    if constexpr (requires(Record record) { record.DropContents(); })
        for (auto& record : records) record->DropContents();
    records.clear();
    for (const Json& element : list) {
        if (element.is_null()) continue;
        records.push_back(Own<Record>::Make(holder));
        records.back()->FromJson(element);
    }
}
}  // namespace HomeJson
