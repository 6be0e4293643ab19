/*
 * Carries clip events further: a number goes out to the whole game as an AniEvent, or an index
 * picks a list of calls that are made one by one.
 */
#include "game/ui/effects/AnimationRelays.h"

#include "engine/data/Codec.h"

TYPE_NAME(VAniEventTrigger, "VAniEventTrigger");
TYPE_NAME(VAnimCallDeliver, "VAnimCallDeliver");
TYPE_NAME(VAnimationEvent, "VAnimationEvent");

void VAniEventTrigger::OnTrigger(int value) { Send(GameEvents::AniEvent::Create(value, 0, "", nullptr)); }

void VAnimCallDeliver::CallByIndex(int index) {
    if (!_events.Has(index)) return;
    // Works on a copy and checks gone() before each call, since a call may destroy this component
    // and its list with it.
    for (const std::string& call : List<std::string>(_events[index])) {
        const size_t blank = call.find(' ');
        // "girl/OnWave hi" gives the path "girl", the method "OnWave" and the text "hi"; "OnClose"
        // leaves path and text empty.
        List<std::string> path = Split(call.substr(0, blank), '/');
        const std::string method = path.Take(path.size() - 1), text = blank == call.npos ? "" : call.substr(blank + 1);
        if (auto target = gone() ? nullptr : object->Find(Join(path, "/"))) target->CallUp(method, text);
    }
}
