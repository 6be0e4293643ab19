// Writes the tables that the game reads from those that people edit: FOLDER/0/item_0.txt from FOLDER/item.txt.
//   tables FOLDER
#include <cstdio>

#include "engine/io/Files.h"
#include "game/tables/VTableManager.h"
#include "tools/tables/TableSource.h"

// A table that nobody has filled yet is empty.
static void write(Table& table, const std::string& folder) {
    std::string file = table.GetInstanceFile(), source = folder + "/" + file + ".txt";
    engine::guard(source.c_str(), [&] {
        std::string text = TableFromSource(table, Files::Read(source).value_or(""));
        table.LoadTable(text);  // finds the cells that are wrong
        Files::Write(folder + "/0/" + file + "_0.txt", text);
    });
}

int main(int argc, char** argv) {
    if (argc != 2) {
        std::fputs("usage: tables FOLDER\n", stderr);
        return 2;
    }
    List<std::string> known{"0"};
    for (auto& [file, table] : VTableManager::Instance()) {
        write(*table, argv[1]);
        known.push_back(file + ".txt");
    }
    for (auto& file : Files::List(argv[1]))
        if (!known.Contains(file)) Log::Error("{0}/{1}: there is no such table", argv[1], file);
    return Log::errors > 0;
}
