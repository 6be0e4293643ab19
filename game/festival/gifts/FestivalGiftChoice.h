// Which furniture brings a present: what the player can buy next, dearest first, in the rooms that are nearly done.
#pragma once
#include "game/festival/VFestivalGiftData.h"

class VOwnedHousesData;

// At most one of his older rooms and one of his newest; where those have nothing, of the festival's rooms.
List<VFestivalGiftData::GiftInfo> ChooseFestivalGifts(VOwnedHousesData& houses, const std::string& festivalId);
