// Answers requests by rule, without a network.
#pragma once
#include "engine/io/WebRequest.h"

class ScriptedTransport : public WebTransport {
public:
    using Answer = Function<void(WebRequest&)>;  // sets status and answer, or error

    // The newest rule whose text is part of the address answers. Without one the server cannot be reached.
    void When(std::string partOfUrl, Answer answer) { rules_.push_back({std::move(partOfUrl), std::move(answer)}); }
    void When(std::string partOfUrl, std::string json);
    int delay = 1;                      // frames until the answer comes
    List<Shared<WebRequest>> requests;  // all that were sent

    void Start(const Shared<WebRequest>& request) override;
    void Poll() override;

private:
    struct Rule {
        std::string part;
        Answer answer;
    };
    struct Waiting {
        Shared<WebRequest> request;
        int frames;
    };
    List<Rule> rules_;
    List<Waiting> waiting_;
};
