#include "game/level/dialogs/VM3GameContinueDialog.h"

#include "game/activities/weekly/VChallengeHelper.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/events/Ask.h"
#include "game/level/PlayRules.h"
#include "game/level/dialogs/VM3ContinueShowPackageRegion.h"
#include "game/level/dialogs/VM3GameCheckDialog.h"
#include "game/match3/model/BoardEnums.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shop/IapTableEntryExtension.h"
#include "game/shop/VPackageExtendShowHelp.h"
#include "game/ui/ProtectScreen.h"

TYPE_NAME(VM3GameContinueDialog, "Game_Continue_Dialog");
TYPE_NAME(VM3GameContinueDialog, "Game_Continue_Rv_Dialog");
TYPE_NAME(VM3GameContinueDialog, "Game_Weekly_Continue_Dialog");
using namespace LevelDialogs;
using namespace VMatch3;

static int OwnedMoreSteps() { return VUserData::Current()->m3UserData->GetBoosterCount(VBoosterTargetMoreStep::ID); }
static int NextWeeklyRecovery() { return VUserData::Current()->challengeData->resetStepTimes + 1; }

bool VM3GameContinueDialog::OnlyDisplayBoosterMoreStep(const VEraseRuntimeData& runtime) {
    return runtime.gameMode != VGameMode::CHALLENGE && runtime.ContinueTimes == 0 && OwnedMoreSteps() > 0;
}

// Only the first continue takes a booster of his own. Later ones cost gems, unless he has just bought one.
bool VM3GameContinueDialog::GoesOnWithBooster() const {
    return boosterButtonRoot && (OnlyDisplayBoosterMoreStep(*runtimeData) || (_hasBoughtMoves && OwnedMoreSteps() > 0));
}

// ---- what it shows ----
void VM3GameContinueDialog::InitWithSecondaryConfirm(Shared<VEraseRuntimeData> runtime, Callback<bool> answer) {
    InitReprompt(runtime);
    Init(std::move(runtime), std::move(answer));
    ReportPop("first_pop");
}

void VM3GameContinueDialog::Init(Shared<VEraseRuntimeData> runtime, Callback<bool> answer) {
    VM3ContinueBaseDialog::Init(std::move(runtime), std::move(answer));
    InitLevelDifficulty();
    if (runtimeData->gameMode == VGameMode::CHALLENGE) {
        InitWeekly();
    } else {
        Write(costGem, entry->CostGem);
        if (IsMainLine(runtimeData->gameMode)) ShowEnergyAtStake();
    }
    ShowOffer();
    AppearFilled();
}

void VM3GameContinueDialog::ShowOffer() {
    const bool isTimed = runtimeData->mode() == VMapMode::TIME;
    _useBoosterMoreStep = GoesOnWithBooster();
    for (auto& title : {normalLevelTitle, hardLevelTitle, superHardLevelTitle})
        Translate(title, isTimed ? "TID_CODE_NO_MORE_TIME" : "TID_CODE_NO_MORE_STEP");
    time->SetActive(isTimed);
    move->SetActive(!isTimed);
    VBoosterTargetMoreStep::SetMoreSprite(moveImg);
    InitContinueButton();
    TellWhatButtonsGive();
    InitTargets();
    for (auto& text : {targetUncollectedDesc, limitedEnergyDesc, unLimitedEnergyDesc, desc, desc1})
        if (text) text->color = _hardColor;
}

void VM3GameContinueDialog::AppearFilled() {
    if (_skipAppear()) {
        _stage = Stage::Filled;
        InitShowPackageRegion();
    }
    Appear();
}

void VM3GameContinueDialog::InitLevelDifficulty() {
    if (!IsMainLine(runtimeData->gameMode)) return;
    const bool isMaster = runtimeData->gameMode == VGameMode::MASTER;
    const int grade = isMaster ? NORMAL_GRADE : GradeOf(*runtimeData).value_or(NORMAL_GRADE);
    ShowFrame(grade, normalLevelGo, hardLevelGo, superHardLevelGo);
    _hardColor = ColorOf(grade);
}

void VM3GameContinueDialog::ShowEnergyAtStake() {
    const bool isFree = IsOnUnlimitedEnergy();
    Write(power, -VGameRuntime::GameConfig()->EnterLife);
    ShowIf(energyAtStake, !isFree);
    ShowIf(unLimitedEnergyDesc, isFree);
}

void VM3GameContinueDialog::InitWeekly() {
    auto config = VGameRuntime::GameConfig();
    weeklyMoveEntry = VChallengeHelper::NextWait();
    const int seconds = weeklyMoveEntry->WaitingTime, hours = seconds / 3600;
    const bool withVideo =
        Ask<GameEvents::VGA_CheckRvAvailability>(VRvType::resetWeeklyCh) && config->ExchangeRvSec >= seconds;

    Translate(power, "TID_CODE_HOURS", hours);
    if (VChallengeHelper::MovesComeBack()) {
        Translate(desc, "TID_CODE_MOVE_OUT_DESC_1", hours, config->WeeklyChMovesRcvNum);
        Translate(desc1, withVideo ? "TID_CODE_MOVE_OUT_DESC_2" : "TID_CODE_MOVE_OUT_DESC_3");
    } else {
        Translate(desc, "TID_WEEKLY_MOVES_LAST");
        Translate(desc1, "TID_WEEKLY_MOVES_LAST_GET", config->WeeklyChMovesRcvNum);
    }
    ShowIf(buttonVideo, withVideo);
    ShowIf(diamondVideo, withVideo);
    ShowIf(bigDiamondVideo, !withVideo);
    Write(txtRecoverSteps, config->WeeklyChMovesRcvNum);
    _gemsToContinue = VChallengeHelper::GemsForWait(seconds);
    Write(costGem, _gemsToContinue);
}

void VM3GameContinueDialog::InitContinueButton() {
    ShowIf(boosterResLabel, _useBoosterMoreStep);
    ShowIf(boosterButtonRoot, _useBoosterMoreStep);
    ShowIf(commonButtonRoot, !_useBoosterMoreStep);
    ShowIf(rvDialogButtonRoot, !_useBoosterMoreStep);
    if (_useBoosterMoreStep) {
        moreStepFlySrc->Init(runtimeData->mode());
        moreStepFlySrc->Sync();
        moreStepFlyDest->Init(runtimeData->mode());
        boosterShowContentRoot->SetParent(moreStepFlySrc->object);
        boosterShowContentRoot->position = {};
        return;
    }
    bool hasExtras = false;
    for (size_t i = 0; i < std::min(boosters.size(), entry->ExtraBooster.size()); ++i) {
        const std::string& booster = entry->ExtraBooster[i];
        boosters[i]->SetActive(!booster.empty());
        if (booster.empty()) continue;
        boosters[i]->FindBelow<Image>("Icon")->sprite = BoosterIcon(booster);
        hasExtras = true;
    }
    ShowIf(boosterPlus, hasExtras);
}

// A video gives less than gems do.
void VM3GameContinueDialog::TellWhatButtonsGive() {
    if (runtimeData->gameMode == VGameMode::CHALLENGE || runtimeData->mode() != VMapMode::MOVE) return;
    Translate(videoGives, "TID_CODE_LEVEL_WATCH_MOVES",
              Ask<GameEvents::VGA_GetRvInfo, VRvInfo>(VRvType::addSteps).rewardCount);
    Translate(purchaseGives, "TID_CODE_LEVEL_BUY_MOVES", VGameRuntime::GameConfig()->M3BuyStepNum);
}

static bool isNearlyReached(const VEraseGoal& goal) {
    return std::ranges::all_of(goal.targets, [](const VLevelTargetData& target) {
        return 4 * (target.displayTotalNeed() - target.displayCurrent()) <= target.displayTotalNeed();
    });
}

void VM3GameContinueDialog::InitTargets() {
    const VEraseGoal& goal = runtimeData->goal;
    Translate(targetUncollectedDesc, isNearlyReached(goal) ? "TID_UI_LEVEL_STILL_MISSING" : "TID_UI_LEVEL_STILL_ASKED");
    auto slots = ShowTargets(targets, goal.targets, goal.swapSepcialTarget);
    for (int i = 0; i < slots.Count(); ++i) {
        const VLevelTargetData& target = goal.targets[i];
        if (target.isFinished())
            slots[i].ShowReached();
        else if (target.target == VLvTarget::COIN)
            Write(slots[i].num, target.current * VGameRuntime::GameConfig()->M3CoinLevelCoinValue);  // earned, also 0
        else
            slots[i].ShowMissing(target.displayTotalNeed() - target.displayCurrent());
    }
}

// ---- coming and going ----
float VM3GameContinueDialog::Appear(Callback<> appeared) {
    if (_skipAppear()) {
        appeared();
        return 0.01f;
    }
    const float seconds = VGameDialogBase::Appear(std::move(appeared));
    if (std::exchange(_stage, Stage::Appeared) == Stage::Appeared) return 0;
    return _useBoosterMoreStep ? PushTime() + FlyBoosterSoon() : seconds;
}

// What he has bought in the dialog above this one may have brought the booster.
void VM3GameContinueDialog::OnBecomeTop(bool fromPush) {
    VM3ContinueBaseDialog::OnBecomeTop(fromPush);
    if (fromPush || !runtimeData || _useBoosterMoreStep || !GoesOnWithBooster()) return;
    _stage = Stage::Filled;
    Init(runtimeData, callback);
}

float VM3GameContinueDialog::FlyBoosterSoon() {
    constexpr float delay = 0.45f;
    RoutineExtensions::DoDelay(own([this, flight = KeepTouchesOff("flight")] { FlyBooster(flight); }), delay);
    return delay;
}

void VM3GameContinueDialog::FlyBooster(const Hold& flight) {
    Callback<> landed = own([this, flight] {
        flight.End();
        if (gone()) return;
        Delay(0.15, [this] {
            boosterShowContentRoot->MoveBelow(moreStepFlyDest->object);
            boosterShowContentRoot->position = {};
            moreStepFlySrc->Sync(std::max(OwnedMoreSteps() - 1, 0));
            LevelDialogs::Replay(boosterShowContentFx1);
        });
    });
    if (gone()) return landed();
    LevelDialogs::Replay(boosterShowContentFx1);
    Send(GameEvents::FlyEffectAnim::Create(boosterShowContentRoot, boosterShowContentRoot->WorldPosition(),
                                           moreStepFlyDest->object, landed, false, 0.2f, false,
                                           1 / boosterShowContentRoot->Parent()->scale.x));
}

void VM3GameContinueDialog::OnCheckBoard() {
    auto showBoard = [this] {
        if (!VUIManager::IsDialogShow(this)) return;  // the player has decided meanwhile
        if (auto check = VUIManager::PushDialogIfNotExist<VM3GameCheckDialog>("Game_Check_Dialog")) check->Init(this);
    };
    Disappear(own(showBoard), false);
}

// ---- the player decides ----
void VM3GameContinueDialog::OnPurchase() {
    if (_useBoosterMoreStep) return ContinueWithBooster();
    if (runtimeData->gameMode == VGameMode::CHALLENGE) return BuyWeeklyMoves();
    VM3ContinueBaseDialog::OnPurchase();
}

void VM3GameContinueDialog::ContinueWithBooster() {
    if (ButtonClickInterval()) return;
    VUIManager::PopDialog(this, own([this] {
        Send(GameEvents::UseBoosterItemDone::Create(true, VBoosterTargetMoreStep::ID, false, 1));
        GrantContinue();
        ContinueTimesBI("continue1");
        DoCallback(true);
    }));
}

void VM3GameContinueDialog::BuyWeeklyMoves() {
    if (ButtonClickInterval()) return;
    const std::string key = Format("recover{0}", NextWeeklyRecovery());
    Callback<bool> paid = own([this, key](bool success) {
        if (success) PopAndRestoreMoves();
        ContinueTimesBI(key);  // also when he lacks the gems
    });
    Send(GameEvents::UserCheckAndCostItem::Create(VItemType::GEM, _gemsToContinue, paid, key));
}

void VM3GameContinueDialog::OnRVWatched() {
    if (!weeklyMoveEntry) return;
    ContinueTimesBI(Format("recover{0}", NextWeeklyRecovery()));
    PopAndRestoreMoves();
}

// The week's moves are saved, so they are his in the frame that takes his gems, and not when the dialog has gone.
void VM3GameContinueDialog::PopAndRestoreMoves() {
    callback = nullptr;  // the moves alone let the level go on
    Send<GameEvents::AddMoveOrTime>();
    Send(GameEvents::PurchaseContinue::Create(weeklyMoveEntry, runtimeData->mode()));
    runtimeData->CostGemInGame(_gemsToContinue);        // a video counts as what it saves him
    Send(VUIEvents::SetGameEndCoverBg::Create(false));  // he may have given up while the reward was on its way
    VUIManager::PopDialog(this);
}

void VM3GameContinueDialog::OnClose() {
    if (ShowReprompt(_normalPromptRoot)) return ReportPop("second_pop");
    VM3ContinueBaseDialog::OnClose();
    Send(VUIEvents::SetGameEndCoverBg::Create(true));
    ReportPop("over");
}

void VM3GameContinueDialog::ReportPop(const char* step) const {
    const bool hasReprompt = _reprompt && !_reprompt->IsInvalid();
    Send(BiEvents::VGB_PlayPop::Create(runtimeData->UUID, hasReprompt ? "success" : "fail", step));
}

// ---- a package beside the price ----
void VM3GameContinueDialog::InitShowPackageRegion() {
    if (runtimeData->gameMode == VGameMode::CHALLENGE || !packageRegionParentTrans) return;
    auto show = [this](const Shared<PackageEntry>& package) {
        if (!package || gone()) return;
        const bool isPass = package->ShowType == PackageShowType::BattlePass;
        Node region = VPackageExtendShowHelp::ShowPackageRegionTemplate(
            *package, isPass ? packageRegionParentTransMiddleRight : packageRegionParentTrans);
        if (!region) return;
        _showPackageRegion = region->Get<IContinuePackage>();
        _showPackageRegion->Init(package, dialogName, runtimeData->UUID);
    };
    Send(PackageExtendShowEvents::CheckShowPackageRegion::Create(entry->CostGem, runtimeData, own(show)));
}

bool VM3GameContinueDialog::IsRegionIap(int iapId) const {
    auto package = _showPackageRegion ? _showPackageRegion->GetPackageEntry() : nullptr;
    return package && package->IsExist(iapId);
}

void VM3GameContinueDialog::On(GameEvents::IAP_BuyProduct& e) {
    if (IsRegionIap(e.product->Id))
        Send(BiEvents::VGB_LostPop::Create(dialogName, VPackageExtendShowHelp::STEP_BUY_IAP,
                                           std::to_string(e.product->Id), runtimeData->UUID, ""));
}

void VM3GameContinueDialog::On(GameEvents::IAP_PurchaseVerified& e) {
    auto product = IapTableEntryExtension::GetIapEntryByIdentifier(e.productId);
    if (product && IsRegionIap(product->Id))
        Send(BiEvents::VGB_LostPop::Create(dialogName, VPackageExtendShowHelp::STEP_IAP_SUCCESS,
                                           std::to_string(product->Id), e.tranId, ""));
}

void VM3GameContinueDialog::On(GameEvents::IAP_PurchaseSuccessFinal& e) {
    if (!IsRegionIap(e.id)) return;
    _hasBoughtMoves = _showPackageRegion->GetPackageEntry()->ShowType == PackageShowType::BattlePass;
    Destroy(_showPackageRegion->object);
}
