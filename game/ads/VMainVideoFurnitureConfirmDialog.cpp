#include "game/ads/VMainVideoFurnitureConfirmDialog.h"

TYPE_NAME(VMainVideoFurnitureConfirmDialog, "Main_Video_Furniture_Comfirm_Dialog");
