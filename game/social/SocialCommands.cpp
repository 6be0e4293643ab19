// Testers' commands for friends, mails, invitations and sharing.
#include "game/activities/chests/VChestUtils.h"
#include "game/debug/DebugCommands.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/social/SocialMessages.h"
#include "game/social/invitations/VInviteNewerData.h"
#include "game/social/invitations/VInviteNewerHelper.h"
#include "game/social/mail/VMailLogic.h"

static Routine fetchSoon() {
    co_await Seconds(1);
    Send<GameEvents::MailFetchFromServer>();
}

static void sendToOneself(VCommonDebugDialog& dialog, const std::string& text, List<VJson::MailDataReward> rewards) {
    auto content = Shared<VJson::MailContent>::Make();
    content->type = VJson::MailContent::OfGame;
    content->title = GameUtils::Localization(text + "_TITLE");
    content->message = GameUtils::Localization(text + "_DESC");
    content->data.emplace().rewards = std::move(rewards);
    Send(GameEvents::MailSend::Create(content, VUserData::Current()->GetUserId()));
    dialog.StartRoutine(fetchSoon());
}

static void sendRewards(VCommonDebugDialog& dialog) {
    List<VJson::MailDataReward> rewards;
    // Chests of the live tables: with the demo's, which lack them, the mail is empty.
    for (int chest : {821, 28, 20550, 20551})
        for (const VChestRewardItem& item : VChestUtils::GenerateChestItems(chest))
            rewards.push_back({item.ItemEntry->Id, item.Count});
    sendToOneself(dialog, "TID_UI_PACKAGE_GROUP_REWARD", std::move(rewards));
}

static const DebugCommands mailCommands(67, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("发系统邮件", [&dialog] { sendToOneself(dialog, "TID_UI_GIFT_MONEY_INKIND_MAIL", {}); },
                     ItemGroup::None);
    dialog.AddButton("发送测试邮件", [&dialog] { sendRewards(dialog); }, ItemGroup::None);
    dialog.AddButton("发体力邮件", [&dialog] {
        Send(GameEvents::MailSendEnergy::Create({VUserData::Current()->GetUserId()}));
        dialog.StartRoutine(fetchSoon());
    }, ItemGroup::None);
    dialog.AddButton("本地测试邮件", [] { VGameRuntime::GetLogic<VMailLogic>()->CreateDebugMails(); }, ItemGroup::None);
});

static const DebugCommands friendCommands(337, [](VCommonDebugDialog& dialog) {
    using Clear = FriendEvent::FriendDebugClearData;
    auto add = [&](const char* text, int what) {
        dialog.AddButton(text, [what] {
            Send(Clear::Create(what));
            VUserData::Current()->NotifyDataChange();
        }, ItemGroup::None);
    };
    add("清除好友Send缓存", Clear::WhatWasSent);
    add("重置好友体力上限", Clear::GiftsOfToday);
    add("重置好友体力领取记录", Clear::TakenGifts);
});

static const DebugCommands inviteCommands(266, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("invite_newer", [] {
        if (VInviteNewerHelper::ShowInviteNewerDialog()) VInviteNewerHelper::LoadInviteInfo();
    }, ItemGroup::None);
    dialog.AddButton("强设为召回玩家", [] { VInviteNewerHelper::InviteNewerData()->ReturnToTheGame(); },
                     ItemGroup::None);
    dialog.AddButton("重置拉新任务进度", [] { VInviteNewerHelper::InviteNewerData()->QuestData.ResetProgress(); },
                     ItemGroup::None);
    int& score = dialog.Keep(0);
    dialog.AddInputField("拉新分", Typed(score), ItemGroup::None, {.placeholder = "invite_scores"});
    dialog.AddButton("拉新加分", [&score] {
        auto data = VInviteNewerHelper::InviteNewerData();
        data->InvitedScores += score;
        Send<GameEvents::UpdateInivtedCount>();
    }, ItemGroup::None);
});

// ---- sharing ----
static void shareScreen(VSocialPlatformType platform, const std::string& text) {
    Send(GameEvents::CaptureScreen::Create("test_share_to_screenshot.png", loose([=](const std::string& picture) {
        Send(GameEvents::Test::ShareToPlatform::Create(platform, text, picture));
    })));
}

static const DebugCommands shareCommands(222, [](VCommonDebugDialog& dialog) {
    using enum VSocialPlatformType;
    auto add = [&](const char* name, VSocialPlatformType platform, const char* text) {
        dialog.AddButton(name, [=] { shareScreen(platform, text); }, ItemGroup::None);
    };
    add("ShareToWeibo", SocialPlatformType_Sina, "test share to weibo!");
    add("ShareToWX-Session", SocialPlatformType_WechatSession, "test share to weixin session!");
    add("ShareToWX-Timeline", SocialPlatformType_WechatTimeLine, "test share to weixin timeline!");
    add("ShareToQQ", SocialPlatformType_QQ, "test share to QQ!");
});

static const DebugCommands shareInvitationCommands(303, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("测试拉新Share", [] { Send(GameEvents::ShareInviteNewer::Create({})); }, ItemGroup::None);
});
