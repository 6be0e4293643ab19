#pragma once

// Closes the dialogs for a story or a tutorial that begins. The screens stay, what the law wants seen, a login screen
// that the player logged out to, and these.
void ClearStageExcept(List<std::string> kept);
