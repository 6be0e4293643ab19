#include "game/network/Requests.h"

#include "game/network/ErrCode.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/playerdata/SamePlayer.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/VGameConfig.h"

namespace Requests {
std::string Main(const std::string& path) { return VGameConfig::MainServer() + path; }

ServerErrCode CodeOf(const Json& reply) { return VJson::CodeOf(TextOf(reply, "err_code")); }

bool IsRefusal(const Json& reply) {
    const ServerErrCode code = CodeOf(reply);
    return code != ServerErrCode::None && code != ServerErrCode::OK;
}

ServerErrCode NamedCode(const std::string& name) {
    ServerErrCode code{};
    return GameUtils::TryParse(name, code) ? code : ServerErrCode::None;
}

const Json& ItemsOf(const Json& reply, const char* key) {
    static const Json none = Json::array();
    const Json& child = ChildOf(reply, key);
    return child.is_array() ? child : none;
}

List<std::string> TextsOf(const Json& reply, const char* key) {
    List<std::string> texts;
    for (const Json& entry : ItemsOf(reply, key)) texts.push_back(entry.is_string() ? entry.get<std::string>() : "");
    return texts;
}

void populateJsonObjectFromDict(Json& json, const Json& dict) {
    for (auto& [key, value] : dict.items()) {
        if (value.is_boolean())
            json[key] = value.get<bool>() ? "True" : "False";
        else
            json[key] = value.is_string() ? value.get<std::string>() : PrintJson(value);
    }
}

Json NoBody() { return Json(Json::value_t::discarded); }

// ---- whom a reply concerns ----

namespace {
using Subject = std::string (*)();
struct Service {
    std::string partOfUrl;
    Subject now;
};
List<Service>& services() {
    static List<Service> all;
    return all;
}

// Whom and what a request is about, which must not have changed when its reply comes. A request that is made while a
// reply is heard is also about what that one was.
class Asked {
public:
    explicit Asked(const std::string& url) {
        for (Subject subject : _heardNow) Note(subject);
        for (const Service& service : services())
            if (url.find(service.partOfUrl) != url.npos) Note(service.now);
    }
    bool StillHolds() const {
        return _player && std::ranges::all_of(_subjects, [](auto& one) { return one.first() == one.second; });
    }
    Hold WhileHeard() const {
        return Hold(loose([before = std::exchange(_heardNow, Subjects())] { _heardNow = before; }));
    }

private:
    List<Subject> Subjects() const {
        List<Subject> all;
        for (auto& [subject, value] : _subjects) all.push_back(subject);
        return all;
    }
    void Note(Subject subject) {
        if (!Subjects().Contains(subject)) _subjects.push_back({subject, subject()});
    }
    SamePlayer _player;
    List<std::pair<Subject, std::string>> _subjects;
    static inline List<Subject> _heardNow;
};
}  // namespace

About::About(const char* partOfUrl, std::string (*now)()) { services().push_back({partOfUrl, now}); }

// ---- asking ----

using Answer = Callback<bool, std::string>;
static List<std::weak_ptr<Answer>> awaited;

// Whoever waits for what the last player has asked hears at once that nothing comes: the next one may want the same.
static const EndsWithPlayer answersEnd{[] {
    for (const auto& one : std::exchange(awaited, {}))
        if (auto answer = one.lock()) std::exchange(*answer, nullptr)(false, "too late");
}};

void AskRaw(const std::string& url, const Json& body, Callback<bool, std::string> callback) {
    auto answered = [url, callback, asked = Asked(url)](bool ok, std::string text) {
        const bool isTooLate = !asked.StillHolds();
        if (isTooLate) Log::Info("HTTP >> the reply of {0} concerns nobody any more", url);
        const Hold heard = asked.WhileHeard();
        callback(ok && !isTooLate, isTooLate ? "too late" : std::move(text));
    };
    auto answer = std::make_shared<Answer>(loose(answered));
    std::erase_if(awaited, [](auto& one) { return one.expired(); });
    awaited.push_back(answer);
    auto onReply = [answer](bool ok, std::string text) { std::exchange(*answer, nullptr)(ok, std::move(text)); };
    VGameNetwork::MakeHTTPRequest(url, body.is_discarded() ? "" : PrintJson(body), true, loose(onReply));
}

void Ask(const std::string& url, const Json& body, Style style, Callback<bool, const Json&> callback) {
    auto kept = Shared<Json>::Make();
    Exchange(url, body, style, loose([kept](const Json& reply) { *kept = reply; }),
             loose([kept, callback](bool ok) { callback(ok, *kept); }));
}

static bool accepts(Style style, const Json& reply) {
    std::string code = TextOf(reply, "err_code");
    switch (style) {
        case Style::Record: return true;
        case Style::Present: return reply.contains("err_code");
        case Style::ExactOk: return code == NameOf(ServerErrCode::OK);
        case Style::Brand: return VJson::IsOk(code);
    }
    return false;
}

static bool tryRead(const std::string& url, const Json& reply, const Callback<const Json&>& read) {
    try {
        read(reply);
        return true;
    } catch (const std::exception& error) {
        Log::Error("HTTP >> the reply of {0} cannot be read: {1}", url, error.what());
        return false;
    }
}

void Exchange(const std::string& url, const Json& body, Style style, Callback<const Json&> read, Callback<bool> done) {
    auto answered = loose([=](bool ok, const std::string& text) {
        Json reply;
        bool isObject = ok && TryParseJson(text, reply) && reply.is_object();
        done(isObject && accepts(style, reply) && tryRead(url, reply, read));
        if (isObject && style == Style::Brand && CodeOf(reply) == ServerErrCode::NotHaveGuildYet)
            Send<BrandEvents::BrandKickedOut>();
    });
    AskRaw(url, body, answered);
}
}  // namespace Requests
