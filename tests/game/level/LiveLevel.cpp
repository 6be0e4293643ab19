#include "tests/game/level/LiveLevel.h"

#include "game/board/VEraseMapBoard.h"
#include "game/board/anim/VAnimationPlayer.h"
#include "game/level/VEraseLogic.h"
#include "game/level/modes/VEraseChallengeGameLogic.h"
#include "game/level/modes/VEraseEliteLevelLogic.h"
#include "game/level/modes/VEraseExtraLevelLogic.h"
#include "game/level/modes/VEraseGameLogic.h"
#include "game/level/modes/VEraseMasterLogic.h"
#include "game/level/modes/VErasePalaceLogic.h"
#include "game/level/modes/VLevelSalesLogic.h"
#include "game/runtime/VGameSettings.h"
#include "game/tables/VGameTableTools.h"
#include "tests/Finger.h"

using namespace VMatch3;

LiveLevel::LiveLevel() {
    user->InitUserData();
    VGameSettings::Instance()->Init();
    for (const char* layer : {"Dialogs/Common_Prompt_Layer", "Dialogs/Image_Prompt_Layer"})
        VUIManager::LoadTemplateToFront(layer);
    Add<VEraseLogic>();
    Add<VEraseGameLogic>();
    Add<VLevelSalesLogic>();
    Add<VEraseMasterLogic>();
    Add<VErasePalaceLogic>();
    Add<VEraseExtraLevelLogic>();
    Add<VEraseEliteLevelLogic>();
    Add<VEraseChallengeGameLogic>();

    auto bus = VEventManager::Instance();
    bus->Listen<GameEvents::EraseGameFinish>([this](auto& e) { results.push_back(e.success); });
    bus->Listen<GameEvents::EraseChallengeFinish>([this](auto& e) { results.push_back(e.success); });
    bus->Listen<GameEvents::GameToHome>([this](auto&) { ++homecomings; });
    bus->Listen<GameEvents::ScreenFadeState>([this](auto& e) { isFading = e.hasScreenFade; });
}

LiveLevel::~LiveLevel() { Send<GameEvents::EraseEndGame>(); }

bool LiveLevel::RunUntil(const Function<bool()>& done, double seconds) {
    for (const double end = Clock::realTime + seconds; !done(); World::Frame(1 / 30.0))
        if (Clock::realTime > end) return false;
    return true;
}

std::string LiveLevel::Top() { return VUIManager::GetTop() ? VUIManager::GetTop()->dialogName : ""; }

bool LiveLevel::WaitFor(const std::string& dialog) {
    if (!RunUntil([&] { return Top() == dialog; })) return false;
    World::Run(VUIManager::GetTop()->PushTime() + 0.1);
    return true;
}

Vector2 LiveLevel::ButtonOf(const std::string& handler) {
    std::optional<Vector2> place;
    for (auto& button : VUIManager::GetTop()->object->GetBelow<Button>())
        if (button->handler == handler) place = button->object->WorldPosition();
    EXPECT_TRUE(place) << handler << " in " << Top();
    return place.value_or(Vector2{});
}

void LiveLevel::Tap(const std::string& handler) { Finger::Tap(ButtonOf(handler)); }

// ---- the way in ----
void LiveLevel::ReachLevel(int level) {
    user->SetFinishedLevel(level - 1);
    user->SetLevel(level);
}

void LiveLevel::KnowItsLesson() {
    VUserData& player = *VUserData::Current();
    if (auto lesson = VGameTableTools::GetLevelIntro(player.GetLevel(), true))
        player.SetLevelIntroTypePassed(lesson->Type);
}

VEraseRuntimeData::Pages LiveLevel::PagesOf(int level) {
    std::string file;
    return VGameTableTools::LoadLevelMapDatas(level, file);
}

// A coin level first offers to multiply its coins.
void LiveLevel::AwaitBoard() {
    ASSERT_TRUE(RunUntil([this] {
        if (Top() == "Game_Target_Display_Dialog") VUIManager::GetTop()->object->Call("OnClickX1");
        return IsPlayable() && !isFading;
    })) << VUIManager::DumpUIStack();
}

void LiveLevel::Enter(int level) {
    ReachLevel(level);
    Send(GameEvents::ErasePrepare::Create(level));
    if (Top() == "Game_Start_Dialog") {
        World::Run(1);
        EXPECT_TRUE(VUIManager::GetTop()->object->Call("Play"));
    }
    AwaitBoard();
}

void LiveLevel::Enter(int level, const VEraseRuntimeData::Pages& pages, const List<ReplaceBooster>& boosters) {
    ReachLevel(level);
    Send<GameEvents::EraseCheckBoosterUnlock>();
    Send(GameEvents::ErasePlayLevel::Create("test", level, pages, boosters, true, VGameMode::NORMAL, {}));
    AwaitBoard();
}

// ---- on the board ----
Vector2 LiveLevel::PlaceOf(Cell cell) { return Controller()->eraseMapBoard()->Coordinate2WordPos(cell); }

void LiveLevel::Drag(Cell from, Cell to) { Finger(PlaceOf(from)).Slide(PlaceOf(to) - PlaceOf(from), 3).Lift(); }

void LiveLevel::BeginMove() {
    const auto move = Controller()->eraseMap()->GetHintMove(&Play());
    ASSERT_TRUE(move);
    if (move->cos.Count() > 1) return Drag(move->from, move->to);
    Finger::Tap(PlaceOf(move->cos[0]));
    if (!Play().extraMapData || !Play().extraMapData->EnableSingleClickUseBooster) Finger::Tap(PlaceOf(move->cos[0]));
}

// Reached while the board waits, a goal would leave it waiting for ever.
void LiveLevel::BeginLastMove() {
    BeginMove();
    if (Controller() && !Controller()->isWaitingForInput()) Play().goal.DebugFinshGoal();
}

bool LiveLevel::IsPlayable() {
    if (!Controller() || Top() != VEraseGameDialog::NAME) return false;
    if (Controller()->state() == VEraseMapController::State::PAUSED) return false;
    if (auto zoom = Controller()->eraseMapBoard()->object->Get<Animation>(); zoom && zoom->IsPlaying()) return false;
    return Controller()->isWaitingForInput() && Controller()->CanUserBooster() && !Hud()->Goals()->HaveFlyTarget();
}

bool LiveLevel::Settle() {
    auto isOver = [] {
        if (Top() == VEraseGameDialog::NAME) return false;
        if (Play().goal.IsTargetFinished()) return !Play().HasNextPage();
        return Play().hasEnded() || Controller()->eraseFlow()->isBonusModeWaiting();
    };
    EXPECT_TRUE(RunUntil([&] { return IsPlayable() || isOver(); }))
        << "the level hangs, " << NameOf(Controller()->state()) << " under " << Top();
    return IsPlayable();
}

// ---- the way out ----
void LiveLevel::ReachGoal() {
    BeginMove();
    Play().goal.DebugFinshGoal();
}

void LiveLevel::RunOutOfMoves() {
    for (VLevelTargetData& target : Play().goal.targets) target.areaNeed = target.totalNeed = 999;
    Play().CostMoveOrTime(999);
    ASSERT_FALSE(MakeMove());
}

void LiveLevel::Win() {
    const int before = results.Count();
    ReachGoal();
    while (Settle()) ReachGoal();
    ASSERT_TRUE(RunUntil([&] { return results.Count() > before; }, 120)) << VUIManager::DumpUIStack();
    EXPECT_TRUE(results.back());
}

static void CloseTopDialog() {
    auto dialog = VUIManager::GetTop();
    if (dialog && dialog->dialogName != VEraseGameDialog::NAME && !dialog->object->Call("OnContinue"))
        dialog->OnClose();
}

// Dialogs that celebrate stay: the end of the level waits for them.
void LiveLevel::DeclineWhatIsOffered() {
    if (!Top().ends_with("Success_Dialog")) CloseTopDialog();
}

void LiveLevel::RemoveTop() {
    VUIManager::GetTop()->ClosedEvent.Clear();
    VUIManager::PopDialog(VUIManager::GetTop());
}

void LiveLevel::AwaitResult() {
    const int before = results.Count();
    auto isIn = [&] { return results.Count() > before; };
    for (int tries = 0; tries < 80 && !RunUntil(isIn, 1.5); ++tries) DeclineWhatIsOffered();
    ASSERT_TRUE(isIn()) << VUIManager::DumpUIStack();
}

void LiveLevel::Lose() {
    RunOutOfMoves();
    ASSERT_NO_FATAL_FAILURE(AwaitResult());
    EXPECT_FALSE(results.back());
}

void LiveLevel::Leave() {
    for (int tries = 0; tries < 20 && !RunUntil([this] { return isFading || !Controller(); }, 1); ++tries)
        CloseTopDialog();
    ASSERT_TRUE(RunUntil([this] { return !Controller() && !isFading; }, 10)) << VUIManager::DumpUIStack();
}
