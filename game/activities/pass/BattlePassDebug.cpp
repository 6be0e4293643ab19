/*
 * Adds a group of battle pass commands to the debug dialog: typing a score and sending it as an
 * event, opening the dialog that sells the pass, and starting the season afresh.
 */
#include "game/activities/pass/VBattlePassData.h"
#include "game/activities/pass/VMainBattlePassDialog.h"
#include "game/activities/pass/VMainBattlePassValentineDialog.h"
#include "game/debug/DebugCommands.h"
#include "game/playerdata/VUserData.h"
#include "game/ui/VUIManager.h"

static void beginSeasonAgain() {
    using Themed = VMainBattlePassValentineDialog;
    // Both the plain and the themed dialog remember what they showed last; a mark left standing
    // would be higher than the fresh season's level or score.
    for (const char* lastVisit : {VMainBattlePassDialog::LAST_OPEN_LEVEL, Themed::LOCAL_BATTLE_PASS_LAST_OPEN_LEVEL,
                                  Themed::LOCAL_BATTLE_PASS_LAST_OPEN_SCORE})
        Preferences.SetInt(lastVisit, 0);
    VBattlePassData& pass = *VUserData::Current()->battlePassData;
    pass.Open(pass.id(), pass.battlePassId(), pass.eventId(), true);
}

static const DebugCommands battlePassCommands(340, [](VCommonDebugDialog& dialog) {
    constexpr auto events = ItemGroup::Group6;
    // The field and the button use the number after this function has returned, so it can't be a
    // plain local.
    int& score = dialog.Keep(0);
    dialog.AddInputField("[BattlePass]分数", Typed(score, {.empty = Unread::Fails, .otherwise = 0}), events,
                         {.placeholder = "BattlePass分数", .type = InputType::Integer});
    dialog.AddButton("[BattlePass]加分", [&] { Send(GameEvents::BattlePassAddScore::Create(score)); }, events);
    dialog.AddButton("弹获取通行证UI", [] { VUIManager::PushDialog<VGameDialogBase>("Main_Battle_Pass_Get_Dialog"); },
                     events);
    dialog.AddButton("[BattlePass]重置", &beginSeasonAgain, events);
});
