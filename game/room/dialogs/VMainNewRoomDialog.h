// Announces a room that has just opened, and leads into it, or to the room list while it is not downloaded.
#pragma once
#include "game/room/dialogs/VRoomEntranceDialog.h"

class VMainNewRoomDialog : public VRoomEntranceDialog {
public:
    static constexpr const char* Anim_Main_New_Room_into2 = "Main_New_Room_into2";

    void Initialize(int roomId);
    void InitForFTE(const std::string& storyId) override;
    void InitForPet(int roomId);  // nobody calls it yet
    int RoomId() const { return m_roomId; }
    bool IsEventRoom() const { return _kind == Kind::Event; }  // nobody asks yet

    CLICK(onGoRoomList);
    CLICK(onGoBackToRoom);
    void OnClose() override;
    float Disappear(Callback<> callback = {}, bool needDestroy = true) override;

private:
    void ShowRoom(Row<VTableRoom::Entry> room, std::string picture);
    void ShowMainButton(bool enters);
    void GoToRoom();
    bool OffersPetRoom() const;

    NODE(Image, icon, background, backgroundDisappear);
    NODE(Text, title, desc, txtGoToRoomButton);
    NODE(SceneObject, commonButtonsGo, enterRoomObj, goRoomListObj, buttonForRoom2Go, closeButton, backToRoomButton);
    NODE(SceneObject, goFestivalDecoRoot, sprKey);

    int m_roomId = 0;
    enum class Kind { Usual, Event, Festival, Pet } _kind = Kind::Usual;
    bool _mayEnter = false;  // at once, not by way of the room list
    bool _isEntering = false;
};
