#include "tests/Templates.h"

#include <filesystem>

#include "engine/io/Files.h"
#include "engine/scene/TemplateNode.h"

namespace fs = std::filesystem;

static void linkContent(const fs::path& copy) {
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator("content")) {
        if (!entry.is_regular_file()) continue;
        fs::create_directories(copy / entry.path().parent_path());
        fs::create_symlink(fs::absolute(entry.path()), copy / entry.path());
    }
}

void AddTemplate(const std::string& name, const std::string& yaml) {
    fs::path folder = fs::path(Files::DataFolder()) / "content";
    if (!fs::exists(folder)) linkContent(folder.parent_path());
    fs::path file = folder / (name + ".yaml");
    fs::remove(file);  // a link would lead to the game's own
    Files::Write(file, yaml);
    Resources::SetFolder(folder);
    engine::forgetTemplates();
}

void AddEmptyDialogs(const List<std::string>& names) {
    for (const std::string& name : names) AddTemplate("Dialogs/" + name, "{Screen}: [{node, tap: OnClose}]");
}
