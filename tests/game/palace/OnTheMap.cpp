#include "tests/game/palace/OnTheMap.h"

#include "engine/ui/CanvasGroup.h"
#include "game/palace/SavedPalace.h"
#include "game/palace/logic/VPalaceLogic.h"
#include "game/palace/logic/VPalaceMapLogic.h"
#include "game/palace/logic/VPalaceRoomsLogic.h"
#include "game/shell/popup/VPopDialogLogic.h"
#include "tests/Finger.h"
#include "tests/game/palace/Season.h"

VPalaceData& OnTheMap::Record() { return SavedPalace::PalaceData(); }

OnTheMap::OnTheMap() {
    ReachLevel(45);
    Add<VPopDialogLogic>();
    Add<VPalaceLogic>();
    Add<VPalaceMapLogic>();
    Add<VPalaceRoomsLogic>();
    Season::LogIn();
    World::Run(2.1);
    Record().EnergyData.IncreaseEnergy(5);
    Record().PackageData.TryPopChapterIapPackageDialog();  // today's offer has opened
}

Ref<MainPalaceDialog> OnTheMap::Map() {
    return VUIManager::FindDialogByName(MainPalaceDialog::TemplateName).as<MainPalaceDialog>();
}
bool OnTheMap::CanTouch() { return Map() && Map()->object->Get<CanvasGroup>()->blocksRaycasts; }
void OnTheMap::Settle() {
    EXPECT_TRUE(RunUntil(&OnTheMap::CanTouch, 20)) << VUIManager::DumpUIStack();
    World::Run(0.3);
}

void OnTheMap::Enter(Reason reason, std::optional<Palace::NodeKey> played) {
    Send(PalaceEvents::EnterPalaceMain::Create({}, reason, Chapter, true, {}, played));
    World::Run(3);
    Settle();
}
void OnTheMap::Win(const Place& level) {
    const auto key = Palace::NodeKey::Gen(Chapter, level);
    Record().ProgressData.PassedPalaceLevel(key);
    Enter(Reason::SUCCESS, key);
}
void OnTheMap::Tap(const Place& place) {
    Finger::Tap(Map()->NodeAt(place)->object->WorldPosition());
    World::Run(1);
}
std::string OnTheMap::Shown(const Place& place) {
    auto node = Map()->NodeAt(place);
    return node ? NameOf(node->VisibleStatus()) : "missing";
}
