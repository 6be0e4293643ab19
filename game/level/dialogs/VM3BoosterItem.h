// A booster that the player may take into a level: locked, to be bought, owned, chosen or unlimited.
#pragma once
#include "game/runtime/VComponentBase.h"

class VM3BoosterItem : public VComponentBase {
public:
    void UpdateUI(Row<VTableBooster::Entry> row);
    void SetRecommentChoose(bool show);
    bool IsTakenAlong() const;  // chosen, and there is one; a free one only while it is free
    void Animate(const std::string& clip) { PlayAnimation(clip); }
    // A preference: he had chosen it when his energy ran out.
    static std::string RecordKey(const std::string& id) { return "m3.booster." + id; }

    NODE(Button, button);
    std::string boosterId;
    bool IsSelected() const { return selected; }
    void Select(bool isChosen) { selected = isChosen; }

private:
    ON(GameEvents::BoosterChange, e);
    void Refresh();
    void ShowLocked(int count);
    void ShowOwned(int count);
    void ShowUnlimited(bool inLevel, bool forTime);

    NODE(Image, icon, commonbackImg);
    NODE(Text, num, unlimitedTimeText);
    NODE(SceneObject, numBg, buy, locked, locktag, choose, chooseBg, unlimitedChoose, goRecommentChoose);
    NODES(SceneObject, levelUnlimitedGos);
    NODES(SceneObject, timeUnlimitedGos);
    NODES(SceneObject, UnlimtedGosBothLvAndTime);
    Row<VTableBooster::Entry> booster;
    bool selected = false, inited = false;
    bool isFree = false;  // unlimited, when it was last looked at
};
