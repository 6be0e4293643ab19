// Level files: where they are, and what may go wrong with them. Nothing of the level is lost unasked.
#include <filesystem>

#include "engine/io/Files.h"
#include "engine/scene/Application.h"
#include "game/editor/VEditorCheckUtils.h"
#include "game/editor/VEditorEraseDialog.h"

namespace fs = std::filesystem;

namespace VMatch3Editor {
static constexpr const char* LEVEL_PATHS = "LEVEL_PATHS";
static constexpr const char* UNIT_PATH = "UNIT_PATH";
static constexpr const char* BYTE_ORDER_MARK = "\xEF\xBB\xBF";  // tells other programs that a level file is UTF-8

// Joins a folder name to the resource folder, for the defaults that apply until the user has
// chosen a folder.
static std::string inContent(const char* folder) { return (fs::path(Resources::Folder()) / folder).string(); }

std::string VEditorEraseDialog::TEMP_MAP() { return Files::DataFolder() + "/erase_maps"; }
std::string VEditorEraseDialog::DefaultLevelFolder() { return inContent("Levels"); }
// RememberFile writes this preference after each load and save, so the chooser opens where the
// last file was.
std::string VEditorEraseDialog::LevelFolder() { return Preferences.GetString(LEVEL_PATHS, DefaultLevelFolder()); }

const std::string& VEditorEraseDialog::FileLabel() const {
    return _runs->CheckedFile().empty() ? _fileName : _runs->CheckedFile();
}

// ---- checks ----
bool VEditorEraseDialog::SaveCheck(const VEraseMapData& data) {
    return VEditorCheckUtils::SaveCheck(data, [this](const std::string& mistake) { ShowTip(mistake); });
}

// Save throws when a typed number cannot be read, and that becomes a prompt here. On null the user
// has already been told, and callers simply stop.
VEditorEraseDialog::MapData VEditorEraseDialog::CheckedLevel() {
    MapData data;
    try {
        data = Save();
    } catch (const Error& e) {
        Log::Info("the level cannot be read from the editor: {0}", e.what());
        ShowTip("没有保存或试玩：有一个数字没有填，或者填错了");
        return nullptr;
    }
    return SaveCheck(*data) ? data : nullptr;
}

// ---- what would be lost ----
std::string VEditorEraseDialog::Written() {
    try {
        return Save()->Print();
    } catch (const Error&) {
        // Empty text differs from any printed level, so a field with an unreadable number counts
        // as unsaved work instead of raising an error twice a second.
        return {};
    }
}

// Compares whole texts and not single edits, so a change that is taken back by hand leaves the
// level saved again.
bool VEditorEraseDialog::HasUnsavedWork() { return Written() != _savedText; }

void VEditorEraseDialog::CountAsSaved() {
    // The baseline is the level as the editor prints it, not the text of the file. A file with
    // other spacing or order therefore does not look changed right after loading.
    _savedText = Written();
    _isMarkedUnsaved = false;
}

void VEditorEraseDialog::MarkUnsaved() {
    // The note goes only at the step from saved to unsaved. One that appears while there is
    // unsaved work already, such as the result of a trial, keeps its full time.
    const bool wasSaved = !std::exchange(_isMarkedUnsaved, HasUnsavedWork());
    if (wasSaved && _isMarkedUnsaved) _note = "";  // which may still say that all is saved
}

// ShowTip returns at once and the answer comes in a later frame. That is why goOn is captured by
// value, and why callers must put all that follows into it.
void VEditorEraseDialog::AskIfWorkWouldBeLost(const std::string& question, Function<void()> goOn) {
    if (!HasUnsavedWork()) return goOn();
    ShowTip(question, [goOn](bool isSure) {
        if (isSure) goOn();
    });
}

bool VEditorEraseDialog::MayCloseOrAsk() {
    if (!HasUnsavedWork()) return true;
    ShowTip("关卡还没有保存，确定要退出吗？", [](bool isSure) {
        if (isSure) Application::Quit();
    });
    // The window stays open for now; a yes to the prompt ends the program later.
    return false;
}

// ---- new and old levels ----
void VEditorEraseDialog::NewLevel() {
    ShowTip("确定要新建吗？", [this](bool isSure) {
        if (!isSure) return;
        // With no file name, the next SaveLevel asks where to save instead of writing over the
        // previous level's file.
        _fileName = _filePath = "";
        Clear();
        _mapController->InitMap(VEraseDefine::DEFAULT_MAP_W, VEraseDefine::DEFAULT_MAP_H, VEraseDefine::DEFAULT_MAP_W,
                                VEraseDefine::DEFAULT_MAP_H);
        _mapController->FillDefaultMap();
        // Comes last, so that the fresh board and not the old level is the baseline for unsaved
        // work.
        CountAsSaved();
    });
}

void VEditorEraseDialog::OpenLevel() {
    auto chosen = [this](const std::string& path) {
        if (!path.empty()) LoadFile(path);
    };
    AskIfWorkWouldBeLost("关卡还没有保存，确定要加载别的关卡吗？", [this, chosen] {
        _fileChooser.Open({FileChooser::Purpose::OpenFile, "加载", LevelFolder(), "json"}, chosen);
    });
}

bool VEditorEraseDialog::LoadFile(const std::string& path) {
    // Reading and parsing are finished before anything in the editor is touched, so a bad file
    // leaves the present level, its name and its baseline alone.
    const auto text = Files::Read(path);
    const MapData data = text ? VEraseMapData::Read(*text, path) : nullptr;
    if (!data) {
        ShowTip("无法加载，这不是有效的关卡文件：" + fs::path(path).filename().string());
        return false;
    }
    Load(*data);
    RememberFile(path);
    CountAsSaved();
    return true;
}

// Splits the path into the two parts that SaveLevel joins again: Levels/12.json gives 12.json and
// Levels.
void VEditorEraseDialog::RememberFile(const std::string& path) {
    _fileName = fs::path(path).filename().string();
    _filePath = fs::path(path).parent_path().string();
    Preferences.SetString(LEVEL_PATHS, _filePath);
    Preferences.Save();
}

// ---- saving ----
// The chooser shows every .json of every folder: clips and saves as well.
static bool isSomethingElse(const std::string& path) {
    // A missing, unreadable or empty file gives no text and may be written. One with text has to
    // contain the layers key to pass as a level.
    const std::string text = Files::Read(path).value_or("");
    return !text.empty() && text.find("\"layers\"") == text.npos;
}

// Writes the file and nothing else: the current file name and the baseline stay, so it also serves
// for files other than the open level. SaveTo adds those steps.
bool VEditorEraseDialog::WriteFile(const std::string& path, const VEraseMapData& data) {
    if (isSomethingElse(path)) {
        ShowTip("没有保存，这个文件不是关卡：" + path);
        return false;
    }
    if (!Files::Write(path, BYTE_ORDER_MARK + data.Print())) {
        ShowTip("保存失败，无法写入：" + path);
        return false;
    }
    Log::Info("save sucessfully at " + path);  // misspelt in all logs
    return true;
}

void VEditorEraseDialog::SaveTo(const std::string& path, const MapData& data) {
    // After a failure the level still counts as unsaved and keeps its old file name.
    if (!WriteFile(path, *data)) return;
    RememberFile(path);
    // This prints the editor as it is now, while data was taken before the prompts. The two agree
    // because nothing can be edited while a window is open.
    CountAsSaved();
    ShowNote("已保存");
}

void VEditorEraseDialog::AskWhereToSave(const std::string& folder, const std::string& name, const MapData& data) {
    auto chosen = [this, data](const std::string& path) {
        if (path.empty()) return;
        if (!Files::Exists(path)) return SaveTo(path, data);
        const fs::path file(path);
        ShowTip(file.filename().string() + "已经存在，确定要覆盖吗？", [this, data, file](bool isSure) {
            if (isSure) return SaveTo(file.string(), data);
            // A no leads back to the chooser with the same folder and name. The name goes without
            // its ending, since json is passed separately: Level.json comes back as Level.
            AskWhereToSave(file.parent_path().string(), file.stem().string(), data);
        });
    };
    _fileChooser.Open({FileChooser::Purpose::SaveFile, "保存", folder, "json", name}, chosen);
}

// Work that is not finished can be saved too, but not without a word.
void VEditorEraseDialog::AskIfUnfinished(const MapData& data, Function<void()> save) {
    const List<std::string> missing = VEditorCheckUtils::Unfinished(*data);
    if (missing.empty()) return save();
    ShowTip(Join(missing, "，") + "。仍然要保存吗？", [save](bool isSure) {
        if (isSure) save();
    });
}

void VEditorEraseDialog::SaveLevel() {
    const MapData data = CheckedLevel();
    if (!data) return;
    // The questions come one after another: mistakes stop the save, unfinished work needs a yes,
    // and a level without a file needs a place. A level that has a file is written there without
    // asking about overwriting.
    AskIfUnfinished(data, [this, data] {
        if (_fileName.empty()) return AskWhereToSave(LevelFolder(), "temp", data);
        SaveTo((fs::path(_filePath) / _fileName).string(), data);
    });
}

void VEditorEraseDialog::SaveLevelAs() {
    const MapData data = CheckedLevel();
    // A copy is proposed for the game's own levels, wherever its original lies.
    if (data) AskIfUnfinished(data, [this, data] { AskWhereToSave(DefaultLevelFolder(), "Level", data); });
}

// ---- the folder of the unit tests ----
const std::string& VEditorEraseDialog::UnitTestFolder() {
    // The path in the runs is the one in use. The preference is read only while that path is
    // empty, and so a folder chosen in this session wins.
    std::string& folder = _runs->unitTests.path;
    if (folder.empty()) folder = Preferences.GetString(UNIT_PATH, inContent("M3UnitTest"));
    return folder;
}

void VEditorEraseDialog::ChooseUnitTestFolder() {
    auto chosen = [this](const std::string& path) {
        if (path.empty()) return;
        _runs->unitTests.path = path;
        Preferences.SetString(UNIT_PATH, path);
        Preferences.Save();
    };
    _fileChooser.Open({FileChooser::Purpose::OpenFolder, "选择单元测试的目录", UnitTestFolder(), "unit"}, chosen);
}
}  // namespace VMatch3Editor
