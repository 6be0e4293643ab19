#include "tests/Fixture.h"

#include <filesystem>

#include <unistd.h>

#include "engine/audio/Speaker.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/data/Record.h"
#include "engine/io/Files.h"
#include "engine/io/Resources.h"
#include "engine/io/WebRequest.h"
#include "engine/view/CalmFrame.h"
#include "engine/view/Screen.h"
#include "game/events/VEventManager.h"
#include "game/match3/model/VEraseRandom.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/tables/Table.h"
#include "standin/StandIns.h"
#include "standin/device/Device.h"
#include "standin/device/PhoneScreen.h"
#include "tests/Gallery.h"

static List<std::string> asked;
static standin::StandIns standIns;

bool Logged(std::string_view part) {
    // Noted before the search, so asking excuses an error even if the answer is no. An empty part
    // is found in every line and would excuse them all.
    asked.emplace_back(part);
    return Log::Has(part);
}

void ExpectNoErrorsLogged() {
    for (auto& line : Log::lines) {
        auto expected = [&](auto& part) { return line.find(part) != line.npos; };
        // A line that begins with E is an error; one asked part anywhere in it is enough to excuse
        // it.
        if (line[0] == 'E' && std::none_of(asked.begin(), asked.end(), expected)) ADD_FAILURE() << "logged: " << line;
    }
}

void Change(List<std::string>& row, const Table& table, const Cells& cells) {
    for (auto& [name, cell] : cells) {
        const int column = table.ColumnIndex(name);
        if (column < 0) {
            List<std::string> columns;
            for (auto& one : table.Columns().members()) columns.push_back(one.name);
            throw Error(Format("{0} has no column {1}, only {2}", table.GetInstanceFile(), name, Join(columns, ", ")));
        }
        // The row must already have a cell for each column, as EmptyRow gives it; the index is not
        // checked against its size. A name given twice keeps its last cell.
        row[static_cast<size_t>(column)] = cell;
    }
}

void Fill(Table& table, std::initializer_list<Cells> rows) {
    std::string text;
    for (const Cells& cells : rows) {
        List<std::string> row = table.EmptyRow();
        Change(row, table, cells);
        // With columns A, B, C and cells for A and C, "x" and "3", the line is x, two tabs, 3. A
        // tab or line break within a cell would shift the cells after it.
        text += Join(row, "\t") + "\n";
    }
    table.LoadTable(text);
}

Game::Game() {
    Log::keep = true;
    Log::echo = std::getenv("LOG") != nullptr;
    engine::checkRecords = true;
    engine::dividesWork = std::getenv("DIVIDED") != nullptr;
    VMatch3::VEraseRandom::generator.SetSeed(1);  // it starts from the device's clock
    // In memory where that is possible: saves wait for the disk.
    const std::filesystem::path place =
        access("/dev/shm", W_OK) == 0 ? "/dev/shm" : std::filesystem::temp_directory_path();
    // The process number keeps tests that run side by side out of each other's files.
    dataFolder = place / ("nookly-test-" + std::to_string(getpid()));
    std::filesystem::remove_all(dataFolder);  // of a test that was killed, and had the same number
    Files::SetDataFolder(dataFolder);
    Resources::SetFolder("content");
    // A test begins after a comparison that found no bundles.
    VResourceManagerEx::diffIniting = VResourceManagerEx::diffInited = VResourceManagerEx::diffResourceListReady = true;
    standIns = standin::PutIn(true);
    standIns.device->keepsCalls = true;
    // A world of any other size than the least counts as chosen by the test, and SCREEN then
    // changes nothing.
    const bool hasItsOwnScreen = Screen::world.Size() != Vector2{Screen::leastWidth, Screen::leastHeight};
    if (const char* text = std::getenv("SCREEN"); text && !hasItsOwnScreen)
        if (const auto screen = standin::PhoneScreen::Read(text)) screen->PutInto(*standIns.device);
    if (const char* folder = std::getenv("GALLERY")) OpenGallery(folder);
    if (const char* file = std::getenv("SOUND")) Speaker::Record(file);
}

standin::Device& Game::Device() { return *standIns.device; }
standin::Transport& Game::Network() { return *standIns.transport; }

Game::~Game() {
    World::Reset();
    VEventManager::Reset();
    VEventObjectPool::Clear();
    WebTransport::Use(nullptr);
    for (auto& name : Object::StillPinned())
        ADD_FAILURE() << "a " << name << " is kept by a function that nobody lets go";
    // After the teardown, so that errors logged during it count as well.
    ExpectNoErrorsLogged();
    std::error_code error;
    // With an error code it does not throw for a file that can't be removed; an exception leaving
    // a destructor would end the process.
    std::filesystem::remove_all(dataFolder, error);
}
