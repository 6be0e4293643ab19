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

void MailContent::FromJson(const Json& json) {
    type = TextOf(json, "type");
    if (const Json& sender = ChildOf(json, "from"); sender.is_object())
        from = {TextOf(sender, "id"), TextOf(sender, "name"), TextOf(sender, "img")};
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
    if (from) json["from"] = {{"id", from->id}, {"name", from->name}};
    if (from && !from->img.empty()) json["from"]["img"] = from->img;
    json["message"] = message;
    json["message_id"] = message_id;
    if (!message_params->is_null()) json["message_params"] = *message_params;
    json["title"] = title;
    json["title_id"] = title_id;
    if (!title_params->is_null()) json["title_params"] = *title_params;
    if (data) json["data"] = writeAttachment(*data);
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
