#pragma once
#include "engine/ui/ScrollRect.h"

// One row that a list shows now.
struct ListRow {
    Ref<SceneObject> object;
    int index = -1;
    std::string templateName;
    bool isInitHandlerCalled = false;  // for whoever fills it: kept while the row is reused
    float length = 0;                  // along the list, when whoever fills it says so; 0: as long as it is
};

// A list of any length that makes only the rows on screen, copies of named templates, and uses them again and again.
class ListView : public ScrollRect {
public:
    struct RowTemplate {
        Ref<SceneObject> object;
        float padding = 0;  // behind such a row
    };
    using Provider = Function<Shared<ListRow>(ListView&, int index)>;

    Dict<std::string, RowTemplate> templates;  // also all children that the content has at first
    Ptr<RowTemplate> FindTemplate(const std::string& name);
    RowTemplate& AddTemplate(const Ref<SceneObject>& o);  // under its name
    Vector2 SizeOfRow(const Ref<SceneObject>& o) const;   // of a row or a template, in this list

    // A row that was not shown yet counts as `defaultSize`, its padding included; 0: as the first one that is shown.
    void Init(int count, Provider provider, float defaultSize = 0);
    Function<float(int index)> expectedSize;  // of each row, its padding included, where that is known beforehand
    void SetItemCount(int count, bool resetPosition = true);
    void RefreshAllShown();
    void Clear();  // as before Init

    // For the provider: a row that is active. When none is spare it is a copy of the template, or what `make` makes.
    Shared<ListRow> NewRow(const std::string& templateName, const Function<Shared<ListRow>()>& make = {});
    const List<Shared<ListRow>>& Shown() const { return shown_; }  // in their order
    Shared<ListRow> RowAt(int index) const;                        // none when it is not on screen
    int Count() const { return starts_.Count() - 1; }
    float SizeOf(int index) const { return start(index + 1) - start(index); }  // with its padding
    float StartOf(int index) const { return start(index); }                    // from the beginning of the content

    // The row comes to the beginning of the view, so far behind it; with seconds it glides there.
    void MoveTo(int index, float offset = 0, float seconds = 0) { go({index, offset, false}, seconds); }
    void Center(int index, float seconds = 0) { go({index, 0, true}, seconds); }
    PROP(float, rowGap) = 10;      // behind the rows of templates that say nothing else
    PROP(bool, snapping) = false;  // comes to rest with a row in the middle

    void OnBeginDrag(const Pointer& p) override;
    void OnScroll(const Pointer& p, float wheel) override;

private:
    struct Aim {
        int index = 0;
        float offset = 0;
        bool centered = false;
    };
    struct Glide {
        Aim aim;
        float from = 0, seconds = 0, since = 0;
        bool snaps = false;
    };
    void Start() override { findTemplates(); }  // nobody shall see them
    void LateFrame() override;
    void findTemplates();
    void show();
    void fill();
    Shared<ListRow> take(int index);
    void putAway(const Shared<ListRow>& row);

    void expectSizes(int count);
    void setSize(int index, float size);
    float start(int index) const;    // of a row, from the beginning of the content
    int indexAt(float place) const;  // of the row that lies there
    int axis() const { return horizontal ? 0 : 1; }
    float length() const;  // of what can be seen
    float at() const;      // where the view begins

    void go(const Aim& aim, float seconds);
    float placeFor(const Aim& aim) const;
    void moveContent(float at);
    void shiftContent(float by);
    void letGo();
    void glide();
    void snap();

    Provider provider_;
    List<float> starts_{0};                       // of each row, and the end of the last
    List<Shared<ListRow>> shown_, spare_, lent_;  // lent: to the provider, while it runs
    float defaultSize_ = 0;
    std::optional<Glide> glide_;
    bool hasSnapped_ = false;
};
