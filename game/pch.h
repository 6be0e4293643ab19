// What every file of the game sees. A change here compiles everything anew: only what is steady belongs in it.
#pragma once
#include "engine/pch.h"

#include "engine/io/Resources.h"
#include "engine/io/Store.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "game/runtime/VLogicBase.h"
#include "game/tables/VTableManager.h"

// After the tables: its events name their rows.
#include "game/events/Catalogue.h"
