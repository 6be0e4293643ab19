#include "game/level/dialogs/VGameHelpDialog.h"

#include "game/level/VEraseManager.h"
#include "game/level/VEraseMapController.h"
#include "game/runtime/GameUtils/Images.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VGameHelpDialog, "Game_Help_Dialog");
TYPE_NAME(VGameHelpItem, "VGameHelpItem");
using namespace VMatch3;

static List<std::string> HelpTopics(const VEraseMapController& level) {
    List<std::string> topics;
    for (const VLevelTargetData& goal : level.eraseRuntime()->goal.targets) {
        const bool isPlainColour = goal.target <= VLvTarget::NORMAL_F;
        if (!isPlainColour) topics.push_back(std::string(NameOf(goal.target)));
    }
    for (const std::string& group : level.GetMapAllGroup())
        if (!topics.Contains(group)) topics.push_back(group);
    topics.Remove("NORMAL");
    topics.push_back("COMBINE");
    return topics;
}

static List<Row<VTableM3Help::Entry>> HelpRows(const VEraseMapController& level) {
    constexpr int dropDirectionsRow = 38, decorationAreasRow = 40;
    List<Row<VTableM3Help::Entry>> rows;
    auto add = [&](Row<VTableM3Help::Entry> row) {
        if (row && !rows.Contains(row)) rows.push_back(row);
    };
    const VEraseMap& map = *level.eraseMap();
    if (map.haveQiLang) add(VTableManager::GetM3HelpByID(dropDirectionsRow));
    if (map.HasElementGroupByInit(VElementGroup::BAMBOO)) add(VGameTableTools::GetHelpEntry("BAMBOO"));
    if (map.hasDecorationArea()) add(VTableManager::GetM3HelpByID(decorationAreasRow));
    for (const std::string& topic : HelpTopics(level)) add(VGameTableTools::GetHelpEntry(topic));
    return rows;
}

void VGameHelpDialog::Init(Ref<VGameDialogBase> settings) {
    _settingDialog = settings;
    _helps = HelpRows(*VEraseManager::eraseController);
    listView->Init(_helps.Count(), [this](ListView& list, int index) {
        auto row = list.NewRow("item1");
        row->object->Get<VGameHelpItem>()->Init(*_helps[index]);
        return row;
    });
}

void VGameHelpDialog::OnClose() {
    CloseDialog();
    if (_settingDialog) _settingDialog->OnClose();
}

// The row grows with a photo that is higher than its place.
void VGameHelpItem::Init(const VTableM3Help::Entry& row) {
    GameUtils::AssignRawImage(icon, "Icon/help/" + row.Icon);
    GameUtils::AssignRawImage(picture, "Icon/help/" + row.Picture);
    picture->SetNativeSize();
    VLocalizeLabel::SetText(desc, row.Desc);
}
