#include "tests/game/account/Accounts.h"

#include "game/account/dialogs/VMainMobileCodeGetDialog.h"
#include "game/network/VGameNetwork.h"
#include "game/ui/VUIManager.h"
#include "tests/game/shell/Pop.h"

void Accounts::SkipOpening() {
    VEventManager::Instance()->Listen<GameEvents::LoadingFinish>([](auto&) {
        Player().DebugSetAllStoryPassed();
        Player().DebugSetAllFTEData();
        Player().NotifyDataChange();
    });
}

void Accounts::StartSettled() {
    Start();
    Settle();
}

void Accounts::PlayTo(int level) {
    Send(GameEvents::FinishM3Level::Create(level - 1));
    Settle();
}

void Accounts::Press(const std::string& dialog, const char* handler) {
    ASSERT_TRUE(IsOpen(dialog)) << dialog << " is not among " << VUIManager::DumpUIStack();
    EXPECT_TRUE(::Press(VUIManager::FindDialogByName(dialog)->object, handler)) << handler;
}

void Accounts::SignIn(const std::string& number, const std::string& code) {
    constexpr const char* name = "Main_Mobile_Code_Get_Dialog";
    Send<GameEvents::ShowMobileLoginDialog>();
    World::Run(1);
    auto dialog = VUIManager::FindDialogByName(name).as<VMainMobileCodeGetDialog>();
    dialog->compInputPhone->Set(number);
    dialog->compInputCode->Set(code);
    Press(name, "OnClickLogin");
    World::Run(1);
}

void Accounts::SwitchTo(const std::string& number) {
    SignIn(number);
    Press("Main_Data_Confirm_Dialog", "OnConfirm");
    Settle();
}

void Accounts::LogOut() {
    Send<GameEvents::LogOutToGuestAccount>();
    Settle();
}

void Accounts::RefuseSessions() {
    Network().tamper = [](WebRequest& exchange) {
        if (!exchange.url.ends_with("/save_file")) return;
        exchange.answer = R"({"err_code":"8"})";
        exchange.answerHeaders.clear();
    };
}

void Accounts::RefuseCodesAtLogins() {
    Network().tamper = [](WebRequest& exchange) {
        if (!exchange.url.ends_with("/login") || exchange.body.find("CodeAuthRequest") == exchange.body.npos) return;
        exchange.answer = R"({"err_code":"40"})";
        exchange.answerHeaders.clear();
    };
}

void Accounts::EndSession() {
    RefuseSessions();
    Player().ModifyCoins(1, true);
    World::Run(3);
    Network().tamper = {};
    ASSERT_TRUE(VGameNetwork::login.IsRefused());
}

bool Accounts::Pops(VPopEvent event) {
    auto dialog = Pop(event, VPopCondition::logged_in);
    if (!dialog) return false;
    World::Run(1);
    dialog->OnClose();
    World::Run(1);
    return true;
}

int Accounts::LevelOnServer(const std::string& account) {
    return static_cast<int>(IntOf(ChildOf(ParseJson(Server().accounts.File(account).value_or("")), "data"), "_level"));
}

void Accounts::ExpectInStep(const std::string& account, int level) {
    EXPECT_EQ(Player().GetUserId(), account);
    EXPECT_EQ(Player().GetLevel(), level);
    EXPECT_EQ(LevelOnServer(account), level);
}
