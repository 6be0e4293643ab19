#include "game/tournament/list/TourRankListView.h"

TYPE_NAME(TourRankListView, "TourRankListView");
