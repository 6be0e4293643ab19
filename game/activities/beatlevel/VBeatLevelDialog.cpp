#include "game/activities/beatlevel/VBeatLevelDialog.h"

#include "game/activities/beatlevel/VBeatLevelHelper.h"
#include "game/shell/maindialog/VGameStartButton.h"

std::string VBeatLevelDialog::ActivityTag() const { return VBeatLevelHelper::activityTag; }

void VBeatLevelDialog::Init(bool needPlayLevel, Callback<> closed) {
    _needPlayLevel = needPlayLevel;
    _nextAction = Shared<Callback<>>::Make(std::move(closed));
    ClosedEvent += loose([next = _nextAction] { std::exchange(*next, nullptr)(); });
    timeRoot->Init(&VBeatLevelHelper::ActivityCountDown);
}

void VBeatLevelDialog::OnPlay() {
    if (!_needPlayLevel) return OnClose();
    *_nextAction = nullptr;
    VGameStartButton::CloseAndPrepareNextLevel(Ref(this));
}
