#pragma once

namespace standin {
class Device;
}

// An advert between two screens, as the stand-in shows it to whoever the table lets see any.
void LayAdvertOver(standin::Device& device, double seconds);
