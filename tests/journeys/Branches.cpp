#include "tests/journeys/Branches.h"

#include <filesystem>

#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/data/Json.h"
#include "engine/host/Input.h"
#include "engine/io/Files.h"
#include "game/ui/VUIManager.h"
#include "tests/Pass.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/journeys/Newcomer.h"
#include "tests/journeys/Visitor.h"

Branches::~Branches() {
    std::error_code error;
    std::filesystem::remove_all(KeptIn(), error);
}

void Branches::BranchHere() { KeepCopy(KeptIn()); }

static void flatten(const Json& json, const std::string& path, std::map<std::string, std::string>& to) {
    if (!json.is_structured()) {
        to[path] = json.is_string() ? json.get<std::string>() : json.dump();
        return;
    }
    for (auto& [key, value] : json.items()) flatten(value, path + "/" + key, to);
}

std::map<std::string, std::string> Branches::ValuesOf(const Json& save) {
    std::map<std::string, std::string> values;
    flatten(save, "", values);
    return values;
}

Branches::Outcome Branches::Branch(const Action& runs) {
    std::filesystem::remove_all(dataFolder);
    std::filesystem::create_directories(dataFolder);
    Files::SetDataFolder(dataFolder);
    GoOnFromCopy(KeptIn());
    runs();
    Outcome outcome{ValuesOf(ParseJson(Files::Read(dataFolder + "/save").value_or("{}")))};
    for (const std::string& line : Split(Files::Read(dataFolder + "/seen").value_or(""), '\n'))
        outcome.seen.push_back(line);
    return outcome;
}

void Branches::Begin() {
    _seen.clear();
    Random::Seed(1);
}

void Branches::End() const {
    Files::Write(dataFolder + "/save", Player().ToJsonString());
    Files::Write(dataFolder + "/seen", Join(_seen, "\n"));
}

// "23:59:59": it depends on the second in which he looks.
static bool isCountdown(const std::string& text) { return text.find(':') != text.npos; }

void Branches::NoteScreen() {
    const auto top = VUIManager::GetTop();
    std::string texts;
    for (auto& text : top->object->GetBelow<Text>())
        if (!text->text.empty() && !isCountdown(text->text)) texts += Format(" | {0}", Replace(text->text, "\n", " "));
    _seen.push_back(top->dialogName + texts);
}

void Branches::Read(double seconds) {
    Newcomer manners;
    manners.skipsStories = manners.wantsHome = true;
    manners.whenAtHome = [] {};
    constexpr double patience = 10;  // some dialogs only go by a button of their own
    std::string last = "Main_Dialog";
    double since = Clock::realTime;
    for (const double end = Clock::realTime + seconds; Clock::realTime < end || LiveLevel::Top() != "Main_Dialog";) {
        if (Clock::realTime > end + 60) {
            ADD_FAILURE() << "there is no way home: " << VUIManager::DumpUIStack();
            return;
        }
        Pass(0.5);
        if (const std::string top = LiveLevel::Top(); top != last) {
            Pass(1.2);  // some go by themselves after a second
            if (top != "Main_Dialog" && top == LiveLevel::Top()) NoteScreen();
            last = top;
            since = Clock::realTime;
        }
        const bool isStuck = last != "Main_Dialog" && Clock::realTime > since + patience;
        if (isStuck || LiveLevel::Top() == "Main_Palace_Dialog")
            Input::PressBack();
        else
            manners.DoWhatTheScreenAsks();
    }
}

void Branches::LookAround() {
    Read(30);
    for (const std::string& offer : Visitor::Offers()) {
        const auto entry = VUIManager::GetTop()->object->FindBelow(offer.c_str());
        if (!entry || entry->GetBelow<Button>().empty()) continue;
        _seen.push_back("> " + offer);
        entry->GetBelow<Button>()[0]->Press();
        Pass(2);
        if (LiveLevel::Top() != "Main_Dialog") NoteScreen();
        Read(2);
    }
}

// Whether a page was opened before, and what the cloud has had: no player misses that.
static bool isBookkeeping(const std::string& path) {
    static const std::string notes = "/_valueKeyData/_valueKeys/";
    return path == "/_totalRechargeData/_isNew" || path == notes + "LastPlay" ||
           path.starts_with(notes + "KnownPlays.") || path.starts_with(notes + "SentPlay.");
}

// The loading screen is that of the festival which the last run knew, so it may be another one.
static bool isLoadingScreen(const std::string& what) { return Split(what, ' ')[0].ends_with("_Login_Dialog"); }

static bool isLess(const std::string& is, const std::string& shouldBe) {
    constexpr double firstMoment = 1e9, day = 86400;  // in seconds since 1970
    double number = 0, expected = 0;
    if (!TryParse(is, number) || !TryParse(shouldBe, expected)) return is != shouldBe;
    return expected < firstMoment ? number < expected : number > expected + day;
}

std::string Branches::Lacks(const Outcome& is, const Outcome& shouldBe) {
    std::string told;
    for (auto& [path, value] : shouldBe.save) {
        if (isBookkeeping(path)) continue;
        auto found = is.save.find(path);
        if (found == is.save.end())
            told += Format("{0} is missing: {1}\n", path, value);
        else if (isLess(found->second, value))
            told += Format("{0} is {1}, not {2}\n", path, found->second, value);
    }
    for (auto& what : shouldBe.seen)
        if (!is.seen.Contains(what) && !isLoadingScreen(what)) told += "not seen: " + what + "\n";
    return told;
}

List<std::string> Branches::Differences(const Outcome& is, const Outcome& shouldBe, const List<std::string>& butFor) {
    List<std::string> all;
    auto isKnown = [&](const std::string& what) {
        return std::ranges::any_of(butFor, [&](auto& part) { return what.find(part) != what.npos; });
    };
    auto note = [&](const std::string& what) {
        if (!isKnown(what)) all.push_back(what);
    };
    for (auto& [path, value] : shouldBe.save) {
        auto found = is.save.find(path);
        if (found == is.save.end())
            note(Format("{0} is missing: {1}", path, value));
        else if (found->second != value)
            note(Format("{0} is {1}, not {2}", path, found->second, value));
    }
    for (auto& [path, value] : is.save)
        if (!shouldBe.save.contains(path)) note(Format("{0} is there: {1}", path, value));
    for (auto& one : shouldBe.seen)
        if (!is.seen.Contains(one)) note("not seen: " + one);
    for (auto& one : is.seen)
        if (!shouldBe.seen.Contains(one)) note("seen: " + one);
    return all;
}
