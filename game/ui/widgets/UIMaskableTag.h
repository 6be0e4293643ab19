#pragma once

// Files the graphic beside it under a number, by which a mask finds what it concerns. Below 0: under none.
// No screen has one yet.
class UIMaskableTag : public Component {
public:
    int Id() const { return _id; }
    void SetId(int id);
    bool IsRegister() const;

    static bool NeedRefresh(int id) { return MaskableTagChange.Has(id); }  // one has come since they were fetched
    static std::optional<List<Ref<Graphic>>> FindMaskableGraphic(int id);  // none: the number was never used

private:
    void Wake() override { Refresh(_id, _id); }
    void Removed() override { Refresh(_id, -1); }
    void Refresh(int oldId, int newId);

    static inline Dict<int, List<Ref<Graphic>>> GraphicDictionary;
    static inline Set<int> MaskableTagChange;
    PROP(int, _id) = 0;
    Ref<Graphic> _graphic;
};
