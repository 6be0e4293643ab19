#pragma once

// Where players get the newest version. The server tells its address: whatever is no page and no store stays closed,
// and he is told to go there himself.
void OpenStorePage();
void KnowStorePage(const std::string& url);  // also in later runs, which may need the update before their login
