// Moves the pet on: its room opens once it is the player's, he is told of that at home, and furniture for it brings it.
#pragma once
#include "game/runtime/VLogicBase.h"
#include "game/ui/VGameDialogBase.h"

class VPetLogic : public VLogicBase {
public:
    static Ref<VGameDialogBase> TryPopUnlockPetRoom();  // none when that is not due

private:
    void registerEvents() override;
    static void TellOfRoomNow();
    Routine LoadPetRes(Callback<bool> callback);
    ON(PetEvents::LoadPetResAndDo, e) { StartRoutine(LoadPetRes(e.callback)); }
    ON(GameEvents::StoryEnd, e);
    ON(GameEvents::ResourceBundleDownloadDone, e);
    ON(GameEvents::ResourceManagerExInitForceDiffed) { TellOfRoomNow(); }
    ON(GameEvents::UserDataLoaded);
    ON(GameEvents::ObtainFurniture, e);
};
