#pragma once

namespace standin {
class Device;
}

// Shows an advert between two screens. From then on players of every level see such.
void LayAdvertOver(standin::Device& device, double seconds);
