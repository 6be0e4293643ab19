// The answer to a question event whose listener answers at once. The callback is the last thing that its Create takes.
//
//   if (Ask<GameEvents::HasStoryRunning>()) ...
//   auto hint = Ask<GameEvents::VGH_CheckNewRoomHint, Ptr<VNewRoomHint>>();
#pragma once
#include "game/events/VEventManager.h"

template <class Question, class Answer = bool, class... Arguments> Answer Ask(const Arguments&... arguments) {
    auto answer = std::make_shared<Answer>();  // who is asked may keep the callback, and call it later
    Send(Question::Create(arguments..., loose([answer](Answer given) { *answer = std::move(given); })));
    return *answer;
}
