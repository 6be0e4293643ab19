/*
 * Turns the source of a table into tab-separated rows in the table's own column order.
 * TableFromSource feeds a Reader line by line, and the Reader gathers cells in one open row. The
 * next id closes that row and adds it to the text; Finish does so for the last one.
 */
#include "tools/tables/TableSource.h"

#include "engine/core/Text.h"

namespace {
class Reader {
public:
    explicit Reader(const Table& table) : _table(table) {}
    void Read(std::string_view line) {
        if (line.empty() || line[0] == '#') return;
        const size_t colon = line.find(':'), bar = line.find('|');
        // Whichever sign comes first decides: "name: a|b" sets one column, "7 | a:b" is a row of
        // cells.
        if (colon < bar) return Set(Trim(line.substr(0, colon)), Trim(line.substr(colon + 1)));
        const List<std::string> cells = Split(line, '|');
        if (Trim(cells[0]) == "id") {
            _names = cells;
            return;
        }
        if (cells.size() > _names.size()) throw Error(Format("{0} cells under {1} names", cells.size(), _names.size()));
        // An empty cell sets nothing, so the value from the * row stays.
        for (size_t i = 0; i < cells.size(); ++i)
            if (auto cell = Trim(cells[i]); !cell.empty()) Set(Trim(_names[i]), cell);
    }
    std::string Finish() {
        EndRow();
        return _text;
    }

private:
    void Set(std::string_view name, std::string_view value) {
        const int column = _table.ColumnIndex("ID_" + Upper(name));
        if (column < 0) throw Error(Format("{0} has no column \"{1}\"", _table.GetInstanceFile(), name));
        if (column == 0) {
            // Closed before the copy, since the open row may be the * row that changes _common. A
            // second * row starts from the first and adds to it.
            EndRow();
            _row = _common;
        }
        if (_row.empty()) throw Error("a row begins with its id");
        _row[static_cast<size_t>(column)] = value;
    }
    void EndRow() {
        if (_row.empty()) return;
        if (_row[0] == "*") {
            _common = _row;
        } else {
            for (auto& id : Split(_row[0], ',')) {
                _row[0] = Trim(id);
                _text += Join(_row, "\t") + "\n";
            }
        }
        _row.clear();
    }

    const Table& _table;
    List<std::string> _names;                       // of the columns, from the last line of names
    List<std::string> _row;                         // empty before the first id
    // Must stay below _table, which is needed to fill it.
    List<std::string> _common = _table.EmptyRow();  // what rows leave out: the row with the id *
    std::string _text;
};
}  // namespace

std::string TableFromSource(const Table& table, const std::string& source) {
    Reader reader(table);
    int number = 0;
    for (auto& line : Split(source, '\n')) {
        ++number;
        try {
            reader.Read(Trim(line));
        } catch (const Error& e) {
            throw Error(Format("line {0}: {1}", number, e.what()));
        }
    }
    return reader.Finish();
}
