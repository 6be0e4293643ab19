/*
 * Lets the user pick a file or a folder by walking the disk one folder at a time. Open stores the
 * request and the callback, Enter reads one folder into the two lists, and Draw shows them and may
 * change the folder or the name. The chosen path is not stored: ChosenPath builds it from the
 * folder, the name and the purpose whenever it is asked. Both buttons end in Answer, which closes
 * the window and hands the path over.
 */
#include "game/editor/FileChooser.h"

#include <filesystem>

#include "engine/io/Files.h"
#include "engine/ui/Gui.h"
#include "engine/view/Screen.h"

namespace fs = std::filesystem;

namespace VMatch3Editor {
void FileChooser::Open(Request request, Function<void(std::string)> callback) {
    _request = std::move(request);
    _callback = std::move(callback);
    _isOpen = true;
    _name = _request.name;
    std::error_code error;
    // A folder that does not exist is replaced by its nearest existing parent: of /a/b/c, where
    // just /a exists, /a remains. The climb ends at the root, which has no relative path.
    fs::path folder = fs::absolute(_request.folder, error).lexically_normal();
    while (folder.has_relative_path() && !fs::is_directory(folder, error)) folder = folder.parent_path();
    Enter(folder.string());
}

void FileChooser::Enter(const std::string& folder) {
    // The last slash goes, because the parent of "/a/b/" is "/a/b" and going up would seem to do
    // nothing. The root "/" keeps its own.
    _folder = folder.size() > 1 && folder.back() == '/' ? folder.substr(0, folder.size() - 1) : folder;
    _folders.clear();
    _files.clear();
    for (const std::string& name : Files::List(_folder)) {
        std::error_code error;
        if (name.starts_with('.')) continue;
        if (fs::is_directory(fs::path(_folder) / name, error))
            _folders.push_back(name);
        else if (name.ends_with("." + _request.extension))
            _files.push_back(name);
    }
    std::ranges::stable_sort(_files, {}, &std::string::size);  // level_2 before level_10
}

std::string FileChooser::ChosenPath() const {
    if (_request.purpose == Purpose::OpenFolder) return _folder;
    // A slash in the name would lead out of the shown folder. The empty result means that there is
    // no usable choice.
    if (_name.empty() || _name.find('/') != _name.npos) return {};
    const std::string ending = "." + _request.extension;
    // When saving, "map" becomes "map.json" while "map.json" stays as it is; when opening, the
    // name is taken literally.
    const bool needsEnding = _request.purpose == Purpose::SaveFile && !_name.ends_with(ending);
    return (fs::path(_folder) / (needsEnding ? _name + ending : _name)).string();
}

bool FileChooser::WouldOverwrite() const {
    return _request.purpose == Purpose::SaveFile && !_name.empty() && Files::Exists(ChosenPath());
}

void FileChooser::Answer(const std::string& path) {
    _isOpen = false;
    // The member is emptied before the call, so the callback may open this chooser again without
    // losing the new callback.
    std::exchange(_callback, nullptr)(path);
}

// ---- its window ----
void FileChooser::Draw(Gui& gui) {
    constexpr float width = 900, height = 760;
    gui.Window({(Screen::width - width) / 2, (Screen::height - height) / 2, width, height}, _request.title, [&] {
        gui.Row([&] {
            if (gui.Button("上一级")) Enter(fs::path(_folder).parent_path().string());
            gui.Label(_folder, {.most = width - 180});
        });
        gui.Scroll([&] { DrawEntries(gui); }, {.grow = true});
        if (_request.purpose != Purpose::OpenFolder)
            gui.Row([&] {
                gui.Label("文件名");
                _name = gui.TextField(_name, {.grow = true});
            });
        DrawAnswers(gui);
    });
}

void FileChooser::DrawEntries(Gui& gui) {
    // Entering waits until the loops are over, since Enter clears the list that is being walked.
    std::string entered;
    for (const std::string& folder : _folders)
        if (gui.Entry(folder + "/", false)) entered = folder;
    if (_request.purpose != Purpose::OpenFolder)
        for (const std::string& file : _files)
            if (gui.Entry(file, file == _name)) _name = file;
    if (!entered.empty()) Enter((fs::path(_folder) / entered).string());
}

void FileChooser::DrawAnswers(Gui& gui) {
    bool isChosen = false;
    bool isCancelled = false;
    gui.Row([&] {
        if (WouldOverwrite()) gui.Label("该文件已存在", {.color = Gui::Red});
        gui.FlexibleSpace();
        isCancelled = gui.Button("取消", {.width = 140});
        const char* verb = _request.purpose == Purpose::SaveFile ? "保存" : "打开";
        isChosen = gui.Button(WouldOverwrite() ? "覆盖" : verb, {.width = 140});
    });
    if (isCancelled) return Answer("");
    // Without a usable name the press is ignored and the window stays open.
    if (isChosen && !ChosenPath().empty()) Answer(ChosenPath());
}
}  // namespace VMatch3Editor
