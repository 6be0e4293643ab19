// HTTP requests. Headers go out exactly as given; the answer is seen by a routine in a later frame:
//
//   auto request = WebRequest::Post(url, body);
//   request->headers.push_back({"Content-Type", "application/json"});
//   request->Send();
//   co_await Finished(request);
//   if (request->status == 200) use(request->answer);
#pragma once
#include <string>

#include "engine/core/List.h"
#include "engine/scene/Routine.h"

class WebRequest : public Operation {
public:
    struct Header {
        std::string name, value;
    };
    struct Part {  // of a multipart form; a file when it has a file name
        std::string name, data, fileName, type;
    };

    static Shared<WebRequest> Get(std::string url);
    static Shared<WebRequest> Post(std::string url, std::string body);
    static Shared<WebRequest> PostForm(std::string url, List<Part> parts);

    std::string method, url, body;
    List<Header> headers;
    List<Part> parts;
    double timeout = 0;     // seconds; 0 waits for ever
    int64_t mostBytes = 0;  // of the answer, unpacked: a longer one is an error. 0: any number

    void Send();
    void Abort();

    int status = 0;  // 0: no answer came, and `error` says why
    std::string answer, error;
    List<Header> answerHeaders;
    std::string AnswerHeader(std::string_view name) const;  // capitals make no difference; empty when there is none
    bool IsDone() const override { return done_; }
    float Progress() const override { return done_ ? 1 : progress; }
    float progress = 0;
    int64_t received = 0;

    // For who carries the requests: the last step, in a frame after Send.
    void Finish() { done_ = true; }
    bool Aborted() const { return aborted_; }

private:
    static Shared<WebRequest> make(std::string method, std::string url);

    bool done_ = false, aborted_ = false;
    std::weak_ptr<WebRequest> self_;
};

// Carries the requests: over the network, or to a stand-in for it.
class WebTransport {
public:
    virtual ~WebTransport() = default;
    virtual void Start(const Shared<WebRequest>& request) = 0;
    virtual void Poll() = 0;  // once a frame

    static void Use(Own<WebTransport> transport);
    static WebTransport& Current();  // the network, when nothing else was set
};
