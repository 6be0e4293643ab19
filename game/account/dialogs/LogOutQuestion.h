// Asks whether the player really wants to leave his account, and then does so.
#pragma once

class VGameDialogBase;

void AskToLogOut(const Ref<VGameDialogBase>& card);  // closes the card when he has agreed
