/*
 * Fetches the list of the wanted version and has it applied. CheckResources starts the download;
 * success leads through ParseRemoteList to ApplyRemoteList, while a failed download or an unfit
 * list leads to TryAgainAfter. Update counts that pause down and starts the download again, so it
 * has to be called regularly. SetDownloadManager must come before a download can start.
 */
#include "game/resources/records/VResourceChecker.h"

#include "engine/io/Files.h"
#include "game/resources/VOTAConfig.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/download/VDownloadManager.h"
#include "game/resources/download/VResourceUpdater.h"
#include "game/runtime/VGameConfig.h"

static std::string listPath() { return VResourceManagerEx::ReadWritePath() + "/" + VGameConfig::RESOURCE_LIST_FILE; }
// The download gets a name of its own, so the list in use stays whole until the new one has proved
// readable.
static std::string downloadPath() { return listPath() + VGameConfig::BACKUP_FILE_SUFFIX_NAME; }

void VResourceChecker::SetDownloadManager(VDownloadManager& downloadManager) {
    m_DownloadManager = &downloadManager;
    const Ref<VResourceChecker> self = this;
    downloadManager.DownloadSuccess.Add(self, [this](const VDownloadEventArgs& args) { OnDownloadSuccess(args); });
    downloadManager.DownloadFailure.Add(self, [this](const VDownloadEventArgs& args) { OnDownloadFailure(args); });
}

void VResourceChecker::Shutdown() {
    removedCount = updateCount = 0;
    updateTotalLength = 0;
    // Without this a later Update would still start the download that was waiting.
    m_RetryListDelta.reset();
    m_CheckInfos.clear();
}

void VResourceChecker::CheckResources(uint32_t remoteVersion) {
    const uint32_t installed = VResourceManagerEx::ResourceRecord().Version;
    Log::Info("VResourceManager ResourceRecord Version:{0} remoteVersion:{1}", installed, remoteVersion);
    // Nothing is fetched when both are at version 12, say; the answer then repeats the counts of
    // the last comparison.
    if (installed >= remoteVersion) return ABCheckCompleteSuccessCallback(removedCount, updateCount, updateTotalLength);
    if (!m_DownloadManager) return Log::Error("You must set download manager first.");
    AddDownloadRemoteList();
}

// ---- the download of the list ----
void VResourceChecker::AddDownloadRemoteList() {
    Files::Delete(downloadPath() + ".download");  // may be another version's list
    m_DownloadManager->AddDownload(downloadPath(),
                                   VResourceManagerEx::UpdatePrefixUri() + "/" + VGameConfig::RESOURCE_LIST_FILE, this);
}

void VResourceChecker::OnDownloadSuccess(const VDownloadEventArgs& args) {
    // AddDownloadRemoteList hands over this object as UserData, so downloads of others are passed
    // over.
    if (args.Task->UserData != this) return;
    Log::Info("VResourceManager Checker Download list Success");
    VResourceManagerEx::DownloadRemoteListCallBack(args.Task, m_RetryListCount, args.ErrorMessage);
    RoutineManager::Instance()->StartRoutine(ParseRemoteList());
}

void VResourceChecker::OnDownloadFailure(const VDownloadEventArgs& args) {
    if (args.Task->UserData != this) return;
    // Told before TryAgainAfter raises the count.
    VResourceManagerEx::DownloadRemoteListCallBack(args.Task, m_RetryListCount, args.ErrorMessage);
    TryAgainAfter(VResourceManagerEx::RetryTime);
}

void VResourceChecker::TryAgainAfter(float seconds) {
    Log::Info("VResourceManager Checker Download List Failure retry wait start");
    Files::Delete(downloadPath());
    // A pause of 3 seconds becomes 4 here. Holding a value is also what tells Update that a retry
    // is due.
    m_RetryListDelta = seconds + 1;  // on purpose a second later than a bundle would be
    ++m_RetryListCount;
}

void VResourceChecker::Update(float elapseSeconds) {
    if (!m_RetryListDelta) return;
    *m_RetryListDelta -= elapseSeconds;
    if (*m_RetryListDelta > 0) return;
    // Cleared before the new download, or the next Update would start yet another.
    m_RetryListDelta.reset();
    Log::Info("VResourceManager Checker DownloadFailure retry wait end");
    VResourceManagerEx::SwitchDownloadServer();
    AddDownloadRemoteList();
}

// ---- what the list says ----
// A list takes the place of the last one only when it can be read, and is newer: a mirror may have old files.
Routine VResourceChecker::ParseRemoteList() {
    auto bytes = Files::Read(downloadPath());
    // A file that cannot be opened ends the check as failed, whereas one with unfit content is
    // fetched again.
    if (!bytes) {
        ABCheckCompleteFailCallBack("TryRecoverReadWriteList error");
        co_return;
    }
    const Record target = Record::Make();
    const IsDone isRead;
    co_await VResourceRecord::InitCo(target, std::move(*bytes), isRead, false, {});
    // The same version is refused too: with 12 installed, a list of 12 is fetched again and one of
    // 13 is taken.
    if (!isRead.ret || target->Version <= VResourceManagerEx::ResourceRecord().Version) {
        Log::Warning("the list of the bundles came damaged, or is an old one");
        // Unfit lists have their own count, from which the pause is worked out; TryAgainAfter
        // raises the general one as well.
        TryAgainAfter(VResourceManagerEx::PauseAfter(++m_UnfitListCount, VOTAConfig::ServerOptions().Count()));
        co_return;
    }
    if (!Files::Rename(downloadPath(), listPath())) {
        ABCheckCompleteFailCallBack("TryRecoverReadWriteList error");
        co_return;
    }
    // Carried out of the try, so that an exception from the callbacks below is not taken for a
    // failure to apply the list.
    std::string errorMessage;
    try {
        co_await ApplyRemoteList(target);
    } catch (const std::exception& error) {
        errorMessage = error.what();
    }
    if (errorMessage.empty())
        ABCheckCompleteSuccessCallback(removedCount, updateCount, updateTotalLength);
    else
        ABCheckCompleteFailCallBack("ParseRemoteList error " + errorMessage);
}

Routine VResourceChecker::ApplyRemoteList(Record target) {
    const Record readOnly = Record::Make(), installed = Record::Make();
    const IsDone isShippedRead, isDiffed;
    installed->CopyFrom(VResourceManagerEx::ResourceRecord());
    co_await ReadRecord(ShippedList(), readOnly, isShippedRead, false, {});
    // The target came over the network, so a shipped file counts by the version in readOnly and
    // not by its name alone.
    co_await DiffRecord(target, installed, readOnly, false, isDiffed, false, {});
    if (isDiffed.ret) {
        // Has to come before DealDownloadStatForResourceRecord, which takes the new installed
        // version from this record.
        VResourceManagerEx::UpdateResourceRecord().CopyFrom(*target);
        if (auto updater = VResourceManagerEx::ResourceUpdater()) updater->CheckResourceComplete(true);
        co_await DealDownloadStatForResourceRecord(target, false, {});
    }
}
