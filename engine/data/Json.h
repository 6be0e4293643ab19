// The whole of JSON: for the few .cpp files that walk through it. Keys keep their order, integers their 64 bits.
#pragma once
#include <nlohmann/json.hpp>

#include "engine/data/JsonFwd.h"
#include "engine/data/JsonWriter.h"

Json ParseJson(std::string_view text);  // a text that is no JSON reads as an object without keys
bool TryParseJson(std::string_view text, Json& out);
std::string PrintJson(const Json& j, int indent = -1);  // broken UTF-8 is replaced, never an error

void Append(Json& object, std::string key, Json value);  // for a key that is surely new: no search

// These never raise: a missing key or another kind gives `otherwise`.
std::string TextOf(const Json& object, const char* key, std::string otherwise = {});
int64_t IntOf(const Json& object, const char* key, int64_t otherwise = 0);  // also from a text of digits
double NumberOf(const Json& object, const char* key, double otherwise = 0);
bool BoolOf(const Json& object, const char* key, bool otherwise = false);
const Json& ChildOf(const Json& object, const char* key);  // null when it is missing

template <class Record> Json ToJson(const Record& r) {
    JsonWriter to;
    to.Open('{');
    r.ToJson(to);
    to.Close('}');
    return ParseJson(to.Finish());
}
