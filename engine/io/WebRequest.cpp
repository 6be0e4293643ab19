/*
 * Builds HTTP requests and passes them to the one transport in use, which is polled in the input
 * phase of the frame. Unless another was set before, the first call of Current makes one that uses
 * curl.
 */
#include "engine/io/WebRequest.h"

#include <algorithm>
#include <cctype>

#include "engine/io/CurlTransport.h"
#include "engine/scene/World.h"

Shared<WebRequest> WebRequest::make(std::string method, std::string url) {
    auto request = Shared<WebRequest>::Make();
    // Weak, as a shared pointer to itself would keep the request alive for ever; Send needs it to
    // give the transport a share.
    request->self_ = request;
    request->method = std::move(method);
    request->url = std::move(url);
    return request;
}

Shared<WebRequest> WebRequest::Get(std::string url) { return make("GET", std::move(url)); }
Shared<WebRequest> WebRequest::Post(std::string url, std::string body) {
    auto request = make("POST", std::move(url));
    request->body = std::move(body);
    return request;
}
Shared<WebRequest> WebRequest::PostForm(std::string url, List<Part> parts) {
    auto request = make("POST", std::move(url));
    request->parts = std::move(parts);
    return request;
}

void WebRequest::Send() { WebTransport::Current().Start(self_.lock()); }

void WebRequest::Abort() {
    aborted_ = true;
    // A finished request keeps its answer and error; only the aborted mark is added.
    if (done_) return;
    error = "aborted";
    done_ = true;
}

std::string WebRequest::AnswerHeader(std::string_view name) const {
    // Taken as unsigned char because tolower is undefined for negative values.
    auto same = [](unsigned char a, unsigned char b) { return std::tolower(a) == std::tolower(b); };
    for (auto& h : answerHeaders)
        if (std::equal(h.name.begin(), h.name.end(), name.begin(), name.end(), same)) return h.value;
    return {};
}

static Own<WebTransport> current;

void WebTransport::Use(Own<WebTransport> transport) { current = std::move(transport); }

namespace {
struct Polling {
    static constexpr World::Phase phase = World::Input;
    static void Follow() {
        // There may be none: Use accepts an empty pointer.
        if (current) current->Poll();
    }
};
}  // namespace

WebTransport& WebTransport::Current() {
    // Sending leads through here, so polling is also set up for a transport that came through Use.
    World::System<Polling>();
    if (!current) current = Own<WebTransport>(new CurlTransport);
    return *current;
}
