// The three things that channels want at the login: nothing, a login of their own, or that and their own certification.
#pragma once
#include "game/platform/PlatformTypes.h"

class VChannelBaseProcess {
public:
    virtual ~VChannelBaseProcess() = default;
    virtual void Init() = 0;
    virtual void UnInit() = 0;
    virtual bool IsUseChannelRealName() const = 0;
    virtual void OnUserDataStableFromServer(bool /*success*/) {}
    bool IsRealName() const { return _isRealName; }
    bool IsAdult() const { return _isAdult; }

protected:
    bool _isRealName = false, _isAdult = false;
};

class VChannelDefaultProcess : public VChannelBaseProcess {
public:
    void Init() override {}
    void UnInit() override {}
    bool IsUseChannelRealName() const override { return false; }
};

// The channel's login is asked for once, and while the store reviews this version, until it succeeds.
class VChannelForceLoginProcess : public VChannelBaseProcess {
public:
    explicit VChannelForceLoginProcess(bool showsFailure) : IsShowLoginFailDialog(showsFailure) {}
    void Init() override;
    void UnInit() override { RemoveLoginAction(); }
    bool IsUseChannelRealName() const override { return false; }
    void OnUserDataStableFromServer(bool success) override;
    const bool IsShowLoginFailDialog;

private:
    static void StartLogin();
    static void ShowLoginFailDialog();
    void OnLoginFinished(VPayResult code);
    void RemoveLoginAction();
    bool _hasStartedLogin = false;
    int _loginListener = 0;
};

class VChannelRealNameProcess : public VChannelForceLoginProcess {
public:
    using VChannelForceLoginProcess::VChannelForceLoginProcess;
    void Init() override;
    void UnInit() override;
    bool IsUseChannelRealName() const override;

private:
    void OnGameServiceCallBack(VPayResult code, const std::string& text);
    int _serviceListener = 0;
};
