// What the player is told of a purchase that went wrong, or was restored. Above all else, with one button.
#pragma once

void ShowPurchaseMessage(const char* titleId, const char* textId);
