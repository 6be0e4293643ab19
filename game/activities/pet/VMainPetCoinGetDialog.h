// Where pet coins come from: the daily quests, and up to three timed events that run now.
#pragma once
#include "game/ui/VGameDialogBase.h"

struct VGetPetCoinEventData {
    enum class EventOrder { OpenDailyQuest, OpenEvent, UnOpenDailyQuest, UnValidEvent };
    int id;  // of the event's row, or dailyQuestId; 0 in a row that is only locked
    bool isOpen;
    EventOrder order;
};

class VMainPetCoinGetItem : public Component {
public:
    void Init(const VGetPetCoinEventData& data, Function<void(int)> goCallback);
    CLICK(OnClickGo) { _goCallback(_data.id); }

private:
    void Removed() override;
    void ShowQuests();
    void ShowEvent();

    NODE(Image, icon);
    NODE(Text, txtUnlockTitle, txtlockTitle);
    NODE(SceneObject, goBtn, goUnlock, goLock);
    VGetPetCoinEventData _data{};
    Function<void(int)> _goCallback;
};

class VMainPetCoinGetDialog : public VGameDialogBase {
public:
    using EventOrder = VGetPetCoinEventData::EventOrder;
    static constexpr int dailyQuestId = -1;
    // False for all kinds that this dialog does not list, as the snack bar, though that pays pet coins too.
    static bool CheckEventOpen(Row<VTableEvent::Entry> event);
    void Init();
    void OnBackKey() override;

private:
    void Start() override { Init(); }
    List<VGetPetCoinEventData> Initialized() const;
    void OnGo(int eventId);
    bool OpenEvent(Row<VTableEvent::Entry> event);  // false: it has no dialog, or closes this one itself

    NODE(SceneObject, content, itemTemplate);
};

// Tells that pet coins come from achievements.
class VMainPetCoinForAchievementDialog : public VGameDialogBase {
public:
    CLICK(OnGo);

private:
    void Start() override;

    NODE(Text, txtTitle, txtDesc);
};
