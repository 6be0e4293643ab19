#include "game/network/VHttpClient.h"

#include "engine/core/Digest.h"
#include "engine/core/Text.h"
#include "engine/io/WebRequest.h"
#include "game/playerdata/SamePlayer.h"
#include "game/runtime/RoutineExtensions.h"

void VHttpClient::HttpPost(const Ref<Component>& owner, const std::string& url, std::string jsonData, Answer callback,
                           const std::string& headerType) {
    if (!callback) return;
    auto request = WebRequest::Post(url, std::move(jsonData));
    request->headers.push_back({"Content-Type", headerType.empty() ? "application/json" : headerType});
    request->Send();
    RoutineManager::Instance()->StartRoutine(MaybeCallback(owner, request, std::move(callback)));
}

void VHttpClient::HttpPostForm(const Ref<Component>& owner, const std::string& url, const Form& form, Answer callback,
                               const std::string&) {
    List<std::string> fields;
    for (auto& [name, value] : form) fields.push_back(UrlEncode(name) + "=" + UrlEncode(value));
    HttpPost(owner, url, Join(fields, "&"), std::move(callback), "application/x-www-form-urlencoded");
}

Routine VHttpClient::MaybeCallback(Ref<Component> owner, Shared<WebRequest> request, Answer callback) {
    const SamePlayer same;
    co_await Finished(request);
    if (owner && same) callback(request->status, request->answer);
}
