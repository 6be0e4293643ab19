/*
 * Only names the type; its behaviour is that of VUserResourceTarget.
 */
#include "game/ui/widgets/VRecycleTarget.h"

TYPE_NAME(VRecycleTarget, "VRecycleTarget");
