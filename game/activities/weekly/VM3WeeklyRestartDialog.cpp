#include "game/activities/weekly/VM3WeeklyRestartDialog.h"

TYPE_NAME(VM3WeeklyRestartDialog, "Game_Weekly_Lose_Restart_Dialog");
