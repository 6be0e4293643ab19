// Configuration tables: text files of tab-separated cells, one class a table.
//
//   struct VTableChest : Table {
//       COLUMNS("chest", ID_ID, ID_NAME, ID_ITEM_ID_1, ID_ITEM_NUM_1, ...);   the file, and its columns in order
//       struct Entry : TableRow {
//           using TableRow::TableRow;
//           int Id = cell(ID_ID);                               read as the type of the member
//           std::string Name = cell(ID_NAME);
//           COLUMN_GROUP(int, ItemId, 8, ID_ITEM_ID_1, 2);      8 columns: ID_ITEM_ID_1 and every second one after it
//       };
//       ROWS(int);                                              the type of the key, which is column 0
//   };
//   TABLE(Chest);                                               VTableManager::GetChest(), and GetChestByID(id)
//
// An index beyond a group's columns raises an error in ItemId[i], and GetItemIdByIndex(i) answers -1 or an empty text.
// AllTables.cpp lists all tables.
#pragma once
#include <array>

#include "engine/core/Dict.h"
#include "engine/core/List.h"
#include "engine/core/NamedEnum.h"
#include "engine/core/Pointers.h"

struct VTableException : Error {  // a malformed table
    using Error::Error;
};

[[noreturn]] void throwNoColumn(size_t index, size_t count);

// The cells of several like columns. Which of them is wanted may stand in a template, where a number can be wrong.
template <class T, size_t N> struct ColumnGroup : std::array<T, N> {
    const T& operator[](size_t i) const {
        if (i >= N) throwNoColumn(i, N);
        return std::array<T, N>::operator[](i);
    }
};

class TableRow {
public:
    explicit TableRow(List<std::string> cells) : strCol(std::move(cells)) {}
    virtual ~TableRow() = default;
    mutable List<std::string> strCol;  // the cells as cut; the localization manager rewrites texts in it

protected:
    struct Cell {
        const std::string& text;
        int column;
        operator int() const;
        operator float() const;
        operator std::string() const { return text; }
        template <class E>
            requires std::is_enum_v<E>
        operator E() const {
            return static_cast<E>(member(enumNames(E{})));
        }
        int64_t member(const engine::EnumNames& names) const;  // 0 and a log line for a name that is none
    };
    Cell cell(int column) const { return {strCol[static_cast<size_t>(column)], column}; }
    template <class T, size_t N> std::array<T, N> cells(int first, int step) const {
        std::array<T, N> all;
        for (size_t i = 0; i < N; ++i) {
            T value = cell(first + static_cast<int>(i) * step);
            all[i] = std::move(value);
        }
        return all;
    }
    template <class T, size_t N> static T at(const std::array<T, N>& group, int i) {
        if (i >= 0 && i < static_cast<int>(N)) return group[static_cast<size_t>(i)];
        if constexpr (std::is_arithmetic_v<T>)
            return T(-1);
        else
            return T();
    }
};

template <class Entry> class RowList {  // typed view of a table's rows
public:
    explicit RowList(const std::vector<const TableRow*>& rows) : rows_(rows) {}
    struct Iterator {
        const TableRow* const* at;
        Row<Entry> operator*() const { return static_cast<const Entry*>(*at); }
        Iterator& operator++() {
            ++at;
            return *this;
        }
        bool operator==(const Iterator&) const = default;
    };
    Iterator begin() const { return {rows_.data()}; }
    Iterator end() const { return {rows_.data() + rows_.size()}; }
    int Count() const { return static_cast<int>(rows_.size()); }
    Row<Entry> operator[](int i) const {
        if (i < 0 || i >= Count()) engine::throwIndex(static_cast<size_t>(i), rows_.size());
        return static_cast<const Entry*>(rows_[static_cast<size_t>(i)]);
    }

private:
    const std::vector<const TableRow*>& rows_;
};

class VTableInterface {
public:
    virtual ~VTableInterface() = default;
    virtual const char* GetInstanceFile() const = 0;
    virtual void LoadTable(const std::string& text) = 0;
};

class Table : public VTableInterface {
public:
    Table() = default;
    Table(const Table&) = delete;
    Table& operator=(const Table&) = delete;

    void LoadTable(const std::string& text) override;  // raises Error; the rows above the bad one stay
    void TakeBack() { std::swap(now_, before_); }      // the last load
    virtual const engine::EnumNames& Columns() const = 0;
    int ColumnIndex(std::string_view id) const;  // by name, "ID_NAME"; -1 when there is none
    List<std::string> EmptyRow() const;          // cells that say nothing: no text, or 0
    RowList<TableRow> AnyRows() const { return RowList<TableRow>(now_.list); }

protected:
    struct KeyKind {
        enum What : char { Int, Text, Enum } what;
        const engine::EnumNames* names;
    };
    template <class Key> static KeyKind kindOf() {
        if constexpr (std::is_enum_v<Key>)
            return {KeyKind::Enum, &enumNames(Key{})};
        else
            return {std::is_same_v<Key, int> ? KeyKind::Int : KeyKind::Text, nullptr};
    }
    virtual KeyKind keyKind() const = 0;
    virtual TableRow* makeRow(List<std::string> cells) const = 0;
    template <class Key> const TableRow* find(const Key& key) const {
        if constexpr (std::is_same_v<Key, std::string>)
            return now_.byText.Get(key, nullptr);
        else
            return now_.byNumber.Get(static_cast<int>(key), nullptr);
    }
    struct Rows {
        std::vector<const TableRow*> list;
        Dict<int, const TableRow*> byNumber;
        Dict<std::string, const TableRow*> byText;
    };
    Rows now_;

private:
    bool index(const TableRow* row);
    Rows before_;
    std::vector<std::unique_ptr<TableRow>> all_;  // rows that a reload replaced stay for whoever still holds them
};

#define COLUMNS(file, ...)                                                 \
    enum _ID { INVLAID_INDEX = -1, __VA_ARGS__, MAX_RECORD };              \
    static constexpr const char* TAB_FILE_DATA = file;                     \
    const char* GetInstanceFile() const override { return TAB_FILE_DATA; } \
    const engine::EnumNames& Columns() const override {                    \
        static const engine::EnumNames names(#__VA_ARGS__);                \
        return names;                                                      \
    }                                                                      \
    static_assert(true)
#define COLUMN_GROUP(T, Name, size, first, step)              \
    ColumnGroup<T, size> Name{cells<T, size>(first, step)};   \
    static constexpr int Name##Count = size;                  \
    T Get##Name##ByIndex(int i) const { return at(Name, i); } \
    static_assert(true)
#define ROWS(Key)                                                                                       \
    using KeyType = Key;                                                                                \
    RowList<Entry> entries{now_.list};                                                                  \
    Row<Entry> GetEntryByID(const Key& key) const { return static_cast<const Entry*>(find<Key>(key)); } \
    KeyKind keyKind() const override { return kindOf<Key>(); }                                          \
    TableRow* makeRow(List<std::string> cells) const override
#define TABLE(Name)                                                                    \
    namespace VTableManager {                                                          \
    VTable##Name& Get##Name();                                                         \
    inline Row<VTable##Name::Entry> Get##Name##ByID(const VTable##Name::KeyType& id) { \
        return Get##Name().GetEntryByID(id);                                           \
    }                                                                                  \
    }                                                                                  \
    static_assert(true)
