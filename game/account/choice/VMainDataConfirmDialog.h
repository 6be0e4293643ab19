// Shows one save, and asks whether the player really wants to go on with it.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VUserData;

class VMainDataConfirmDialog : public VGameDialogBase {
public:
    static constexpr const char* TemplateName = "Main_Data_Confirm_Dialog";
    void Init(const VUserData& data, bool isLocal, Callback<bool> confirm, Callback<> cancel = {});
    void ShowLocal(const VUserData& data);  // also beside the server's save
    CLICK(OnConfirm);
    CLICK(OnCancel);
    void OnClose() override { OnCancel(); }
    NODE(Text, txtContent);

private:
    NODE(SceneObject, goLocal, goSvr);
    NODE(Text, txtLevelLocal, txtTimeLocal, txtGemLocal, txtCoinLocal, txtHouseLocal);
    NODE(Text, txtLevelServer, txtTimeServer, txtGemServer, txtCoinServer, txtHouseServer);
    NODE(Image, imgHouseLocal, imgHouseServer);
    bool _isLocal = false;
    Callback<bool> confirmHdl;
    Callback<> cancelHdl;
};
