// Another device has saved meanwhile: the player leaves a running level and is told.
#pragma once

void HandleSaveConflict();
