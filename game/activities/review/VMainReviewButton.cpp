#include "game/activities/review/VMainReviewButton.h"

TYPE_NAME(VMainReviewButton, "VMainReviewButton");
