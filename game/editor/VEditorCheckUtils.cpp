/*
 * Judges a level by its data and by the board that is built from them. SaveCheck first runs the
 * data's own check and puts its complaint into the designer's words, then goes through the rules
 * that need more knowledge of the game and stops at the first that fails. Unfinished works apart
 * from this: it gathers a sentence for each gap and refuses nothing. No state is kept between
 * calls, and a caller that has a board can hand it in to save building another.
 */
#include "game/editor/VEditorCheckUtils.h"

#include "game/match3/engine/VTargetHelper.h"
#include "game/match3/game/VEraseGoal.h"
#include "game/match3/model/HintMove.h"
#include "game/tables/defs/VTableM3Goal.h"

namespace VMatch3Editor::VEditorCheckUtils {
static const VEraseElement* ObjectAt(const VEraseMap& board, VCoordinate co) {
    return board.GetElement(co, VElementLayer::OBJECT);
}

// An empty cell gives null, which belongs to no group, so callers need not test for it.
static bool IsOf(const VEraseElement* e, VElementGroup group) { return e && e->group == group; }
template <class Is> static bool HasCellThat(const VEraseMap& board, Is is) {
    return std::ranges::any_of(board.Area().Columns(), is);
}

static bool HasTarget(const VEraseMapData& data, VLvTarget target) {
    return std::ranges::any_of(data.targets, [&](auto& t) { return t.name == NameOf(target); });
}

// ---- what no board can be built from, in the designer's words ----
struct Mistake {
    const char* found;  // how the level's own check begins to tell it
    const char* told;
};
static constexpr Mistake MISTAKES[] = {
    // the first that fits is told: longer beginnings stand before shorter ones
    {"bad size or place of the areas", "游戏多区域的大小或位置不正确"},
    {"bad subAreas", "游戏多区域的大小或位置不正确"},
    {"bad size", "棋盘的宽或高不正确"},
    {"bad length", "某一层的格子数与棋盘的大小不一致"},
    {"bad layers: no OBJECT", "关卡里没有元素层"},
    {"bad layers: jam", "目标中有地毯，但是关卡里没有地毯层"},
    {"bad creators", "有掉落点几乎只掉落一种颜色，消除会停不下来"},
    {"bad weights: they are too large", "掉落权重太大，总和不能超过100000"},
    {"bad dropElementCountConfig", "掉落数量限制以后只剩一种元素，消除会停不下来"},
    {"bad collectionTarget", "收集目标没有选择元素"},
    {"bad element: a rope", "掉落的元素里不能有绳子"},
    {"bad ropeList", "绳子和它经过的格子不一致"},
    {"bad dropDirections", "掉落方向连成了一圈"},
    {"bad wormHole: it leads", "传送门连成了一圈"},
    {"bad wormHole", "传送门的起点只接得到它自己送出的元素"},
    {"no such name", "有不认识的元素或目标名称"},
};

static std::string toldToDesigners(const std::string& found) {
    // If "bad size" stood first, "bad size or place of the areas" would be told as a wrong width
    // or height.
    for (const Mistake& mistake : MISTAKES)
        if (found.starts_with(mistake.found)) return mistake.told;
    // A complaint without an entry is shown as it came, so that it is not lost.
    return "关卡的数据不正确：" + found;
}

// ---- all of them ----
bool SaveCheck(const VEraseMapData& data, const OnError& onError) {
    // The board is built after the data have passed their own check. An Error from that check
    // becomes a prompt and a false result instead of reaching the caller.
    try {
        data.check();
    } catch (const Error& e) {
        onError(toldToDesigners(e.what()));
        return false;
    }
    return SaveCheck(data, VEraseMap(data, nullptr, true), onError);
}

bool SaveCheck(const VEraseMapData& data, const VEraseMap& board, const OnError& onError) {
    // It has to live as long as error, which may point into its text.
    std::string badHintSort;
    const char* error = nullptr;
    if (!CheckGiftBox(data, board))
        error = "神秘礼盒掉落权重配置不正确,全是0";
    else if (!CheckSpecialCreator(data))
        error = "某个特殊掉落点的掉落的特殊元素数量不在0到3之间";
    else if (!CheckIceberg(board))
        error = "制冰机下面有沙地或者地毯";
    else if (!CheckJam(data, board))
        error = "目标中有地毯但是盘面上却没有地毯或者地毯包";
    else if (!CheckTargetCount(data))
        error = "关卡目标不能大于2";
    else if (!CheckHintSort(data.hintSort, badHintSort))
        error = badHintSort.c_str();
    if (error) onError(error);
    return !error;
}

// ---- what is not finished ----
static bool GoesOnComing(const VEraseMap& board, VLvTarget target) {
    // Tells whether more of a target can appear during play, in which case too few on the opening
    // board are no gap. A target that stands for an element is settled here by whether that
    // element drops; the cases below are for the others.
    const VElementName color = VTargetHelper::GetTargetName(target);
    if (color != VElementName::NULL_) return board.creator.IsDropElement(color);
    if (VTargetHelper::IsUnlimitedTarget(target) || VTargetHelper::IsBoosterTarget(target)) return true;
    switch (target) {
        case VLvTarget::COLLECTION:
        case VLvTarget::SPECIAL_SWAP:
        case VLvTarget::MOUSE:
        case VLvTarget::MATCH_BOMB:
        case VLvTarget::BUBBLE: return true;
        case VLvTarget::SPREAD_SAND:
            // One such cell or one jar on the board is enough, whatever number is wanted.
            return VEraseGoal::CountIn(board, board.Area(), target) > 0 ||
                   board.CountElementOfGroup(VElementGroup::SPREAD_SAND_JAR, VElementLayer::OBJECT) > 0;
        case VLvTarget::JELLY: return board.HasElementGroupByInit(VElementGroup::ICEBERG);
        case VLvTarget::PAW: return board.creator.IsDropElement(VElementName::PAW);
        default: return false;
    }
}

static std::string NameOfTarget(VLvTarget target) {
    // A target without a row in the table, or with an empty name there, is shown by its enum name.
    auto row = VTableManager::GetM3GoalByID(target);
    return row && !row->Name.empty() ? row->Name : std::string(NameOf(target));
}

// A line waits for the one before it: in a ring none is ever the first.
static bool HasPhonesThatNeverRing(const VEraseMapData& data) {
    // Maps each line to the one it waits for. A number that is not a key here is waited for by
    // nobody's rule but its own absence, and so ends a chain.
    Dict<int, int> before;
    for (auto& line : data.phoneList) before[line.phoneIndex] = line.preIndex;
    return std::ranges::any_of(data.phoneList, [&](auto& line) {
        int first = line.phoneIndex;
        // Takes at most as many steps as there are lines. With 3 after 2, 2 after 1 and 1 after 0,
        // three steps lead to 0, which is no line, so the chain has a start. With 1 after 2 and 2
        // after 1, two steps still end on a known line, which proves a ring. The limit is what
        // ends the walk in a ring.
        for (int steps = 0; steps < before.Count() && before.Has(first); ++steps) first = before[first];
        return before.Has(first);
    });
}

List<std::string> Unfinished(const VEraseMapData& data) {
    List<std::string> missing;
    // The data's own check is not run here, so they must already be fit to build a board from.
    const VEraseMap board(data, nullptr, true);
    // An empty board is reported alone, and the other gaps are not looked for.
    if (!HasCellThat(board, [&](VCoordinate co) { return board.IsInside(co); })) return {"盘面是空的"};
    if (data.limit < 1) missing.push_back(data.mode == VMapMode::MOVE ? "步数是0" : "时间是0");
    if (data.genPositions.empty()) missing.push_back("没有生成点，不会掉落新的元素");
    if (HasPhonesThatNeverRing(data)) missing.push_back("有电话线在互相等待，永远不会响");
    if (data.targets.empty()) missing.push_back("没有选择游戏目标");
    for (const VEraseMapData::Target& wanted : data.targets) {
        const auto target = ParseEnum<VLvTarget>(wanted.name);
        if (!target || *target == VLvTarget::COIN) continue;  // who plays for coins needs no number
        // If 10 are wanted and 4 are there, the gap is told unless more can come during play. A
        // wanted number below 1 is told first, whatever the board holds.
        const int there = VEraseGoal::CountIn(board, board.Area(), *target);
        if (wanted.count < 1)
            missing.push_back(Format("目标“{0}”的数量是0", NameOfTarget(*target)));
        else if (there < wanted.count && !GoesOnComing(board, *target))
            missing.push_back(Format("目标“{0}”要{1}个，盘面上只有{2}个", NameOfTarget(*target), wanted.count, there));
    }
    return missing;
}

// ---- one by one ----
bool CheckGiftBox(const VEraseMapData& data, const VEraseMap& board) {
    // Without a gift box on the board its weights do not matter. With one, the weights must exist
    // and at least one must be above 0.
    if (!HasCellThat(board, [&](VCoordinate co) { return IsOf(ObjectAt(board, co), VElementGroup::GIFT_BOX); }))
        return true;
    return data.magicBoxCreator &&
           std::ranges::any_of(data.magicBoxCreator->elements, [](auto& weight) { return weight.v > 0; });
}

bool CheckSpecialCreator(const VEraseMapData& data) {
    // Counts as special what has a weight other than 0, a known name and a group other than
    // NORMAL.
    auto isSpecial = [](auto& weight) {
        auto name = ParseEnum<VElementName>(weight.k);
        return weight.v != 0 && name && VElementKind::Of(*name).group != VElementGroup::NORMAL;
    };
    return std::ranges::all_of(data.genPositions, [&](auto& position) {
        // The number is tested before it is used as an index; a position whose creator is not in
        // the list passes this check.
        if (!data.creators.Has(position.creator)) return true;
        const auto& creator = data.creators[static_cast<size_t>(position.creator)];
        const auto kinds = std::ranges::count_if(creator.elements, isSpecial);
        return creator.creatorType != static_cast<int>(CreatorType::Special) ||
               (kinds >= 1 && kinds <= VEraseDefine::Spectial_DropCfg_Count);  // 0 is wrong, whatever the prompt says
    });
}

bool CheckIceberg(const VEraseMap& board) {
    // Compares two layers of the same cell: the iceberg lies in the object layer, the sand or jam
    // in the one below.
    return !HasCellThat(board, [&](VCoordinate co) {
        const VEraseElement* ground = board.GetElement(co, VElementLayer::SAND);
        return IsOf(ObjectAt(board, co), VElementGroup::ICEBERG) &&
               (IsOf(ground, VElementGroup::SAND) || IsOf(ground, VElementGroup::JAM));
    });
}

bool CheckJam(const VEraseMapData& data, const VEraseMap& board) {
    // Only presence is asked: one jam cell or one bag will do, however many are wanted.
    return !HasTarget(data, VLvTarget::JAM) || HasCellThat(board, [&](VCoordinate co) {
        return IsOf(board.GetElement(co, VElementLayer::SAND), VElementGroup::JAM) ||
               IsOf(ObjectAt(board, co), VElementGroup::JAM_BAG);
    });
}

bool CheckTargetCount(const VEraseMapData& data) {
    // Names are counted once each: A, A, B makes two and passes, while A, B, C makes three and
    // fails.
    Set<std::string> names;
    for (auto& target : data.targets) names.Add(target.name);
    return names.Count() < 3;
}

bool CheckHintSort(const std::string& hintSort, std::string& error) {
    using Kind = HintMergeType;
    // The order is read as text with one digit for each kind, so finding the digit anywhere means
    // that the kind has a place.
    auto has = [&](Kind kind) { return hintSort.find(std::to_string(static_cast<int>(kind))) != hintSort.npos; };
    // Four places when the lines share one, five when each direction has its own.
    const bool hasRightLength = hintSort.size() == 4 || hintSort.size() == 5;
    std::string sorted = hintSort;
    std::ranges::sort(sorted);
    // Sorting puts equal digits side by side: "1231" becomes "1123", and the pair is found.
    const bool hasNoneTwice = std::ranges::adjacent_find(sorted) == sorted.end();
    // Both directions of lines share one place, or have one each.
    const bool hasLines =
        has(Kind::Line_HV) ? !has(Kind::Line_H) && !has(Kind::Line_V) : has(Kind::Line_H) == has(Kind::Line_V);
    const bool hasOthers = has(Kind::Color) && has(Kind::Bomb) && has(Kind::Square);
    int number = 0;
    // An empty order is allowed. TryParse serves as a test that the text is a number, and its
    // result is not used.
    const bool isGood =
        hintSort.empty() || (hasRightLength && hasNoneTwice && hasLines && hasOthers && TryParse(hintSort, number));
    error = isGood ? "" : "保存关卡失败，合成道具优先级配置错误";
    return isGood;
}

// Collectables must be able to leave where they come to rest: above a gap in their column, and in the bottom row.
bool CheckSpecialCollectDrop(const VEraseMapData& data, const VEraseMap& board) {
    auto isGenerator = [&](VCoordinate co) { return IsOf(ObjectAt(board, co), VElementGroup::COLLECTION_GEN); };
    // There is nothing to check unless the level both wants collectables and has a generator for
    // them.
    if (!HasTarget(data, VLvTarget::COLLECTION) || !HasCellThat(board, isGenerator)) return true;
    // A cell is closed if its generation weight is below 1 or if its object is of a kind that
    // cannot be removed.
    auto isClosed = [&](VCoordinate co) {
        const VEraseElement* object = ObjectAt(board, co);
        return board.GetCollectionGenWeight(co.x, co.y) < 1 ||
               (object && VEraseDefine::IsUnRemovableObjectElement(object->group));
    };
    // A collectable leaves at a collecting place or through the start of a wormhole.
    auto isWayOut = [&](VCoordinate co) {
        return data.collectionTarget.collectPos.Contains(co) ||
               std::ranges::any_of(data.wormHole, [&](auto& hole) { return hole.from == co; });
    };
    for (VCoordinate gap : board.Area().Columns()) {
        if (board.IsInside(gap) || board.IsAirCell(gap)) continue;
        // Climbs from the gap to the first cell of the board in that column, which must be a way
        // out. With gaps at y 2 and 3 and a cell at y 4, the cell at 4 is judged. A closed cell
        // met on the way ends the climb without objection.
        for (VCoordinate co = gap; co.y < board.height && !isClosed(co); ++co.y) {
            if (!board.IsInside(co)) continue;
            if (!isWayOut(co)) return false;
            break;
        }
    }
    for (VCoordinate co : VMapArea(0, 0, board.width, 1).Columns()) {
        if (!board.IsInside(co)) continue;
        if (isClosed(co)) return true;  // the rest of the row is not checked
        if (!isWayOut(co)) return false;
    }
    return true;
}
}  // namespace VMatch3Editor::VEditorCheckUtils
