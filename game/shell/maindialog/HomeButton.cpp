#include "game/shell/maindialog/HomeButton.h"

#include "game/tables/VGameTableTools.h"

static List<HomeButton>& announced() {  // filled before main begins
    static List<HomeButton> all;
    return all;
}

HomeButton::HomeButton(const char* name, HomeColumn column, int place, const char* activityTag)
    : name(name),
      column(column),
      place(place),
      level([activityTag] { return VGameTableTools::GetMinOpenLevelForEventType(activityTag); }) {
    announced().push_back(*this);
}

HomeButton::HomeButton(const char* name, HomeColumn column, int place, Since since)
    : name(name),
      column(column),
      place(place),
      level([since] { return since == Never ? -1 : 1; }),
      followsFestival(since == WithFestival) {
    announced().push_back(*this);
}

HomeButton::HomeButton(const char* name, HomeColumn column, int place, int (*level)())
    : name(name), column(column), place(place), level(level) {
    announced().push_back(*this);
}

List<HomeButton> HomeButton::All() {
    List<HomeButton> all = announced();
    std::ranges::sort(all, {}, [](const HomeButton& button) { return std::tie(button.place, button.name); });
    return all;
}
