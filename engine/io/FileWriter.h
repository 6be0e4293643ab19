// Puts files on the disk for good, at once or beside the game. Others ask Files.
#pragma once
#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <string>
#include <thread>

class FileWriter {
public:
    ~FileWriter() { UseThread(false); }
    void UseThread(bool use);
    bool HasThread() const { return thread_.joinable(); }

    bool WriteNow(const std::string& path, std::string_view data, int mode);
    bool WriteBehind(const std::string& path, std::string_view data, int mode);
    bool Flush();
    void Await(const std::string& path);  // waits until nothing is on its way to that file
    void AwaitBelow(const std::string& folder);
    void Forget(const std::string& path);  // waits for writes under way; what has failed is not tried again

private:
    struct Job {
        std::string path, data;
        int mode = 0;
    };
    void work();
    void retry();
    bool isUnderWay(const std::string& path) const;
    bool isAnyUnderWay(const std::function<bool(const std::string& path)>& isMeant) const;

    std::mutex mutex_;
    std::condition_variable changed_;
    std::deque<Job> waiting_, failed_;
    std::string writing_;  // the path, while the thread is at it
    std::string spare_;    // keeps its memory: fresh megabytes cost as much as filling them
    bool ending_ = false;
    std::thread thread_;
};
