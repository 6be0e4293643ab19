/*
 * Takes each web request of the game and has it answered either in this process or over the
 * network. Start only queues a placeholder request; Poll, meant to run again and again, sends the
 * queue to the server as one batch, hands the replies back and finishes the requests. While a
 * batch is out no second one leaves, so new requests gather in _waiting. Replies that are held, or
 * come piece by piece, go round through _arriving until they are complete.
 */
#include "standin/server/Transport.h"

#include "engine/core/Clock.h"
#include "engine/io/CurlTransport.h"

namespace standin {
static constexpr std::string_view placeholderDomain = ".invalid";

namespace {
struct Address {
    std::string host, path, query;
};
}  // namespace

static Address addressOf(const std::string& url) {
    size_t host = url.find("://") == url.npos ? 0 : url.find("://") + 3;
    size_t query = std::min(url.find('?', host), url.size());
    size_t path = std::min(url.find('/', host), query);
    return {url.substr(host, path - host), url.substr(path, query - path), url.substr(std::min(query + 1, url.size()))};
}

static Request requestOf(const WebRequest& exchange, int64_t phonesClockIsAhead) {
    Address address = addressOf(exchange.url);
    Request request;
    // Only for placeholder addresses, since the ending is cut off unchecked: "game-1.invalid"
    // becomes "game-1", the form that hostsDown uses.
    request.host = address.host.substr(0, address.host.size() - placeholderDomain.size());
    request.path = address.path;
    request.query = address.query;
    // Only a view: the WebRequest must outlive the Request, which is why Carried keeps both.
    request.body = exchange.body;
    // The server keeps the true time: with a phone 3600 seconds ahead, an hour is taken off again.
    request.time = Clock::Utc().Unix() - phonesClockIsAhead;
    if (!exchange.parts.empty()) request.fileName = exchange.parts[0].fileName;
    for (auto& [name, value] : exchange.headers) {
        if (name == "authorization") request.authorization = value;
        if (name == "checksumflag") request.checksum = value;
        if (name == "Range") request.range = value;
    }
    return request;
}

bool Transport::IsPlaceholder(const std::string& url) { return addressOf(url).host.ends_with(placeholderDomain); }

void Transport::Start(const Shared<WebRequest>& request) {
    if (IsPlaceholder(request->url)) return _waiting.push_back(request);
    if (!_network) _network = Own<WebTransport>(new CurlTransport);
    _network->Start(request);
}

bool Transport::IsAnswering() const {
    // A deferred future reports "deferred", not "timeout". So without a thread this is false, and
    // it is the get() in Poll that runs the server.
    return _answering.valid() && _answering.wait_for(std::chrono::seconds(0)) == std::future_status::timeout;
}

void Transport::Poll() {
    if (_network) _network->Poll();
    // Counted beforehand, because Arrive may put a reply back at the end of the list; looping
    // until the list is empty would never end for a held one.
    const size_t arrivingNow = answersOnAThread ? std::min<size_t>(_arriving.size(), 1) : _arriving.size();
    for (size_t i = 0; i < arrivingNow; ++i) Arrive(_arriving.Take(0));
    // Before the delivery, so that without a thread a batch is sent and answered within the same
    // Poll.
    if (!_answering.valid() && !_waiting.empty()) SetOff();
    if (_answering.valid() && !IsAnswering()) Deliver(_answering.get());
}

void Transport::SetOff() {
    List<Carried> batch;
    // The list is emptied first, as held requests are put back into it during the loop.
    for (auto& exchange : std::exchange(_waiting, {})) {
        if (exchange->IsDone()) continue;  // aborted
        Request request = requestOf(*exchange, phonesClockIsAhead);
        if (holds(*exchange)) {
            _waiting.push_back(exchange);
        } else if (isDown || hostsDown.Has(request.host)) {
            exchange->error = "Couldn't connect to server";
            Finish(*exchange);
        } else {
            batch.push_back({exchange, request});
        }
    }
    auto answerAll = [this, batch = std::move(batch)]() mutable {
        for (Carried& one : batch) one.reply = server.Answer(one.request);
        return std::move(batch);
    };
    _answering = std::async(answersOnAThread ? std::launch::async : std::launch::deferred, std::move(answerAll));
}

// From a thread answers come one a frame, as over a network.
void Transport::Deliver(List<Carried> answered) {
    for (Carried& one : answered)
        if (answersOnAThread)
            _arriving.push_back(std::move(one));
        else
            Arrive(std::move(one));
}

void Transport::Arrive(Carried one) {
    WebRequest& exchange = *one.exchange;
    if (exchange.IsDone()) return;
    if (holds(exchange)) return _arriving.push_back(std::move(one));
    const int64_t size = std::ssize(one.reply.body);
    // With 400 bytes a frame, a body of 1000 needs three calls: 400, 800, then 1000, with progress
    // 0.4 and 0.8 before it finishes. An empty body is complete at once, so nothing is divided by
    // zero.
    exchange.received = bytesPerFrame > 0 ? std::min(size, exchange.received + bytesPerFrame) : size;
    if (exchange.received < size) {
        exchange.progress = static_cast<float>(exchange.received) / static_cast<float>(size);
        _arriving.push_back(std::move(one));
        return;
    }
    exchange.status = one.reply.status;
    exchange.answer = std::move(one.reply.body);
    if (!one.reply.checksum.empty()) exchange.answerHeaders.push_back({"checksumflag", one.reply.checksum});
    Finish(exchange);
}

// Requests refused because a host is down pass here too, so tamper also sees those that have an
// error and no reply.
void Transport::Finish(WebRequest& exchange) {
    tamper(exchange);
    exchange.Finish();
}
}  // namespace standin
