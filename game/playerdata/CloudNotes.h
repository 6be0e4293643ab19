// Notes on what the cloud has of the player's save; CloudSave.cpp lists them. They may know of a newer save than the
// one on the disk.
#pragma once
#include "engine/core/Callback.h"

class VUserData;

void CompareWithCloudNotes(VUserData& loaded);  // also notes when the loaded save is older than the cloud's
void NoteAsSeenInCloud(VUserData& user);        // its save came from the cloud

// Makes a change that counts as no play, so that nobody has to choose between two saves for it: what the end of a day
// pays, as each of his phones would, and what a lost level counts for.
void NotAsPlay(const Action& change);
