#pragma once

// Closes the dialogs for a story or a tutorial that begins, but for those in `kept`, the home and the palace, what the
// law wants seen, and a login screen that the player logged out to.
void ClearStageExcept(List<std::string> kept);
