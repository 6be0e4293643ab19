#include "engine/io/CurlTransport.h"

#include <cstdio>

#include <curl/curl.h>

#include "engine/core/Log.h"

struct CurlTransport::Transfer {
    Shared<WebRequest> request;
    CURL* easy = nullptr;
    curl_slist* headers = nullptr;
    curl_mime* form = nullptr;
    std::FILE* file = nullptr;
    ~Transfer() {
        if (file) std::fclose(file);
        curl_easy_cleanup(easy);
        curl_mime_free(form);
        curl_slist_free_all(headers);
    }

    static size_t onData(char* data, size_t, size_t n, void* self) {
        auto* t = static_cast<Transfer*>(self);
        t->request->received += static_cast<int64_t>(n);
        if (t->file) return std::fwrite(data, 1, n, t->file);
        t->request->answer.append(data, n);
        return n;
    }
    static size_t onHeader(char* data, size_t, size_t n, void* self) {
        std::string_view line(data, n);
        size_t colon = line.find(':');
        auto& all = static_cast<Transfer*>(self)->request->answerHeaders;
        if (line.starts_with("HTTP/")) all.clear();  // a redirect's answer came before
        if (colon == line.npos) return n;
        std::string_view value = line.substr(colon + 1);
        while (!value.empty() && std::isspace(static_cast<unsigned char>(value.back()))) value.remove_suffix(1);
        while (!value.empty() && value.front() == ' ') value.remove_prefix(1);
        all.push_back({std::string(line.substr(0, colon)), std::string(value)});
        return n;
    }
    static int onProgress(void* self, curl_off_t total, curl_off_t now, curl_off_t, curl_off_t) {
        auto& r = *static_cast<Transfer*>(self)->request;
        if (total > 0) r.progress = static_cast<float>(now) / static_cast<float>(total);
        return r.Aborted();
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

void CurlTransport::Start(const Shared<WebRequest>& request) {
    auto t = std::make_unique<Transfer>();
    CURL* easy = t->easy = curl_easy_init();
    t->request = request;
    auto set = [&](auto option, auto value) { curl_easy_setopt(easy, option, value); };
    set(CURLOPT_URL, request->url.c_str());
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    set(CURLOPT_FOLLOWLOCATION, 1L);
    set(CURLOPT_MAXREDIRS, 5L);
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_ACCEPT_ENCODING, "");
    set(CURLOPT_TIMEOUT_MS, static_cast<long>(request->timeout * 1000));
    set(CURLOPT_WRITEFUNCTION, &Transfer::onData);
    set(CURLOPT_WRITEDATA, t.get());
    set(CURLOPT_HEADERFUNCTION, &Transfer::onHeader);
    set(CURLOPT_HEADERDATA, t.get());
    set(CURLOPT_XFERINFOFUNCTION, &Transfer::onProgress);
    set(CURLOPT_XFERINFODATA, t.get());
    set(CURLOPT_NOPROGRESS, 0L);
    if (!request->parts.empty()) {
        t->form = curl_mime_init(easy);
        for (auto& p : request->parts) {
            curl_mimepart* part = curl_mime_addpart(t->form);
            curl_mime_name(part, p.name.c_str());
            curl_mime_data(part, p.data.data(), p.data.size());
            if (!p.fileName.empty()) curl_mime_filename(part, p.fileName.c_str());
            if (!p.type.empty()) curl_mime_type(part, p.type.c_str());
        }
        set(CURLOPT_MIMEPOST, t->form);
    } else if (request->method == "POST") {
        set(CURLOPT_POST, 1L);
        set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request->body.size()));
        set(CURLOPT_COPYPOSTFIELDS, request->body.data());
    }
    for (auto& h : request->headers) {
        // An empty value is written "Name;". Line ends would let a value add headers of its own.
        std::string line = h.name + (h.value.empty() ? ";" : ": " + h.value);
        if (line.find_first_of("\r\n") != line.npos) {
            Log::Error("a header with a line end is left out: " + h.name.substr(0, h.name.find_first_of("\r\n")));
            continue;
        }
        t->headers = curl_slist_append(t->headers, line.c_str());
    }
    auto isType = [](auto& header) { return header.name == "Content-Type"; };
    if (request->parts.empty() && std::ranges::none_of(request->headers, isType))
        t->headers = curl_slist_append(t->headers, "Content-Type:");  // or a POST is called a form
    t->headers = curl_slist_append(t->headers, "Expect:");            // a large body goes out at once
    set(CURLOPT_HTTPHEADER, t->headers);
    if (!request->toFile.empty()) t->file = std::fopen(request->toFile.c_str(), "ab");
    if (!request->toFile.empty() && !t->file) {
        request->error = "cannot write " + request->toFile;
        request->Finish();
        return;
    }
    transfers_[easy] = std::move(t);
    curl_multi_add_handle(multi_, easy);
}

void CurlTransport::finish(void* easy, int result) {
    auto t = std::move(transfers_.at(easy));
    transfers_.erase(easy);
    curl_multi_remove_handle(multi_, easy);
    long status = 0;
    if (result == CURLE_OK) curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
    if (t->file) std::fclose(std::exchange(t->file, nullptr));
    WebRequest& r = *t->request;
    r.status = static_cast<int>(status);
    if (result != CURLE_OK && r.error.empty()) r.error = curl_easy_strerror(static_cast<CURLcode>(result));
    r.Finish();
}

void CurlTransport::Poll() {
    if (transfers_.empty()) return;
    int running = 0, left = 0;
    curl_multi_perform(multi_, &running);
    while (CURLMsg* m = curl_multi_info_read(multi_, &left))
        if (m->msg == CURLMSG_DONE) finish(m->easy_handle, m->data.result);
}
