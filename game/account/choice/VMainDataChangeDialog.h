// The save of this device beside the server's. It cannot be left without a choice.
#pragma once
#include "game/account/choice/ChooseDataStat.h"
#include "game/ui/VGameDialogBase.h"

class VMainDataChangeDialog : public VGameDialogBase {
public:
    static constexpr const char* TemplateName = "Main_Data_Change_Dialog";
    void Init(const Ref<VUserData>& localData, const Ref<VUserData>& serverData);
    CLICK(OnChooseLocal) { AskToConfirm(true); }
    CLICK(OnChooseServer) { AskToConfirm(false); }

private:
    void AskToConfirm(bool isLocal);
    void OnConfirmCallback(bool isLocal);

    NODE(Text, txtTitleWaitToChoose);
    NODE(Text, txtLevelLocal, txtTimeLocal, txtGemLocal, txtCoinLocal, txtHouseLocal);
    NODE(Text, txtLevelSvr, txtTimeSvr, txtGemSvr, txtCoinSvr, txtHouseSvr);
    NODE(Image, imgHouseLocal, imgHouseSvr);
    Ref<VUserData> _localData, _serverData;
    GameEvents::ChooseDataStat _stat;
};
