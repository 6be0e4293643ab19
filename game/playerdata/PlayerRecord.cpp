#include "game/playerdata/PlayerRecord.h"

#include "engine/data/Codec.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"

void OfPlayer::NotifyDataChange() const {
    if (_userData) _userData->NotifyDataChange();
}

template const engine::Codec& engine::codec<AnySubRecord>();
template const engine::Codec& engine::codec<Tracked<bool>>();
template const engine::Codec& engine::codec<Tracked<int>>();
template const engine::Codec& engine::codec<Tracked<int64_t>>();
template const engine::Codec& engine::codec<Tracked<std::string>>();
template const engine::Codec& engine::codec<ServerTime>();
template const engine::Codec& engine::codec<StableTime>();
template const engine::Codec& engine::codec<PhoneTime>();
template const engine::Codec& engine::codec<Tracked<ServerTime>>();
template const engine::Codec& engine::codec<Tracked<StableTime>>();
template const engine::Codec& engine::codec<Tracked<PhoneTime>>();
