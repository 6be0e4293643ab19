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

void DateFestivals(Server& server, int64_t now) {
    const auto shipped = Resources::Text(TABLE);
    if (!shipped) return;
    const double firstDay = DateTime::Of(2020, 1, 1) - DateTime::FromUnix(0);
    const double days = static_cast<double>(DayZero(server, now)) - firstDay / 86400;
    std::string moved;
    for (const std::string& line : Split(*shipped, '\n')) {
        if (line.empty()) continue;
        List<std::string> cells = Split(line, '\t');
        moveDate(cells, "ID_START_YEAR", "ID_START_MONTH", "ID_START_DAY", days);
        moveDate(cells, "ID_END_YEAR", "ID_END_MONTH", "ID_END_DAY", days);
        moved += Join(cells, "\t") + "\n";
    }
    Resources::Cover(ZipFile::FromBytes(ZipFile::Pack({{std::string(TABLE) + ".txt", moved}})));
}
}  // namespace standin
