#include "game/social/SocialMessages.h"

#include "game/network/Requests.h"
#include "game/runtime/GameUtils/Data.h"

namespace VJson {
static int numberIn(const Json& json, const char* key) { return static_cast<int>(IntOf(json, key)); }

static MailData readAttachment(const Json& json) {
    MailData data{{}, ChildOf(json, "extra")};
    for (const Json& reward : Requests::ItemsOf(json, "rewards"))
        data.rewards.push_back({numberIn(reward, "id"), numberIn(reward, "count")});
    return data;
}

static Json writeAttachment(const MailData& data) {
    Json json = Json::object();
    for (auto& reward : data.rewards) json["rewards"].push_back({{"id", reward.itemId}, {"count", reward.itemCount}});
    if (!data.extra->is_null()) json["extra"] = *data.extra;
    return json;
}

// Names and pictures of senders travel like parts of a pattern: with a backslash before what has a meaning there.
struct EscapedCharacter {
    char plain, code;
};
static constexpr EscapedCharacter blanks[]{{'\n', 'n'}, {'\r', 'r'}, {'\t', 't'}, {'\f', 'f'}};

static std::string escaped(const std::string& text) {
    constexpr std::string_view special = "\\*+?|{[()^$.# ";
    std::string result;
    for (char c : text) {
        auto blank = std::ranges::find(blanks, c, &EscapedCharacter::plain);
        const bool isBlank = blank != std::end(blanks);
        if (isBlank || special.find(c) != special.npos) result += '\\';
        result += isBlank ? blank->code : c;
    }
    return result;
}

static std::string unescaped(const std::string& text) {
    std::string result;
    for (size_t i = 0; i < text.size(); ++i) {
        const bool isEscape = text[i] == '\\' && i + 1 < text.size();
        const char c = isEscape ? text[++i] : text[i];
        auto blank = std::ranges::find(blanks, c, &EscapedCharacter::code);
        result += isEscape && blank != std::end(blanks) ? blank->plain : c;
    }
    return result;
}

void MailContent::FromJson(const Json& json) {
    type = TextOf(json, "type");
    if (const Json& sender = ChildOf(json, "from"); sender.is_object())
        from = {TextOf(sender, "id"), unescaped(TextOf(sender, "name")), unescaped(TextOf(sender, "img"))};
    message = TextOf(json, "message");
    message_id = TextOf(json, "message_id");
    message_params = ChildOf(json, "message_params");
    title = TextOf(json, "title");
    title_id = TextOf(json, "title_id");
    title_params = ChildOf(json, "title_params");
    if (const Json& attachment = ChildOf(json, "data"); attachment.is_object()) data = readAttachment(attachment);
}

Json MailContent::WriteJson() const {
    Json json{{"type", type}};
    if (from) json["from"] = {{"id", from->id}, {"name", escaped(from->name)}};
    if (from && !from->img.empty()) json["from"]["img"] = escaped(from->img);
    json["message"] = message;
    json["message_id"] = message_id;
    if (!message_params->is_null()) json["message_params"] = *message_params;
    json["title"] = title;
    json["title_id"] = title_id;
    if (!title_params->is_null()) json["title_params"] = *title_params;
    if (data) json["data"] = writeAttachment(*data);
    if (!key.empty()) json["key"] = key;
    return json;
}

void Mail::FromJson(const Json& json) {
    id = TextOf(json, "_id");
    content.FromJson(ChildOf(json, "content"));
    to = TextOf(json, "to");
    createdTime = numberIn(json, "created_time");
    expired_time = numberIn(json, "expired_time");
    readed = BoolOf(json, "readed");
}

Json Mail::WriteJson() const {
    return {{"_id", id},
            {"content", content.WriteJson()},
            {"to", to},
            {"created_time", createdTime},
            {"expired_time", expired_time},
            {"readed", readed}};
}

bool FriendNotifyInfo::ReadJson(const Json& json) {
    notifyId = TextOf(json, "notify_id");
    senderUid = TextOf(json, "sender_uid");
    expiredAt = numberIn(json, "expired_at");
    createdAt = numberIn(json, "created_at");
    if (const Json& extra = ChildOf(json, "extra"); extra.is_object())
        extInfo = {TextOf(extra, "guildName"), TextOf(extra, "guildId")};
    return GameUtils::TryParse(TextOf(json, "type"), notifyType);
}
}  // namespace VJson
