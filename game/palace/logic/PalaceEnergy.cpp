// The energy of the palace is filled each day, spent and bought; its counters stand on the home screen.
#include "game/home/records/VOwnedHousesData.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceDialogHelper.h"
#include "game/palace/VPalaceEnergyHelper.h"
#include "game/palace/VPalaceHelper.h"
#include "game/palace/VPalaceRoomHelper.h"
#include "game/palace/logic/VPalaceLogic.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/AddFaceElement.h"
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
static void addCounter(const std::string& name, FaceElementTypes kind) {
    AddFaceElement(kind, Format("{0}/{1}", VPalaceDialogHelper::ResourceTemplatePaths, name));
}

void VPalaceLogic::On(PopDialogEvents::PopCondition& e) {
    if (e.condition == VPopCondition::enter_home) LoadAllFaceLabel();
}

void VPalaceLogic::LoadAllFaceLabel() {
    if (!VPalaceHelper::PalaceData().CurPalaceTime().IsInit()) return;  // nothing shows them without a season
    addCounter("palace_energy", FaceElementTypes::Palace_Energy);
    addCounter("palace_ticket", FaceElementTypes::Palace_Ticket);
    addCounter("palace_star", FaceElementTypes::Palace_Star);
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
