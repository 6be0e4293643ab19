#include "game/palace/GoWhenDownloaded.h"

void GoWhenDownloaded(const Function<bool()>& isReady, const Callback<>& go) {
    if (isReady()) return go();
    Send(GameEvents::ShowDownloadingDetail::Create(isReady, go));
}
