#include "engine/data/Json.h"

#include <algorithm>
#include <limits>

#include "engine/core/Dict.h"
#include "engine/core/Number.h"

// Much of what walks through JSON calls itself: a text of a million brackets would end the process.
static bool isTooDeep(std::string_view text) {
    constexpr int deepest = 200;
    int depth = 0;
    bool quoted = false;
    for (size_t i = 0; i < text.size() && depth <= deepest; ++i) {
        char c = text[i];
        if (c == '"') quoted = !quoted;
        if (quoted) {
            i += c == '\\';
        } else {
            depth += c == '[' || c == '{';
            depth -= c == ']' || c == '}';
        }
    }
    return depth > deepest;
}

using Members = Json::object_t::Container;
static Members& membersOf(Json& object) { return object.get_ref<Json::object_t&>(); }

namespace {
// Members are gathered and then put into an object of the right size. The library's own reader lets each object grow,
// and copies all that is in it whenever it does.
class Reader : public Json::json_sax_t {
public:
    Json Take() { return std::move(values_.back()); }

    bool null() override { return add(nullptr); }
    bool boolean(bool value) override { return add(value); }
    bool number_integer(int64_t value) override { return add(value); }
    bool number_unsigned(uint64_t value) override { return add(value); }
    bool number_float(double value, const std::string&) override { return add(value); }
    bool string(std::string& value) override { return add(std::move(value)); }
    bool binary(Json::binary_t&) override { return false; }

    bool key(std::string& name) override {
        keys_.push_back(std::move(name));
        return true;
    }
    bool start_object(size_t) override { return open(); }
    bool start_array(size_t) override { return open(); }

    bool end_object() override {
        const size_t first = close(), count = values_.size() - first, firstKey = keys_.size() - count;
        Json object = Json::object();
        Members& members = membersOf(object);
        members.reserve(count);
        engine::HashIndex index;
        auto nameOf = [](auto& member) -> const std::string& { return member.first; };
        for (size_t i = 0; i < count; ++i) {
            std::string& name = keys_[firstKey + i];
            const int64_t known = engine::position(members, index, nameOf, name);
            if (known < 0)
                members.emplace_back(std::move(name), std::move(values_[first + i]));
            else
                members[static_cast<size_t>(known)].second = std::move(values_[first + i]);
        }
        keys_.resize(firstKey);
        return replace(first, std::move(object));
    }
    bool end_array() override {
        const auto first = values_.begin() + static_cast<std::ptrdiff_t>(close());
        Json::array_t items(std::make_move_iterator(first), std::make_move_iterator(values_.end()));
        return replace(static_cast<size_t>(first - values_.begin()), std::move(items));
    }
    bool parse_error(size_t, const std::string&, const Json::exception&) override { return false; }

private:
    bool add(Json value) {
        values_.push_back(std::move(value));
        return true;
    }
    bool open() {
        firsts_.push_back(values_.size());
        return true;
    }
    size_t close() {
        const size_t first = firsts_.back();
        firsts_.pop_back();
        return first;
    }
    bool replace(size_t first, Json whole) {
        values_.resize(first);
        return add(std::move(whole));
    }

    std::vector<Json> values_;  // of all that is open
    std::vector<std::string> keys_;
    std::vector<size_t> firsts_;  // the first value of each open object and array
};
}  // namespace

// Many texts are asked whether they are JSON, and the reader takes long to say no.
static bool beginsLikeJson(std::string_view text) {
    constexpr std::string_view beginnings = "{[\"-0123456789tfn\xEF";  // the last is that of a byte order mark
    const size_t first = text.find_first_not_of(" \t\r\n");
    return first != text.npos && beginnings.find(text[first]) != beginnings.npos;
}

bool TryParseJson(std::string_view text, Json& out) {
    if (!beginsLikeJson(text) || isTooDeep(text)) return false;
    Reader reader;
    if (!Json::sax_parse(text, &reader)) return false;
    out = reader.Take();
    return true;
}
Json ParseJson(std::string_view text) {
    Json j = Json::object();
    TryParseJson(text, j);
    return j;
}
std::string PrintJson(const Json& j, int indent) { return j.dump(indent, ' ', false, Json::error_handler_t::replace); }

void Append(Json& object, std::string key, Json value) {
    if (object.is_null()) object = Json::object();
    membersOf(object).emplace_back(std::move(key), std::move(value));
}

const Json& ChildOf(const Json& object, const char* key) {
    static const Json none;
    if (!object.is_object()) return none;
    auto i = object.find(key);
    return i == object.end() ? none : *i;
}
std::string TextOf(const Json& object, const char* key, std::string otherwise) {
    const Json& v = ChildOf(object, key);
    return v.is_string() ? v.get<std::string>() : std::move(otherwise);
}
static int64_t wholePartOf(double value) {  // or the nearest that fits
    constexpr double tooMany = 0x1p63;
    if (value >= tooMany) return std::numeric_limits<int64_t>::max();
    return static_cast<int64_t>(std::max(value, -tooMany));
}
int64_t IntOf(const Json& object, const char* key, int64_t otherwise) {
    const Json& v = ChildOf(object, key);
    if (v.is_number_unsigned()) return static_cast<int64_t>(std::min<uint64_t>(v.get<uint64_t>(), INT64_MAX));
    if (v.is_number_integer()) return v.get<int64_t>();
    if (v.is_number()) return wholePartOf(v.get<double>());
    if (v.is_string()) TryParse(v.get_ref<const std::string&>(), otherwise);
    return otherwise;
}
double NumberOf(const Json& object, const char* key, double otherwise) {
    const Json& v = ChildOf(object, key);
    if (v.is_number()) return v.get<double>();
    if (v.is_string()) TryParse(v.get_ref<const std::string&>(), otherwise);
    return otherwise;
}
bool BoolOf(const Json& object, const char* key, bool otherwise) {
    const Json& v = ChildOf(object, key);
    return v.is_boolean() ? v.get<bool>() : otherwise;
}

JsonValue::JsonValue() : j_(std::make_unique<Json>()) {}
JsonValue::JsonValue(const Json& j) : j_(std::make_unique<Json>(j)) {}
JsonValue::JsonValue(const JsonValue& o) : JsonValue(*o) {}
JsonValue::JsonValue(JsonValue&& o) noexcept : JsonValue() { j_.swap(o.j_); }
JsonValue& JsonValue::operator=(JsonValue o) noexcept {
    j_.swap(o.j_);
    return *this;
}
JsonValue::~JsonValue() = default;
