// Testers' commands for clubs: their contest, their treasure, and the mails of their members.
#include "game/activities/pass/PassGift.h"
#include "game/brand/members/VBrandHelper.h"
#include "game/brand/treasure/VBrandTreasureHelper.h"
#include "game/brand/treasure/VMainBrandChestDetailDialog.h"
#include "game/debug/DebugCommands.h"
#include "game/playerdata/VUserData.h"

using Helper = VBrandTreasureHelper;

static constexpr auto events = ItemGroup::Group6;

// An input that takes fractions too, and a button beside it, which does nothing while the text is no whole number.
static void addNumber(VCommonDebugDialog& dialog, const char* name, const char* placeholder, void (*use)(int number)) {
    std::string& text = dialog.Keep(std::string());
    dialog.AddInputField(name, Typed(text), events, {.placeholder = placeholder, .type = InputType::Decimal});
    dialog.AddButton(name, [&text, use] {
        if (int number = 0; TryParse(text, number)) use(number);
    }, events);
}

static const DebugCommands contestCommands(341, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("通行证特权消息", &PassGift::SendToClub, events);
    int& score = dialog.Keep(0);
    dialog.AddInputField("公会排行榜分", Typed(score, {.empty = Unread::Fails, .otherwise = 0}), events);
    dialog.AddButton("[公会] 排行榜加分",
                     [&score] { Send(VBrandTourEvent::AddBrandTourScore::Create(score, "", true)); }, events);
    dialog.AddButton("[公会] 排行榜假数据", [] { Send<VBrandTourEvent::DebugBrandTournament>(); }, events);
    addNumber(dialog, "[公会] 假成员", "个数", [](int n) { Preferences.SetInt(VBrandHelper::KEY_DEBUG_MEMBERS, n); });
});

static std::string describeTreasure() {
    const VBrandTreasureData& record = *Helper::EventData();
    return Format(
        "cs:{0} gs:{1} joinGId:{2} rGld:{3} settId:{4} rRank:{5} receivedId:{6} closeTime:{7} joinRequest:{8} "
        "IsNotJoin:{9}",
        record.Score(), record.GuildScore(), Helper::JoinGuildId(), record.RewardGuild(), record.SettlementId(),
        record.RewardRank(), record.ReceiveUniqueId(), record.EventCloseTime(), *record.IsJoinFirstRequest,
        *record.IsNotJoinGuildEvent);
}

static void clearTreasure() {
    VBrandTreasureData& treasure = *Helper::EventData();
    const std::string period = treasure.Period();
    const StableTime closeTime = treasure.EventCloseTime();
    treasure.ClearData();
    treasure.SaveEventStatus(period, closeTime);
    Send(EventBase::RefreshEventState::Create(Helper::ActivityTag));
}

static const DebugCommands treasureCommands(366, [](VCommonDebugDialog& dialog) {
    using Dialog = VMainBrandChestDetailDialog;
    addNumber(dialog, "LastRank", "lastRank", [](int rank) { Dialog::DebugLastIndex = rank; });
    addNumber(dialog, "SelfRank", "SelfRank", [](int rank) { Dialog::DebugSelfIndex = rank; });
    dialog.AddButton("排行Debug开启", [] { Dialog::DebugOpenRankAnim = true; }, events);
    addNumber(dialog, "公会宝箱.加分", "分数", [](int score) {
        if (Helper::BrandTreasureChestEntry()) Send(BrandTreasureEvent::AddBrandTreasureScore::Create(score));
    });
    dialog.AddButton("公会宝箱.清除begin记录", [] { Preferences.Delete(Helper::KEY_SHOW_JOIN_BEGIN_DILAOG); }, events);
    dialog.AddButton("公会宝箱.清除help记录", [] { Preferences.Delete(Helper::KEY_FIRST_OPEN_DETAiL_DIALOG); }, events);
    dialog.AddButton("公会宝箱.清除数据", &clearTreasure, events);
    dialog.AddLine("BrandTreasure", &describeTreasure);
});

static const DebugCommands mailCommands(368, [](VCommonDebugDialog& dialog) {
    for (auto [text, type] : {std::pair{"[邮件]测试邮件好友", "friend_energy"}, {"[邮件]测试邮件公会", "guild_help"}})
        dialog.AddButton(text, [type = type] {
            Send(GameEvents::MailSendEnergy::Create({VUserData::Current()->GetUserId()}, type));
        }, ItemGroup::None);
});
