#include "game/activities/streak/VEraseBtnConstantWin.h"

#include "game/activities/streak/VConstantWinHelper.h"
#include "game/activities/streak/VUserConstantWinData.h"
#include "game/resources/VResourceManager.h"
#include "game/shell/popup/OfferNotice.h"
#include "game/tournament/VEliteTournamentHelper.h"

TYPE_NAME(VEraseBtnConstantWin, "VEraseBtnConstantWin");

using Helper = VConstantWinHelper;

void VEraseBtnConstantWin::Start() {
    Listen<ConstantWinProp::State>([this](auto&) { ShowFlag(); });
    Listen<ConstantWinProp::ConstantWinCount>([this](auto&) { ShowFlag(); });
}

Ref<VConstantWinFlagsUI> VEraseBtnConstantWin::GetCurrentFlagsUI() {
    Log::Info("GetCurrentFlagsUI:{0}", NameOf(Helper::Data().winType()));
    const std::string path = Helper::GetFlagsTemplatePath();
    if (_flags && _template == path) return _flags;
    if (_flags) Destroy(_flags->object);
    _template = path;
    _flags = VResourceManager::CreateSync<VConstantWinFlagsUI>(path, object);
    return _flags;
}

void VEraseBtnConstantWin::HideAllFlagsUi() {
    if (_flags) _flags->HideFlagUi();
}

void VEraseBtnConstantWin::ShowFlag() {
    if (!Helper::Data().IsOpen() || VEliteTournamentHelper::IsEventRunning()) return HideAllFlagsUi();
    if (auto flags = GetCurrentFlagsUI()) flags->ConstantWinCount(ShownLevel());
}

// A lost streak stays in view until he has been told, and a new level comes only with its dialog.
int VEraseBtnConstantWin::ShownLevel() {
    const VUserConstantWinData& streak = Helper::Data();
    if (streak.clearWin && !Helper::IsReducing(streak.winType()))
        return Helper::GetConstantWinLevel(streak.loseWinCount());
    const int level = Helper::GetConstantWinLevel(streak.constantWinCount());
    return level >= 0 && !streak.IsAnimationPlayed(level) ? level - 1 : level;
}

void VEraseBtnConstantWin::On(GameEvents::PlayConstantWinTip&) {
    ShowFlag();
    if (_flags && Helper::Data().IsOpen() && !VEliteTournamentHelper::IsEventRunning())
        _flags->PlayConstantWinTip(ShownLevel());
}

void VEraseBtnConstantWin::On(GameEvents::HideConstantWinTip& e) {
    if (_flags) _flags->HideConstantWinTip(e.index, [this] { ShowFlag(); });
}

// A win beyond the highest level changes no flag, so the last one moves.
void VEraseBtnConstantWin::On(PopDialogEvents::PopDialogsFinish&) {
    if (!std::exchange(Helper::Data().playStayMaxConstantLevel, false)) return;
    Repeat(1, [this] {
        if (!IsHomeCalm()) return false;
        if (_flags) _flags->PlayStay();
        return true;
    });
}
