#pragma once
#include "engine/ui/layout/Cell.h"
#include "engine/ui/layout/Field.h"

namespace layout {
using Fields = List<const Field*>;

// What whoever places a widget or a button wants of it.
struct Fit {
    int squeeze = 0;           // smaller pictures and gaps, up to three times
    bool small = false;        // a button among many, or in a card
    std::string_view as = {};  // a look other than its own
    bool quiet = false;        // a button among very many
    bool operator==(const Fit&) const = default;
    float Shrunk(float size) const { return size * (1 - 0.2f * static_cast<float>(squeeze)); }
};

// The fields that players shall see now and that have no place yet. Each rule takes those that it knows a place for.
class Pile {
public:
    explicit Pile(const List<Field>& all);  // of several states of one thing only the first
    Pile With(Fields some) const;           // a part of them, for a card

    template <class F> Fields TakeIf(F which) {
        Fields taken;
        std::erase_if(left_, [&](const Field* f) {
            if (!which(*f)) return false;
            taken.push_back(f);
            return true;
        });
        return taken;
    }
    template <class F> const Field* TakeFirst(F which) {  // none when there is none
        auto i = std::find_if(left_.begin(), left_.end(), [&](const Field* f) { return which(*f); });
        return i == left_.end() ? nullptr : left_.Take(static_cast<size_t>(i - left_.begin()));
    }
    template <class F> int CountIf(F which) const {
        return static_cast<int>(std::count_if(left_.begin(), left_.end(), [&](const Field* f) { return which(*f); }));
    }
    template <class F> bool HasAnywhere(F which) const {  // seen or not, placed or not
        return std::any_of(all_->begin(), all_->end(), which);
    }
    Fields Take(Role role);
    const Field* TakeFirst(Role role);
    int Count(Role role) const;
    bool IsTiny() const;  // no more than a picture with its count and a word
    const Fields& Left() const { return left_; }

private:
    const List<Field>* all_;
    Fields left_;
};

// A field's cell; nothing for no field.
Cell Show(const Field* f, const char* style);  // a text is written so unless it has a style of its own
Cell Show(const Field* f, Vector2 size);
Cell Show(const Field* f, Fit fit = {});

Cell Touch(const Field* button);             // nothing to see: it lies over what it chooses
std::string CurrencyOf(const Field& price);  // "900" costs gems unless the name says otherwise; "¥12" is money
bool IsNumber(const std::string& text);      // "12", "x3", "+5", "2,480", "3/10"
}  // namespace layout
