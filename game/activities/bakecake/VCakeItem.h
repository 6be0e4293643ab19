// A cake of a group: how many the player has. Each change since his last visit is played.
#pragma once
#include "game/activities/bakecake/VBakeCakeEventData.h"
#include "game/runtime/VComponentBase.h"
#include "game/tables/defs/VTableBakeCakeWeight.h"

class VCakeItem : public VComponentBase {
public:
    using States = VBakeCakeEventData::CakeData::States;

    void Init(Row<VTableBakeCakeWeight::Entry> cake);
    void Refresh();  // as he last saw it

    // ---- animations, which answer how many seconds they take ----
    float PlayNewGetAnimation();
    float PlayCombineAnimation(int count);  // so many cakes leave

private:
    const VBakeCakeEventData::CakeData* Data() const;
    States State() const;
    void Show(const Ref<Image>& face);
    void ShowCount(int count);
    float Play(const char* clip);

    NODE(Image, ImgLock, ImgNormal, ImgEmpty);
    NODE(Text, TxtNum);
    NODE(SceneObject, numberRoot);

    Row<VTableBakeCakeWeight::Entry> _cake;
};
