#pragma once

// Whether a small notice may appear now: the home is in front, and nothing else goes on there or is about to.
bool IsHomeCalm();
