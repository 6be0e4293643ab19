#pragma once
#include "engine/scene/Template.h"
#include "engine/ui/ScrollRect.h"

// One row that a list shows now.
struct ListRow {
    Ref<SceneObject> object;
    int index = -1;
    std::string templateName;
    bool isInitHandlerCalled = false;  // for whoever fills it: kept while the row is reused
};

// A list of any length that makes only the rows on screen, copies of named templates, and uses them again and again.
class ListView : public ScrollRect {
public:
    struct RowTemplate {
        Ref<SceneObject> object;
        float padding = 10;  // behind such a row
    };
    using Provider = Function<Shared<ListRow>(ListView&, int index)>;

    Dict<std::string, RowTemplate> templates;  // also all children that the content has at first
    template <class T> RowTemplate& Template(const std::string& name) {  // from the marks of T when there is none
        findTemplates();
        if (!templates.Has(name))
            addTemplate(
                engine::instantiate(name, nullptr, [](SceneObject& o) -> Component* { return o.GetOrAdd<T>().get(); }));
        return templates[name];
    }

    void Init(int count, Provider provider, float defaultSize = 0);  // of rows that nobody has seen yet, with padding
    void SetItemCount(int count, bool resetPosition = true);
    Shared<ListRow> NewRow(const std::string& templateName);
    void RefreshAllShown();
    const List<Shared<ListRow>>& Shown() const { return shown_; }  // in their order
    Shared<ListRow> RowAt(int index) const;                        // none when it is not on screen
    int Count() const { return sizes_.Count(); }
    float SizeOf(int index) const { return sizes_[static_cast<size_t>(index)]; }  // with its padding

    // The row comes to the beginning of the view, so far behind it; with seconds it glides there.
    void MoveTo(int index, float offset = 0, float seconds = 0);
    void Center(int index, float seconds = 0) { MoveTo(index, (length() - SizeOf(index)) / 2, seconds); }
    PROP(bool, snapping) = false;  // comes to rest with a row in the middle
    Signal<int> onSnapFinished;

private:
    struct Glide {
        float from = 0, seconds = 0, since = 0;
        int index = 0;
        float offset = 0;
        bool snaps = false;
    };
    void LateFrame() override;
    void findTemplates();
    void addTemplate(const Ref<SceneObject>& o);
    void glide();
    void snap();
    void show();
    Shared<ListRow> take(int index);
    float start(int index) const;  // of a row, from the beginning of the content
    float length() const;          // of what can be seen
    float at() const;              // where the view begins
    void moveContent(float at);

    Provider provider_;
    List<float> sizes_;
    List<Shared<ListRow>> shown_, spare_;
    float defaultSize_ = 0;
    std::optional<Glide> glide_;
    int snapped_ = -1;
};
