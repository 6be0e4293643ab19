// What the game hears from the stand-in server at the end of a path, whatever that would say.
#pragma once
#include "standin/server/Transport.h"

inline void AnswerWith(standin::Transport& network, const std::string& path, const std::string& answer) {
    network.tamper = [=](WebRequest& request) {
        if (!request.url.ends_with(path)) return;
        request.answer = answer;
        request.answerHeaders.clear();
    };
}
