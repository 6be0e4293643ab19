#pragma once
#include "engine/ui/Graphic.h"
#include "engine/ui/layout/Cell.h"
#include "engine/view/Writing.h"

// Gives objects their places, in every frame, from the outside in. An object is only moved when its place has changed:
// clips and tweens may move it meanwhile.
class Layout : public Graphic {
public:
    void Rebuild();            // now, with all layouts below it
    static void RebuildAll();  // all that are on screen
    Vector2 PreferredSize(float width = 0) const override;
    bool Hit(Vector2 point) const override;  // only what it draws

    struct Drawn {  // behind the objects
        layout::Piece piece;
        Box area;
        Writing writing;
    };
    const List<Drawn>& Pieces() const { return drawn_; }

protected:
    virtual layout::Cell Plan() const = 0;
    virtual bool OwnSize() const { return false; }  // as large as its cells; otherwise others say how large it is
    virtual bool IsOutdated() { return true; }      // asked once before each arranging
    virtual void Arranged(const layout::Cell&) {}
    bool wasPlaced = false;  // by another layout

private:
    struct Placed {
        Ref<SceneObject> object;
        Vector2 position, size;  // as it got them
        Vector2 origin;          // in the layout's space
    };
    void Enabled() override;
    void Disabled() override;
    Vector2 originOf(const Ref<SceneObject>& o) const;
    void apply();
    void placeOwners(const layout::Cell& all);
    void place(const Ref<SceneObject>& o, const Box& area);  // in the layout's space; the object may stand deeper
    void show(const layout::Piece& piece, const Box& area, size_t& count);
    void Draw(Pen& pen) override;
    List<Drawn> drawn_;
    List<Placed> placed_;
};
