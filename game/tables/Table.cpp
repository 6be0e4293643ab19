#include "game/tables/Table.h"

#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/core/Number.h"
#include "engine/core/Text.h"

TableRow::Cell::operator int() const { return ParseInt(text); }
TableRow::Cell::operator float() const { return ParseFloat(text); }

int64_t TableRow::Cell::member(const engine::EnumNames& names) const {
    int64_t value = 0;
    if (!names.parse(text, AnyCase, value)) Log::Error("no such name: \"" + text + "\"");
    return value;
}

bool Table::index(const TableRow* row, KeyKind key) {
    const std::string& text = row->strCol[0];
    if (key.what == KeyKind::Text) {
        if (byText_.Has(text)) return false;
        return byText_[text] = row, true;
    }
    int64_t number = 0;
    if (key.what == KeyKind::Enum) {
        if (!key.names->parse(text, false, number)) return false;
    } else {
        number = ParseInt(text);
    }
    if (byNumber_.Has(static_cast<int>(number))) return false;
    return byNumber_[static_cast<int>(number)] = row, true;
}

void Table::load(const std::string& text, int columns, KeyKind key, TableRow* (*make)(List<std::string>)) {
    rows_.clear();
    byNumber_.Clear();
    byText_.Clear();
    for (std::string_view rest = text; !rest.empty();) {
        size_t end = std::min(rest.find('\n'), rest.size());
        std::string_view line = rest.substr(0, end);
        rest.remove_prefix(std::min(end + 1, rest.size()));
        if (line.empty()) continue;
        List<std::string> cells = Split(line, '\t');
        if (cells[0].empty()) throw VTableException(Format("Read File {0} as key is Empty Fail!!!", GetInstanceFile()));
        if (cells.Count() != columns)
            throw VTableException(Format("Load {0}, {1} error as CodeSize:{2} not Equal DataSize:{3}", cells[0],
                                         GetInstanceFile(), "MAX_RECORD", cells.Count()));
        const TableRow* row = all_.emplace_back(make(std::move(cells))).get();
        if (!index(row, key)) {
            std::string what = Format("{0}: the key \"{1}\" is there already or names nothing", GetInstanceFile(), row->strCol[0]);
            if (key.what != KeyKind::Enum) throw VTableException(what);
            Log::Error(what);
        }
        rows_.push_back(row);
    }
}
