#include "standin/server/JsonText.h"

#include "engine/core/Text.h"

namespace standin::JsonText {
// Takes a key or a value off the front, with the sign that ends it. Empty at the end, and when the text is cut off.
static std::string_view take(std::string_view& text) {
    int depth = 0;
    bool isInText = false;
    for (size_t at = 0; at < text.size(); ++at) {
        char letter = text[at];
        if (isInText) {
            if (letter == '\\') ++at;
            isInText = letter != '"';
        } else if (letter == '"') {
            isInText = true;
        } else if (letter == '{' || letter == '[') {
            ++depth;
        } else if (depth > 0) {
            depth -= letter == '}' || letter == ']';
        } else if (letter == ',' || letter == ':' || letter == '}' || letter == ']') {
            std::string_view value = Trim(text.substr(0, at));
            text.remove_prefix(at + 1);
            return value;
        }
    }
    return text = {};
}

static std::string_view inside(std::string_view text, char bracket) {
    text = Trim(text);
    return text.starts_with(bracket) ? text.substr(1) : std::string_view();
}

std::string_view Member(std::string_view object, std::string_view key) {
    const std::string quoted = '"' + std::string(key) + '"';
    for (std::string_view rest = inside(object, '{'); !rest.empty();) {
        std::string_view name = take(rest);
        std::string_view value = take(rest);
        if (name == quoted) return value;
    }
    return {};
}

std::string_view FirstElement(std::string_view array) {
    std::string_view rest = inside(array, '[');
    return take(rest);
}
}  // namespace standin::JsonText
