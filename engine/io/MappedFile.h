// A file as memory. Its pages are read when somebody looks at them, and shared with all who do.
#pragma once
#include <string>
#include <string_view>

class MappedFile {
public:
    explicit MappedFile(const std::string& path);
    ~MappedFile();
    MappedFile(const MappedFile&) = delete;

    std::string_view Data() const { return data_; }  // empty when it cannot be read
    void ReadAhead() const;                          // the system begins at once, and nobody waits
    void Forget() const;                             // takes no memory until somebody looks at it again

private:
    std::string_view data_;
};
