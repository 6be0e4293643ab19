// The mail. Each account has a box, which begins with some letters of the house.
#include "engine/data/Json.h"
#include "standin/server/Lottery.h"
#include "standin/server/Mails.h"
#include "standin/server/Profiles.h"
#include "standin/server/RankRewards.h"

namespace standin {
namespace {
Json& mailsOf(Exchange& exchange, const std::string& account) {
    return exchange.server.accounts.State("mails")[account];
}

Json letter(const std::string& name, const Json& parameters = Json::array()) {
    return {{"type", "system"},
            {"title_id", "TID_MAIL_" + name + "_TITLE"},
            {"message_id", "TID_MAIL_" + name + "_TEXT"},
            {"message_params", {{"p", parameters}}}};
}

void begin(Exchange& exchange, const std::string& account) {
    mailsOf(exchange, account) = Json::array();
    constexpr int coins = 1, gems = 2;
    Json granny = letter("GRANNY");  // with which the story begins
    granny["data"]["rewards"] = {{{"id", coins}, {"count", 100}}, {{"id", gems}, {"count", 5}}};
    PutMail(exchange, account, granny);

    Json news{{"type", "system"}, {"title", "小屋来信"}};
    news["message"] = "小屋里的新鲜事，都写在这里啦：\\n<url>https://example.com/</url>";
    PutMail(exchange, account, news);

    const Person stranger = Everybody(exchange)[neighbours];
    PutMail(exchange, account, letter("FRIEND", {stranger.name, stranger.id}));
}

void sendMails(Exchange& exchange) {
    if (mailsOf(exchange, exchange.account).is_null()) {
        begin(exchange, exchange.account);
        exchange.server.accounts.Save();
    }
    MailRankRewards(exchange);
    MailGreatPrize(exchange);
    Json& mails = exchange.reply["mails"] = Json::array();
    for (const Json& mail : mailsOf(exchange, exchange.account))
        if (IntOf(mail, "expired_time") > exchange.request.time) mails.push_back(mail);
}

const Path newMail{Service::game, "/v2/mail/get_new_mail", Caller::Player, sendMails};

// What was collected is thrown away.
void noteMails(Exchange& exchange) {
    const bool isOnlyRead = IntOf(exchange.Body(), "action") == 1;
    Json left = Json::array();
    for (Json mail : mailsOf(exchange, exchange.account)) {
        const Json& ids = ChildOf(exchange.Body(), "mail_ids");
        const bool isMeant = std::find(ids.begin(), ids.end(), mail["_id"]) != ids.end();
        if (isMeant && !isOnlyRead) continue;
        if (isMeant) mail["readed"] = true;
        left.push_back(mail);
    }
    mailsOf(exchange, exchange.account) = left;
    exchange.server.accounts.Save();
}

const Path readMail{Service::game, "/v2/mail/read_mail", Caller::Player, noteMails};

// The game names sender and rewards itself, so neither is believed: nobody can send another player riches.
void passOn(Exchange& exchange) {
    const Json& body = exchange.Body();
    if (const std::string key = TextOf(ChildOf(body, "mail"), "key"); !key.empty()) {
        Json& sent = exchange.server.accounts.State("mailKeys")[exchange.account];
        if (sent.contains(key)) return;  // its answer was lost; the letter may have been read and thrown away by now
        sent[key] = true;
    }
    const int64_t seconds = IntOf(body, "expired_seconds", MAILS_KEPT_FOR);
    for (const Json& to : ChildOf(body, "to")) {
        const std::string account = to.is_string() ? to.get<std::string>() : "";
        if (!exchange.server.accounts.File(account)) continue;
        Json content = ChildOf(body, "mail");
        content["from"] = {{"id", exchange.account}, {"name", Profiles::Text(exchange, exchange.account, "_userName")}};
        if (account != exchange.account) content.erase("data");
        PutMail(exchange, account, content, seconds);
    }
    exchange.server.accounts.Save();
}

const Path sendMail{Service::game, "/v2/mail/send_new_mail", Caller::Player, passOn};
}  // namespace

// The letters of the house come first, also when somebody writes before he has looked.
void PutMail(Exchange& exchange, const std::string& account, const Json& content, int64_t lasts) {
    if (mailsOf(exchange, account).is_null()) begin(exchange, account);
    Json& last = exchange.server.accounts.State("lastMail");
    const int64_t number = last.is_number() ? last.get<int64_t>() + 1 : 1;
    last = number;
    mailsOf(exchange, account)
        .push_back({{"_id", "m" + std::to_string(number)},
                    {"content", content},
                    {"to", account},
                    {"created_time", exchange.request.time},
                    {"expired_time", exchange.request.time + lasts},
                    {"readed", false}});
}
}  // namespace standin
