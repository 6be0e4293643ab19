// Beside the save lie notes on what the cloud has of it (CloudSave.cpp). They may tell of one that never came to the
// disk.
#pragma once

class VUserData;

void CompareWithCloudNotes(VUserData& loaded);
