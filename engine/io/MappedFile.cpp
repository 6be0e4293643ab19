/*
 * Maps a whole file for reading as long as the object lives; if that fails, the view stays empty
 * and the other methods do nothing.
 */
#include "engine/io/MappedFile.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <unistd.h>

MappedFile::MappedFile(const std::string& path) {
    const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) return;
    const off_t size = lseek(file, 0, SEEK_END);
    // mmap refuses a length of 0, so an empty file ends up like an unreadable one.
    void* memory = size > 0 ? mmap(nullptr, static_cast<size_t>(size), PROT_READ, MAP_PRIVATE, file, 0) : MAP_FAILED;
    // The mapping outlives the descriptor.
    close(file);
    if (memory != MAP_FAILED) data_ = {static_cast<const char*>(memory), static_cast<size_t>(size)};
}

MappedFile::~MappedFile() {
    if (!data_.empty()) munmap(const_cast<char*>(data_.data()), data_.size());
}

void MappedFile::ReadAhead() const {
    if (!data_.empty()) madvise(const_cast<char*>(data_.data()), data_.size(), MADV_WILLNEED);
}

void MappedFile::Forget() const {
    // Nothing is lost: the pages are read-only and come back from the file.
    if (!data_.empty()) madvise(const_cast<char*>(data_.data()), data_.size(), MADV_DONTNEED);
}
