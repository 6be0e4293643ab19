// The energy of the palace is filled each day, spent and bought; its counters stand on the home screen.
#include "engine/ui/Button.h"
#include "game/events/Ask.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/palace/VPalaceDialogHelper.h"
#include "game/palace/VPalaceEnergyHelper.h"
#include "game/palace/VPalaceHelper.h"
#include "game/palace/VPalaceRoomHelper.h"
#include "game/palace/logic/VPalaceLogic.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/VMainDialog.h"
#include "game/shell/maindialog/VMainDialogUiElement.h"

using namespace PalaceEvents;

// ---- each day ----
void VPalaceLogic::On(GameEvents::UserDataStableFromServer&) {
    _isRecordSettled = true;
    UpdateEnergyState();
}
void VPalaceLogic::UpdateEnergyState() {
    if (!_isRecordSettled || !VUserData::Current()) return;
    if (VPalaceHelper::IsPalaceRunning() && VPalaceEnergyHelper::CanFillEnergy())
        Send(FillPalaceEnergyDone::Create(VPalaceEnergyHelper::EnergyData().FillEnergy()));
}

// ---- spent and bought ----
void VPalaceLogic::On(CostPalaceEnergy& e) {
    e.FinishCallback(VPalaceEnergyHelper::EnergyData().DecreaseEnergy(e.CostNum));
}
void VPalaceLogic::On(AddPalaceEnergy& e) {
    const Callback<> done = e.FinishCallback;
    if (e.Animating)
        Send(GameEvents::UserAddItemWithAnim::Create(VItemType::PALACE_ENERGY, e.AddNum, "", {}, "", 0, {},
                                                     BuyPalaceEnergySoundName));
    else
        Send(GameEvents::UserAddItem::Create(VItemType::PALACE_ENERGY, e.AddNum, ""));
    done();
}
void VPalaceLogic::On(BuyPalaceEnergy& e) {
    auto paid = loose([isAnimated = e.Animating, done = e.FinishCallback](bool isPaid) {
        if (!isPaid) return done(false);
        Send(AddPalaceEnergy::Create(VGameRuntime::GameConfig()->PalaceEnergyBuy, isAnimated,
                                     loose([done] { done(true); })));
    });
    Send(GameEvents::UserCheckAndCostItem::Create(VItemType::GEM, VGameRuntime::GameConfig()->PalaceEnergyCost, paid,
                                                  "palace_energy", ""));
}
void VPalaceLogic::On(CheckBuyPalaceEnergyGemEnough& e) {
    Send(GameEvents::UserCheckCurrencyEnough::Create(VItemType::GEM, VGameRuntime::GameConfig()->PalaceEnergyCost,
                                                     e.callBack, false));
}

// ---- counters on the home screen ----
static void loadFaceLabel(const std::string& name, FaceElementTypes type) {
    if (Ask<VUIEvents::CheckFaceElementExist>(type))
        return Log::Info("<PalaceLogic> LoadFaceLabel Label '{0}' Exist!", name);
    auto label = VPalaceDialogHelper::LoadResourceTemplate(name);
    auto element = label ? label->Get<VMainDialogUiElement>() : nullptr;
    if (!element) return;
    if (auto button = label->Get<Button>()) button->interactable = false;  // here it only counts
    auto placed = loose([type](const Dict<FaceElementTypes, bool>& states) {
        Log::Info("[PalaceLogic] LoadFaceLabel {0} init {1}", NameOf(type), states.Get(type) ? "success" : "fail");
    });
    Send(VUIEvents::DynamicSetFaceElementRes::Create({{type, element}}, placed, true, {{type, true}}));
}
void VPalaceLogic::LoadAllFaceLabel() {
    if (!VPalaceHelper::PalaceData().CurPalaceTime().IsInit()) return;  // nothing shows them without a season
    loadFaceLabel("palace_energy", FaceElementTypes::Palace_Energy);
    loadFaceLabel("palace_ticket", FaceElementTypes::Palace_Ticket);
    loadFaceLabel("palace_star", FaceElementTypes::Palace_Star);
}

// A room whose season is over is shown by the home's own screen: his stars are still good there.
void VPalaceLogic::On(GameEvents::MainDialogInitialized& e) {
    auto room = VUserData::Current()->ownedHouses->currentRoom();
    if (!room->IsOfType(VPalaceRoomHelper::PALACE_ROOM_TYPE) || !VPalaceRoomHelper::IsShowPalaceStarLabelInMainDialog())
        return;
    auto root = e.MainDialog->uiPalaceStarRoot;
    if (auto element = VPalaceDialogHelper::LoadDialogFaceLabel("palace_star", root))
        e.MainDialog->SetUiPalaceStar(element->object);
}
