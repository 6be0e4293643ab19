// Analytics events: what the player does, for those who look after the game.
//
//   BI_EVENT(VGB_AddFriend) {
//       BiQuoted friendId;
//       BiText result, slot;
//       int afterNum{};
//       REPORT("friend_send", friendId, result, slot, afterNum);    the record's name and its keys, in this order;
//   };                                                              Create takes them too
//   Send(BiEvents::VGB_AddFriend::Create(id, "sent", "card", 3));
//
// Where Create takes something else, KEYS("friend_send", ...) stands beside a CREATE or MAKER. Nobody has to hear these
// events: one that nobody hears logs itself.
#pragma once
#include "game/events/VGameEvent.h"
#include "game/platform/analytics/VTrackingManager.h"

namespace BiEvents {
using BiText = std::optional<std::string>;  // null: the record has no such key

// Between double quotes, so that whoever reads the record takes an id of digits for a text.
struct BiQuoted : BiText {
    BiQuoted() = default;
    BiQuoted(const std::string& text) : BiText('"' + text + '"') {}
    BiQuoted(const char* text) : BiQuoted(std::string(text)) {}
    BiQuoted(int number) : BiQuoted(std::to_string(number)) {}
};

template <class T> class VGlobalBiEvent : public VGameEventBase<T> {
public:
    static constexpr VTrackingArgTypes TrackingType = VTrackingArgTypes::Basic;
    UNHEARD(static_cast<T*>(this)->CustomLog());

protected:
    ENGINE_LAZY void CustomLog() const { VTrackingManager::LogEvent(static_cast<const T*>(this)->Args()); }
};
}  // namespace BiEvents

#define BI_EVENT(Name) struct Name : public ::BiEvents::VGlobalBiEvent<Name>
#define REPORT(name, ...) \
    CREATE(__VA_ARGS__);  \
    KEYS(name __VA_OPT__(, ) __VA_ARGS__)
#define KEYS(name, ...)                                    \
    ENGINE_LAZY VTrackingArgs Args() const {               \
        VTrackingArgs args(name, TrackingType);            \
        FOR_EACH(ENGINE_BI_KEY __VA_OPT__(, ) __VA_ARGS__) \
        return args;                                       \
    }                                                      \
    static_assert(true)
#define ENGINE_BI_KEY(field) args.Add(#field, field);
