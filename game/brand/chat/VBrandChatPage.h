// What the members of the player's club write to each other, and the button by which he asks them for energy.
#pragma once
#include "engine/ui/ListView.h"
#include "game/activities/TurnEvents.h"
#include "game/brand/members/VBrandHelper.h"
#include "game/ui/widgets/VInputField.h"
#include "game/ui/widgets/VPageBase.h"

class VBrandChatPage : public VPageBase {
public:
    void Refresh() override { OnChatListGot(true); }
    CLICK(OnSubmit);
    CLICK(OnRequestForHelp);
    CLICK(OnRequestCD);

protected:
    NODE(ListView, vScroller);
    NODE(VInputField, inputEdit);
    NODE(Button, btnSend);
    NODE(SceneObject, txtNoMsg, btnRequest, btnRequestCD);
    NODE(Text, txtRequstNum, txtRequestCD);

private:
    using Message = VBrandHelper::Message;
    void Start() override;
    void Enabled() override;
    ON(BrandEvents::ChatListGot, e) { OnChatListGot(e.force); }
    ON(BrandEvents::BrandSetMsgInvisible, e);
    ON(BrandEvents::BrandSetShielded, e);
    ON(BrandEvents::BrandSendMsgDone) { inputEdit->Set(""); }
    ON(BrandEvents::BrandSendMsgGot) { _sending = false; }
    ON(BrandEvents::HelpStateUpdate);
    ON(GameEvents::ShowNewDay) { Send<BrandEvents::GetSupportInfo>(); }

    void OnChatListGot(bool force);
    void ShowRows(bool scrollToEnd);
    Shared<ListRow> Fill(int index);
    void RefreshButtonState();

    List<Message> _chatInfos;
    int64_t _latestSeqId = -1;  // of the messages shown
    bool _sending = false, _requestWaiting = false;
};
