// Beside the save lie notes on what the cloud has of it (CloudSave.cpp). They may tell of one that never came to the
// disk.
#pragma once
#include "engine/core/Callback.h"

class VUserData;

void CompareWithCloudNotes(VUserData& loaded);
void NoteAsSeenInCloud(VUserData& user);  // a save that came from there

// What nobody has to choose between two saves for: what the end of a day pays, as each of his phones would, and what a
// lost level counts for.
void NotAsPlay(const Action& change);
