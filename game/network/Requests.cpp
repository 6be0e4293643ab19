#include "game/network/Requests.h"

#include "engine/core/Text.h"
#include "game/network/VGameNetwork.h"
#include "game/runtime/VGameConfig.h"

namespace Requests {
std::string Main(const std::string& path) { return VGameConfig::MainServer() + path; }

ServerErrCode CodeOf(const Json& reply) {
    return ParseEnum<ServerErrCode>(TextOf(reply, "err_code")).value_or(ServerErrCode::None);
}

static bool accepts(Style style, const Json& reply) {
    std::string code = TextOf(reply, "err_code");
    switch (style) {
        case Style::Record: return true;
        case Style::Present: return reply.contains("err_code");
        case Style::ExactOk:
        case Style::NamedOk: return code == NameOf(ServerErrCode::OK);
        case Style::Brand: return Lower(code) == "ok";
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
    VGameNetwork::MakeHTTPRequest(url, PrintJson(body), true, answered);
}
}  // namespace Requests
