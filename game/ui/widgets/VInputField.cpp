/*
 * Only the type's name is set here; the behaviour is that of InputField.
 */
#include "game/ui/widgets/VInputField.h"

TYPE_NAME(VInputField, "VInputField");
