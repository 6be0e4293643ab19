// The settings during a level: music, sound, speed, the help, the way home, and a paid restart in the weekly challenge.
#pragma once
#include "game/ui/VUIManager.h"

class VM3GameSettingsDialog : public VGameDialogBase {
public:
    // Below this level no help is marked as new: he has played on, or read it.
    static constexpr const char* KEY_HELP_UNSEEN_FROM_LEVEL = "m3_game_help_enter_level";

    void Init(int times) { _times = times; }  // how often it was already opened after a move
    CLICK(OnSetting) { OnClose(); }
    CLICK(OnBg) { OnClose(); }
    CLICK(OnMusicON);
    CLICK(OnMusicOff);
    CLICK(OnSoundOn);
    CLICK(OnSoundOff);
    CLICK(OnTimeScale);
    CLICK(OnHome);
    CLICK(OnRestart);
    CLICK(OnHelp);

private:
    void Wake() override;
    void Start() override;
    void ShowRestart();
    void ShowSpeed();
    bool MayGoHome() const;

    NODE(SceneObject, musicOn, musicOff, soundOn, soundOff, timeScaleOn, timeScaleOff, timeScaleDisable, helpRemind);
    NODE(Button, home);
    OPTIONAL_NODE(Button, restart);
    OPTIONAL_NODE(SceneObject, costRoot, tip, gem);
    OPTIONAL_NODE(Text, cost, recommendMove);
    Shared<VMatch3::VEraseRuntimeData> _runtime;
    int _times = 0;
    bool _hasRestarted = false;
};
