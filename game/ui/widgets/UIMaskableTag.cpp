/*
 * Files graphics under numbers in a dictionary that all tags share, and marks the numbers that
 * have gained one. Refresh moves a tag's graphic from its old number to the new;
 * FindMaskableGraphic hands out a copy of the list and clears the mark.
 */
#include "game/ui/widgets/UIMaskableTag.h"

TYPE_NAME(UIMaskableTag, "UIMaskableTag");

void UIMaskableTag::SetId(int id) {
    if (id == _id) return;
    Refresh(_id, id);
    _id = id;
}

bool UIMaskableTag::IsRegister() const {
    auto filed = GraphicDictionary.Find(_id);
    return filed && _graphic && filed->Contains(_graphic);
}

std::optional<List<Ref<Graphic>>> UIMaskableTag::FindMaskableGraphic(int id) {
    MaskableTagChange.Remove(id);
    auto filed = GraphicDictionary.Find(id);
    if (!filed) return std::nullopt;
    // Empty references leave the stored list too, not only the copy that is returned.
    std::erase_if(*filed, [](const Ref<Graphic>& graphic) { return !graphic; });
    return *filed;
}

void UIMaskableTag::Refresh(int oldId, int newId) {
    if (auto filed = GraphicDictionary.Find(oldId)) filed->Remove(_graphic);
    // A graphic that only leaves sets no mark, so NeedRefresh does not tell of it.
    if (newId < 0) return;
    if (!_graphic) _graphic = object->Get<Graphic>();
    List<Ref<Graphic>>& filed = GraphicDictionary[newId];
    if (!filed.Contains(_graphic)) filed.push_back(_graphic);
    MaskableTagChange.Add(newId);
}
