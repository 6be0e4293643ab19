// The rules of the real-name certification: which entries can be right, and when minors may play.
#pragma once
#include "game/account/certification/VCertificationData.h"
#include "game/runtime/Clocks.h"

class VMainRealNameTipsDialog;

// For a minor now: he may play, he may and is told for how long yet, he may not.
NAMED_ENUM(UnderAgeTipType, None, SurplusHalf, Fixed)

class VCertificationHelper {
public:
    using UnderAgeTipType = ::UnderAgeTipType;
    static constexpr int Under_Surplus_Time = 1800;  // only shown to testers

    static VCertificationData& CertificationData();  // the player's
    static bool IsCertificationOpen();
    static bool IsLoggedIn();  // signed in, in any way
    static std::string GetBiCertificationState();

    // ---- entries ----
    static std::optional<LocalDate> CheckCardReturnAge(const std::string& idCard);  // the birthday in a valid number
    static bool CheckChineseText(const std::string& text);                          // can it be a name?

    // ---- minors, by the device's clock ----
    static int GetTimeNowDateInt();
    static UnderAgeTipType GetUnderAgeTipType();
    static int GetUnderAgePlayerConfigTime();  // seconds a day, only shown to testers

    // ---- dialogs and requests ----
    static bool CheckRealNameTipUseAppStyleUi();
    static Ref<VMainRealNameTipsDialog> GetRealNameTipsDialog();
    static std::string GetAIString();                     // tells a request from the others of this run
    static int GetCheckIndex() { return _checkIndex++; }  // another one each time

private:
    static inline int _checkIndex = 0;
};
