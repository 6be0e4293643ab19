// Beside the save lie notes on what the cloud has of it (CloudSave.cpp). They may tell of one that never came to the
// disk.
#pragma once
#include "engine/core/Callback.h"

class VUserData;

void CompareWithCloudNotes(VUserData& loaded);

// What he is paid without his doing, as at the end of a day, each of his phones would pay him: it is no play, and
// nobody has to choose between two saves for it.
void WithoutHisDoing(const Action& pay);
