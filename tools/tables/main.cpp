// Writes the tables that the game reads from those that people edit: FOLDER/0/item_0.txt from FOLDER/item.txt.
//   tables FOLDER
#include <cstdio>
#include <map>

#include "engine/io/Files.h"
#include "game/tables/VTableManager.h"
#include "tools/tables/Prices.h"
#include "tools/tables/Promises.h"
#include "tools/tables/TableSource.h"

// A table that nobody has filled yet is empty.
static std::string read(Table& table, const std::string& folder) {
    std::string text;
    const std::string source = folder + "/" + table.GetInstanceFile() + ".txt";
    engine::guard(source.c_str(), [&] {
        text = TableFromSource(table, Files::Read(source).value_or(""));
        table.LoadTable(Promises::WithoutComputed(text));  // finds the cells that are wrong
    });
    return text;
}

int main(int argc, char** argv) {
    if (argc != 2) {
        std::fputs("usage: tables FOLDER\n", stderr);
        return 2;
    }
    const std::string folder = argv[1];
    List<std::string> known{"0"};
    std::map<Table*, std::string> texts;
    for (auto& [file, table] : VTableManager::Instance()) {
        texts[table] = read(*table, folder);
        known.push_back(file + ".txt");
    }
    for (auto& file : Files::List(folder))
        if (!known.Contains(file)) Log::Error("{0}/{1}: there is no such table", folder, file);
    if (Log::errors > 0) return 1;
    Promises::Check();
    Prices::Check();
    for (auto& [table, text] : texts)
        Files::Write(folder + "/0/" + table->GetInstanceFile() + "_0.txt", Promises::Complete(*table, text));
    return Log::errors > 0;
}
