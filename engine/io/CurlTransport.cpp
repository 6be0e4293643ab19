/*
 * Runs web requests side by side through curl's multi interface. Start wraps a request in a
 * Transfer, which owns the curl handle, the header list and the form. Nothing moves until Poll is
 * called, so it has to be called again and again; during it curl calls the static listeners, which
 * write straight into the request. When curl reports an end, finish takes the Transfer out, fills
 * in status and error, and calls Finish on the request.
 */
#include "engine/io/CurlTransport.h"

#include <curl/curl.h>

#include "engine/core/Log.h"

struct CurlTransport::Transfer {
    Shared<WebRequest> request;
    CURL* easy = nullptr;
    curl_slist* headers = nullptr;
    curl_mime* form = nullptr;
    ~Transfer() {
        // The handle goes first, because it still points to the form and the headers. curl accepts
        // null in all three calls.
        curl_easy_cleanup(easy);
        curl_mime_free(form);
        curl_slist_free_all(headers);
    }

    // ---- before it starts ----
    template <class Value> void Set(CURLoption option, Value value) { curl_easy_setopt(easy, option, value); }
    void SetRules();
    void SetListeners();
    void AddBody();
    void AddHeaders();
    void AddHeader(const std::string& line) { headers = curl_slist_append(headers, line.c_str()); }

    // ---- what curl calls ----
    static size_t onData(char* data, size_t, size_t size, void* self) {
        WebRequest& request = *static_cast<Transfer*>(self)->request;
        // Any result but the given size ends the transfer. With mostBytes 1000 and 900 received, a
        // piece of 200 makes 1100 and is refused whole; exactly 1000 would pass, and 0 means no
        // limit.
        request.received += static_cast<int64_t>(size);
        if (request.mostBytes > 0 && request.received > request.mostBytes) {
            request.error = "the answer is too long";
            return CURL_WRITEFUNC_ERROR;
        }
        request.answer.append(data, size);
        return size;
    }
    static size_t onHeader(char* data, size_t, size_t size, void* self) {
        const std::string_view line(data, size);
        auto& all = static_cast<Transfer*>(self)->request->answerHeaders;
        if (line.starts_with("HTTP/")) all.clear();  // a redirect's answer came before
        const size_t colon = line.find(':');
        if (colon == line.npos) return size;
        all.push_back({std::string(line.substr(0, colon)), std::string(Trim(line.substr(colon + 1)))});
        return size;
    }
    static int onProgress(void* self, curl_off_t total, curl_off_t now, curl_off_t, curl_off_t) {
        WebRequest& request = *static_cast<Transfer*>(self)->request;
        // While the length is unknown curl gives a total of 0, and progress keeps its last value.
        // A result other than 0 makes curl give up.
        if (total > 0) request.progress = static_cast<float>(now) / static_cast<float>(total);
        return request.Aborted();
    }
};

CurlTransport::CurlTransport() {
    curl_global_init(CURL_GLOBAL_DEFAULT);
    multi_ = curl_multi_init();
}
CurlTransport::~CurlTransport() {
    for (auto& [easy, transfer] : transfers_) curl_multi_remove_handle(multi_, easy);
    transfers_.clear();
    curl_multi_cleanup(multi_);
}

void CurlTransport::Transfer::SetRules() {
    Set(CURLOPT_URL, request->url.c_str());
    Set(CURLOPT_PROTOCOLS_STR, "http,https");
    Set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    Set(CURLOPT_FOLLOWLOCATION, 1L);
    Set(CURLOPT_MAXREDIRS, 5L);
    Set(CURLOPT_NOSIGNAL, 1L);
    Set(CURLOPT_ACCEPT_ENCODING, "");
    Set(CURLOPT_TIMEOUT_MS, static_cast<long>(request->timeout * 1000));
}

void CurlTransport::Transfer::SetListeners() {
    Set(CURLOPT_WRITEFUNCTION, &Transfer::onData);
    // curl keeps this pointer, so a Transfer must stay where it is in memory. Start holds it by
    // unique_ptr, and only that pointer moves into the map.
    Set(CURLOPT_WRITEDATA, this);
    Set(CURLOPT_HEADERFUNCTION, &Transfer::onHeader);
    Set(CURLOPT_HEADERDATA, this);
    Set(CURLOPT_XFERINFOFUNCTION, &Transfer::onProgress);
    Set(CURLOPT_XFERINFODATA, this);
    Set(CURLOPT_NOPROGRESS, 0L);
}

void CurlTransport::Transfer::AddBody() {
    if (request->parts.empty()) {
        if (request->method != "POST") return;
        Set(CURLOPT_POST, 1L);
        // The size comes before the data: curl copies as many bytes as it was told, and without a
        // size it would stop at the first zero byte.
        Set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request->body.size()));
        Set(CURLOPT_COPYPOSTFIELDS, request->body.data());
        return;
    }
    form = curl_mime_init(easy);
    for (auto& given : request->parts) {
        curl_mimepart* part = curl_mime_addpart(form);
        curl_mime_name(part, given.name.c_str());
        curl_mime_data(part, given.data.data(), given.data.size());
        if (!given.fileName.empty()) curl_mime_filename(part, given.fileName.c_str());
        if (!given.type.empty()) curl_mime_type(part, given.type.c_str());
    }
    Set(CURLOPT_MIMEPOST, form);
}

void CurlTransport::Transfer::AddHeaders() {
    for (auto& header : request->headers) {
        // An empty value is written "Name;". Line ends would let a value add headers of its own.
        const std::string line = header.name + (header.value.empty() ? ";" : ": " + header.value);
        if (line.find_first_of("\r\n") == line.npos)
            AddHeader(line);
        else
            Log::Error("a header with a line end is left out: " +
                       header.name.substr(0, header.name.find_first_of("\r\n")));
    }
    auto isType = [](auto& header) { return header.name == "Content-Type"; };
    // With parts, curl writes the type itself, together with the boundary between them, so it must
    // not be struck out below.
    const bool hasType = !request->parts.empty() || std::ranges::any_of(request->headers, isType);
    if (!hasType) AddHeader("Content-Type:");  // or a POST is called a form
    AddHeader("Expect:");                      // a large body goes out at once
    // curl copies nothing here, so the list has to live as long as the handle; the Transfer sees
    // to that.
    Set(CURLOPT_HTTPHEADER, headers);
}

void CurlTransport::Start(const Shared<WebRequest>& request) {
    auto transfer = std::make_unique<Transfer>();
    CURL* easy = transfer->easy = curl_easy_init();
    transfer->request = request;
    transfer->SetRules();
    transfer->SetListeners();
    transfer->AddBody();
    transfer->AddHeaders();
    transfers_[easy] = std::move(transfer);
    curl_multi_add_handle(multi_, easy);
}

void CurlTransport::finish(void* easy, int result) {
    // Held until the end of the function: the handle and the request are still used after the map
    // has let go.
    const auto transfer = std::move(transfers_.at(easy));
    transfers_.erase(easy);
    curl_multi_remove_handle(multi_, easy);
    long status = 0;
    if (result == CURLE_OK) curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
    WebRequest& request = *transfer->request;
    request.status = static_cast<int>(status);
    // To curl an answer such as 404 is CURLE_OK: status becomes 404 and error is left alone. A
    // reason already given by onData stays in place of curl's general one.
    if (result != CURLE_OK && request.error.empty()) request.error = curl_easy_strerror(static_cast<CURLcode>(result));
    request.Finish();
}

void CurlTransport::Poll() {
    if (transfers_.empty()) return;
    int running = 0, left = 0;
    curl_multi_perform(multi_, &running);
    // A message is no longer valid once its handle is removed, so finish gets the handle and the
    // result by value.
    while (CURLMsg* message = curl_multi_info_read(multi_, &left))
        if (message->msg == CURLMSG_DONE) finish(message->easy_handle, message->data.result);
}
