#include "game/story/TextReveal.h"

#include "engine/ui/Text.h"
#include "engine/view/Theme.h"
#include "game/runtime/GameUtils/Text.h"

static constexpr const char* hiddenColor = "<color=#0000>";

void FitFont(Text& label, const std::string& whole) {
    const Vector2 room = label.Rectangle().Size();
    label.text = whole;
    float height = label.PreferredSize(room.x).y;
    label.text.clear();
    if (height <= room.y) return;
    float styled = static_cast<float>(Theme::Text(label.style.empty() ? "body" : label.style).size);
    label.fontSize = std::trunc(room.y * (label.fontSize > 0 ? label.fontSize : styled) / height);
}

const std::string& PlainReveal::Next() {
    const std::string before = _shown;
    while (_shown == before && !IsComplete())
        _shown = GameUtils::CheckRichTextComplete(Utf8(_whole.substr(0, ++_position)));
    return _shown;
}

void LaidOutReveal::ReplaceColor() {
    for (size_t at = 0; (at = _content.find(U"<color=", at)) != _content.npos; ++at) {
        size_t end = _content.find(U'>', at);
        if (end == _content.npos) return;
        _colors.push_back(Utf8(_content.substr(at, end + 1 - at)));
        _content.replace(at, end + 1 - at, Characters(hiddenColor));
    }
}

std::string LaidOutReveal::Next() {
    CompleteRichText();
    if (!IsComplete()) _revealed += Utf8(_content.substr(_position, 1));
    ++_position;
    if (IsComplete()) return _revealed;
    return _revealed + _closing + hiddenColor + _reopening + Utf8(_content.substr(_position)) + "</color>";
}

// Goes past the tags before the next letter. An unknown tag is written out like letters.
void LaidOutReveal::CompleteRichText() {
    constexpr size_t shortest = 4;  // of the tags that can end a text: </b>
    while (_position + shortest <= _content.size() && _content[_position] == U'<') {
        size_t end = _content.find(U'>', _position);
        if (end == _content.npos) return;
        std::string tag = Utf8(_content.substr(_position, end + 1 - _position));
        if (tag[1] == '/')
            Close(tag);
        else if (!Open(tag))
            return;
        _position = end + 1;
    }
}

static bool isSizeTag(std::string_view tag) {
    constexpr std::string_view begin = "<size=";
    int size = 0;
    return tag.starts_with(begin) && TryParse(tag.substr(begin.size(), tag.size() - begin.size() - 1), size) &&
           size > 0;
}

bool LaidOutReveal::Open(const std::string& tag) {
    bool isColor = tag == hiddenColor;
    if (!isColor && tag != "<i>" && tag != "<b>" && !isSizeTag(tag)) return false;
    _closing = "</" + tag.substr(1, tag.find_first_of("=>") - 1) + ">" + _closing;
    _reopening += tag;
    _revealed += isColor ? _colors.Take(0) : tag;
    return true;
}

void LaidOutReveal::Close(const std::string& tag) {
    _revealed += tag;
    if (_closing.empty()) return;
    _closing.erase(0, _closing.find('>') + 1);
    _reopening.erase(_reopening.rfind('<'));
}
