#include "tests/journeys/Situations.h"

#include "engine/data/Json.h"
#include "game/account/VChannelInfo.h"
#include "game/activities/extralevel/VExtraLevelHelper.h"
#include "game/activities/snackbar/VSnackBarHelper.h"
#include "game/activities/weekly/VChallengeHelper.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/palace/VPalaceData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameConfig.h"
#include "game/social/SocialMessages.h"
#include "game/tables/VGameTableTools.h"
#include "standin/device/Device.h"
#include "standin/server/Transport.h"
#include "tests/game/home/Homes.h"
#include "tests/journeys/Monkey.h"

static VUserData& hisSave() { return *VUserData::Current(); }

static void passTime(double seconds) {
    Clock::SetUtc(Clock::Utc().AddSeconds(seconds));
    Clock::upTime += seconds;
}

// ---- what he has ----
static void becomeRich() {
    hisSave().ModifyCoins(200'000, true);
    hisSave().ModifyGems(20'000, true);
    for (auto item : VTableManager::GetItem().entries)
        if (item->Type == "festival_currency") hisSave().ModifyFestivalCurrencys(item->TypeParam, 50'000);
}

static void furnish(const List<int>& rooms, int piecesLeft, bool withEachLook) {
    VOwnedHousesData& houses = *hisSave().ownedHouses;
    for (int id : rooms) {
        houses.forceUnlockRoom(id, true, false);
        const Ref<VRoomData> room = houses.getUnlockedRoom(VTableManager::GetRoomByID(id));
        const int count = room->furnitureGroups().Count() - (id == rooms.back() ? piecesLeft : 0);
        Furnish(room, count);
        if (withEachLook)
            for (auto& group : room->furnitureGroups())
                for (int look = 1; look <= 4; ++look) group->addOwnedSelectShowId(look, false);
    }
    houses.setCurrentRoom(VTableManager::GetRoomByID(rooms.back()));
    hisSave().NotifyDataChange();
}

static void receiveFurnitureThatHeHas() {
    constexpr int sofa = 101;
    auto letter = Shared<VJson::MailContent>::Make();
    letter->type = "system";
    letter->title = "一张沙发";
    letter->data.emplace().rewards = {{sofa, 1}};
    Send(GameEvents::MailSend::Create(letter, hisSave().GetUserId()));
}

// ---- where he is ----
static void comeToTheLastBoxOfTheWeek() {
    becomeRich();
    VUserChallengeData& week = *hisSave().challengeData;
    if (!week.IsOpen()) return;
    week.isNew = false;
    week.SetPosition(VChallengeHelper::GetNodeList().Count() - 1);
}

static void beShortOfExtraEnergy() {
    VExtraLevelData& run = *VExtraLevelHelper::EventData();
    run.DecreaseEnergy(run.energy() - 1);
}

static void fillTheSnackBar() {
    for (auto material : VTableManager::GetSnackMaterial().entries)
        VSnackBarHelper::EventData()->GainMaterial(material->Id, 20);
}

// ---- his phone ----
static void refuseLogins(standin::Device& device, standin::Server& server) {
    *server.settings.loginExtras = {{"auto_audit_flag", true}};
    device.channel = "HuaWei";
    device.functions[VChannelInfo::Function_Start_Login] = [&device, times = std::make_shared<int>()](auto&) {
        constexpr int accepted = 3000, refused = 3001;
        standin::Device::Later(device.channelListener, "onLoginFinished", {++*times % 3 == 0 ? accepted : refused, ""});
        return NativeValue();
    };
}

static void offerAnUpdate(standin::Device&, standin::Server& server) {
    *server.settings.loginExtras = {{"check_version_update",
                                     {{"err_code", "OK"},
                                      {"version_update_title", "新版本"},
                                      {"version_update_content", "湖边开了一家冰淇淋店。"},
                                      {"update_type", "SUGGEST_UPDATE"},
                                      {"update_rewards", Json::array()}}}};
}

const List<Situation>& Situations() {
    static const std::set<std::string> extraLevels{"Button-extra-level", "OnPlay", "Play", "OnClickStart"},
        weekly{"OnChallenge", "OnClickStartLevel", "OnPlay", "OnTapGiftBox", "OnClickAllClear"},
        furniture{"OnMainRoomToFesivalRoom", "onConfirm", "onBuy"};
    static const List<Situation> all{
        {.name = "who reads all stories",
         .level = 28,
         .be = [](Monkey& monkey) { monkey.avoids = {"OnSkip"}; },
         .before = &becomeRich},
        {.name = "who gets furniture that he has", .level = 20, .day = 13, .before = &receiveFurnitureThatHeHas},
        {.name = "whose store refuses his login", .level = 20, .day = 13, .arrange = &refuseLogins},
        {.name = "at the end of the week's challenge",
         .day = 6,
         .be = [](Monkey& monkey) { monkey.seeks = weekly; },
         .before = &comeToTheLastBoxOfTheWeek},
        {.name = "in the room of a festival that is over",
         .level = 40,
         .day = 20,
         .be = [](Monkey& monkey) { monkey.seeks = furniture; },
         .before =
             [] {
                 hisSave().ModifyGems(5'000, true);
                 hisSave().ModifyFestivalCurrencys("winter_joy", 50);
                 furnish({2801}, 6, false);
             }},
        {.name = "on the lottery's last day",
         .day = 7,
         .be = [](Monkey& monkey) { monkey.seeks = {"Button-gift-money", "OnClickShowResult"}; }},
        {.name = "without energy for the extra levels",
         .day = 3,
         .be = [](Monkey& monkey) { monkey.seeks = extraLevels; },
         .before = &beShortOfExtraEnergy},
        {.name = "in the last minutes of the extra levels",
         .day = 3,
         .be = [](Monkey& monkey) { monkey.seeks = extraLevels; },
         .before = [] { passTime(VExtraLevelHelper::GetCountDown() - 240); }},
        {.name = "in a hall whose throne is won on a wheel",
         .day = 57,
         .be = [](Monkey& monkey) { monkey.seeks = {"OnWheel", "OnClickSpin", "onConfirm"}; },
         .before = [] { furnish({2805}, 2, false); }},
        {.name = "who lacks one piece of a festival's house",
         .day = 31,
         .be = [](Monkey& monkey) { monkey.seeks = furniture; },
         .before =
             [] {
                 becomeRich();
                 furnish({2803, 2804}, 1, true);
             }},
        {.name = "who lacks it when the festival is over",
         .day = 45,
         .be = [](Monkey& monkey) { monkey.seeks = furniture; },
         .before =
             [] {
                 becomeRich();
                 furnish({2803, 2804}, 1, true);
             }},
        {.name = "who is done with a festival's room before the next one opens",
         .day = 28,
         .be = [](Monkey& monkey) { monkey.seeks = furniture; },
         .before =
             [] {
                 becomeRich();
                 furnish({2803}, 1, false);
             }},
        {.name = "who has the game anew on his phone", .level = 1, .isReinstalled = true},
        {.name = "in his first days in the palace",
         .level = 41,
         .day = 3,
         .be =
             [](Monkey& monkey) {
                 monkey.seeks = {"Button-palace", "Button-palace-chapter-package", "OnPlay", "Play", "OnBuy"};
             },
         .before =
             [] {
                 becomeRich();
                 hisSave().PalaceData->EnergyData.IncreaseEnergy(200);
             }},
        {.name = "who hears of the palace's next chapter",
         .day = 12,
         .be = [](Monkey& monkey) { monkey.seeks = {"Button-palace", "OnPlay", "Play"}; },
         .before =
             [] {
                 hisSave().PalaceData->IsEnterPalaceMain = true;
                 hisSave().PalaceData->EnergyData.IncreaseEnergy(200);
             }},
        {.name = "who comes as the palace's next chapter begins",
         .day = 14,
         .before =
             [] {
                 hisSave().PalaceData->IsEnterPalaceMain = true;
                 hisSave().PalaceData->EnergyData.IncreaseEnergy(200);
             }},
        {.name = "who waits for his real name to be checked",
         .level = 20,
         .arrange =
             [](standin::Device&, standin::Server& server) {
                 constexpr int pending = 1;
                 server.settings.certification = true;
                 server.settings.certificationStatus = pending;
             }},
        {.name = "who is a child",
         .level = 20,
         .be =
             [](Monkey& monkey) {
                 monkey.cardNumber = "110000201601010009";
                 monkey.ends = {"Main_Under_Age_Tips_Dialog"};
             },
         .arrange = [](standin::Device&, standin::Server& server) { server.settings.certification = true; }},
        {.name = "whose gallery takes no photos",
         .level = 20,
         .day = 13,
         .be = [](Monkey& monkey) { monkey.seeks = {"OnEnterDecortaionModel", "OnEnterPhotoMode", "onSave"}; },
         .arrange = [](standin::Device& device,
                       standin::Server&) { device.On(standin::Device::Utils, "requestGalleryPermission", false); }},
        {.name = "whose snack bar has all that it needs", .level = 40, .day = 16, .before = &fillTheSnackBar},
        {.name = "who is told of a newer version", .level = 20, .day = 13, .arrange = &offerAnUpdate},
        {.name = "who has updated",
         .level = 20,
         .day = 13,
         .before = [] { hisSave().UpdateIntroductionVer = VGameConfig::NativeVersion - 1; }},
    };
    return all;
}
