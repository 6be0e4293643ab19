#include "engine/io/Resources.h"

#include <filesystem>
#include <unordered_map>

#include <dirent.h>

#include "engine/io/Files.h"
#include "engine/scene/World.h"

namespace fs = std::filesystem;

static std::string folder = "content";
static std::unordered_map<std::string, std::string> paths;  // with and without extension; read at the first question

// By the system's own calls: std::filesystem takes ten times as long to put the names together.
static void lookInto(const std::string& inside) {
    const std::unique_ptr<DIR, int (*)(DIR*)> entries(opendir((folder + "/" + inside).c_str()), closedir);
    while (const dirent* entry = entries ? readdir(entries.get()) : nullptr) {
        if (entry->d_name[0] == '.') continue;
        const std::string name = inside + entry->d_name, path = folder + "/" + name;
        const bool isKnown = entry->d_type == DT_DIR || entry->d_type == DT_REG;
        std::error_code error;
        if (isKnown ? entry->d_type == DT_DIR : fs::is_directory(path, error)) {
            lookInto(name + "/");
            continue;
        }
        paths[name] = path;
        if (size_t dot = name.rfind('.'); dot != name.npos && dot > inside.size())
            paths.emplace(name.substr(0, dot), path);
    }
}

static void look() {
    lookInto("");
    paths.emplace("", "");
}

void Resources::SetFolder(std::string f) {
    folder = std::move(f);
    paths.clear();
}

std::string Resources::Path(const std::string& name) {
    if (paths.empty()) look();
    auto i = paths.find(name);
    return i == paths.end() ? "" : i->second;
}

std::vector<std::string> Resources::Below(const std::string& folder) {
    if (paths.empty()) look();
    std::vector<std::string> names;
    for (auto& [name, path] : paths)
        if (name.starts_with(folder + "/") && path.ends_with(name)) names.push_back(name);
    std::sort(names.begin(), names.end());
    return names;
}

std::optional<std::string> Resources::Text(const std::string& name) {
    std::string path = Path(name);
    return path.empty() ? std::nullopt : Files::Read(path);
}

Shared<Resources::Load> Resources::TextAsync(const std::string& name) {
    auto load = Shared<Load>::Make();
    World::Post(loose([load, name] {
        load->text = Text(name);
        load->done_ = true;
    }));
    return load;
}
