// The dialogs of furniture packs that two festivals had of their own.
#include "game/festival/packs/VMainFestivalFurniturePackageDialog.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/records/VRoomData.h"
#include "game/tables/queries/HouseQueries.h"

using Item = VMainFestivalFurniturePackageItem;

// Shows its only pack in front of the room whose furniture that holds.
class VMainChristmas2019FurniturePackageDialog : public VMainFestivalFurniturePackageDialog {
    void Init(const std::string& festivalId, int iapId1, int iapId2, int furnitureId, Callback<> closeCallback,
              const std::string& popSlot) override {
        VMainFestivalFurniturePackageDialog::Init(festivalId, iapId1, iapId2, furnitureId, std::move(closeCallback),
                                                  popSlot);
        auto festival = HouseQueries::GetFestivalByFestivalId(festivalId);
        if (!festival || iapId1 < 1 || iapId2 >= 1) return;
        const bool isFirst = Holds(festival->FurniturePackageRoom1Id, iapId1);
        goBackgroundRoom1->SetActive(isFirst);
        goBackgroundRoom2->SetActive(!isFirst);
        (isFirst ? itemRoom1 : itemRoom2)->Init(this, iapId1, BuyIdOf(iapId1));
    }
    NODE(SceneObject, goBackgroundRoom1, goBackgroundRoom2);
    NODE(Item, itemRoom1, itemRoom2);
};
TYPE_NAME(VMainChristmas2019FurniturePackageDialog, "VMainChristmas2019FurniturePackageDialog");

// Opens in the house of a past festival that has come back, with a title for each of its two rooms.
class VMainMidautumn2019HouseReturnFurniturePackageDialog : public VMainFestivalFurniturePackageDialog {
    void Init(const std::string& festivalId, int iapId1, int iapId2, int furnitureId, Callback<> closeCallback,
              const std::string& popSlot) override {
        VMainFestivalFurniturePackageDialog::Init(festivalId, iapId1, iapId2, furnitureId, std::move(closeCallback),
                                                  popSlot);
        auto festival = HouseQueries::GetFestivalByFestivalId(festivalId);
        auto room = VRoomChapterHelper::OwnShownRoom();
        if (!festival || !room) return;
        room1TitleObj->SetActive(room->id() == festival->FestivalRoomId[0]);
        room2TitleObj->SetActive(room->id() == festival->FestivalRoomId[1]);
    }
    NODE(SceneObject, room1TitleObj, room2TitleObj);
};
TYPE_NAME(VMainMidautumn2019HouseReturnFurniturePackageDialog, "VMainMidautumn2019HouseReturnFurniturePackageDialog");
