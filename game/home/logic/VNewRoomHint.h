// The dot that leads to a room which the player has not seen yet: first on the home screen, then in the room list.
#pragma once

class VNewRoomHint {
public:
    MEMBER_ENUM(State, none, justUnlocked, enteredRoomList)
    static constexpr const char* KEY_LOCAL_STORAGE = "vlgh.ls.new.room.id";
    static constexpr int INVALID_ROOM_ID = -1;

    bool shouldShowRoomHint(int roomId) const { return roomId == m_roomId && m_state == State::justUnlocked; }
    bool shouldShowHintInMainDialog() const { return hasRoom() && m_state == State::justUnlocked; }
    bool shouldShowHintInRoomListDialog() const { return hasRoom() && m_state == State::enteredRoomList; }
    // Also before he has opened the list.
    int getNewRoomIdInRoomListDialog() const { return m_state == State::none ? INVALID_ROOM_ID : m_roomId; }

    void unlockANewRoom(int roomId) { change(roomId, State::justUnlocked); }
    void enterRoomList();
    void enterRoom(int roomId);

    void load();
    void save() const;

private:
    bool hasRoom() const { return m_roomId != INVALID_ROOM_ID; }
    void change(int roomId, State state);

    int m_roomId = INVALID_ROOM_ID;
    State m_state = State::none;
};
