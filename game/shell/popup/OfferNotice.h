// Small notices over the home. What is due stands in a record. Whenever the home has been calm for a moment, the offers
// are asked in the order of Notice, until one shows something; when that has gone, they are asked again. So nobody has
// to say that something has become due, nor to look for a suitable moment.
//
//   OfferNotice(this, Notice::Quest, [this] { return ShowFinishedQuests(); });
//
// in its registerEvents. The function looks what is due, opens a dialog for it and answers true. Mostly it answers
// false, ten times a second: so its quickest question comes first, and it logs nothing.
#pragma once
#include "engine/core/NamedEnum.h"

NAMED_ENUM(Notice, NeededUpdate, Login, FurniturePack, RoomProgress, Recharge, Achievement, Quest, SignIn, LockedRoom,
           Share)

void OfferNotice(const Ref<Component>& owner, Notice notice, Function<bool()> show);

bool IsHomeInUse();  // it is in front, and he decorates or plays with a pet

// For what nobody misses when it cannot come now, like a room's name.
bool IsHomeCalm();
