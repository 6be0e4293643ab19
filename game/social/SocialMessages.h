// Mails, and what friends send each other, as the server tells them.
#pragma once
#include "engine/data/Record.h"
#include "game/social/SocialTypes.h"

namespace VJson {
struct MailFromData {
    std::string id, name, img;
};
struct MailDataReward {
    int itemId = 0, itemCount = 0;
};
struct MailData {
    List<MailDataReward> rewards;
    JsonValue extra;
};

struct MailContent {
    static constexpr const char *OfGame = "system", *FriendsEnergy = "friend_energy", *BrandsEnergy = "guild_help";
    std::string type;  // OfGame, or a kind that players send
    std::optional<MailFromData> from;
    std::string message, message_id;  // the id counts when there is no text
    JsonValue message_params;
    std::string title, title_id;
    JsonValue title_params;
    std::optional<MailData> data;
    std::string key;  // a mail that is sent again, as the answer was lost, keeps it and so comes only once

    bool IsOfPlayer() const { return type != OfGame; }
    void FromJson(const Json& json);
    Json WriteJson() const;
};

struct Mail {
    std::string id, to;
    MailContent content;
    bool readed = false;
    int createdTime = 0, expired_time = 0;
    void FromJson(const Json& json);
    Json WriteJson() const;
};

// Nobody makes one yet. Its JSON has only what is saved here.
struct PushMessage : PlainRecord<PushMessage> {
    SAVED(std::string, uid);
    SAVED(std::string, title);
    SAVED(std::string, body);
    NOT_SAVED(std::string, topic);
    NOT_SAVED(std::string, condition);
    NOT_SAVED(std::string, icon);
    NOT_SAVED(Dict<std::string, std::string>, data);
};

struct FriendNotifyExtInfo {  // the brand that invites
    std::string guildName, guildId;
};

struct FriendNotifyInfo {
    VFriendNotifyType notifyType{};
    std::string notifyId, senderUid;
    int createdAt = 0, expiredAt = 0;
    std::optional<FriendNotifyExtInfo> extInfo;
    bool ReadJson(const Json& json);  // false for a kind that we don't know
};
}  // namespace VJson
