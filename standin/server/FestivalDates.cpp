#include "standin/server/FestivalDates.h"

#include "engine/core/DateTime.h"
#include "engine/core/Text.h"
#include "engine/io/Resources.h"
#include "engine/io/ZipFile.h"
#include "game/tables/VTableManager.h"
#include "standin/server/Calendar.h"

namespace standin {
static constexpr const char* TABLE = "Tables/0/festival_0";

static void moveDate(List<std::string>& cells, const char* year, const char* month, const char* day, double days) {
    auto& table = VTableManager::GetFestival();
    auto cell = [&](const char* column) -> std::string& {
        return cells[static_cast<size_t>(table.ColumnIndex(column))];
    };
    const DateTime date = DateTime::Of(ParseInt(cell(year)), ParseInt(cell(month)), ParseInt(cell(day))).AddDays(days);
    cell(year) = std::to_string(date.Year());
    cell(month) = std::to_string(date.Month());
    cell(day) = std::to_string(date.Day());
}

static std::string moved(const std::string& table, double days) {
    std::string rows;
    for (const std::string& line : Split(table, '\n')) {
        if (line.empty()) continue;
        List<std::string> cells = Split(line, '\t');
        moveDate(cells, "ID_START_YEAR", "ID_START_MONTH", "ID_START_DAY", days);
        moveDate(cells, "ID_END_YEAR", "ID_END_MONTH", "ID_END_DAY", days);
        rows += Join(cells, "\t") + "\n";
    }
    return rows;
}

namespace {
// The tables come in a bundle too, which may be loaded at any time: the moved one is laid over it again.
struct MovedTable {
    double days;
    Shared<ZipFile> laid = nullptr;
    bool isLaying = false;

    void Lay() {
        isLaying = true;
        if (laid) Resources::Uncover(laid);
        if (const auto table = Resources::Text(TABLE)) {
            laid = ZipFile::FromBytes(ZipFile::Pack({{std::string(TABLE) + ".txt", moved(*table, days)}}));
            Resources::Cover(laid);
        }
        isLaying = false;
    }
};
}  // namespace

void DateFestivals(Server& server, int64_t now) {
    const double firstDay = (DateTime::Of(2020, 1, 1) - DateTime::FromUnix(0)) / 86400;
    auto table = std::make_shared<MovedTable>(static_cast<double>(DayZero(server, now)) - firstDay);
    table->Lay();
    Resources::changed += loose([table](const std::vector<std::string>& files) {
        const bool isCovered =
            std::ranges::any_of(files, [](auto& file) { return Lower(file) == "tables/0/festival_0.txt"; });
        if (isCovered && !table->isLaying) table->Lay();
    });
}
}  // namespace standin
