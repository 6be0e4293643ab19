// The login and loading screen. NOT THERE YET: it shows nothing, and takes no time.
#pragma once
#include "game/account/AccountTypes.h"
#include "game/ui/VGameDialogBase.h"

class VMainLoginDialog : public VGameDialogBase {
public:
    using OpenScene = VLoginOpenScene;
    void Init(OpenScene) {}
    void ProgressAction(float /*endAmount*/, float /*seconds*/, const Callback<>& finish) { finish(); }
    void SetLoadingProgress(float) {}
    void FinishAnim(const Callback<>& callback) { callback(); }
    void OnMovieEnd() {}
};
