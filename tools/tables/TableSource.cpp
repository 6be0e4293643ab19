#include "tools/tables/TableSource.h"

#include "engine/core/Text.h"

namespace {
class Reader {
public:
    explicit Reader(const Table& t) : table(t) {}
    void Line(std::string_view line) {
        if (line.empty() || line[0] == '#') return;
        size_t colon = line.find(':'), bar = line.find('|');
        if (colon < bar) return set(Trim(line.substr(0, colon)), Trim(line.substr(colon + 1)));
        List<std::string> cells = Split(line, '|');
        if (Trim(cells[0]) == "id") {
            names = cells;
            return;
        }
        if (cells.size() > names.size()) throw Error(Format("{0} cells under {1} names", cells.size(), names.size()));
        for (size_t i = 0; i < cells.size(); ++i)
            if (auto cell = Trim(cells[i]); !cell.empty()) set(Trim(names[i]), cell);
    }
    std::string Text() {
        end();
        return text;
    }

private:
    void set(std::string_view name, std::string_view value) {
        int column = table.ColumnIndex("ID_" + Upper(name));
        if (column < 0) throw Error(Format("{0} has no column \"{1}\"", table.GetInstanceFile(), name));
        if (column == 0) end(), row = others;
        if (row.empty()) throw Error("a row begins with its id");
        row[static_cast<size_t>(column)] = value;
    }
    void end() {
        if (row.empty()) return;
        if (row[0] == "*") {
            others = row;
        } else {
            for (auto& id : Split(row[0], ',')) {
                row[0] = Trim(id);
                text += Join(row, "\t") + "\n";
            }
        }
        row.clear();
    }
    const Table& table;
    List<std::string> names, row, others = table.EmptyRow();
    std::string text;
};
}  // namespace

std::string TableFromSource(const Table& table, const std::string& source) {
    Reader reader(table);
    int number = 0;
    for (auto& line : Split(source, '\n')) {
        ++number;
        try {
            reader.Line(Trim(line));
        } catch (const Error& e) {
            throw Error(Format("line {0}: {1}", number, e.what()));
        }
    }
    return reader.Text();
}
