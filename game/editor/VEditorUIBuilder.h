// The fixed content of the editor's menus, made anew in each call.
#pragma once
#include "game/editor/EditorRecords.h"

namespace VMatch3Editor::VEditorUIBuilder {
using Elements = GuiList<VElementName>;
using Targets = GuiList<VLvTarget>;

GuiList<Editor_Element_Group> BuildObjectMenu();

// ---- the elements of each group and layer; EMPTY deletes ----
Elements BuildObjectCellMenu();
Elements BuildObjectNormalMenu();
Elements BuildObjectBoosterMenu();
Elements BuildObjectEnergyBombMenu();
Elements BuildObjectCollectionMenu();
Elements BuildObjectStoneMenu();
Elements BuildObjectStatueMenu();
Elements BuildObjectBulbMenu();
Elements BuildObjectHanoiMenu();
Elements BuildObjectRainbowCakeMenu();
Elements BuildObjectGiftBoxMenu();
Elements BuildObjectJamBagMenu();
Elements BuildObjectOtherMenu();
Elements BuildObjectJewelryBoxMenu();
Elements BuildObjectShellMenu();
Elements BuildObjectColorBoxMenu();
Elements BuildObjectSpreadSandJarMenu();
Elements BuildObjectDishMenu();
Elements BuildObjectCardBagMenu();
Elements BuildCirrusMenu();
Elements BuildIceMenu();  // a pudding's value is its parameter
Elements BuildBubbleMenu();
Elements BuidObjectBambooMenu();   // here NULL deletes
Elements BuildButtonChainMenue();  // values: the level of a button, then what else a touch does to a chain
Elements BuildSpiderNetMenu();

GuiList<int> BuildObjectColorMenu();
GuiList<std::string> BuildPackingBoxMenu();  // the name of an element; one character is a colour
GuiList<PhoneMenu> BuildPhoneMenu();

// ---- the targets of a level ----
Targets BuildNormalTarget();
Targets BuildSpecialTarget();
Targets BuildSpecificCountTarget();
Targets BuildBearTarget();

// ---- what generators can drop ----
DropCfg BuildDropCfg();
DropCfg BuildSpecialDropCfg();
DropCfg BuildMagicBoxDropCfg();
Dict<VElementGroup, std::string> BuildDropGroupCfg();  // whose drops can be limited
}  // namespace VMatch3Editor::VEditorUIBuilder
