// The badges of the home screen's menu entries. Features set them at any time; a button shows them while it lives.
//
//   VMenuButtonManager::Instance().SetNotify(VMenuButtonId::MAIL, hasUnread);
#pragma once
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/Singleton.h"

class VMainDialogNotifyButton;

NAMED_ENUM(VMenuButtonId, MONTHLY, SEVEN_DAYS, MAIL, DAILYTASK, WEEKLY_CHALLENGE, RANK, CONSTANT_WIN, VIP, SETTING,
           EIGHT_DAYS_SIGN_IN, REDEEM_CODE, PLAYER_CARD, WEEKEND_REWARD, BATTLE_PASS)
template <> const engine::Codec& engine::codec<VMenuButtonId>();

class VMenuButtonManager : public SingletonNew<VMenuButtonManager> {
public:
    using MenuButtonId = VMenuButtonId;
    struct ButtonState {
        bool visible = false;
        bool notify = false;  // a red dot
        bool newFeature = false;
        Ref<VMainDialogNotifyButton> button;
    };

    const ButtonState& GetState(MenuButtonId id) { return _menuStateMap[id]; }
    const ButtonState& SetVisible(MenuButtonId id, bool v);
    const ButtonState& SetNotify(MenuButtonId id, bool v);
    const ButtonState& SetNewFeature(MenuButtonId id, bool v);

    const ButtonState& RegisterButton(MenuButtonId id, const Ref<VMainDialogNotifyButton>& button);
    const ButtonState& UnregisterButton(MenuButtonId id, const Ref<VMainDialogNotifyButton>& button);

    // ---- the menu as a whole ----
    bool IsMenuHasNotifyItem() const;
    void ClearMenuState();
    void SaveMenuNotify();  // shows menuNotify and menuNewFeature; nothing is saved
    bool menuNotify = false, menuNewFeature = false;

    // ---- nobody uses these yet: no template has a dot for the whole menu, or a mark for new features ----
    Ptr<const ButtonState> GetOneNotifyItem() const;
    void SetNewFeatureObj(const Ref<SceneObject>& mark);
    Ref<SceneObject> mainMenuRedPoint;
    Ref<SceneObject> newFeatureObj;  // buttons show copies of it

private:
    void ForgetMarks();
    Dict<MenuButtonId, ButtonState> _menuStateMap;
    EndsWithPlayer _marksEnd{[this] { ForgetMarks(); }};
};
