#pragma once

// Where players get the newest version. The server tells its address: whatever is no page and no store stays closed.
void OpenStorePage();
