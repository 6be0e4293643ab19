// A room as the player sees it: a view for each furniture group, their icons above all of them, and the pet. It tells
// the home logic of taps; what things cost is not its business.
#pragma once
#include "game/runtime/RoutineExtensions.h"
#include "game/runtime/VComponentBase.h"

class VFurnitureGroupData;
class VFurnitureGroupView;
class VRoomData;
class VRoomFinishShow;

class VRoomView : public VComponentBase {
public:
    static constexpr const char* TEMPLATE_NAME = "RoomDialog";
    static constexpr const char* ANCHOR_TEMPLATE_NAME = "RoomAnchor";
    static List<std::string> TemplatesOf(const VRoomData& room);  // as it stands

    // While a tester furnishes rooms none of them celebrates it.
    static Hold FurnishingForTesters();
    static bool IsDebugging() { return isDebugging; }

    // Without a parent, and awake; none when the room has no template.
    static Ref<VRoomView> LoadRoomView(Ref<VRoomData> roomData);
    static Routine LoadRoomViewCo(Ref<VRoomData> roomData, RoutineRetWrapper<Ref<VRoomView>> result);

    void SetData(Ref<VRoomData> roomData);
    Routine SetDataCo(Ref<VRoomData> roomData);  // a group a frame; nobody calls it yet
    Ref<VRoomData> RoomData() const { return m_data; }
    const std::string& RoomType() const;

    // ---- groups ----
    const List<Ref<VFurnitureGroupView>>& GetFurnitureList() const { return _groups; }
    Ref<VFurnitureGroupView> GetGroupView(const std::string& name) const;
    Ref<VFurnitureGroupView> GetFurnitureGroupView(int groupId) const;
    Ref<SceneObject> IconParentTransform() const { return iconButtonParent; }

    void SelectFurniture(Ref<VFurnitureGroupView> groupView);
    void UpdateFurnitureGroups(Ref<VFurnitureGroupView> excluding = nullptr);
    void UpdateFurnitureGroup(int groupId);
    void PauseUpdateUI(bool pause);
    void HideAllUIs();
    void UpdateAllUIs(bool refreshFurniture = false, bool hideIcon = false);

    bool IsDecorationMode() const { return _isDecorationMode; }
    void SetDecorationMode(bool on);
    bool IsToyMode() const { return _isToyMode; }

    // ---- the pet ----
    void AddPet();
    void CheckPetVisible();
    void PreloadToySound();

    // ---- furniture that a pack offers ----
    void ShowFurniturePreview(const List<int>& furnitureIds);
    void HideFurniturePreview() { UpdateAllUIs(true, true); }
    void PreloadFurniturePreview(const List<int>& furnitureIds, Callback<> successCallback, Callback<> failCallback);

    bool isPlayingRoomFinish() const;                      // its show, when all furniture has a look
    bool AreKeysFlying() const;                            // palace keys
    bool initializing() const { return _isInitializing; }  // the groups get their records

    PROP(std::string, iconShowAnim);
    PROP(std::string, iconHideAnim);
    OPTIONAL_NODE(SceneObject, iconRedPoint, petRoot);

private:
    struct TempPositionData {
        Ref<SceneObject> Obj;
        int indexInParent;
    };

    void Wake() override;
    void Start() override;
    void ListenToHome();
    void UpdateFurIconParents();
    void BindGroup(Ref<VFurnitureGroupData> group);
    void BindNewGroups();
    void EnterDecorationMode();
    void ExitDecorationMode();
    void BorrowToys(const Ref<SceneObject>& tempRoot);
    void ReturnToys(float delay);
    void ShowPet(bool shown);
    bool MayPetBeSeen() const;

    static inline bool isDebugging = false;

    Ref<VRoomData> m_data;
    Ref<VRoomFinishShow> _finishShow;
    List<Ref<VFurnitureGroupView>> _groups;
    List<TempPositionData> toyFurPosList;  // toys that are lent, in the order in which they stood
    Ref<SceneObject> iconButtonParent;
    bool _isInitializing = false;
    bool _isDecorationMode = false, _isToyMode = false;
};
