#include "game/shell/maindialog/VMainDialogButtonHelper.h"

#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/VMainDialogButtonLogic.h"

bool VMainDialogButtonHelper::IsButtonDisplayed(const std::string& name) {
    auto logic = VGameRuntime::GetLogic<VMainDialogButtonLogic>();
    return logic && logic->IsButtonDisplayed(name);
}
