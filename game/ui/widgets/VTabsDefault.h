/*
 * The tab bar for plain tabs: VTabsCustom with VTab and VTabButton, and nothing added.
 */
#pragma once
#include "game/ui/widgets/VTabsCustom.h"

class VTabsDefault : public VTabsCustom<VTab, VTabButton> {};
