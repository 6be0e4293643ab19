// Some timed events never open while a festival runs or can still be played.
#pragma once

bool IsFestivalTime();
