#include "game/palace/GoWhenDownloaded.h"

#include "game/events/Ask.h"

void GoWhenDownloaded(const Function<bool()>& isReady, const Callback<>& go) {
    if (isReady()) return go();
    if (Ask<GameEvents::CheckNetworkAccessibleState>()) Send(GameEvents::ShowDownloadingDetail::Create(isReady, go));
}
