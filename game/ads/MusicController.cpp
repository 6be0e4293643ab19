#include "game/ads/MusicController.h"

void MusicController::start() {
    m_startTime = StableTime::Now();
    Send(GameEvents::PauseMusic::Create(true, VWhereSwitchMusic::ad));
}

void MusicController::end() {
    m_startTime.reset();
    Send(GameEvents::PauseMusic::Create(false, VWhereSwitchMusic::ad));
}

void MusicController::update() {
    if (m_startTime && StableTime::Now() - *m_startTime >= TIME_OUT) end();
}
