#pragma once
#include "engine/ui/layout/Cell.h"
#include "engine/ui/layout/Field.h"

namespace layout {
// Puts fields together as players expect them: what it is, how it looks, what it does, what it costs.
class Composer {
public:
    Composer(const SceneObject& of, List<Field> fields, Fit fit = {})
        : of_(of), fields_(std::move(fields)), fit_(fit) {}

    Cell Dialog();  // on the whole screen
    Cell Card();
    Cell One();  // of many: a picture with its count
    Cell Row();  // of a list
    Cell Button(bool small);
    Cell Purse();

private:
    Cell panel();
    Cell column(int depth);
    Cell content(int depth);
    Cell halves(Cell all);
    void takePictures(Cell& into, int depth);
    void takeChoices(Cell& into);
    void takeLines(Cell& into, int depth);
    void takeOptions(Cell& into);
    void takeLists(Cell& into);
    void takeCards(Cell& into);
    void takeButtons(Cell& into, int depth);
    void takeFamilies();
    List<Field> take(Role role);  // the visible ones
    template <class F> List<Field> takeIf(F which);

    const SceneObject& of_;
    List<Field> fields_;
    Fit fit_;
    std::string ownPicture_;  // when no field is one
    std::vector<Cell> cards_;
};
}  // namespace layout
