#include "game/festival/VUserFestivalCurrencyLabel.h"

FLY_TARGET(VUserFestivalCurrencyLabel);

void VUserFestivalCurrencyLabel::Start() { Sync(object->Get<Text>(), _initValue.value_or(0)); }
