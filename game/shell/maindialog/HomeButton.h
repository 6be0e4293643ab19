// A feature's button on the home screen. It stands in the button's .cpp, which no list names:
//
//   static const HomeButton picnicButton("Button-picnic", HomeColumn::Right, 275, "picnic");
//
// The template "Buttons/Button-picnic" is loaded from the lowest level of that event on; whether it shows is its own
// business. Lower places stand further up, and on the right they are the first to be folded away.
#pragma once
#include "game/shell/maindialog/VMainDialogButtonLogic.h"

using HomeColumn = VMainDialogButtonLogic::ButtonPos;

struct HomeButton {
    enum Since { Never, Always, WithFestival };  // WithFestival: from the level of the coming, running or last one

    HomeButton(const char* name, HomeColumn column, int place, const char* activityTag);
    HomeButton(const char* name, HomeColumn column, int place, Since since);
    HomeButton(const char* name, HomeColumn column, int place, int (*level)());

    static List<HomeButton> All();  // from the top of their column

    std::string name;
    HomeColumn column;
    int place;
    std::function<int()> level;  // below 0: never
    bool followsFestival = false;
};
