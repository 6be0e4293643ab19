// A transport whose requests the test answers itself, whenever it likes: it sets the reply and calls Finish.
#pragma once
#include "engine/io/WebRequest.h"

class AnsweredByHand : public WebTransport {
public:
    explicit AnsweredByHand(List<Shared<WebRequest>>& requests) : _requests(requests) {}
    void Start(const Shared<WebRequest>& request) override { _requests.push_back(request); }
    void Poll() override {}

private:
    List<Shared<WebRequest>>& _requests;
};
