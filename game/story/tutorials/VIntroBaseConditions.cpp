// Whether a step may start.
#include "game/activities/VEventHelper.h"
#include "game/activities/juice/VJuiceActiveHelper.h"
#include "game/activities/luckydraw/VLuckyDrawData.h"
#include "game/activities/luckydraw/VLuckyDrawHelper.h"
#include "game/activities/pass/VBattlePassData.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/activities/pet/VPetData.h"
#include "game/activities/pet/VPetHelper.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/festival/FestivalNow.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceHelper.h"
#include "game/palace/VPalaceRoomHelper.h"
#include "game/palace/firstwin/VFirstWinHelper.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/room/dialogs/VMainNewRoomDialog.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VGameSettings.h"
#include "game/shell/maindialog/VMainDialogButtonHelper.h"
#include "game/story/VIntroLogic.h"
#include "game/story/VIntroManager.h"
#include "game/story/tutorials/RunningLevel.h"
#include "game/story/tutorials/VIntroBase.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

using GameUtils::StringEqual;
using VMatch3::VGameMode;
using Kind = VIntroTrigger;

static Ref<VFurnitureGroupData> recordOfGroup(int groupId) {
    return groupId != 0 ? VUserData::Current()->ownedHouses->GetFurGroupDataById(groupId) : nullptr;
}

bool VIntroBase::ShouldExec(const Trigger& evt) {
    IntroDebugLog("try " + evt.info + " " + NameOf(evt.trigger));
    return FitsItsSlot() && !IsFinished() && FitsTopDialog() && FitsProgress() && FitsDialogTrigger(evt) &&
           FitsTrigger(evt) && FitsHome() && FitsLevel() && FitsTimedEvents() && FitsPalace() &&
           FitsPalaceTrigger(evt) && !IsTypePassed();
}

bool VIntroBase::Refuse(const std::string& trace) const {
    IntroDebugLog(trace);
    return false;
}

bool VIntroBase::CheckIntParamEqual(int source, int target, ParamEqualType paramEqual) {
    switch (paramEqual) {
        case ParamEqualType::Less: return source < target;
        case ParamEqualType::Greater: return source > target;
        case ParamEqualType::LEqual: return source <= target;
        case ParamEqualType::GEqual: return source >= target;
        case ParamEqualType::NotEqual: return source != target;
        case ParamEqualType::Equal: return source == target;
    }
    return false;
}

bool VIntroBase::CheckIntParamEqual(const std::string& source, const std::string& target, ParamEqualType paramEqual) {
    return CheckIntParamEqual(ParseInt(source), ParseInt(target), paramEqual);
}

// ---- the trigger ----
bool VIntroBase::FitsDialogTrigger(const Trigger& evt) const {
    if (dialogPushBegin && evt.trigger != Kind::DialogPush) return Refuse("block 3.5 " + NameOf(evt.trigger));
    if (dialogPushBegin && evt.info != param) return Refuse("block 3.6 " + evt.info);
    if (dialogPush && evt.trigger != Kind::DialogPush) return Refuse("block 4 ");
    if (dialogPush && evt.info != param) return Refuse("block 5 ");
    if (dialogClosed && evt.trigger != Kind::DialogPopFinish) return Refuse("block 5.1 ");
    if (dialogClosed && evt.info != param) return Refuse("block 5.2 ");
    if (!newRoomUnlockUIClosed) return true;
    if (evt.trigger != Kind::DialogPopFinish) return Refuse("block 100.1 ");
    if (evt.info != "Main_New_Room_Dialog") return Refuse("block 100.2 ");
    auto dialog = evt.dialog.as<VMainNewRoomDialog>();
    return (dialog && std::to_string(dialog->RoomId()) == param) || Refuse("block 100.3 ");
}

static int shownRoomId() {
    Ref<VRoomData> room = VRoomChapterHelper::ShownRoom();
    return room ? room->id() : -1;
}

static bool isInToldFestivalRoom() {
    if (!FestivalNow::FestivalActive()) return false;
    std::string festivalId = FestivalNow::CurrentRunningFestival();
    auto house = VGameTableTools::GetFestivalHouse(festivalId);
    return house && VGameTableTools::GetRoomIndexOfHouse(house->Id, shownRoomId()) >= 0 &&
           VUserData::Current()->IsStoryPassed(VGameTableTools::GetFestivalStoryId(festivalId));
}

static int furnitureInCurrentRoom() { return VUserData::Current()->ownedHouses->currentRoom()->FurnitureOwnedCount(); }

bool VIntroBase::FitsTrigger(const Trigger& evt) const {
    if (bridgeTriggered) {
        std::string own = VIntroManager::IntroTemplateByGroup(Group);
        if (evt.trigger != Kind::BridgeTriggered) return Refuse("block 5.1 ");
        if (evt.info != own) return Refuse("block 5.2 " + NameOf(evt.trigger) + " " + own + " " + evt.info);
    }
    if (StartTrigger != Kind::None && evt.trigger != StartTrigger)
        return Refuse("Trigger Type not Right needTrigger:" + NameOf(StartTrigger) + " cur:" + NameOf(evt.trigger));

    const std::pair<bool, Kind> asked[] = {
        {stepFinish, Kind::StepFinished},
        {festivalGuide, Kind::RoomLoaded},
        {roomDialogLoaded, Kind::RoomLoaded},
        {gamePageEntered, Kind::GamePageEntered},
        {photoButtonShown, Kind::PhotoButtonShown},
        {boosterItemExpanded, Kind::BoosterItemExpanded},
        {homeAnimDone, Kind::HomeAnimDone},
        {furnitureUpdated, Kind::FurnitureUpdated},
        {groupFinished, Kind::GroupFinished},
        {mainDecorationSelectOpened, Kind::MainDecorationSelectOpened},
        {mainDecorationBuyOpened, Kind::MainDecorationBuyOpened},
        {mainDecorationBuyWillOpen, Kind::MainDecorationBuyWillOpen},
        {furnitureOwnedCountAchieved, Kind::FurnitureOwnedCountAchieved},
        {propAnimDone, Kind::PropAnimDone},
        {decorationModeEntered, Kind::DecorationModeEntered},
        {luckyDrawJackpotRefreshed, Kind::LuckyDrawJackpotRefreshed},
        {palaceHasAnySubLevel, Kind::PalaceEnterMain},
        {palaceNodeUnlocked, Kind::PalaceNodeUnlocked},
        {palaceSubNodeUnlocked, Kind::PalaceSubNodeUnlocked},
        {palaceEnterMain, Kind::PalaceEnterMain},
        {palaceExtraKeyOpen, Kind::PalaceKeyExtraTrigger},
    };
    for (auto [isAsked, kind] : asked)
        if (isAsked && evt.trigger != kind) return false;
    return FitsParam(evt);
}

// What the trigger is about.
bool VIntroBase::FitsParam(const Trigger& evt) const {
    auto namesIt = [&](const std::string& name) { return StringEqual(name, evt.info); };
    bool isOfPanel = mainDecorationSelectOpened || mainDecorationBuyOpened || mainDecorationBuyWillOpen;
    if ((stepFinish || gamePageEntered) && !namesIt(param)) return false;
    if (groupFinished && std::ranges::none_of(Split(param, ','), namesIt)) return false;
    if (isOfPanel && !param.empty() && param != evt.info) return false;
    // The panel that chooses a look sends MainDecorationBuyOpened too, when the group is bought.
    if (auto group = mainDecorationBuyOpened ? recordOfGroup(ParseInt(evt.info)) : nullptr; group && group->decorated())
        return false;
    if (propAnimDone && param != evt.info) return false;
    if (furnitureOwnedCountAchieved && furnitureInCurrentRoom() < ParseInt(param)) return false;
    return !festivalGuide || isInToldFestivalRoom();
}

bool VIntroBase::FitsPalaceTrigger(const Trigger& evt) const {
    auto reaches = [&](const std::string& number) {
        return param.empty() || CheckIntParamEqual(number, param, ParamEqualType::GEqual);
    };
    auto isAhead = [](const Palace::PalaceLevelNode& node) { return node.IsVisibleSubNode() && !node.IsOpenSubNode(); };
    if (palaceHasAnySubLevel && !VPalaceHelper::AnyAvailableSubLevel(ParseInt(evt.info), isAhead)) return false;
    if (palaceNodeUnlocked && !reaches(evt.info)) return false;
    if (palaceEnterMain && !reaches(evt.info2)) return false;
    return palaceChapterId <= 0 || (!evt.info.empty() && ParseInt(evt.info) == palaceChapterId);
}

// ---- the player ----
bool VIntroBase::FitsTopDialog() const {
    if (topDialogName.empty()) return true;
    auto top = VUIManager::GetTop();
    if (!top) return false;
    return top->dialogName == topDialogName ||
           Refuse("block 2 topDialogName != tn.dialogName " + topDialogName + " " + top->dialogName);
}

bool VIntroBase::FitsProgress() const {
    auto player = VUserData::Current();
    auto isPassed = [&](const std::string& name) {
        return player->IsFTEPassed(VIntroManager::TemplateNameToType(name));
    };
    if (!abTestGroups.empty() && !abTestGroups.Contains(VGameRuntime::CurrentABTestGroup())) return false;
    if (!conditionStepFinish.empty() && !VGameRuntime::GetLogic<VIntroLogic>()->IsStepFinished(conditionStepFinish))
        return false;
    if (!ftePassedOr.empty() && std::ranges::none_of(ftePassedOr, isPassed)) return false;
    if (std::ranges::any_of(fteNotPassed, isPassed)) return false;
    if (!passedStory.empty()) {
        if (!player->IsStoryPassed(passedStory)) return false;
        if (passedStoryOption > 0 && player->GetPassedStoryOptionId(passedStory) != passedStoryOption) return false;
    }
    if (!notPassedStory.empty() && player->IsStoryPassed(notPassedStory)) return false;
    if (progressLevel != 0 && player->GetLevel() != progressLevel) return false;
    if (player->GetLevel() < reachedLevel) return false;
    return execWhenButtonVisible.empty() || VMainDialogButtonHelper::IsButtonDisplayed(execWhenButtonVisible);
}

// Several templates may teach the same thing; their rows then share a type.
bool VIntroBase::IsTypePassed() const {
    Log::Info("intro: template " + _templateName);
    auto intro = VTableManager::GetLevelIntroByID(_templateName);
    if (!intro || GameUtils::IsConfigStringNull(intro->Type)) return false;
    if (!VUserData::Current()->IsLevelIntroTypePassed(intro->Type)) return false;
    Log::Info("intro: type passed " + intro->Type);
    return true;
}

// ---- the home ----
bool VIntroBase::FitsHome() const {
    auto houses = VUserData::Current()->ownedHouses.get();
    if (furnitureOwnedCountValue != 0 && houses->FurnitureOwnedCount() < furnitureOwnedCountValue) return false;
    if (inRoom != 0 && shownRoomId() != inRoom) return Refuse(Format("block not in room {0}", inRoom));
    if (notInRoom != 0 && shownRoomId() == notInRoom) return Refuse(Format("block in room {0}", notInRoom));
    if (auto room = VTableManager::GetRoomByID(roomUnlocked); room && !houses->getUnlockedRoom(room))
        return Refuse(Format("block not unlock room {0}", roomUnlocked));

    auto bare = recordOfGroup(furnGroupNotDecorated);
    if (bare && !(bare->visible() && bare->iconVisible() && bare->selectShowIdInvalid())) return false;
    auto furnished = recordOfGroup(furnGroupUnlockedAndDecorated);
    return !furnished || (furnished->visible() && !furnished->selectShowIdInvalid());
}

// ---- the level ----
bool VIntroBase::FitsItsSlot() const {
    if (!VIntroManager::IsLevelFte(Group)) return true;
    auto level = RunningLevel::Now();
    if (!level) return false;
    if (isPalaceLevelIntro) return level->palaceNode && !level->palaceNode->IsSub();
    return level->mode == (isExtraLevelIntro ? VGameMode::EXTRALEVEL : VGameMode::NORMAL);
}

bool VIntroBase::FitsLevel() const {
    constexpr float normalSpeed = 1.01f;
    auto level = RunningLevel::Now();
    auto isPlaying = [&](VGameMode mode) { return level && level->mode == mode; };
    const VMatch3::VM3UserData& record = *VUserData::Current()->m3UserData;
    if (inChallengeM3 != isPlaying(VGameMode::CHALLENGE)) return false;
    if (!boosterOwned.empty() && VGameRuntime::Feature()->IsFreeBoosterOpen == 0 &&
        record.GetBoosterCount(boosterOwned) == 0)
        return false;
    if (checkClickedM3Speed && (record.clickedM3Speed || VGameSettings::Instance()->eraseTimeScale() > normalSpeed))
        return false;
    if (breakInCoinLevel && (!level || level->isCoinLevel)) return false;
    if (inNormalMasterEliteM3 &&
        !(isPlaying(VGameMode::NORMAL) || isPlaying(VGameMode::MASTER) || isPlaying(VGameMode::ELITE)))
        return false;
    if (!exclusiveWithLevelIntro) return true;
    return level && !(isPlaying(VGameMode::NORMAL) && VGameTableTools::GetLevelIntro(level->id, true));
}

// ---- timed events ----
bool VIntroBase::FitsTimedEvents() const {
    auto player = VUserData::Current();
    if (challengeState == ChallengState::OPEN && player->challengeData->state != VPeriodState::OPEN) return false;
    if (challengeState == ChallengState::CLOSE && player->challengeData->state != VPeriodState::CLOSE) return false;
    if (petRoomResAllDownloaded && !(VPetHelper::ResourcesAllDownloaded() && player->PetData->IsPetRoomUnlockShow))
        return false;
    if (juiceStationClaimable && !VJuiceActiveHelper::ShouldTriggerJuiceFTE()) return false;

    const VBattlePassData& pass = *player->battlePassData;
    if (battlePassEnabled && !VBattlePassHelper::IsActivityOpen()) return false;
    if (battlePassBuyHelpNotOpened && !Preferences.GetString("BattlePassBuyHelpDialogOpened").empty()) return false;
    if (battlePassStartOpened && !pass.alreadyShowStartDialog) return false;
    if (battlePassLevelIsLessEqualThan && VBattlePassHelper::GetLevelByScore(pass.score) > battlePassLevelPara)
        return false;

    if (openEventId > 0 && !VEventHelper::IsEventRunning(openEventId)) return false;
    return openEventTag.empty() || VEventHelper::IsEventRunning(openEventTag);
}

bool VIntroBase::FitsPalace() const {
    auto player = VUserData::Current();
    if (palaceOpen && !VPalaceHelper::IsPalaceRunning()) return false;
    if (palaceTotalMainPassLvNum != 0) {
        int passed = VPalaceHelper::CalcPassedLevelCountAllChapter(std::numeric_limits<int>::max(), false);
        if (!CheckIntParamEqual(passed, palaceTotalMainPassLvNum, palaceTotalEqualType))
            return Refuse(Format("block palace total lvNum {0} enough", NameOf(palaceTotalEqualType)));
    }
    if (palaceFurnitureGroupLocked && VPalaceRoomHelper::AnyPalaceFurnitureGroupUnlocked()) return false;
    if (palacePassAnyLevel && !VPalaceHelper::AnyPassedMainLevel(-1)) return false;
    if (palaceFirstWinOpen && !VFirstWinHelper::IsEventRunning()) return false;
    if (palaceCollectionNeverGet && !player->PalaceData->CollectionData.CollectionIds().Empty()) return false;

    const VLuckyDrawData& draw = *player->LuckyDrawData;
    if (palaceLuckyDrawOpen && !VLuckyDrawHelper::IsEventRunning()) return false;
    if (palaceLuckyDrawNeverSpin && draw.HistorySpinTimesNow() != 0) return false;
    if (palaceLuckyDrawShowStartDialog && !draw.AlreadyShowStartDialog) return false;
    return luckyDrawJackpotGetId <= 0 || draw.HasObtainedSpecialRewardInAll(luckyDrawJackpotGetId);
}
