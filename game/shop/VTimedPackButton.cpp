#include "game/shop/VTimedPackButton.h"

#include "engine/scene/Application.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/RepeatAlsoHidden.h"

void VTimedPackButton::InitEntry() {
    object->SetActive(false);
    if ((!Application::hasNetwork && !showsOffline()) || !isOffered()) return;
    if (!isLoaded()) return load();
    if (const std::string picture = icon(); imgIcon && !picture.empty())
        imgIcon->sprite = VResourceManagerEx::LoadImageOrRaw(picture);
    showMarks();
    object->SetActive(true);
    CheckButton();
}

void VTimedPackButton::Enabled() {
    _refreshing.Stop();
    _refreshing = RepeatAlsoHidden(this, 1, [this] {
        if (object->ActiveItself()) CheckButton();
    });
}

void VTimedPackButton::CheckButton() {
    const int seconds = secondsLeft();
    if (expire) expire->SetActive(seconds <= reminderFrom());
    txtCountdown->text = GameUtils::DurationToHMSOrDayUnified(seconds);
    if (seconds < 1) object->SetActive(false);
}

void VTimedPackButton::OnShowDetailDialog() {
    Send<GameEvents::CheckMainDialogMenu>();
    if (isDownloaded())
        showPack();
    else
        GameUtils::Prompt("TID_CODE_FESTIVAL_RES_DOWNLOADING");
}
