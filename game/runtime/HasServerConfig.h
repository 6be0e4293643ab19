// A login of this run has told what the server has switched on. That stays known through a log-out.
#pragma once
inline bool hasServerConfig = false;
