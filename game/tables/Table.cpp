/*
 * Cuts the text of a table into rows, has each row parse its cells while it is constructed, and
 * files the rows by key. A cell that cannot be parsed raises an error that carries its column;
 * during a load, Place adds the file and the key to the message. EmptyRow uses the same error to
 * learn which cells need a number. A load sets the former rows aside, so TakeBack can restore them
 * after a failure.
 */
#include "game/tables/Table.h"

#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/core/Number.h"
#include "engine/core/Text.h"

namespace {
struct CellError : VTableException {
    CellError(int column, const std::string& what) : VTableException(what), column(column) {}
    int column;
};

// The row that a load is making, for its messages.
struct Place {
    // Null outside a load. Cells have no link to the table being read, so they find it here.
    static inline const Place* now = nullptr;
    const Table& table;
    std::string key;
    Place(const Table& t, std::string k) : table(t), key(std::move(k)) { now = this; }
    ~Place() { now = nullptr; }
    std::string Text(int column) const {
        auto& name = table.Columns().members()[static_cast<size_t>(column)].name;
        return Format("{0}, row {1}, {2}: ", table.GetInstanceFile(), key, name);
    }
};
}  // namespace

void throwNoColumn(size_t index, size_t count) {
    throw Error(Format("the table has {0} such columns, and none with the index {1}", static_cast<int64_t>(count),
                       static_cast<int64_t>(index)));
}

[[noreturn]] static void fail(int column, const std::string& why) {
    throw CellError(column, Place::now ? Place::now->Text(column) + why : why);
}

template <class Parse> static auto parse(const std::string& text, int column, Parse parse) {
    try {
        return parse(text);
    } catch (const Error& e) {
        fail(column, e.what());
    }
}

TableRow::Cell::operator int() const { return parse(text, column, ParseInt); }
TableRow::Cell::operator float() const { return parse(text, column, ParseFloat); }

int64_t TableRow::Cell::member(const engine::EnumNames& names) const {
    int64_t value = 0;
    if (names.parse(text, AnyCase, value)) return value;
    std::string why = "no such name: \"" + text + "\"";
    // Outside a load a wrong name must throw: EmptyRow learns from it that the column wants "0".
    // Within a load it costs only a log line and the value 0.
    if (!Place::now) fail(column, why);
    Log::Error(Place::now->Text(column) + why);
    return 0;
}

int Table::ColumnIndex(std::string_view id) const {
    for (auto& column : Columns().members())
        if (column.name == id) return static_cast<int>(column.value);
    return -1;
}

List<std::string> Table::EmptyRow() const {
    List<std::string> cells(Columns().members().size());
    // Each failed try settles one column. If column 0 refuses an empty text and column 1 takes it,
    // {"", ""} fails with column 0, and {"0", ""} is returned. This relies on each cell accepting
    // either an empty text or "0".
    for (;;) {
        try {
            std::unique_ptr<TableRow> row(makeRow(cells));
            return cells;
        } catch (const CellError& e) {
            cells[static_cast<size_t>(e.column)] = "0";  // a number, or the name of one
        }
    }
}

bool Table::index(const TableRow* row) {
    const std::string& text = row->strCol[0];
    KeyKind key = keyKind();
    if (key.what == KeyKind::Text) {
        if (now_.byText.Has(text)) return false;
        now_.byText[text] = row;
        return true;
    }
    int64_t number = 0;
    if (key.what == KeyKind::Enum) {
        if (!key.names->parse(text, !AnyCase, number)) return false;  // keys mind capitals, as those of text do
    } else {
        number = ParseInt(text);
    }
    // The row that came first keeps the key.
    if (now_.byNumber.Has(static_cast<int>(number))) return false;
    now_.byNumber[static_cast<int>(number)] = row;
    return true;
}

void Table::LoadTable(const std::string& text) {
    // Only one earlier state is kept: the next load overwrites before_.
    before_ = std::exchange(now_, {});
    for (std::string_view rest = text; !rest.empty();) {
        size_t end = std::min(rest.find('\n'), rest.size());
        std::string_view line = rest.substr(0, end);
        // The last line may lack its line break. For "a\nb" the first pass removes 2 characters;
        // the second finds no break, so end is 1 and min(2, 1) removes just the "b".
        rest.remove_prefix(std::min(end + 1, rest.size()));
        if (line.empty()) continue;
        List<std::string> cells = Split(line, '\t');
        if (cells[0].empty()) throw VTableException(Format("Read File {0} as key is Empty Fail!!!", GetInstanceFile()));
        // The text holds the name of the number of columns, not the number.
        if (cells.size() != Columns().members().size())
            throw VTableException(Format("Load {0}, {1} error as CodeSize:{2} not Equal DataSize:{3}", cells[0],
                                         GetInstanceFile(), "MAX_RECORD", cells.Count()));
        // Must stand before makeRow, whose parsing reports through it, and copies the key before
        // the cells are moved away.
        Place here(*this, cells[0]);
        const TableRow* row = all_.emplace_back(makeRow(std::move(cells))).get();
        if (!index(row)) {
            std::string what =
                Format("{0}: the key \"{1}\" is there already or names nothing", GetInstanceFile(), row->strCol[0]);
            if (keyKind().what != KeyKind::Enum) throw VTableException(what);
            // The row still joins the list below, but its key does not lead to it.
            Log::Error(what);
        }
        now_.list.push_back(row);
    }
}
