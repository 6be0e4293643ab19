// The buyer of a battle pass makes a present to his club: some of its members may take gems.
#pragma once

namespace PassGift {
void SendToClub();      // the server posts it once for each purchase
void SendWhatIsOwed();  // in case he had no club yet, or no answer came
}  // namespace PassGift
