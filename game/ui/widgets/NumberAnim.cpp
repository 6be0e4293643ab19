/*
 * Runs a number towards a target and writes it on a text. ChangeTo sets the target and starts a
 * change, Update takes one step per call while it lasts, and End lands on the target and tells the
 * receiver.
 */
#include "game/ui/widgets/NumberAnim.h"

#include "game/runtime/GameUtils/Text.h"

NumberAnim::NumberAnim(IncType type, std::string format, double min, double max, double current) {
    Init(type, std::move(format), min, max, current);
}

void NumberAnim::Init(IncType type, std::string format, double min, double max, double current) {
    eType = type;
    strFormat = std::move(format);
    fMin = min;
    fMax = max;
    fCurrent = fTarget = current;
    bInChange = false;
}

void NumberAnim::AddUIText(const Ref<Text>& text) {
    UIText = text;
    Write();
}

void NumberAnim::ChangeTo(double target) {
    // A new target during a change keeps the age and the step gained so far, so the run does not
    // begin slowly again.
    if (!std::exchange(bInChange, true)) {
        fAge = 0;
        fInc = 1;
    }
    fTarget = std::min(std::max(target, fMin), fMax);
}

void NumberAnim::Update() {
    if (!bInChange) return;
    bool rises = fTarget > fCurrent;
    float step = NextStep();
    fCurrent += rises ? step : -step;
    // Passing the target counts as reaching it; End then puts the number exactly there before it
    // is written.
    if (rises ? fCurrent >= fTarget : fCurrent <= fTarget) End();
    Write();
}

float NumberAnim::NextStep() {
    if (m_IncMode == IncMode::NORMAL) return fInc = Clock::delta * m_Speed;
    fAge += Clock::delta * m_Speed;
    return fInc += std::exp(fAge);
}

void NumberAnim::End() {
    // Cleared before the receiver is called, so that a ChangeTo made there starts a fresh change.
    bInChange = false;
    fCurrent = fTarget;
    m_EventTarget();
}

void NumberAnim::Write() {
    if (UIText) UIText->text = ToString();
}

// Its two largest units.
static std::string timeText(int seconds) {
    using namespace GameUtils;
    // 3725 seconds are 1 hour and 2 minutes, written as 1H 2M; the 5 seconds are dropped.
    int hours = seconds % ONE_DAY / ONE_HOUR, minutes = seconds % ONE_HOUR / ONE_MINUTE;
    if (seconds >= ONE_DAY) return Format("{0}D {1}H", seconds / ONE_DAY, hours);
    if (hours >= 1) return Format("{0}H {1}M", hours, minutes);
    if (minutes == 0) return Format("{0}S", seconds % ONE_MINUTE);
    return Format("{0}M {1}S", minutes, seconds % ONE_MINUTE);
}

std::string NumberAnim::ToString() const {
    auto digits = [this](double value) {
        std::string text = GameUtils::ToLocalizedString(value, strFormat);
        // A format without a fixed digit may leave nothing of a zero.
        return text.empty() ? "0" : text;
    };
    switch (eType) {
        case IncType::VALUE: return digits(fCurrent);
        case IncType::VALUEwithMAX: return digits(fCurrent) + " / " + digits(fMax);
        case IncType::TIME: return timeText(ToInt(fCurrent));
        default: return {};
    }
}
