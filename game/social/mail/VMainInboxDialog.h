// The page of the mails. NOT THERE YET: it is empty.
#pragma once
#include "game/social/mail/VMailLogic.h"
#include "game/ui/VGameDialogBase.h"

class VMainInboxDialog : public VGameDialogBase {
public:
    void Init(const List<VMailData>& /*mails*/) {}
};
