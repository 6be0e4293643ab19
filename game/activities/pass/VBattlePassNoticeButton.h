// Announces the next season. No screen has such a button yet: its time is always 0, its download is never seen, and a
// tap does nothing.
#pragma once
#include "game/resources/download/VUpdateTask.h"
#include "game/runtime/VComponentBase.h"

class VBattlePassNoticeButton : public VComponentBase {
public:
    void Init();
    CLICK(OnClick) { Log::Info("[BattlePass] Prenotice button clicked"); }

private:
    ON(GameEvents::LoginFinished) { Init(); }
    ON(GameEvents::BattlePassResLoadSuccess) { Init(); }
    ON(GameEvents::CalenderInitialized) { Init(); }
    ON(GameEvents::ActivityStateUpdated, e);
    void Start() override;
    void UpdateCountdown();
    void ShowDownload(const VUpdateTask& task);

    NODE(Text, timeLable);
    NODE(SceneObject, timeNode, downloadNode);
    NODE(Image, downloadBar);
    RoutineHandle _ticks;
};
