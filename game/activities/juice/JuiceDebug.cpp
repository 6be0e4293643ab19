#include "game/activities/juice/VJuiceActiveHelper.h"
#include "game/debug/DebugCommands.h"

static void addFruits(VCommonDebugDialog& dialog, const char* color, const char* input, const char* button) {
    int& count = dialog.Keep(0);
    dialog.AddInputField(input, Typed(count), ItemGroup::Group6, {.placeholder = input});
    dialog.AddButton(button, [&count, color] { VJuiceActiveHelper::JuiceActiveData().AddResource(color, count); },
                     ItemGroup::Group6);
}

static const DebugCommands juiceCommands(382, [](VCommonDebugDialog& dialog) {
    addFruits(dialog, "red", "redCount", "AddRed");
    addFruits(dialog, "blue", "blueCount", "AddBlue");
    addFruits(dialog, "green", "greenCount", "AddGreen");
});
