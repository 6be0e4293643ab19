#include "game/playerdata/PlayerRecord.h"

#include "engine/data/Codec.h"
#include "game/playerdata/VUserData.h"

void OfPlayer::NotifyDataChange() const {
    if (_userData) _userData->NotifyDataChange();
}

template const engine::Codec& engine::codec<AnySubRecord>();
template const engine::Codec& engine::codec<Tracked<bool>>();
template const engine::Codec& engine::codec<Tracked<int>>();
template const engine::Codec& engine::codec<Tracked<int64_t>>();
template const engine::Codec& engine::codec<Tracked<std::string>>();
