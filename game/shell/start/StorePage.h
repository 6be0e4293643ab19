#pragma once

// Leads to the page where players get the newest version. The server tells its address: whatever is neither a web page
// nor a store is not opened, and the player is asked to go to his store himself.
void OpenStorePage();
// Remembers the address for later runs too, which may need the update before their login.
void KnowStorePage(const std::string& url);
