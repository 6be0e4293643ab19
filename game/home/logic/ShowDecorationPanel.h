// Opens a panel beside a furniture group, on whatever screen shows its room. It is made once and moves along.
#pragma once
#include "game/home/records/VFurnitureGroupData.h"
#include "game/resources/VResourceManager.h"
#include "game/room/VFurnitureGroupView.h"
#include "game/shell/maindialog/IMainDialog.h"

template <class Panel, class... Arguments>
void ShowDecorationPanel(Ref<Panel>& panel, const std::string& path, IMainDialog& screen,
                         const Ref<VFurnitureGroupView>& view, Arguments... arguments) {
    using namespace GameEvents;
    Send<CheckMainDialogMenu>();
    auto parent = screen.GetUiDecorationParent();
    if (!panel) panel = VResourceManager::CreateSync<Panel>(path, parent);
    if (!panel) return;
    if (panel->object->Parent() != parent) panel->object->SetParent(parent);
    panel->object->SetActive(true);
    panel->initialize(view, arguments...);
    const int groupId = view->GetData()->id();
    Send(MainDecorationBuyWillOpen::Create(groupId));
    panel->PlayShowAnimation(loose([groupId, opened = panel] {
        if (opened && !opened->IsClosing())
            Send(MainDecorationBuyOpened::Create(groupId));  // a tutorial points into it
    }));
}
