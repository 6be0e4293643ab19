// Shows one save, and asks whether the player really wants to go on with it.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VUserData;

// The labels that describe a save.
struct SaveSummary {
    Ref<Text> level, gems, coins, house;
    Ref<Image> housePicture;
    void Show(const VUserData& save, const char* levelText) const;
};

class VMainDataConfirmDialog : public VGameDialogBase {
public:
    static constexpr const char* TemplateName = "Main_Data_Confirm_Dialog";
    void Init(const VUserData& data, bool isLocal, Callback<bool> confirm, Callback<> cancel = {});
    CLICK(OnConfirm);
    CLICK(OnCancel);
    void OnClose() override { OnCancel(); }
    NODE(Text, txtContent);

private:
    void Wake() override;
    float OnPop(Callback<> callback) override;

    NODE(SceneObject, goLocal, goSvr);
    NODE(Text, txtLevelLocal, txtGemLocal, txtCoinLocal, txtHouseLocal);
    NODE(Text, txtLevelServer, txtGemServer, txtCoinServer, txtHouseServer);
    NODE(Image, imgHouseLocal, imgHouseServer);
    bool _isLocal = false;
    Callback<bool> confirmHdl;
    Callback<> cancelHdl;
};
