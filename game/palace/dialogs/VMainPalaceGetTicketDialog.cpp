#include "game/palace/dialogs/VMainPalaceGetTicketDialog.h"

#include "game/activities/luckydraw/VLuckyDrawHelper.h"
#include "game/palace/GoWhenDownloaded.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceDialogHelper.h"
#include "game/palace/VPalaceHelper.h"
#include "game/palace/logic/VPalaceLogic.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainPalaceGetTicketDialog, "Main_Palace_Get_Ticket_Dialog");

using Tickets = VMainPalaceGetTicketDialog;
using enum Tickets::GetPalaceTicketDialogPoppedByType;

void Tickets::Show(GetPalaceTicketDialogPoppedByType type) {
    GoWhenDownloaded([] { return VPalaceHelper::IsCurPalaceResourceDownloadedOrReady(true); }, loose([type] {
        VPalaceDialogHelper::PushPalaceDialog<Tickets>("Main_Palace_Get_Ticket_Dialog")->InitType(type);
    }));
}

int Tickets::TicketStep() { return std::max(1, VGameRuntime::GameConfig()->PalaceTicketBuyNum); }

static int missingFor(int cost) { return std::max(0, cost - VPalaceHelper::PalaceData().TicketData.TicketNum()); }
void Tickets::InitType(GetPalaceTicketDialogPoppedByType type) {
    auto draw = VLuckyDrawHelper::LuckyDrawCfg();
    const bool isForDraw = type != TicketLabel && draw;
    VLocalizeLabel::SetText(
        desc, isForDraw ? "TID_CODE_PALACE_LUCKY_DRAW_GEM_DESC1" : "TID_CODE_PALACE_LUCKY_DRAW_GEM_DESC2");
    if (!isForDraw) return OfferWithinLimits(_lastBuyNum);
    const int missing = missingFor(type == LuckyDrawSpinOnce ? draw->DrawCostNum : draw->DrawContinuousCostNum);
    Offer((missing + TicketStep() - 1) / TicketStep() * TicketStep());
}

void Tickets::OfferWithinLimits(int tickets) {
    auto config = VGameRuntime::GameConfig();
    Offer(std::clamp(tickets, config->PalaceTicketBuyMin, config->PalaceTicketBuyMax));
}

void Tickets::Offer(int tickets) {
    auto config = VGameRuntime::GameConfig();
    _buyNum = tickets;
    _costNum = _buyNum / TicketStep() * config->PalaceTicketCostGem;
    btnMinus->interactable = _buyNum > config->PalaceTicketBuyMin;
    btnPlus->interactable = _buyNum < config->PalaceTicketBuyMax;
    number->text = GameUtils::FormatX(_buyNum);
    costGem->text = std::to_string(_costNum);
}

void Tickets::OnBtnExchange() {
    auto grant = loose([tickets = _buyNum](bool isPaid) {
        if (isPaid)
            Send(GameEvents::UserAddItemWithAnim::Create(VItemType::PALACE_TICKET, tickets, "gem", Vector3(), "", 0, {},
                                                         VPalaceLogic::BuyPalaceTicketSoundName));
    });
    VUIManager::PopDialog(this, loose([cost = _costNum, grant] {
        Send(GameEvents::UserCheckAndCostItem::Create(VItemType::GEM, cost, grant, "palace_ticket"));
    }));
}

void Tickets::OnClose() {
    _lastBuyNum = _buyNum;
    VGameDialogBase::OnClose();
}
