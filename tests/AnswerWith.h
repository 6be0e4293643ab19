// From now on the game hears this answer from each address that ends with the path, whatever the stand-in server says.
#pragma once
#include "standin/server/Transport.h"

inline void AnswerWith(standin::Transport& network, const std::string& path, const std::string& answer) {
    network.tamper = [=](WebRequest& request) {
        if (!request.url.ends_with(path)) return;
        request.answer = answer;
        request.answerHeaders.clear();
    };
}
