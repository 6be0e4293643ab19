// Adverts between two screens, which nobody chooses to watch. Whoever asks for one goes on when it has closed, or at
// once when there is none.
#pragma once
#include "game/ads/MusicController.h"
#include "game/ads/VAd3.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/VComponentBase.h"

class Interstitials : public VComponentBase {
public:
    enum SHOW_AD_RESULT { SAR_OK, SAR_NOAD, SAR_INTERNALERROR, SAR_CONDITIONNOTMATCH, SAR_TOO_SOON };
    static bool IsInterstitialEnabled(const std::string& slot);
    static void UpdateRemoveAdDialogShowTime();  // nobody calls it yet, or reads what it notes
    static bool IsAnyUnderWay() { return _running && !_running->_interstitials.empty(); }  // asked for, and not closed
    void NoteThatNoAdvertIsSeen();  // told again some seconds later, it ends one that counts as open
    void ShowReturnGameInterstitial(double secondsAway) const;

private:
    struct UnderWay {
        std::string slot;
        Callback<> onFinish;
        bool isOpen = false;
    };
    static constexpr int TIME_OUT_FOR_PAUSE_MUSIC_CAUSED_BY_INTERSTITIAL = 10;
    void Wake() override { _running = this; }
    void Frame() override { _interstitialMusicController.update(); }
    ON(GameEvents::VGA_ShowInterstitial, e);
    ON(VelSDK::Ad::VAdInterShowEvent, e);
    ON(VelSDK::Ad::VAdInterClosedEvent);
    ON(GameEvents::FirstEnterMain);
    ON(GameEvents::VGA_PrepareInterForInterType, e) { UpdateInterPlacementState(e.InterType); }
    SHOW_AD_RESULT ShowInterstitial(const std::string& slot);
    void OnOpenFailed(const std::string& slot);
    bool IsOnScreen() const;
    static void UpdateInterPlacementState(const std::string& interType);
    static bool IsInSwitchRoomCdTime();
    bool IsPauseAfterLevels() const;

    static inline Ref<Interstitials> _running;
    List<UnderWay> _interstitials;
    RoutineHandle _opening;
    std::optional<double> _noneSeenSince;  // in game time
    PhoneTime _lastTimeCallShowAd;
    bool _needSetSwitchRoomCdStartTime = false;
    PerPlayer<std::optional<double>> _lastAfterALevel;  // in real time
    PerPlayer<bool> _sparesNextLevel = false;
    MusicController _interstitialMusicController{TIME_OUT_FOR_PAUSE_MUSIC_CAUSED_BY_INTERSTITIAL};
};
