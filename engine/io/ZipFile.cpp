/*
 * Packs entries into a zip archive in memory, and reads archives from a file or from bytes, both
 * with libzip. A newly opened archive passes through readNames, which builds the index from names
 * to positions or refuses the whole archive. Later reads look up that index, which no longer
 * changes, and hold mutex_ while they use the archive handle. Unpack adds a second layer: copies
 * on disk, named after a hash, which several archives and later runs can share.
 */
#include "engine/io/ZipFile.h"

#include <algorithm>
#include <filesystem>

#include <zip.h>

#include "engine/core/Hash128.h"
#include "engine/core/Log.h"
#include "engine/io/Files.h"
#include "engine/io/Resources.h"

namespace {
struct Closing {
    // Lets go of the archive without writing anything, unlike zip_close.
    void operator()(zip_t* archive) const { zip_discard(archive); }
    void operator()(zip_source_t* source) const { zip_source_free(source); }
    void operator()(zip_file_t* file) const { zip_fclose(file); }
};
using Archive = std::unique_ptr<zip_t, Closing>;
using Source = std::unique_ptr<zip_source_t, Closing>;
using OpenEntry = std::unique_ptr<zip_file_t, Closing>;
}  // namespace

static std::string textOf(zip_error_t& error) {
    std::string text = zip_error_strerror(&error);
    // Frees what the error holds, so the text is copied first and the error is used up afterwards.
    zip_error_fini(&error);
    return text;
}

// ---- packing ----
static void add(zip_t* archive, const ZipFile::Entry& entry) {
    // A DOS date holds the years since 1980 from bit 9 on, the month from bit 5 on and the day
    // below: 0 * 512 + 1 * 32 + 1 = 0x21.
    constexpr zip_uint16_t midnight = 0, firstOfJanuary1980 = 0x21;
    // The last 0 leaves the bytes with the caller. They are not copied but read in zip_close, so
    // the entries must live until then.
    zip_source_t* data = zip_source_buffer(archive, entry.data.data(), entry.data.size(), 0);
    const zip_int64_t at = data ? zip_file_add(archive, entry.name.c_str(), data, ZIP_FL_ENC_UTF_8) : -1;
    if (at < 0) {
        // The archive owns the source only after a successful zip_file_add; until then it has to
        // be freed here. Null is allowed.
        zip_source_free(data);
        throw Error("cannot pack " + entry.name + ": " + zip_strerror(archive));
    }
    const auto index = static_cast<zip_uint64_t>(at);
    zip_file_set_dostime(archive, index, midnight, firstOfJanuary1980, 0);
    // Sounds would hardly become shorter, and take ten times as long to unpack.
    if (entry.name.ends_with(".wav") || entry.name.ends_with(".ogg"))
        zip_set_file_compression(archive, index, ZIP_CM_STORE, 0);
}

// Reads back the archive that zip_close has written into the source. It is read in one go, and a
// shorter read counts as a failure.
static std::string bytesOf(zip_source_t* source) {
    zip_stat_t about;
    zip_source_stat(source, &about);
    std::string bytes(about.size, '\0');
    const bool isRead = zip_source_open(source) == 0 &&
                        zip_source_read(source, bytes.data(), bytes.size()) == static_cast<zip_int64_t>(bytes.size());
    zip_source_close(source);
    if (!isRead) throw Error("cannot read the packed archive");
    return bytes;
}

std::string ZipFile::Pack(std::vector<Entry> entries) {
    // The archive keeps the order in which entries are added, so sorting makes the result
    // independent of the order they were given in.
    std::sort(entries.begin(), entries.end(), [](const Entry& a, const Entry& b) { return a.name < b.name; });
    zip_error_t error;
    zip_error_init(&error);
    Source target(zip_source_buffer_create(nullptr, 0, 0, &error));
    if (!target) throw Error("cannot pack: " + textOf(error));
    // Two owners, two references: one for target, one for the archive. Without this one bytesOf
    // would read a source that zip_close has already freed.
    zip_source_keep(target.get());  // the archive lets go of it when it closes
    Archive archive(zip_open_from_source(target.get(), ZIP_TRUNCATE, &error));
    if (!archive) {
        // The archive was not opened and did not take its reference, so that one is given back
        // here; target gives back the other.
        zip_source_free(target.get());
        throw Error("cannot pack: " + textOf(error));
    }
    for (const Entry& entry : entries) add(archive.get(), entry);
    // Here the data is compressed and written. On failure the handle stays valid, so its message
    // can be read and Archive discards it.
    if (zip_close(archive.get()) != 0) throw Error(std::string("cannot pack: ") + zip_strerror(archive.get()));
    // A successful zip_close has freed the handle; without the release it would be freed twice.
    archive.release();
    return bytesOf(target.get());
}

// ---- reading ----
Shared<ZipFile> ZipFile::Open(const std::string& path) {
    int code = 0;
    zip_t* archive = zip_open(path.c_str(), ZIP_RDONLY, &code);
    if (archive) {
        // From here on the ZipFile owns the handle and closes it too when checked refuses the
        // names.
        Shared<ZipFile> file(new ZipFile(archive, {}));
        file->path_ = path;
        return checked(file, path);
    }
    zip_error_t error;
    zip_error_init_with_code(&error, code);
    Log::Warning("cannot open the archive {0}: {1}", path, textOf(error));
    return nullptr;
}

Shared<ZipFile> ZipFile::FromBytes(std::string bytes) {
    Shared<ZipFile> file(new ZipFile(nullptr, std::move(bytes)));
    zip_error_t error;
    zip_error_init(&error);
    // libzip reads these bytes in place. They are therefore those of the member, not of the
    // parameter, which was moved from; the destructor discards the archive before bytes_ goes.
    zip_source_t* source = zip_source_buffer_create(file->bytes_.data(), file->bytes_.size(), 0, &error);
    if (source) file->archive_ = zip_open_from_source(source, ZIP_RDONLY, &error);
    if (file->archive_) return checked(file, "in memory");
    // Only an archive that was opened takes over the source.
    zip_source_free(source);
    Log::Warning("cannot open the archive in memory: {0}", textOf(error));
    return nullptr;
}

ZipFile::~ZipFile() {
    if (archive_) zip_discard(archive_);
}

Shared<ZipFile> ZipFile::checked(Shared<ZipFile> file, const std::string& what) {
    return file->readNames(what) ? file : nullptr;
}

bool ZipFile::readNames(const std::string& what) {
    const zip_int64_t count = zip_get_num_entries(archive_, 0);
    for (zip_int64_t i = 0; i < count; ++i) {
        const char* name = zip_get_name(archive_, static_cast<zip_uint64_t>(i), 0);
        if (!name || !Files::StaysInside(name)) {
            Log::Warning("the archive {0} is refused: it has an entry named \"{1}\"", what, name ? name : "");
            return false;
        }
        if (std::string_view(name).ends_with('/')) continue;  // a folder
        // When a name occurs twice the first entry counts, and the name is listed once.
        if (positions_.emplace(name, i).second) names_.push_back(name);
    }
    return true;
}

std::optional<std::string> ZipFile::ReadStart(const std::string& name, size_t most) const {
    auto position = positions_.find(name);
    if (position == positions_.end()) return std::nullopt;
    // Declared before the entry, so that the entry is closed while the lock is still held.
    std::lock_guard lock(mutex_);
    zip_stat_t about;
    OpenEntry entry(zip_fopen_index(archive_, position->second, 0));
    if (!entry || zip_stat_index(archive_, position->second, 0, &about) != 0) {
        Log::Warning("cannot unpack {0}: {1}", name, zip_strerror(archive_));
        noteDamage();
        return std::nullopt;
    }
    // It grows with what is really there: the size that is stated may be a lie.
    std::string data;
    char part[65536];
    zip_int64_t read;
    // Stops once more than the stated size has come, so data exceeds it by one part at most. With
    // 100000 bytes stated, parts of 65536 and 34464 arrive, then 0, and the lengths agree.
    while ((read = zip_fread(entry.get(), part, std::min(sizeof part, most))) > 0 && data.size() <= about.size) {
        data.append(part, static_cast<size_t>(read));
        // The last part may reach too far: for a limit of 70000 two full parts make 131072 bytes,
        // which are cut. The rest of the entry is not checked.
        if (data.size() >= most) return data.substr(0, most);
    }
    if (read == 0 && data.size() == about.size) return data;
    Log::Warning("cannot unpack {0}: it is damaged, or not as long as it states", name);
    noteDamage();
    return std::nullopt;
}

ResourceMark ZipFile::MarkOf(const std::string& name) const {
    auto position = positions_.find(name);
    if (position == positions_.end()) return {};
    std::lock_guard lock(mutex_);
    zip_stat_t about;
    if (zip_stat_index(archive_, position->second, 0, &about) != 0) return {};
    // Both numbers come from the archive's directory, so nothing is unpacked for them.
    return {static_cast<int64_t>(about.size), about.crc};
}

void ZipFile::noteDamage() const {
    std::error_code error;
    // An archive made from bytes has no file to mark. A failure to set the date is ignored.
    if (!path_.empty()) std::filesystem::last_write_time(path_, std::filesystem::file_time_type::clock::now(), error);
}

// Copies outlive the run: unpacking the music takes longer than all the rest of a start. What nobody has asked for in a
// month goes.
static const std::string& folderOfCopies() {
    // The clean-up runs once per process, when the folder is first asked for. If the folder is not
    // there yet, the loop has nothing to visit.
    static const std::string folder = [] {
        std::string own = Files::DataFolder() + "/unpacked";
        const auto oldest = std::filesystem::file_time_type::clock::now() - std::chrono::days(30);
        std::error_code error;
        for (const auto& copy : std::filesystem::directory_iterator(own, error))
            if (copy.last_write_time(error) < oldest) std::filesystem::remove(copy, error);
        return own;
    }();
    return folder;
}

// False when there is no whole copy.
static bool keepAnotherMonth(const std::string& copy, uint64_t size) {
    std::error_code error;
    // Only the length is compared: a copy that was cut short is made again.
    if (std::filesystem::file_size(copy, error) != size || error) return false;
    // The write time serves as the time of last use, which folderOfCopies goes by.
    std::filesystem::last_write_time(copy, std::filesystem::file_time_type::clock::now(), error);
    return true;
}

std::string ZipFile::Unpack(const std::string& name) const {
    std::lock_guard lock(unpacking_);
    // A name that fails leaves an empty path here, which does not count as an answer, so the next
    // call tries again.
    std::string& path = unpacked_[name];
    if (!path.empty()) return path;
    auto position = positions_.find(name);
    if (position == positions_.end()) return {};
    zip_stat_t about;
    {
        // Held for this step only: Read locks mutex_ itself, and a std::mutex must not be locked
        // twice by one thread.
        std::lock_guard reading(mutex_);
        if (zip_stat_index(archive_, position->second, 0, &about) != 0) return {};
    }
    // Size and checksum are part of the file's name, so a changed entry gets a new copy, and the
    // old one is left to age.
    const Hash128 contents = Hash128::Of(Format("{0} {1} {2}", name, about.size, about.crc));
    const std::string wanted =
        folderOfCopies() + "/" + contents.Text() + std::filesystem::path(name).extension().string();
    static std::mutex copying;  // archives that hold the same file share its copy
    // unpacking_ guards only this archive. The order is unpacking_, copying, then mutex_ inside
    // Read; taking them in another order elsewhere could lock up.
    std::lock_guard alone(copying);
    if (keepAnotherMonth(wanted, about.size)) return path = wanted;
    const std::optional<std::string> data = Read(name);
    if (data && Files::Write(wanted, *data)) path = wanted;
    return path;
}
