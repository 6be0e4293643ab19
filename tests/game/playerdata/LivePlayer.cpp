#include "tests/game/playerdata/LivePlayer.h"

#include "game/ui/widgets/ILabelUpdateAnim.h"

void LivePlayer::HearFlies() {
    Hear<GameEvents::UserResSyncPause>([](auto& e) { return "hold " + NameOf(e.type); });
    Hear<GameEvents::FlyUserResourceAnim>([this](auto& e) {
        flying.push_back(e.onFinish);
        return Format("fly {0} x{1} from {2},{3}{4}", e.itemId, e.count, RoundToInt(e.fromPos.x),
                      RoundToInt(e.fromPos.y), e.soundName.empty() ? "" : " " + e.soundName);
    });
    Hear<GameEvents::UserResSyncAnim>([](auto& e) {
        EXPECT_TRUE(e.notify);
        return (dynamic_cast<LabelUpdateAnimCommon*>(&*e.animInfo) ? "count " : "jump ") + NameOf(e.type);
    });
}

void LivePlayer::AddItems(std::initializer_list<std::array<const char*, 3>> rows) {
    std::string text;
    for (auto item : VTableManager::GetItem().entries)
        text += Format("{0}\t{1}\t{2}\t{3}\t{4}\t\n", item->Id, item->Name, item->Type, item->TypeParam, item->Icon);
    for (auto& [id, type, param] : rows) text += Format("{0}\tnew\t{1}\t{2}\tgift\t\n", id, type, param);
    VTableManager::GetItem().LoadTable(text);
}
