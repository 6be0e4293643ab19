#include "game/account/certification/VCertificationHelper.h"

#include "engine/core/Text.h"
#include "game/account/certification/VMainRealNameTipsDialog.h"
#include "game/account/social/VSocialLogicBase.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tables/queries/PlayerQueries.h"
#include "game/ui/VUIManager.h"

VCertificationData& VCertificationHelper::CertificationData() { return *VUserData::Current()->CertificationData; }
bool VCertificationHelper::IsCertificationOpen() { return VGameRuntime::CertificationEnabled(); }
bool VCertificationHelper::IsLoggedIn() { return VSocialLogicBase::IsLoggedIn(); }

std::string VCertificationHelper::GetBiCertificationState() {
    if (!VUserData::Current()) return {};
    if (!CertificationData().Certificated()) return "Unidentified";
    int age = CertificationData().Age();
    if (age < 0) return {};
    if (age < 8) return "baby";
    if (age < 16) return "children";
    return age < 18 ? "teenager" : "adult";
}

// ---- entries ----

// The codes of the provinces, by GB/T 2260.
static bool isProvince(int code) {
    constexpr std::pair<int, int> vcitys[] = {{11, 15}, {21, 23}, {31, 37}, {41, 46},
                                              {50, 54}, {61, 65}, {71, 71}, {81, 82}};
    return std::ranges::any_of(vcitys, [code](auto range) { return range.first <= code && code <= range.second; });
}

// By GB 11643-1999: the weight of each digit, and the character for each remainder.
static char checkCharacterOf(std::string_view digits) {
    constexpr int arrInt[] = {7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2};
    constexpr std::string_view arrCh = "10X98765432";
    size_t sum = 0;
    for (size_t place = 0; place < std::size(arrInt); ++place)
        sum += static_cast<size_t>((digits[place] - '0') * arrInt[place]);
    return arrCh[sum % arrCh.size()];
}

std::optional<LocalDate> VCertificationHelper::CheckCardReturnAge(const std::string& idCard) {
    constexpr size_t digits = 17;
    if (idCard.size() != digits + 1 || idCard.find_first_not_of("0123456789") < digits) return std::nullopt;
    if (!isProvince(ParseInt(idCard.substr(0, 2))) || Upper(idCard).back() != checkCharacterOf(idCard))
        return std::nullopt;
    DateTime birthday;
    std::string date = idCard.substr(6, 4) + "-" + idCard.substr(10, 2) + "-" + idCard.substr(12, 2);
    if (!DateTime::TryParse(date, birthday) || birthday.Year() > LocalDate::Now().Year()) return std::nullopt;
    return LocalDate(birthday);
}

bool VCertificationHelper::CheckChineseText(const std::string& text) {
    auto isPoint = [](char32_t sign) { return sign == U'.' || sign == U'·'; };
    auto isLatin = [&](char32_t sign) { return isPoint(sign) || (sign < 128 && std::isalpha(static_cast<int>(sign))); };
    auto isChinese = [&](char32_t sign) { return isPoint(sign) || (sign >= 0x4E00 && sign <= 0x9FA5); };
    std::u32string name = Characters(text);
    return name.size() >= 2 && name.size() <= 15 &&
           (std::ranges::all_of(name, isLatin) || std::ranges::all_of(name, isChinese));
}

// ---- minors ----

int VCertificationHelper::GetTimeNowDateInt() { return VTimeUtils::TimeToDateInt(LocalDate::Now()); }

static bool isHoliday() { return PlayerQueries::IsTodayHoliday(VCertificationHelper::GetTimeNowDateInt()); }

UnderAgeTipType VCertificationHelper::GetUnderAgeTipType() {
    auto config = VGameRuntime::GameConfig();
    LocalDate now = LocalDate::Now();
    if (!isHoliday() || now.Hour() < config->GameTimeStart || now.Hour() >= config->GameTimeEnd)
        return UnderAgeTipType::Fixed;
    constexpr int halfAnHour = 30;  // they have one hour, from GameTimeStart to GameTimeEnd
    return now.Minute() >= halfAnHour ? UnderAgeTipType::SurplusHalf : UnderAgeTipType::None;
}

int VCertificationHelper::GetUnderAgePlayerConfigTime() {
    return isHoliday() ? VGameRuntime::GameConfig()->GameTimeHoliday : VGameRuntime::GameConfig()->GameTimeNormal;
}

// ---- dialogs and requests ----

bool VCertificationHelper::CheckRealNameTipUseAppStyleUi() { return VGameRuntime::Feature()->RealNameIsApp == 1; }

Ref<VMainRealNameTipsDialog> VCertificationHelper::GetRealNameTipsDialog() {
    return VUIManager::FindDialogByName(VMainRealNameTipsDialog::TemplateName).as<VMainRealNameTipsDialog>();
}

std::string VCertificationHelper::GetAIString() {
    return VUserData::Current()->GetUserId() + std::to_string(GetCheckIndex());
}
