#include "game/playerdata/PlayerRecord.h"

#include "engine/data/Codec.h"
#include "engine/data/Json.h"
#include "game/playerdata/VUserData.h"

void OfPlayer::NotifyDataChange() const {
    if (_userData) _userData->NotifyDataChange();
}

void KeptRecord::ToJson(JsonWriter& to) const {
    if (!_members.empty()) to.Plain(_members);
}

void KeptRecord::FromJson(const Json& from) {
    if (!from.is_object()) return;
    std::string text = PrintJson(from);
    _members = text.substr(1, text.size() - 2);
}

template const engine::Codec& engine::codec<AnySubRecord>();
template const engine::Codec& engine::codec<Tracked<bool>>();
template const engine::Codec& engine::codec<Tracked<int>>();
template const engine::Codec& engine::codec<Tracked<int64_t>>();
template const engine::Codec& engine::codec<Tracked<std::string>>();
