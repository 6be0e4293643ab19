#include "game/palace/SavedPalace.h"

#include "game/palace/VPalaceData.h"
#include "game/playerdata/VUserData.h"

VPalaceData& SavedPalace::PalaceData() { return *VUserData::Current()->PalaceData; }
VPalaceProgressData& SavedPalace::Progress() { return PalaceData().ProgressData; }
int SavedPalace::CurPalaceId() { return PalaceData().CurPalaceTime().PalaceId(); }
VPalaceTimeState SavedPalace::CurPalaceTimeState() { return PalaceData().CurPalaceTime().State(); }
