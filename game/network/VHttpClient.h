// Posts to services other than the game server. NOT THERE YET: none can be reached, unless a test plays it.
#pragma once
#include "engine/core/Dict.h"
#include "engine/scene/Component.h"

class VHttpClient {
public:
    using Form = Dict<std::string, std::string>;
    using Answer = Callback<int64_t, std::string>;  // the status, 0 when no reply came, and the text

    static void HttpPostForm(const Ref<Component>& /*owner*/, const std::string& url, const Form& form, Answer callback,
                             const std::string& /*headerType*/) {
        whenPosting ? whenPosting({url, form, callback}) : callback(0, "");
    }

    struct Post {
        std::string url;
        Form form;
        Answer answer;
    };
    static inline Function<void(Post)> whenPosting;  // for tests
};
