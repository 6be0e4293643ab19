#include "standin/server/FestivalDates.h"

#include "engine/core/DateTime.h"
#include "engine/core/Text.h"
#include "engine/io/Resources.h"
#include "engine/io/ZipFile.h"
#include "game/tables/VTableManager.h"
#include "game/tables/defs/VTableActivityCooperation.h"
#include "standin/server/Calendar.h"

namespace standin {
namespace {
const DateTime FIRST_DAY = DateTime::Of(2020, 1, 1);

struct DatedTable {
    const char* path;
    const Table& table;
    List<std::string> dates;        // "ID_START" stands for ID_START_YEAR, _MONTH and _DAY
    bool keepsTheFirstDay = false;  // what has been there from the beginning stays
};
const List<DatedTable>& datedTables() {
    static const List<DatedTable> all{
        {"Tables/0/festival_0", VTableManager::GetFestival(), {"ID_START", "ID_END"}},
        {"Tables/0/palace_chapter_0", VTableManager::GetPalaceChapter(), {"ID_CHAPTER_START"}, true},
        {"Tables/0/activity_cooperation_0",
         VTableManager::GetActivityCooperation(),
         {"ID_ACTIVITY_BEGINNING", "ID_ACTIVITY_ENDING"}},
    };
    return all;
}

void moveDate(const DatedTable& dated, List<std::string>& cells, const std::string& date, double days) {
    auto cell = [&](const char* part) -> std::string& {
        return cells[static_cast<size_t>(dated.table.ColumnIndex(date + part))];
    };
    const DateTime written = DateTime::Of(ParseInt(cell("_YEAR")), ParseInt(cell("_MONTH")), ParseInt(cell("_DAY")));
    if (dated.keepsTheFirstDay && written == FIRST_DAY) return;
    const DateTime moved = written.AddDays(days);
    cell("_YEAR") = std::to_string(moved.Year());
    cell("_MONTH") = std::to_string(moved.Month());
    cell("_DAY") = std::to_string(moved.Day());
}

std::string moved(const DatedTable& dated, const std::string& table, double days) {
    std::string rows;
    for (const std::string& line : Split(table, '\n')) {
        if (line.empty()) continue;
        List<std::string> cells = Split(line, '\t');
        for (const std::string& date : dated.dates) moveDate(dated, cells, date, days);
        rows += Join(cells, "\t") + "\n";
    }
    return rows;
}

// The tables come in a bundle too, which may be loaded at any time: the moved ones are laid over it again.
struct MovedTables {
    double days;
    Shared<ZipFile> laid = nullptr;
    bool isLaying = false;

    void Lay() {
        isLaying = true;
        if (laid) Resources::Uncover(laid);
        std::vector<ZipFile::Entry> files;
        for (const DatedTable& dated : datedTables())
            if (const auto table = Resources::Text(dated.path))
                files.push_back({std::string(dated.path) + ".txt", moved(dated, *table, days)});
        laid = ZipFile::FromBytes(ZipFile::Pack(files));
        Resources::Cover(laid);
        isLaying = false;
    }
};

bool isDated(const std::string& file) {
    return std::ranges::any_of(datedTables(), [&](auto& dated) { return Lower(file) == Lower(dated.path) + ".txt"; });
}
}  // namespace

void DateFestivals(Server& server, int64_t now) {
    const double firstDay = (FIRST_DAY - DateTime::FromUnix(0)) / 86400;
    double dayZero = 0;
    // When its accounts cannot be read the server answers nobody, but the game is played offline.
    if (!engine::guard("dates of festivals", [&] { dayZero = static_cast<double>(DayZero(server, now)); })) return;
    auto tables = std::make_shared<MovedTables>(dayZero - firstDay);
    tables->Lay();
    Resources::changed += loose([tables](const std::vector<std::string>& files) {
        if (!tables->isLaying && std::ranges::any_of(files, &isDated)) tables->Lay();
    });
}
}  // namespace standin
