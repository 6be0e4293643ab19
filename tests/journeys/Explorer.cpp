#include "tests/journeys/Explorer.h"

#include "engine/scene/Application.h"
#include "game/home/records/VFurnitureGroupData.h"
#include "game/room/VFurnitureGroupView.h"
#include "tests/Finger.h"
#include "tests/Pass.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/journeys/Answers.h"
#include "tests/journeys/Monkey.h"
#include "tests/journeys/Newcomer.h"

// ---- where he goes ----

static std::string whatCanBeDone() {
    std::string all = VUIManager::DumpUIStack();
    for (const Touchable& one : EverythingTouchable()) all += one.object->name;
    return all;
}

// Stories and lessons are read. What opens or is granted by itself gets its time: until then touches may be in vain.
void Explorer::Settle() const {
    Newcomer manners;
    manners.skipsStories = true;
    manners.whenAtHome = manners.movesAPiece = [] {};
    std::string before;
    for (int step = 0; step < 60; ++step) {
        if (Newcomer::IsLed()) manners.DoWhatTheScreenAsks();
        Pass(2);
        const bool isBoardBusy = LiveLevel::Top() == "Game_Dialog" && !LiveLevel::IsPlayable();
        const std::string now = whatCanBeDone();
        const bool isCalm = now == std::exchange(before, now);
        if (isCalm && !Newcomer::IsLed() && !isBoardBusy && IsAnyButtonTouchable()) return;
    }
}

List<Explorer::Act> Explorer::WhatElseHeDoes() const {
    if (LiveLevel::IsPlayable())
        return {{"wins", &LiveLevel::BeginLastMove}, {"runs out of moves", [] {
                                                          LiveLevel::Play().CostMoveOrTime(999);
                                                          LiveLevel::BeginMove();
                                                      }}};
    List<Act> all;
    if (LiveLevel::Top() != "Main_Dialog") return all;
    if (goesFromHome) all.push_back({"goes where he wants to be", goesFromHome});
    for (auto& view : VUIManager::GetTop()->object->GetBelow<VFurnitureGroupView>()) {
        const bool isBought = view->GetData()->unlocked();
        if (!isBought && !view->GetData()->iconShowing()) continue;
        const std::string name = isBought ? "changes furniture" : "chooses furniture";
        if (!all.empty() && all.back().name == name) continue;
        all.push_back({name, [view] { Send(GameEvents::HomeSelectFurnitureGroup::Create(view, "main")); }});
    }
    return all;
}

// All that is new here is noted before the first press: else it would be tried behind that press, and not from here.
void Explorer::Explore(int presses) {
    Settle();
    List<Act> all;
    auto note = [&](const Act& act) {
        if (_findings.Add(pressed + act.name)) all.push_back(act);
    };
    for (const Act& one : WhatElseHeDoes()) note({LiveLevel::Top() + " " + one.name, one.play});
    std::map<std::string, int> alike;
    for (const Touchable& one : EverythingTouchable()) {
        constexpr int enoughOfAList = 3;
        const std::string name = NameOfPress(one);
        const int number = ++alike[name];
        if (number <= enoughOfAList || one.object->Get<Toggle>())
            note({Format("{0} {1}", name, number), [at = one.at] { Finger::Tap(at); }, IsSilentOnPurpose(one)});
    }
    if (all.empty() || std::time(nullptr) > endsAt) return;
    std::ranges::stable_partition(all, [this](const Act& one) { return !_known.Has(one.name); });
    const std::string whenNobodyDoes = InACopy(&WhatFollowsNothing);
    for (const Act& one : all)
        if (std::time(nullptr) <= endsAt) Try(one, presses, whenNobodyDoes);
}

void Explorer::KnowFrom(const List<std::string>& findingsOfOthers) {
    for (const std::string& one : findingsOfOthers)
        if (one.starts_with(pressed)) _known.Add(one.substr(std::strlen(pressed)));
}

void Explorer::Try(const Act& act, int presses, const std::string& whenNobodyDoes) {
    const std::string news = InACopy([&] {
        const int known = _findings.Count();
        const bool hadFailed = HasFailure();
        _way.push_back(act.name);
        const std::string way = Join(_way, " > ");
        if (WhatFollows(act.play) == whenNobodyDoes) {
            if (!act.maySayNothing) _findings.Add(silent + way);
        } else if (presses > 1 && !Application::IsQuitting()) {
            Explore(presses - 1);
        }
        for (const std::string& line : Log::lines)
            if (line.starts_with('E')) _findings.Add(fault + way + ": " + line);
        if (HasFailure() && !hadFailed) _findings.Add(fault + way + ": see what failed above");
        for (auto& [name, count] : Monkey::MadeTemplates()) _findings.Add(made + name);
        return NewsSince(known);
    });
    for (const std::string& one : Split(news, '\n'))
        if (!one.empty()) _findings.Add(one);
}

std::string Explorer::NewsSince(int count) const {
    List<std::string> news;
    for (const std::string& one : _findings)
        if (count-- <= 0) news.push_back(Replace(one, "\n", " "));
    return Join(news, "\n");
}

List<std::string> Explorer::Found(const std::string& kind) const {
    List<std::string> found;
    for (const std::string& one : _findings)
        if (one.starts_with(kind)) found.push_back(one.substr(kind.size()));
    return found;
}
