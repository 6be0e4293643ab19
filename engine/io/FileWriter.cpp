/*
 * Writes each file whole under a second name, flushes it and renames it over the old one. WriteNow
 * does so in the caller's thread, while WriteBehind queues a job for the thread in work. mutex_
 * guards what they share but is let go during the disk work; changed_ wakes both the thread and
 * those who wait for it. UseThread(false) returns when the queue has been worked off.
 */
#include "engine/io/FileWriter.h"

#include <algorithm>
#include <cstring>
#include <filesystem>

#include <fcntl.h>
#include <unistd.h>

#include "engine/core/Log.h"

// These answer with the system's error number, 0 for none.
static int fill(int file, std::string_view data) {
    while (!data.empty()) {
        const ssize_t written = write(file, data.data(), data.size());
        if (written < 0 && errno == EINTR) continue;
        // A write may take only a part, and the rest goes round again. One that takes nothing sets
        // no errno and could repeat forever, so it counts as a full disk.
        if (written <= 0) return written < 0 ? errno : ENOSPC;
        data.remove_prefix(static_cast<size_t>(written));
    }
    return fsync(file) == 0 ? 0 : errno;
}

static int create(const std::string& path, std::string_view data, int mode) {
    unlink(path.c_str());  // a leftover may have another mode
    const int file = open(path.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, mode);
    if (file < 0) return errno;
    const int error = fill(file, data);
    return close(file) == 0 || error != 0 ? error : errno;
}

// A file's name is part of its folder.
static int flushFolder(const std::filesystem::path& path) {
    const int folder = open(path.empty() ? "." : path.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (folder < 0) return errno;
    const int error = fsync(folder) == 0 || errno == EINVAL ? 0 : errno;  // some file systems have no such thing
    close(folder);
    return error;
}

static bool replace(const std::string& path, std::string_view data, int mode) {
    const std::filesystem::path folder = std::filesystem::path(path).parent_path();
    std::error_code ignored;
    std::filesystem::create_directories(folder, ignored);

    // In the same folder, so that rename can put the new file in place of the old in a single
    // step.
    const std::string beside = path + ".new";
    int error = create(beside, data, mode);
    if (error == 0) error = rename(beside.c_str(), path.c_str()) == 0 ? flushFolder(folder) : errno;
    if (error == 0) return true;
    unlink(beside.c_str());
    // A save is named after the device, and whoever knows that name gets into a guest's account.
    Log::Error("cannot write a file in " + folder.string() + ": " + std::strerror(error));
    return false;
}

void FileWriter::UseThread(bool use) {
    if (use == thread_.joinable()) return;
    {
        std::lock_guard lock(mutex_);
        // work leaves only when waiting_ is empty as well, so the join below comes after the last
        // queued job.
        ending_ = !use;
    }
    changed_.notify_all();
    if (use)
        thread_ = std::thread([this] { work(); });
    else
        thread_.join();
}

bool FileWriter::WriteNow(const std::string& path, std::string_view data, int mode) {
    {
        std::unique_lock lock(mutex_);
        changed_.wait(lock, [&] { return waiting_.empty() && writing_.empty(); });
        // What failed earlier for this path is older than this data, and must not be tried again
        // over it.
        std::erase_if(failed_, [&](const Job& job) { return job.path == path; });
    }
    return replace(path, data, mode);
}

bool FileWriter::WriteBehind(const std::string& path, std::string_view data, int mode) {
    if (!thread_.joinable()) return WriteNow(path, data, mode);
    std::lock_guard lock(mutex_);
    retry();
    // Only the newest data for a path stays queued. retry has run before, so an older failure of
    // the same path is dropped here, too.
    std::erase_if(waiting_, [&](const Job& job) { return job.path == path; });
    // The memory goes round: it moves into the job, and work brings it back if it is larger than
    // what spare_ has by then.
    spare_.assign(data);
    waiting_.push_back({path, std::move(spare_), mode});
    changed_.notify_all();
    return true;
}

bool FileWriter::Flush() {
    std::unique_lock lock(mutex_);
    // Without a thread nobody would empty waiting_, and the wait below would never end.
    if (thread_.joinable()) retry();
    changed_.notify_all();
    changed_.wait(lock, [&] { return waiting_.empty() && writing_.empty(); });
    return failed_.empty();
}

void FileWriter::Await(const std::string& path) {
    std::unique_lock lock(mutex_);
    changed_.wait(lock, [&] { return !isUnderWay(path); });
}

void FileWriter::AwaitBelow(const std::string& folder) {
    auto isBelow = [within = folder + "/"](const std::string& path) { return path.starts_with(within); };
    std::unique_lock lock(mutex_);
    changed_.wait(lock, [&] { return !isAnyUnderWay(isBelow); });
}

void FileWriter::Forget(const std::string& path) {
    std::unique_lock lock(mutex_);
    changed_.wait(lock, [&] { return !isUnderWay(path); });
    std::erase_if(failed_, [&](const Job& job) { return job.path == path; });
}

bool FileWriter::isUnderWay(const std::string& path) const {
    return isAnyUnderWay([&](const std::string& other) { return other == path; });
}

bool FileWriter::isAnyUnderWay(const std::function<bool(const std::string& path)>& isMeant) const {
    return (!writing_.empty() && isMeant(writing_)) ||
           std::ranges::any_of(waiting_, [&](const Job& job) { return isMeant(job.path); });
}

void FileWriter::retry() {
    // Goes from back to front to keep the order: failed A, B and waiting C become A, B, C.
    for (; !failed_.empty(); failed_.pop_back()) waiting_.push_front(std::move(failed_.back()));
}

void FileWriter::work() {
    std::unique_lock lock(mutex_);
    for (;;) {
        changed_.wait(lock, [&] { return ending_ || !waiting_.empty(); });
        if (waiting_.empty()) return;
        Job job = std::move(waiting_.front());
        waiting_.pop_front();
        // Set before the lock is let go, so that those who wait for this path do not miss it
        // between queue and disk.
        writing_ = job.path;
        lock.unlock();
        const bool written = replace(job.path, job.data, job.mode);
        lock.lock();
        // Cleared first, so that isUnderWay finds only a newer job for the same path. If there is
        // one, the failed data is out of date and is not kept.
        writing_.clear();
        if (!written && !isUnderWay(job.path))
            failed_.push_back(std::move(job));
        else if (job.data.capacity() > spare_.capacity())
            spare_ = std::move(job.data);
        changed_.notify_all();
    }
}
