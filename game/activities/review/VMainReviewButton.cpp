#include "game/activities/review/VMainReviewButton.h"

#include "game/shell/maindialog/HomeButton.h"

TYPE_NAME(VMainReviewButton, "VMainReviewButton");
static const HomeButton mainReviewButton("Button-UserReview-Anniversary-2021", HomeColumn::Right, 250, "review");
