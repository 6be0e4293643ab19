#include "tests/journeys/BadNetwork.h"

static void sendAgain(const WebRequest& request) {
    auto again = WebRequest::Post(request.url, request.body);
    again->method = request.method;
    again->headers = request.headers;
    again->Send();
}

BadNetwork::BadNetwork(standin::Transport& transport, unsigned seed) : _transport(transport), _generator(seed) {
    _transport.isDown = Chance() < 0.25;
    _transport.holds = [this](const WebRequest& request) { return IsOnItsWay(request); };
    _transport.tamper = [this](WebRequest& request) {
        const Fate fate = FateOf(request);
        _fates.erase(&request);
        if (fate.isRepeated && request.parts.empty()) sendAgain(request);
        if (!fate.isAnswerLost) return;
        request.status = 0;
        request.answer.clear();
        request.error = "Timeout was reached";
    };
}

BadNetwork::Fate& BadNetwork::FateOf(const WebRequest& request) {
    auto [entry, isNew] = _fates.try_emplace(&request);
    if (isNew) entry->second = {NextArrival(), false, Chance() < 0.1, Chance() < 0.15};
    return entry->second;
}

bool BadNetwork::IsOnItsWay(const WebRequest& request) {
    Fate& fate = FateOf(request);
    if (Clock::realTime < fate.until) return true;
    if (!std::exchange(fate.isSent, true)) fate.until = NextArrival();  // from now on its answer is on its way
    return false;
}

void BadNetwork::ChangeAtTimes() {
    if (Chance() < (_transport.isDown ? 0.03 : 0.01)) _transport.isDown = !_transport.isDown;
}
