#include "game/shell/popup/VNoticeLogic.h"

#include "game/activities/weekly/VMainWeeklyChallengeDialog.h"
#include "game/ads/VAdLogic.h"
#include "game/home/logic/VGameHomeLogic.h"
#include "game/level/VEraseManager.h"
#include "game/palace/dialogs/VMainPalaceRoomDialog.h"
#include "game/room/VRoomView.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/VMainDialog.h"
#include "game/shell/popup/OfferNotice.h"
#include "game/shell/popup/VPopDialogLogic.h"
#include "game/story/VStoryLogic.h"
#include "game/ui/ProtectScreen.h"
#include "game/ui/VUIManager.h"

LOGIC(VNoticeLogic, 260);

namespace {
EVENT(NoticeMayAppear) {
    Notice notice{};
    bool isShown = false;
    CREATE(notice, isShown);
};

template <class Screen> bool isAtRest(const Ref<Screen>& screen) {
    auto room = screen->GetRoomView();
    return !screen->HasDecorationShowing() && !(room && room->IsDecorationMode());
}
}  // namespace

bool IsHomeInUse() {
    const auto home = VUIManager::GetTop().as<VMainDialog>();
    return home && (!isAtRest(home) || home->IsPetToyMode());
}

static bool isHomeInFront() {
    auto top = VUIManager::GetTop();
    if (top.as<VMainDialog>()) return !IsHomeInUse();
    if (auto palace = top.as<VMainPalaceRoomDialog>()) return isAtRest(palace);
    return bool(top.as<VMainWeeklyChallengeDialog>());
}

// Nothing else goes on at home or is about to: a level that is coming would close what opens now, and so would the home
// that still comes below the login screen.
bool IsHomeCalm() {
    return isHomeInFront() && !VUIManager::HasLoginUI() && !VMatch3::VEraseManager::IsInM3() && !IsScreenChanging() &&
           !VPopDialogLogic::ShowingPopDialog() && !VAdLogic::ShowingAd() && !VGameRuntime::IsIntroRunning() &&
           !VGameHomeLogic::isPlayingRoomFinishAnim() && !VStoryLogic::IsRunningOrDue();
}

void OfferNotice(const Ref<Component>& owner, Notice notice, Function<bool()> show) {
    auto answer = [notice, show = std::move(show)](NoticeMayAppear& e) {
        if (e.notice == notice && !e.isShown) e.isShown = show();
    };
    VEventManager::Instance()->Listen<NoticeMayAppear>(answer)->EndsWith(owner);
}

void VNoticeLogic::registerEvents() {
    Repeat(0.1, [this] { Look(); });
}

void VNoticeLogic::Look() {
    constexpr double aMoment = 0.25;
    if (!IsHomeCalm()) {
        _calmSince = Clock::realTime;
        return;
    }
    if (Clock::realTime - _calmSince < aMoment) return;
    for (Notice notice : AllOf<Notice>()) {
        const bool isWindow = notice == Notice::FurniturePack;  // an offer, as those of the queue
        if (isWindow && VPopDialogLogic::HasOpenedEnough()) continue;
        auto question = NoticeMayAppear::Create(notice, false);
        Send(question);
        if (question->isShown && isWindow) VPopDialogLogic::CountWindow();
        if (question->isShown) return;
    }
}
