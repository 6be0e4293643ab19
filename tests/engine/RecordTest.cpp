/*
 * Checks how records become JSON and are read back, and what missing, null, damaged or oversized
 * values do to them. A SaveRecord writes its numbers and booleans as texts, while a JsonDataBase
 * writes them as plain JSON values, and both read either form. A bad value throws an error that
 * carries the key it was found under. The parser is also tried alone with deep nesting, huge
 * numbers and very many keys.
 */
#include "engine/data/Codec.h"

namespace {
struct Base : SaveRecord<Base> {
private:
    SAVED(int, _eventId) = 1;
};
// The second argument is the base record, whose fields are written after those of Record.
struct Record : SaveRecord<Record, Base> {
    SAVED(std::optional<std::string>, _name);
    SAVED(Dict<int, List<std::string>>, _groups);
    SAVED(Own<Base>, _other);
    SAVED(List<Base>, _all);
    SAVED(double, _ability) = 0.1;
    SAVED(bool, _on) = true;
    SAVED(JsonValue, _raw);
    NOT_SAVED(int, tries) = 0;
};
struct Reply : JsonDataBase<Reply> {
    SAVED(int, code) = 0;
    SAVED(int64_t, id) = 0;
    SAVED(bool, ok) = false;
};
struct Forgetful : SaveRecord<Forgetful> {
    SAVED(int, _a) = 0;
    // A four-byte int is followed by a gap before the string, and this byte fits into it. The
    // distance from _a to _b is therefore the same with or without it.
    bool forgotten = false;  // where alignment leaves room
    SAVED(std::string, _b);
};
}  // namespace

TEST_F(Game, SavesWriteTextsAndReadThemBack) {
    Record r;
    r._groups[10] = {"a", "b"};
    r._other = Own<Base>::Make();
    r._all.resize(1);
    *r._raw = {{"x", 1}};
    r.tries = 5;
    // The fields must still be found and written after the record has moved to another address.
    Record moved = std::move(r);
    std::string text = ToJson(moved).dump();
    EXPECT_EQ(text, R"({"_groups":{"10":["a","b"]},"_other":{"_eventId":"1"},"_all":[{"_eventId":"1"}],)"
                    R"("_ability":"0.1","_on":"True","_raw":{"x":1},"_eventId":"1"})");  // a null text has no key
    Record back;
    back.FromJson(ParseJson(text));
    EXPECT_EQ(ToJson(back).dump(), text);
    back.FromJson(ParseJson(R"({"_name":"", "_on":false, "_ability": 2})"));  // numbers and booleans are read too
    EXPECT_EQ(back._name, "");
    EXPECT_EQ(back._ability, 2);
    EXPECT_FALSE(back._on);
    EXPECT_EQ(back._groups.Count(), 1);  // a missing key leaves the field
    // A list or dictionary that is present replaces the old one, so group 10 disappears and _all
    // becomes empty. A null leaves _other as it was.
    back.FromJson(ParseJson(R"({"_groups":{"1":["a",null,"b"],"2":null}, "_other":null, "_all":[]})"));
    EXPECT_EQ(ToJson(back)["_groups"].dump(), R"({"1":["a","b"]})");  // what is not set is left out
    EXPECT_TRUE(back._other && back._all.empty());
}

TEST_F(Game, SavesKeepNumbersWithoutEnd) {
    // JSON has no numbers for these, so they can only travel as texts.
    for (const char* written : {"inf", "-inf", "nan"}) {
        const std::string text = Format(R"({{"_ability":"{0}"}})", written);
        Record record;
        record.FromJson(ParseJson(text));
        EXPECT_EQ(ToJson(record)["_ability"], written);
    }
}

TEST_F(Game, DamagedValuesAreErrorsThatNameTheirKey) {
    // 4294967297 is 2^32 + 1 and would turn into 1 if it were cut to 32 bits. An error inside a
    // nested record carries both keys, the outer one first.
    struct {
        const char *json, *error;
    } cases[] = {
        {R"({"_ability":"much"})", "_ability: no number"},
        {R"({"_on":"maybe"})", "_on: True or False expected"},
        {R"({"_groups":{"x":[]}})", "_groups: no number"},
        {R"({"_groups":{"4294967297":[]}})", "_groups: number out of range"},
        {R"({"_groups":5})", "_groups: a list expected"},
        {R"({"_all":[{"_eventId":"99999999999"}]})", "_all: _eventId: number out of range"},
        {R"({"_name":7})", "_name: a text expected"},
    };
    for (auto& c : cases) {
        Record r;
        try {
            r.FromJson(ParseJson(c.json));
            ADD_FAILURE() << c.json;
        } catch (const Error& e) {
            EXPECT_NE(std::string(e.what()).find(c.error), std::string::npos) << e.what();
        }
    }
}

TEST_F(Game, ANumberThatIsTooLargeIsNoSmallOne) {
    Reply reply;
    // This is 2^64 - 1, which would become -1 in a signed field. The field keeps its old value
    // when the error is thrown.
    EXPECT_THROW(reply.FromJson(ParseJson(R"({"id": 18446744073709551615})")), Error);
    EXPECT_EQ(reply.id, 0);
}

TEST_F(Game, ATextOfBracketsIsNoJson) {
    Json j;
    // A parser that calls itself for each bracket could run out of stack here.
    EXPECT_FALSE(TryParseJson(std::string(1'000'000, '['), j));
    // Brackets inside a text don't count as depth, and the escaped quote doesn't end the text
    // before the last bracket.
    EXPECT_TRUE(TryParseJson('"' + std::string(1000, '[') + "\\\"[\"", j));
}

TEST_F(Game, WholeNumbersMayBeWrittenWithAPoint) {
    const Json reply =
        ParseJson(R"({"time": 1767225600000.0, "far": 1e300, "full": 18446744073709551615, "text": "5", "none": {}})");
    EXPECT_EQ(IntOf(reply, "time"), 1767225600000);
    // Values beyond the range stop at the largest integer instead of wrapping. Record fields throw
    // in that case.
    EXPECT_EQ(IntOf(reply, "far"), INT64_MAX);
    EXPECT_EQ(IntOf(reply, "full"), INT64_MAX);
    EXPECT_EQ(IntOf(reply, "text"), 5);
    EXPECT_EQ(IntOf(reply, "none", 7), 7);
}

TEST_F(Game, ManyKeysAreReadAsFastAsManyItems) {
    std::string text = "{";
    constexpr int keys = 200'000;
    for (int i = 0; i < keys; ++i) text += Format("\"{0}\":{0},", i);
    // The repeated key takes the new value but keeps its place and adds no entry, so the size
    // stays 200000 and the value is found at the front.
    text += R"("0":"the last one counts"})";
    const std::clock_t before = std::clock();
    const Json read = ParseJson(text);
    // Comparing each new key with all earlier ones would take about 20 billion comparisons. The
    // limit is processor time, so waiting doesn't count.
    EXPECT_LT(std::clock() - before, 4 * CLOCKS_PER_SEC);
    EXPECT_EQ(read.size(), keys);
    EXPECT_EQ(read.front(), "the last one counts");
}

TEST_F(Game, ServerRecordsWriteNumbers) {
    Reply reply;
    // The id is 2^53 + 1, which a double can't hold, so it would change if it passed through one.
    reply.FromJson(ParseJson(R"({"code":7,"id":"9007199254740993","ok":true})"));
    EXPECT_EQ(ToJson(reply).dump(), R"({"code":7,"id":9007199254740993,"ok":true})");
    reply.FromJson(ParseJson(R"({"code":null,"id":""})"));  // a server's way to write 0
    EXPECT_EQ(ToJson(reply).dump(), R"({"code":0,"id":0,"ok":true})");
    struct Plain {
        int a;
        int64_t b;
        bool c;
    };
    // Neither the marks nor the base class may add bytes to a reply.
    EXPECT_EQ(sizeof(Reply), sizeof(Plain));
}

TEST_F(Game, AForgottenMarkIsReported) {
    ToJson(Forgetful());
    EXPECT_TRUE(Logged("Forgetful: a field before _b is neither SAVED nor NOT_SAVED"));
}
