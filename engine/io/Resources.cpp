#include "engine/io/Resources.h"

#include <filesystem>
#include <unordered_map>

#include "engine/io/Files.h"
#include "engine/scene/World.h"

namespace fs = std::filesystem;

static std::string folder = "content";
static std::unordered_map<std::string, std::string> paths;  // with and without extension; read at the first question

static void look() {
    std::error_code error;
    auto options = fs::directory_options::skip_permission_denied;
    for (auto i = fs::recursive_directory_iterator(folder, options, error); i != fs::recursive_directory_iterator();
         i.increment(error)) {
        if (error || !i->is_regular_file()) continue;
        fs::path inside = i->path().lexically_relative(folder);
        paths[inside.generic_string()] = i->path();
        paths.emplace(inside.replace_extension().generic_string(), i->path());
    }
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
