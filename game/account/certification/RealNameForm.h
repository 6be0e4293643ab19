// What the dialogs of the certification share: the form for name and identity number, and the way to another login.
#pragma once

namespace RealNameForm {
constexpr int CardLength = 18;

// Sends the entries on and answers nullptr, or answers with the tip that says why not.
const char* Submit(const std::string& name, const std::string& card, const std::string& slot, Callback<bool> isJudged);
void Report(const std::string& slot, const char* step);
void ReportEndUnlessCertified(const std::string& slot);

bool MayOfferLogin();
const char* LoginButtonText();
}  // namespace RealNameForm
