// The home screen's button that leads into the rooms of the festival, with what the player could buy there.
#pragma once
#include "game/resources/download/BundleShares.h"
#include "game/runtime/VComponentBase.h"

class VMainFestivalShortcutUI : public VComponentBase {
public:
    bool Visible() const { return _visible; }
    void RefreshFestivalShortcutUi();
    void RefreshFestivalCanUnlockFurSign();
    CLICK(OnMainRoomToFesivalRoom);
    static bool CheckShowRedPoint();  // a day has passed since a visit; others within that day do not count
    static void SaveRedPointNextDayTime();

private:
    ON(GameEvents::FestivalStateUpdated) { RefreshFestivalShortcutUi(); }
    ON(GameEvents::FestivalEnd) { RefreshFestivalShortcutUi(); }
    ON(GameEvents::LoginFinished) { RefreshFestivalShortcutUi(); }
    ON(GameEvents::StoryEnd);
    void Wake() override;
    void Enabled() override {
        Repeat(1, [this] { PlayHint(); });
    }
    void ShowDownload();
    void PlayHint();

    NODE(SceneObject, canUnlockFurSign, festivalDownloadGo);
    NODE(Image, festivalIcon, festivalDownloadProgress);
    NODE(Text, festivalDesc, canUnlockFurNumText);
    BundleShares _download;
    RoutineHandle _signAppears;
    bool _visible = false;
    bool _wasHinted = false;  // since it was last shown anew
};
