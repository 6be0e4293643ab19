// Friends. The invented players accept a request after a minute, and answer when somebody asks them for energy. What is
// sent to another account waits there.
#include "engine/data/Json.h"
#include "standin/server/People.h"

namespace standin {
namespace {
constexpr int64_t minute = 60, week = 7 * 86400;

// "friends": since when; "asked": when, for those who have not accepted yet; "news": what others have sent. The
// reference is valid until another player's relations are asked for.
Json& relationsOf(Exchange& exchange, const std::string& account) {
    return exchange.server.accounts.State("relations")[account];
}

void putNews(Exchange& exchange, const std::string& account, const std::string& type, const std::string& sender,
             const Json& extra = nullptr, int64_t after = 0) {
    Json& last = exchange.server.accounts.State("lastNews");
    last = last.is_number() ? last.get<int64_t>() + 1 : 1;
    const int64_t time = exchange.request.time + after;
    Json news{{"notify_id", "n" + std::to_string(last.get<int64_t>())},
              {"type", type},
              {"sender_uid", sender},
              {"created_at", time},
              {"expired_at", time + week}};
    if (extra.is_object()) news["extra"] = extra;
    relationsOf(exchange, account)["news"].push_back(news);
}

bool areFriends(Exchange& exchange, const std::string& account, const std::string& other) {
    return ChildOf(relationsOf(exchange, account), "friends").contains(other);
}

void makeFriends(Exchange& exchange, const std::string& one, const std::string& other, int64_t since) {
    relationsOf(exchange, one)["friends"][other] = since;
    relationsOf(exchange, other)["friends"][one] = since;
}

void beginWithNeighbours(Exchange& exchange) {
    const List<Person> people = Everybody(exchange);
    for (int i = 0; i < neighbours; ++i) {
        const std::string& id = people[i].id;
        const bool isFriend = i < neighbours / 2;
        if (isFriend) makeFriends(exchange, exchange.account, id, exchange.request.time);
        putNews(exchange, exchange.account, isFriend ? "ENERGY_SEND" : "FRIEND_APPLY", id);
    }
}

// A new player begins with his neighbours; those who have accepted by now become friends.
Json& relationsUpToNow(Exchange& exchange) {
    if (relationsOf(exchange, exchange.account).is_null()) beginWithNeighbours(exchange);
    const Json asked = ChildOf(relationsOf(exchange, exchange.account), "asked");
    Json stillAsked = Json::object();
    for (auto& [id, time] : asked.items())
        if (time.get<int64_t>() + minute > exchange.request.time)
            stillAsked[id] = time;
        else
            makeFriends(exchange, exchange.account, id, exchange.request.time);
    relationsOf(exchange, exchange.account)["asked"] = stillAsked;
    exchange.server.accounts.Save();
    return relationsOf(exchange, exchange.account);
}

// ---- likes: a few come by themselves ----

int64_t likesOf(Exchange& exchange, const std::string& id) {
    const auto person = FindPerson(exchange, id);
    return (person ? person->furniture : 0) + IntOf(exchange.server.accounts.State("likes"), id.c_str());
}

// ---- lists ----

void sendFriends(Exchange& exchange) {
    Json ids = Json::array(), likes = Json::array();
    const Json friends = ChildOf(relationsUpToNow(exchange), "friends");
    for (auto& [id, since] : friends.items()) {
        ids.push_back(id);
        likes.push_back(likesOf(exchange, id));
    }
    exchange.reply.update(
        {{"friend_list", ids}, {"friend_likes", likes}, {"my_likes", likesOf(exchange, exchange.account)}});
}

const Path friendList{Service::game, "/v2/relation/friend_list", Caller::Player, sendFriends};

void sendRecommends(Exchange& exchange) {
    const Json own = relationsUpToNow(exchange);
    Json& ids = exchange.reply["recommend_list"] = Json::array();
    for (const Person& person : Everybody(exchange))
        if (!ChildOf(own, "friends").contains(person.id) && !ChildOf(own, "asked").contains(person.id))
            ids.push_back(person.id);
}

const Path recommendList{Service::game, "/v2/relation/recommend_list", Caller::Player, sendRecommends};

void sendNews(Exchange& exchange) {
    Json& news = exchange.reply["notify_list"] = Json::array();
    for (const Json& one : ChildOf(relationsUpToNow(exchange), "news")) {
        const bool isHere = IntOf(one, "created_at") <= exchange.request.time;
        if (isHere && IntOf(one, "expired_at") > exchange.request.time) news.push_back(one);
    }
    exchange.reply["my_likes"] = likesOf(exchange, exchange.account);
}

const Path notifyList{Service::game, "/v2/relation/notify_list", Caller::Player, sendNews};

const Path recruit{Service::game, "/v2/relation/recruit_friend", Caller::Player, [](Exchange&) {}};

// ---- sending ----

// Whether a request of the sender waits for the answer of `account`. One that was refused is gone.
bool isAskedBy(Exchange& exchange, const std::string& account, const std::string& sender) {
    const Json news = ChildOf(relationsOf(exchange, account), "news");
    return std::ranges::any_of(news, [&](const Json& one) {
        return TextOf(one, "type") == "FRIEND_APPLY" && TextOf(one, "sender_uid") == sender &&
               IntOf(one, "expired_at") > exchange.request.time;
    });
}

std::string askForFriendship(Exchange& exchange, const std::string& to, bool isPerson) {
    if (areFriends(exchange, exchange.account, to)) return "AlreadyInFriendList";
    const bool isAsked = isPerson ? ChildOf(relationsOf(exchange, exchange.account), "asked").contains(to)
                                  : isAskedBy(exchange, to, exchange.account);
    if (isAsked) return "FriendNotifyAlreadySend";
    if (isPerson)
        relationsOf(exchange, exchange.account)["asked"][to] = exchange.request.time;
    else
        putNews(exchange, to, "FRIEND_APPLY", exchange.account);
    return "OK";
}

std::string pass(Exchange& exchange, const Json& info) {
    const std::string type = TextOf(info, "type"), to = TextOf(info, "receiver_uid");
    const bool isPerson = bool(FindPerson(exchange, to));
    if (to == exchange.account || (!isPerson && relationsOf(exchange, to).is_null())) return "NotInFriendList";
    if (type == "FRIEND_APPLY") return askForFriendship(exchange, to, isPerson);
    if (!areFriends(exchange, exchange.account, to)) return "NotInFriendList";
    if (type == "LIKE") {
        Json& likes = exchange.server.accounts.State("likes")[to];
        likes = (likes.is_number() ? likes.get<int64_t>() : 0) + 1;
    } else if (!isPerson) {
        putNews(exchange, to, type, exchange.account, ChildOf(info, "extra"));
    } else if (type == "ENERGY_ASK") {
        putNews(exchange, exchange.account, "ENERGY_SEND", to, nullptr, minute);
    }
    return "OK";
}

void sendNotify(Exchange& exchange) {
    relationsUpToNow(exchange);
    Json& result = exchange.reply["result"] = Json::object();
    for (const Json& info : ChildOf(exchange.Body(), "infos"))
        result[TextOf(info, "receiver_uid")] = pass(exchange, info);
    exchange.server.accounts.Save();
}

const Path passing{Service::game, "/v2/relation/send_notify", Caller::Player, sendNotify};

void handleNotify(Exchange& exchange) {
    const bool isAccepted = TextOf(exchange.Body(), "op") == "Accept";
    const Json news = ChildOf(relationsUpToNow(exchange), "news");
    const Json& ids = ChildOf(exchange.Body(), "notify_ids");
    Json& result = exchange.reply["result"] = Json::object();
    for (const Json& id : ids) result[id.get<std::string>()] = "FriendNotifyInvalid";
    Json left = Json::array();
    for (const Json& one : news) {
        const std::string id = TextOf(one, "notify_id");
        if (!result.contains(id)) {
            left.push_back(one);
            continue;
        }
        result[id] = "OK";
        if (isAccepted && one["type"] == "FRIEND_APPLY")
            makeFriends(exchange, exchange.account, TextOf(one, "sender_uid"), exchange.request.time);
    }
    relationsOf(exchange, exchange.account)["news"] = left;
    exchange.server.accounts.Save();
}

const Path handling{Service::game, "/v2/relation/handle_notify", Caller::Player, handleNotify};

void removeFriends(Exchange& exchange) {
    Json& result = exchange.reply["result"] = Json::object();
    for (const Json& entry : ChildOf(exchange.Body(), "friend_list")) {
        const std::string id = entry.get<std::string>();
        result[id] = areFriends(exchange, exchange.account, id) ? "OK" : "NotInFriendList";
        if (result[id] != "OK") continue;
        relationsOf(exchange, exchange.account)["friends"].erase(id);
        relationsOf(exchange, id)["friends"].erase(exchange.account);
    }
    exchange.server.accounts.Save();
}

const Path removing{Service::game, "/v2/relation/remove_friend", Caller::Player, removeFriends};
}  // namespace
}  // namespace standin
