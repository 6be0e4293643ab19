// Level files: where they are, and what may go wrong with them. Nothing of the level is lost in any case.
#include <filesystem>

#include "engine/io/Files.h"
#include "game/editor/VEditorCheckUtils.h"
#include "game/editor/VEditorEraseDialog.h"

namespace fs = std::filesystem;

namespace VMatch3Editor {
static constexpr const char* LEVEL_PATHS = "LEVEL_PATHS";
static constexpr const char* UNIT_PATH = "UNIT_PATH";
static constexpr const char* BYTE_ORDER_MARK = "\xEF\xBB\xBF";

static std::string inContent(const char* folder) {
    return (fs::path(Resources::Path("theme.json")).parent_path() / folder).string();
}

std::string VEditorEraseDialog::TEMP_MAP() { return Files::DataFolder() + "/erase_maps"; }
std::string VEditorEraseDialog::DefaultLevelFolder() { return inContent("Levels"); }
std::string VEditorEraseDialog::LevelFolder() { return Preferences.GetString(LEVEL_PATHS, DefaultLevelFolder()); }

// ---- checks ----
bool VEditorEraseDialog::SaveCheck(const VEraseMapData& data) {
    return VEditorCheckUtils::SaveCheck(data, [this](const std::string& mistake) { ShowTip(mistake); });
}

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

// ---- new and old levels ----
void VEditorEraseDialog::NewLevel() {
    ShowTip("确定要新建吗？", [this](bool isSure) {
        if (!isSure) return;
        _fileName = _filePath = _shownName = "";
        Clear();
        _mapController->InitMap(VEraseDefine::DEFAULT_MAP_W, VEraseDefine::DEFAULT_MAP_H, VEraseDefine::DEFAULT_MAP_W,
                                VEraseDefine::DEFAULT_MAP_H);
        _mapController->FillDefaultMap();
    });
}

void VEditorEraseDialog::OpenLevel() {
    _fileChooser.Open({FileChooser::Purpose::OpenFile, "加载", LevelFolder(), "json"}, [this](const std::string& path) {
        if (!path.empty()) LoadFile(path);
    });
}

bool VEditorEraseDialog::LoadFile(const std::string& path) {
    const auto text = Files::Read(path);
    const MapData data = text ? VEraseMapData::Read(*text, path) : nullptr;
    if (!data) {
        ShowTip("无法加载，这不是有效的关卡文件：" + fs::path(path).filename().string());
        return false;
    }
    Load(*data);
    RememberFile(path);
    return true;
}

void VEditorEraseDialog::RememberFile(const std::string& path) {
    _shownName = _fileName = fs::path(path).filename().string();
    _filePath = fs::path(path).parent_path().string();
    Preferences.SetString(LEVEL_PATHS, _filePath);
    Preferences.Save();
}

// ---- saving ----
// The chooser shows every .json of every folder: clips and saves as well.
static bool isSomethingElse(const std::string& path) {
    const std::string text = Files::Read(path).value_or("");
    return !text.empty() && text.find("\"layers\"") == text.npos;
}

bool VEditorEraseDialog::WriteFile(const std::string& path, const VEraseMapData& data) {
    if (isSomethingElse(path)) {
        ShowTip("没有保存，这个文件不是关卡：" + path);
        return false;
    }
    if (!Files::Write(path, BYTE_ORDER_MARK + data.Print())) {
        ShowTip("保存失败，无法写入：" + path);
        return false;
    }
    Log::Info("save sucessfully at " + path);
    return true;
}

void VEditorEraseDialog::AskWhereToSave(const std::string& folder, const std::string& name,
                                        Function<void(std::string)> save) {
    _fileChooser.Open({FileChooser::Purpose::SaveFile, "保存", folder, "json", name}, [save](const std::string& path) {
        if (!path.empty()) save(path);
    });
}

void VEditorEraseDialog::SaveLevel() {
    const MapData data = CheckedLevel();
    if (!data) return;
    auto save = [this, data](const std::string& path) {
        if (WriteFile(path, *data)) RememberFile(path);
    };
    if (_fileName.empty()) return AskWhereToSave(LevelFolder(), "temp", save);
    save((fs::path(_filePath) / _fileName).string());
}

void VEditorEraseDialog::SaveLevelAs() {
    const MapData data = CheckedLevel();
    if (!data) return;
    AskWhereToSave(DefaultLevelFolder(), "Level", [this, data](const std::string& path) { WriteFile(path, *data); });
}

// ---- the folder of the unit tests ----
const std::string& VEditorEraseDialog::UnitTestFolder() {
    if (unitTests.path.empty()) unitTests.path = Preferences.GetString(UNIT_PATH, inContent("M3UnitTest"));
    return unitTests.path;
}

void VEditorEraseDialog::ChooseUnitTestFolder() {
    auto chosen = [this](const std::string& path) {
        if (path.empty()) return;
        unitTests.path = path;
        Preferences.SetString(UNIT_PATH, path);
        Preferences.Save();
    };
    _fileChooser.Open({FileChooser::Purpose::OpenFolder, "选择单元测试的目录", UnitTestFolder(), "unit"}, chosen);
}
}  // namespace VMatch3Editor
