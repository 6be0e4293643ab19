/*
 * Turns messages into bytes, sizes, hashes and log texts, and merges and compares them. Writing,
 * comparing and hashing, as well as merging from another message, first go through plainCopy,
 * which works on a cleaned duplicate, so the caller's message stays as it is and the results agree
 * with one another. Bytes that come in are merged directly and may leave a -0.0 in the message; it
 * drops out when that message is next copied. The hashes and the texts are built by small helpers
 * that walk the fields by reflection.
 */
#include "game/protocol/Messages.h"

#include <bit>

#include <google/protobuf/message.h>
#include <google/protobuf/util/json_util.h>
#include <google/protobuf/util/message_differencer.h>

namespace Msg {
using Field = google::protobuf::FieldDescriptor;

// ListFields leaves out empty lists and fields that are not set, so the callers below never meet
// them.
static std::vector<const Field*> setFields(const Message& message) {
    std::vector<const Field*> fields;
    message.GetReflection()->ListFields(message, &fields);
    return fields;
}

// The library takes -0.0 for a value.
static void clearZeros(Message& message) {
    const auto& values = *message.GetReflection();
    // The loop runs over a list made beforehand, so clearing a field does not disturb it.
    for (const Field* field : setFields(message)) {
        if (field->cpp_type() == Field::CPPTYPE_MESSAGE && field->is_repeated()) {
            for (int i = 0; i < values.FieldSize(message, field); ++i)
                clearZeros(*values.MutableRepeatedMessage(&message, field, i));
        } else if (field->cpp_type() == Field::CPPTYPE_MESSAGE) {
            // A nested message that loses its last value here still counts as set; its presence is
            // information of its own.
            clearZeros(*values.MutableMessage(&message, field));
        } else if ((field->cpp_type() == Field::CPPTYPE_FLOAT && values.GetFloat(message, field) == 0) ||
                   (field->cpp_type() == Field::CPPTYPE_DOUBLE && values.GetDouble(message, field) == 0)) {
            // The comparison with 0 holds for both zeros. Once cleared, the field is neither
            // written nor hashed.
            values.ClearField(&message, field);
        }
    }
}

static std::unique_ptr<Message> plainCopy(const Message& message) {
    // New() makes an empty message of the same class, whatever that is, and the unique_ptr owns
    // it.
    std::unique_ptr<Message> copy(message.New());
    copy->CopyFrom(message);
    clearZeros(*copy);
    return copy;
}

std::string WriteTo(const Message& message) { return plainCopy(message)->SerializeAsString(); }
int CalculateSize(const Message& message) { return static_cast<int>(plainCopy(message)->ByteSizeLong()); }

void MergeFrom(Message& into, const Message& other) {
    // The library ends the program when the classes differ, so this must be tested before the
    // merge.
    if (into.GetDescriptor() != other.GetDescriptor())
        throw Error(other.GetTypeName() + " cannot be merged into " + into.GetTypeName());
    // A -0.0 in the other message must not overwrite a value that stands here: 5 merged with -0.0
    // stays 5.
    into.MergeFrom(*plainCopy(other));
}

void MergeFrom(Message& into, std::string_view bytes) {
    const google::protobuf::LogSilencer quiet;  // the error below tells it
    const bool isWhole = into.MergeFromString(std::string(bytes));
    // Done before the error is raised, so that what stays after a failed read holds no unknown
    // fields either.
    into.DiscardUnknownFields();
    if (!isWhole) throw Error("these bytes are no " + into.GetTypeName());
}

bool Equals(const Message& one, const Message& other) {
    // A message equals itself even when it holds a NaN, whereas the field by field comparison
    // below takes two NaNs for different.
    if (&one == &other) return true;
    if (one.GetDescriptor() != other.GetDescriptor()) return false;
    return google::protobuf::util::MessageDifferencer::Equals(*plainCopy(one), *plainCopy(other));
}

// ---- hashes ----
static uint32_t hashOfBits(uint64_t bits) { return static_cast<uint32_t>(bits ^ bits >> 32); }

// Wraps around at 32 bits. An empty string gives 23, and "a" gives 23 * 31 + 97 = 810.
static uint32_t hashOfBytes(const std::string& bytes) {
    uint32_t hash = 23;
    for (unsigned char byte : bytes) hash = hash * 31 + byte;
    return hash;
}

static uint32_t hashOfMessage(const Message& message);

static uint32_t hashOfValue(const Message& message, const Field* field) {
    const auto& values = *message.GetReflection();
    switch (field->cpp_type()) {
        case Field::CPPTYPE_INT32: return static_cast<uint32_t>(values.GetInt32(message, field));
        case Field::CPPTYPE_ENUM: return static_cast<uint32_t>(values.GetEnumValue(message, field));
        case Field::CPPTYPE_BOOL: return 1;  // a field that is set is true
        // The upper half is folded into the lower: 5 stays 5, and 1 << 32 gives 1.
        case Field::CPPTYPE_INT64: return hashOfBits(static_cast<uint64_t>(values.GetInt64(message, field)));
        case Field::CPPTYPE_FLOAT: return std::bit_cast<uint32_t>(values.GetFloat(message, field));
        case Field::CPPTYPE_DOUBLE: return hashOfBits(std::bit_cast<uint64_t>(values.GetDouble(message, field)));
        case Field::CPPTYPE_STRING: return hashOfBytes(values.GetString(message, field));
        case Field::CPPTYPE_MESSAGE: return hashOfMessage(values.GetMessage(message, field));
        default: throw Error("no hash for " + field->full_name());
    }
}

// Lists of other kinds raise an error, so a message that gets such a list needs a case here before
// it can be hashed.
static uint32_t hashOfElement(const Message& message, const Field* field, int index) {
    const auto& values = *message.GetReflection();
    switch (field->cpp_type()) {
        case Field::CPPTYPE_INT32: return static_cast<uint32_t>(values.GetRepeatedInt32(message, field, index));
        case Field::CPPTYPE_STRING: return hashOfBytes(values.GetRepeatedString(message, field, index));
        case Field::CPPTYPE_MESSAGE: return hashOfMessage(values.GetRepeatedMessage(message, field, index));
        default: throw Error("no hash for " + field->full_name());
    }
}

static uint32_t hashOfList(const Message& message, const Field* field) {
    uint32_t hash = 0;
    // The order counts: the numbers 1, 2 give 1 * 31 + 2 = 33, but 2, 1 give 63.
    for (int i = 0; i < message.GetReflection()->FieldSize(message, field); ++i)
        hash = hash * 31 + hashOfElement(message, field, i);
    return hash;
}

static uint32_t hashOfMessage(const Message& message) {
    // An empty message gives 1. Field numbers do not enter, so two int32 fields that both hold 5
    // cancel out: 1 ^ 5 ^ 5 = 1. Equal hashes therefore do not prove equal messages; that takes
    // Equals.
    uint32_t hash = 1;
    for (const Field* field : setFields(message))
        hash ^= field->is_repeated() ? hashOfList(message, field) : hashOfValue(message, field);
    return hash;
}

int32_t GetHashCode(const Message& message) { return static_cast<int32_t>(hashOfMessage(*plainCopy(message))); }

// ---- texts ----
static std::string withBlanks(const std::string& json) {
    // Puts blanks inside brackets and after colons and commas, outside quoted strings: {"a":[1,2]}
    // becomes { "a": [ 1, 2 ] }.
    std::string text;
    bool isQuoted = false;
    for (size_t i = 0; i < json.size(); ++i) {
        const char letter = json[i];
        // The opening bracket has left a blank already, so {} becomes { } with one blank and not
        // two.
        if (!isQuoted && (letter == '}' || letter == ']') && !text.ends_with(' ')) text += ' ';
        text += letter;
        // The escaped letter is copied together with its backslash, so that \" does not end the
        // string. JSON has a letter after each backslash, so the index stays in range.
        if (isQuoted && letter == '\\') text += json[++i];
        if (letter == '"') isQuoted = !isQuoted;
        if (!isQuoted && (letter == '{' || letter == '[' || letter == ':' || letter == ',')) text += ' ';
    }
    return text;
}

std::string ToString(const Message& message) {
    std::string json;
    auto status = google::protobuf::util::MessageToJsonString(*plainCopy(message), &json);
    if (!status.ok()) throw Error(message.GetTypeName() + " has no text: " + status.ToString());
    return withBlanks(json);
}
}  // namespace Msg
