// Versions: whether this one may read the player's record, whether there is a newer one, and what this one brought.
#pragma once
#include "game/playerdata/PlayerTypes.h"
#include "game/runtime/VLogicBase.h"
#include "game/shell/start/VersionUpdate.h"

class VGameDialogBase;
class VMainVersionUpdateDialog;

class VVersionLogic : public VLogicBase {
public:
    static constexpr const char* VERSION_UPDATE_KEY = "last.rec.update.time";  // when he was last advised to update
    static void RecodeVersionUpdateInfo(const Json& answer);                   // the login brought it along

private:
    void registerEvents() override;

    // ---- the player's record ----
    ON(GameEvents::ReceiveServeVersionMap, e);
    ON(GameEvents::UserDataLoaded) { CheckVersion(); }
    void CheckVersion();
    Dict<int, int> _leastVersions;  // whoever logged in with this version needs at least that one

    // ---- a newer version ----
    ON(GameEvents::FinishDecorationSelect, e);
    ON(GameEvents::PassedOneMainLevel);
    ON(GameEvents::DebugVersionUpdate) { RequestVersionUpdate(); }
    static void RequestVersionUpdate();
    static void take(const VJson::VersionUpdateContent& content);
    static bool IsUpdateNeeded();  // the one that waits: without it he cannot go on
    static Ref<VGameDialogBase> ShowWaitingUpdate();
    static Ref<VMainVersionUpdateDialog> ShowVersionUpdate(const VJson::VersionUpdateContent& content);
    static Ref<VGameDialogBase> PopVersionUpdate(VPopCondition condition);
    static bool MaySuggestUpdate(VPopCondition condition);
    static inline std::optional<VJson::VersionUpdateContent> waitingVersionUpdate;

    static Ref<VGameDialogBase> PopUpdateIntroduction();
};
