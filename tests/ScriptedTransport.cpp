/*
 * Start only queues a request. Poll counts its frames down, lets a matching rule fill it in and
 * then finishes it, also when no rule fits.
 */
#include "tests/ScriptedTransport.h"

void ScriptedTransport::When(std::string partOfUrl, std::string json) {
    When(std::move(partOfUrl), [json](WebRequest& r) {
        r.status = 200;
        r.answer = json;
    });
}

void ScriptedTransport::Start(const Shared<WebRequest>& request) {
    requests.push_back(request);
    // The delay is fixed here; changing it later does not move requests that already wait.
    waiting_.push_back({request, delay});
}

void ScriptedTransport::Poll() {
    for (Waiting& w : waiting_) --w.frames;
    // Start may append to waiting_ meanwhile, which would invalidate a loop over the list itself.
    for (auto& w : List<Waiting>(waiting_)) {  // an answer may lead to other requests
        if (w.request->IsDone() || w.frames > 0) continue;
        auto rule = std::find_if(rules_.rbegin(), rules_.rend(),
                                 [&](auto& r) { return w.request->url.find(r.part) != std::string::npos; });
        if (rule == rules_.rend())
            w.request->error = "no rule answers this address";
        else
            engine::guard("scripted answer", [&] { rule->answer(*w.request); });
        w.request->Finish();
    }
    std::erase_if(waiting_, [](const Waiting& w) { return w.request->IsDone(); });
}
