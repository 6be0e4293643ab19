// A purchase that nobody pays and no store hears of, for testers.
#pragma once
#include <string>

void ExecuteProductTest(const std::string& productId);
