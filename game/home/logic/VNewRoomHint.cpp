#include "game/home/logic/VNewRoomHint.h"

#include "engine/data/Json.h"

static constexpr const char* KEY_ROOM_ID = "roomId";
static constexpr const char* KEY_STATE = "state";

void VNewRoomHint::enterRoomList() {
    if (hasRoom()) change(m_roomId, State::enteredRoomList);
}

void VNewRoomHint::enterRoom(int roomId) {
    if (roomId == m_roomId) change(INVALID_ROOM_ID, State::none);
}

void VNewRoomHint::change(int roomId, State state) {
    m_roomId = roomId;
    m_state = state;
    Send(GameEvents::VGH_NewRoomHintChanged::Create(this));
    save();
}

void VNewRoomHint::load() {
    Json saved = ParseJson(Preferences.GetString(KEY_LOCAL_STORAGE));
    m_roomId = static_cast<int>(IntOf(saved, KEY_ROOM_ID, INVALID_ROOM_ID));
    m_state = ParseEnum<State>(TextOf(saved, KEY_STATE)).value_or(State::none);
}

void VNewRoomHint::save() const {
    Preferences.SetString(KEY_LOCAL_STORAGE, PrintJson({{KEY_ROOM_ID, m_roomId}, {KEY_STATE, NameOf(m_state)}}));
}
