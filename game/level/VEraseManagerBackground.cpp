// The picture behind a level. It stays for a group of levels, then another one of the newest house follows.
#include "engine/view/Pictures.h"
#include "engine/view/Screen.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/level/VEraseManager.h"
#include "game/level/VMath3BgData.h"
#include "game/match3/model/VEraseMapData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Random.h"
#include "game/runtime/VGameRuntime.h"

namespace VMatch3 {
constexpr const char* BACKGROUND_BUNDLE = "m3background";

// The folder of the bundle is spelt "MatchBackgroud".
std::string VEraseManager::GetBasePath(const std::string& backgroundName) {
    return MatchBackgroundNames.Contains("Match3/Background/" + backgroundName) ? "Match3/Background"
                                                                                : "MatchBackgroud";
}

static std::string PathOf(const std::string& name) { return VEraseManager::GetBasePath(name) + "/" + name; }

static Row<VTableHouse::Entry> HouseWithBackgrounds(int houseId) {
    auto house = VTableManager::GetHouseByID(houseId);
    return house && !house->LevelBg.empty() ? house : VTableManager::GetHouseByID(1);
}

static List<std::string> BackgroundNames(int houseId) { return Split(HouseWithBackgrounds(houseId)->LevelBg, ';'); }

List<std::string> VEraseManager::GetLevelBackgrounds(int houseId) {
    const VResourceStatus status = VResourceManagerEx::CheckAssetLatestStatus(VAssetBundleName(BACKGROUND_BUNDLE));
    if (status == VResourceStatus::BundleUnuse)
        RoutineExtensions::Execute(VResourceManagerEx::PreloadResources({BACKGROUND_BUNDLE}, {}));
    if (!IsThere(status, true)) return MatchBackgroundNames;

    List<std::string> paths;
    for (const std::string& name : BackgroundNames(houseId)) paths.push_back(PathOf(name));
    Log::Info("[SetMatchBackground] OTA is ready find house:{0}'s bg:{1}", houseId,
              HouseWithBackgrounds(houseId)->LevelBg);
    return paths;
}

// Scenery is painted by the theme, and so goes by the last word of its path.
std::string VEraseManager::BackgroundSprite() {
    const std::string& path = CurrentMatchBackground;
    if (path.empty()) return {};
    const std::string scenery = "@" + path.substr(path.rfind('/') + 1);
    if (Pictures::Has(scenery)) return scenery;
    const std::string picture = VResourceManagerEx::GetOrCreateImageOrRawSpriteFromCache(path);
    return Pictures::Has(picture) ? picture : "";
}

namespace {
class Rotation {
public:
    Rotation(int level, VGameMode mode) : _level(level), _mode(mode) {}

    std::string Choose(bool resetLast) {
        if (_record.LastHouseId < 1) Begin();
        List<std::string> backgrounds = VEraseManager::GetLevelBackgrounds(_record.LastHouseId);
        if (_ids.empty()) {
            Draw(backgrounds);
            Log::Info("[SetMatchBackground] bgRandomIds==null, random bgs, houseid:{0},gameMode:{1},bg:{2},index:{3}",
                      *_record.LastHouseId, _mode, _record.GetLastBg(_mode), _record.GetLastRandomIndex(_mode));
        }
        if ((_level - 1) % _groupSize == 0 && _level != _record.GetLastRefreshLevel(_mode))
            backgrounds = BeginGroup(resetLast);
        return DrawnOf(backgrounds);
    }

private:
    static int NewestHouseId() {
        auto house = VUserData::Current()->ownedHouses->NewestMainHouse();
        return house ? house->Id : 1;
    }

    void Begin() {
        _record.LastHouseId = NewestHouseId();
        for (VGameMode mode : {_mode, VGameMode::EXTRALEVEL}) {
            _record.SetLastBg(mode, "");
            _record.SetLastRandomIndex(mode, -1);
        }
        Log::Info("[SetMatchBackground] init m3bgData, houseid:{0}", *_record.LastHouseId);
    }

    List<std::string> BeginGroup(bool resetLast) {
        const List<std::string> oldNames = BackgroundNames(_record.LastHouseId);
        LogGroup("old");
        _record.LastHouseId = NewestHouseId();
        const std::string left =
            _level == _groupSize + 1 ? VGameRuntime::GameConfig()->BgDefaultRes : DrawnOf(oldNames);
        _record.SetLastBg(_mode, resetLast ? "" : left);
        _record.SetLastRandomIndex(_mode, BackgroundNames(_record.LastHouseId).IndexOf(_record.GetLastBg(_mode)));
        _record.SetLastRefreshLevel(_mode, _level);

        List<std::string> backgrounds = VEraseManager::GetLevelBackgrounds(_record.LastHouseId);
        Draw(backgrounds);
        LogGroup("new");
        return backgrounds;
    }

    // The seed keeps a group's background over a restart, but for its last level, which has the next seed already.
    void Draw(const List<std::string>& backgrounds) {
        const int seed = VUserData::Current()->LocalRecordDataCreateTime() + _level / _groupSize;
        _ids = GameUtils::RandomListWithDiffNeighbor(backgrounds.Count(), 1, _record.GetLastRandomIndex(_mode), seed);
    }

    // The draw may have been made for a longer list.
    std::string DrawnOf(const List<std::string>& backgrounds) const {
        const int index = _ids.empty() ? 0 : _ids.front();
        return backgrounds[backgrounds.Has(index) ? index : 0];
    }

    void LogGroup(const char* which) const {
        Log::Info(
            "[SetMatchBackground] change to new group,---{0} houseid:{1},lastbg:{2},gameMode:{3},index:{4},"
            "refreshlevel:{5}",
            which, *_record.LastHouseId, _record.GetLastBg(_mode), _mode, _record.GetLastRandomIndex(_mode),
            _record.GetLastRefreshLevel(_mode));
    }

    const int _level;
    const VGameMode _mode;
    const int _groupSize = VGameRuntime::GameConfig()->BgRepeatLevel;
    VMath3BgData& _record = *VUserData::Current()->M3BgData;
    List<int>& _ids = VEraseManager::bgRandomIds;
};
}  // namespace

static std::string ChooseBackground(const VEraseMapData& page, int customLevel, VGameMode mode, bool resetLast) {
    auto config = VGameRuntime::GameConfig();
    if (mode == VGameMode::PALACE) return VEraseManager::GetBasePath(config->BgDefaultRes) + "/background_palace";
    if (!page.backgroundPath.empty()) return page.backgroundPath;
    if (config->BgRepeatLevel == 0) Log::Error("VGameRuntime.Instance.GameConfig.BgRepeatLevel == 0");
    const int level = customLevel < 1 ? VUserData::Current()->GetLevel() : customLevel;
    if (config->BgRepeatLevel <= 0 || level <= config->BgRepeatLevel) return PathOf(config->BgDefaultRes);
    return Rotation(level, mode).Choose(resetLast);
}

void VEraseManager::SetMatchBackground(const VEraseMapData& mapData, int customLevel, VGameMode mode, bool resetLast) {
    CurrentMatchBackground = ChooseBackground(mapData, customLevel, mode, resetLast);
    if (const std::string sprite = BackgroundSprite(); !sprite.empty())
        Pictures::ReadyScenery(sprite, Screen::world.Size());
}
}  // namespace VMatch3
