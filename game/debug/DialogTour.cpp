// Opens and closes one dialog after the other, as a first look at whether any of them fails.
#include "game/debug/DebugCommands.h"
#include "game/playerdata/VUserData.h"
#include "game/ui/VUIManager.h"

static constexpr const char* dialogsOfTheTour[] = {
    "Common_Get_Reward_Dialog",
    "Common_Message_Image_Dialog",
    "Common_Message_text_Dialog",
    "Game_Buy_Booster_2type_Dialog",
    "Game_Buy_Booster_Dialog",
    "Game_End_Confirm_Dialog",
    "Game_image_Next_Page_Dialog",
    "Game_Level_Complete_Dialog",
    "Game_Lose_Restart_Dialog",
    "Game_Settings_Dialog",
    "Game_Start_Dialog",
    "Game_Success_Dialog",
    "Game_Target_Display_Dialog",
    "Game_Weekly_End_Confirm_Dialog",
    "Game_Weekly_Level_Complete_Dialog",
    "Main_7days_Dialog",
    "Main_Android_Quit_Dialog",
    "Main_Beauty_Detail_Dialog",
    "Main_Beauty_Help_Dialog",
    "Main_Beginner_Pack_Detail_Dialog",
    "Main_Chest_Open_Dialog",
    "Main_Community_Dialog",
    "Main_Daily_Quest_Dialog",
    "Main_Daily_Quest_Reward_Collect_Dialog",
    "Main_Daily_Quest_Reward_Show_Dialog",
    "Main_Data_Change_Dialog",
    "Main_Data_Confirm_Dialog",
    "Main_Energy_Details_Dailog",
    "Main_Energy_Unlimited_Dialog",
    "Main_Faqs_Dialog",
    "Main_FB_Guide_Dialog",
    "Main_Festival_Get_Coin_Dialog",
    "Main_Festival_Iap_Group_Pck_Dailog",
    "Main_Festival_Pre_Notice_Dialog",
    "Main_Festival_Pre_Notice_Package_Dialog",
    "Main_Festival_Pre_Notice_Room_Dialog",
    "Main_Friend_Dialog",
    "Main_Get_Coin_Dialog",
    "Main_Get_Reward_Dialog",
    "Main_Inbox_Detail_Dialog",
    "Main_Language_Dialog",
    "Main_Login_Dialog",
    "Main_Monthly_Login_Dialog",
    "Main_Monthly_Reward_Dialog",
    "Main_Name_Change_Dialog",
    "Main_New_Room_Dialog",
    "Main_Privacy_Dialog",
    "Main_Purchase_Success_2_Dialog",
    "Main_Purchase_Success_3_Dialog",
    "Main_Purchase_Success_4_Dialog",
    "Main_Purchase_Success_Dialog",
    "Main_Purchase_Success_Fur_Dialog",
    "Main_Rank_Dialog",
    "Main_Rank_Reward_Detail_Dialog",
    "Main_Rate_A_Dialog",
    "Main_Rate_B_Dialog",
    "Main_Remove_Ad_Dialog",
    "Main_Room_Chapter_Dialog",
    "Main_Room_Completed_Dialog",
    "Main_Room_Photo_Dialog",
    "Main_Sale_Package_Dialog",
    "Main_Settings_Dialog",
    "Main_Share_Dialog",
    "Main_Shop_Dialog",
    "Main_Video_Dailog",
    "Main_Video_Reward_Dailog",
    "Main_Weekly_Challenge_Detail_Dialog",
    "Main_Weekly_Challenge_Dialog",
    "Main_Weekly_Challenge_Help_Dialog",
    "Main_Weekly_Challenge_Move_Recover_Purchase_Dialog",
    "Main_Weekly_Challenge_Progress_Dialog",
    "Main_Weekly_Challenge_Restart_Dialog",
    "Main_Weekly_Challenge_Start_Dialog",
};

static Routine TestDialog(std::string name) {
    Log::Warning("Poping " + name);
    auto dialog = VUIManager::PushDialog<VGameDialogBase>(name);
    co_await Seconds(2);
    if (dialog) dialog->OnClose();
    co_await Seconds(2);
}

static Routine TestAllDialogs() {
    VUserData::Current()->DebugSetAllFTEData();
    VUserData::Current()->DebugSetAllStoryPassed();
    Send<GameEvents::FteForceFinishAll>();
    Send(GameEvents::StoryForceFinishAll::Create(false));
    for (const char* name : dialogsOfTheTour) {
        if (VUIManager::HasDialog(name))
            co_await TestDialog(name);
        else
            Log::Warning("there is no dialog {0}", name);
    }
}

static const DebugCommands tourCommands(330, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("测试所有界面", [&dialog] { dialog.StartRoutine(TestAllDialogs()); }, ItemGroup::Group5);
});
