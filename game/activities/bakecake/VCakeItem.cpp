#include "game/activities/bakecake/VCakeItem.h"

#include "engine/motion/Tween.h"
#include "game/activities/bakecake/VBakeCakeHelper.h"

TYPE_NAME(VCakeItem, "VCakeItem");

const VBakeCakeEventData::CakeData* VCakeItem::Data() const {
    return VBakeCakeHelper::EventData()->GetCakeData(_cake->Id);
}

VCakeItem::States VCakeItem::State() const { return Data() ? Data()->State() : States::Lock; }

void VCakeItem::Init(Row<VTableBakeCakeWeight::Entry> cake) {
    _cake = cake;
    ImgLock->sprite = VBakeCakeHelper::GetResPath(cake->CakeNoGetIcon);
    ImgNormal->sprite = ImgEmpty->sprite = VBakeCakeHelper::GetResPath(cake->CakeGetIcon);
    Refresh();
}

void VCakeItem::Show(const Ref<Image>& face) {
    for (auto& one : {ImgLock, ImgNormal, ImgEmpty}) one->object->SetActive(one == face);
}

void VCakeItem::ShowCount(int count) {
    TxtNum->text = std::to_string(count);
    numberRoot->SetActive(count > 0);
}

void VCakeItem::Refresh() {
    Log::Info("[VCakeItem] Refresh item state:{0}", NameOf(State()));
    auto data = Data();
    ShowCount(data ? std::max(data->OldCount, 0) : 0);
    if (!data || data->OldCount < 0) return Show(ImgLock);
    Show(data->OldCount == 0 ? ImgEmpty : ImgNormal);
}

float VCakeItem::Play(const char* clip) {
    Log::Info("[BakeCake] play anmation:{0}", clip);
    Send(GameEvents::PlaySound::Create("juice_station_make_juice_1"));
    return PlayAnimation(clip);
}

float VCakeItem::PlayNewGetAnimation() {
    Log::Info("[VCakeItem] PlayAnimation item state:{0}", NameOf(State()));
    if (State() != States::Increase) return 0;
    const bool isFirst = Data()->OldCount < 0;
    Show(ImgNormal);
    ShowCount(Data()->Count);
    return Play(isFirst ? "icon_0to1" : "icon_add");
}

float VCakeItem::PlayCombineAnimation(int count) {
    const int before = Data()->Count, after = before - count;
    Show(ImgNormal);
    ImgEmpty->object->SetActive(after == 0);
    const float seconds = Play(after == 0 ? "icon_1to0" : "icon_reduce");
    Tween::Value(this, before, after, seconds, [this](int shown) {
        TxtNum->text = std::to_string(shown);
    }).Then(this, [this, after] {
        Show(after == 0 ? ImgEmpty : ImgNormal);
        ShowCount(after);
    });
    return seconds;
}
