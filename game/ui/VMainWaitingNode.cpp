#include "game/ui/VMainWaitingNode.h"

TYPE_NAME(VMainWaitingNode, "VMainWaitingNode");

void VMainWaitingNode::Frame() { Rotation->rotation.z = std::fmod(Rotation->rotation.z - 360 * Clock::delta, 360.f); }
