/*
 * Finds content by name, first in the zip files laid over the folder, then in the folder itself.
 * Two maps lead from names to places: covering is built up by Cover and Uncover, paths is filled
 * at the first question and emptied by SetFolder. guarding protects both; questions copy what they
 * find and let the lock go before they read a file.
 */
#include "engine/io/Resources.h"

#include <filesystem>
#include <mutex>
#include <set>
#include <shared_mutex>
#include <unordered_map>

#include <dirent.h>

#include "engine/core/Text.h"
#include "engine/io/Files.h"
#include "engine/io/ZipFile.h"

namespace fs = std::filesystem;

static std::string folder = "content";
// By names with and without their extension. Read at the first question.
static std::unordered_map<std::string, std::string> paths;

struct Packed {
    Shared<ZipFile> files;
    std::string name;
};
static std::vector<Shared<ZipFile>> covers;               // the last one lies on top
static std::unordered_map<std::string, Packed> covering;  // by names in lower case
static std::shared_mutex guarding;                        // painters ask from their threads

// Only a dot in the last part counts: "pics/cat.png" gives "pics/cat", while "v1.2/cat" stays as
// it is.
static std::string withoutExtension(const std::string& name) {
    const size_t dot = name.rfind('.');
    return dot != name.npos && name.find('/', dot) == name.npos ? name.substr(0, dot) : name;
}

// By the system's own calls: std::filesystem takes ten times as long to put the names together.
static void lookInto(const std::string& inside) {
    const std::unique_ptr<DIR, int (*)(DIR*)> entries(opendir((folder + "/" + inside).c_str()), closedir);
    while (const dirent* entry = entries ? readdir(entries.get()) : nullptr) {
        // This also passes over "." and "..", which would lead round without end.
        if (entry->d_name[0] == '.') continue;
        const std::string name = inside + entry->d_name, path = folder + "/" + name;
        // Some file systems tell no type, and a link is neither of the two; is_directory then
        // finds out, following the link.
        const bool isKnown = entry->d_type == DT_DIR || entry->d_type == DT_REG;
        std::error_code error;
        if (isKnown ? entry->d_type == DT_DIR : fs::is_directory(path, error)) {
            lookInto(name + "/");
            continue;
        }
        paths[name] = path;
        // Of cat.jpg and cat.png, "cat" means cat.jpg, the smaller path. A file called just "cat"
        // is smaller still and keeps its name.
        const auto [known, isNew] = paths.emplace(withoutExtension(name), path);
        if (!isNew && path < known->second) known->second = path;  // each disk has an order of its own
    }
}

static bool hasLooked() {
    std::shared_lock hold(guarding);
    return !paths.empty();
}

static void look() {
    if (hasLooked()) return;
    // A shared lock cannot become an exclusive one, so hasLooked has let go of its own. Callers
    // must not hold guarding either.
    std::unique_lock hold(guarding);
    lookInto("");
    paths.emplace("", "");  // an empty folder has been looked into, too
}

const std::string& Resources::Folder() { return folder; }
void Resources::SetFolder(std::string f) {
    std::unique_lock hold(guarding);
    folder = std::move(f);
    paths.clear();
}

// ---- what lies over the folder ----
static void putOnTop(const Shared<ZipFile>& files) {
    for (const std::string& name : files->Names()) covering[Lower(name)] = {files, name};
    // Short names come after all full ones, so a file called just "cat" keeps that name within its
    // zip. Over a lower zip's cat.png, a cat.jpg here takes "cat", while "cat.png" still leads to
    // the lower one.
    for (const std::string& name : files->Names()) {
        Packed& plain = covering[withoutExtension(Lower(name))];
        if (plain.files != files) plain = {files, name};
    }
}

void Resources::Cover(const Shared<ZipFile>& files) {
    {
        std::unique_lock hold(guarding);
        covers.push_back(files);
        putOnTop(files);
    }
    // Called without the lock, so that whatever this sets off can ask for resources again.
    changed(files->Names());
}

void Resources::Uncover(const Shared<ZipFile>& files) {
    {
        std::unique_lock hold(guarding);
        if (std::erase(covers, files) == 0) return;
        // Built anew from the remaining zips, bottom to top, so that what this one hid comes back.
        covering.clear();
        for (auto& other : covers) putOnTop(other);
    }
    changed(files->Names());
}

static Packed packed(const std::string& name) {
    std::shared_lock hold(guarding);
    if (covering.empty()) return {};
    auto i = covering.find(Lower(name));
    // The copy shares the zip file and keeps it alive, even if Uncover comes in between.
    return i == covering.end() ? Packed() : i->second;
}

static std::string fileOf(const std::string& name) {
    look();
    std::shared_lock hold(guarding);
    auto i = paths.find(name);
    return i == paths.end() ? "" : i->second;
}

// ---- questions ----
bool Resources::Has(const std::string& name) { return packed(name).files || !fileOf(name).empty(); }

std::string Resources::Path(const std::string& name) {
    const Packed above = packed(name);
    return above.files ? above.files->Unpack(above.name) : fileOf(name);
}

std::vector<std::string> Resources::Below(const std::string& folder) {
    look();
    const std::string within = folder + "/";
    std::set<std::string> names;
    std::shared_lock hold(guarding);
    // paths holds short names as well; only a full one is the end of its own path. "pics/cat" is
    // not the end of "content/pics/cat.png", so each file is listed once.
    for (auto& [name, path] : paths)
        if (name.starts_with(within) && path.ends_with(name)) names.insert(name);
    for (auto& [name, what] : covering)
        if (what.name.starts_with(within)) names.insert(what.name);
    return {names.begin(), names.end()};
}

std::optional<std::string> Resources::Text(const std::string& name) { return Start(name, std::string::npos); }

std::optional<std::string> Resources::Start(const std::string& name, size_t most) {
    if (const Packed above = packed(name); above.files) return above.files->ReadStart(above.name, most);
    const std::string path = fileOf(name);
    return path.empty() ? std::nullopt : Files::ReadStart(path, most);
}

ResourceMark Resources::MarkOf(const std::string& name) {
    if (const Packed above = packed(name); above.files) return above.files->MarkOf(above.name);
    const std::string path = fileOf(name);
    return path.empty() ? ResourceMark() : ResourceMark{Files::Size(path)};
}

std::function<std::string()> Resources::Reader(const std::string& name) {
    // The place is settled now, the content is read at each call. The function holds its share of
    // the zip, so it goes on working after Uncover, and a later Cover does not change it.
    if (const Packed above = packed(name); above.files)
        return [above] { return above.files->Read(above.name).value_or(""); };
    return [path = fileOf(name)] { return Files::Read(path).value_or(""); };
}
