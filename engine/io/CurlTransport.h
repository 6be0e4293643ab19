// Requests over the network, all at once on one thread.
#pragma once
#include <map>

#include "engine/io/WebRequest.h"

class CurlTransport : public WebTransport {
public:
    CurlTransport();
    ~CurlTransport() override;
    void Start(const Shared<WebRequest>& request) override;
    void Poll() override;

private:
    struct Transfer;
    void finish(void* easy, int result);
    void* multi_;
    std::map<void*, std::unique_ptr<Transfer>> transfers_;
};
