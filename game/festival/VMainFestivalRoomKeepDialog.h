// In a festival's last days: what its room still lacks, and how to get it.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VRoomData;

class VMainFestivalRoomKeepDialog : public VGameDialogBase {
public:
    void Init(Ref<VRoomData> room);
    CLICK(OnClickGetCurrency);
    CLICK(OnClickStartGame);
    CLICK(OnClickDecorate) { OnClose(); }

private:
    NODE(SceneObject, startGameGo, decorateGo);
    NODE(Text, desc, currencyDesc, furnitureProgressText);
    OPTIONAL_NODE(Text, roomTitle);
    NODE(Image, roomIcon);
};

// Celebrates the furnished house of a festival, and gives its reward.
class VMainFestivalRoomCompleteDialog : public VGameDialogBase {
public:
    void Init(const std::string& festivalId);
    PROP(bool, common) = false;  // it serves all festivals

private:
    NODE(Text, descText, rewardNum);
    NODE(Image, rewardIcon);
};

// Tells why the next room of a festival is locked, or how long still.
class VMainFestivalRoomNextDialog : public VGameDialogBase {
public:
    void Init(const std::string& description, const std::string& title = {}, const std::string& button = {});
    void InitForUnlockCountdown(Row<VTableRoom::Entry> room);
    CLICK(OnGoto);

private:
    void showCountdown();

    NODE(Text, txtDesc, txtTitle, txtButton);
    Row<VTableRoom::Entry> _entry;
};

// A story shows the second room of a festival, which is still locked.
class VMainFestivalRoomLockDialog : public VGameDialogBase {
public:
    void InitForFTE(const std::string& storyId) override;

private:
    NODE(Text, desc);
    NODE(Image, roomIcon);
};

// In a room of a festival: how long that still lasts.
class VMainFestivalRoomCountDown : public VComponentBase {
    ON(GameEvents::FestivalStateUpdated) { refresh(); }
    ON(GameEvents::FestivalStart) { refresh(); }
    ON(GameEvents::FestivalEnd) { refresh(); }
    ON(HouseReturnEvents::UpdateState) { refresh(); }
    void Enabled() override {
        Repeat(1, [this] { refresh(); });
    }
    void refresh();

    NODE(SceneObject, timeGo);
    NODE(Text, textCountDown);
};
