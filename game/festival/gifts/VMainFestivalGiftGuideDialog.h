// Tells in which rooms today's gifts are, and when the next ones come.
#pragma once
#include "game/ui/VGameDialogBase.h"

class FestivalGiftRoomItem : public VComponentBase {
public:
    void Init(Row<VTableRoom::Entry> room, bool isReceived);
    CLICK(OnGo);

private:
    NODE(SceneObject, go, completed);
    NODE(Image, roomIcon);
    NODE(Text, roomName);
    Row<VTableRoom::Entry> _room;
};

class VMainFestivalGiftGuideDialog : public VGameDialogBase {
public:
    CLICK(OnPreviewReward);

private:
    void Start() override;
    NODES(FestivalGiftRoomItem, rooms);
    NODE(Text, tip);
};
