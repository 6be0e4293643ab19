// Posts to services other than the game server. It judges nothing. An owner that is gone by then gets no answer, and
// nobody does when another record is played. Without a callback nothing is sent.
#pragma once
#include "engine/core/Dict.h"
#include "engine/scene/Component.h"

class WebRequest;

class VHttpClient {
public:
    using Form = Dict<std::string, std::string>;
    using Answer = Callback<int64_t, std::string>;  // the status, 0 when no reply came, and the text

    static void HttpPost(const Ref<Component>& owner, const std::string& url, std::string jsonData, Answer callback,
                         const std::string& headerType = {});
    // A form has a type of its own, whatever is given.
    static void HttpPostForm(const Ref<Component>& owner, const std::string& url, const Form& form, Answer callback,
                             const std::string& headerType = {});

private:
    static Routine MaybeCallback(Ref<Component> owner, Shared<WebRequest> request, Answer callback);
};
