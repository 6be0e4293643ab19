// Who buys more at once pays less for each. What breaks that is an error that names table and row.
#pragma once

namespace Prices {
void Check();
}
