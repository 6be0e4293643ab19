// What goes into which bundle: for the app, for the server that it asks for more, and for players who have the app.
#pragma once
#include <string>

namespace Packing {
void ForTheApp(const std::string& content);

// A newer version of everything, in a folder for the content servers, unless UpdateCheck.h refuses it. `released` is
// the content of the app that players have.
void Update(const std::string& content, int version, const std::string& target, const std::string& released);
}  // namespace Packing
