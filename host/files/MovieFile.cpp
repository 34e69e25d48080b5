/*
 * Finds the movie beside the running program and loads it through a read-only mapping. loadMovie
 * maps the file, lets the movie read the bytes, checks that they were complete, and then adds the
 * walk grids from a neighbouring file. The mapping ends when loadMovie returns, so nothing may
 * point into it afterwards.
 */
#include "host/files/MovieFile.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <optional>
#include <span>

namespace {

// The system lends its own copy of the file, which is quicker than making one.
class MappedFile {
  public:
    explicit MappedFile(const std::string& path) {
        const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
        struct stat about {};
        if (file < 0) return;
        if (fstat(file, &about) == 0) {
            size_ = size_t(about.st_size);
            // The mapping stays valid after the file is closed. An empty file can't be mapped and
            // so counts as unreadable.
            start_ = mmap(nullptr, size_, PROT_READ, MAP_PRIVATE | MAP_POPULATE, file, 0);
        }
        // Closing may change errno, which loadMovie needs for its message.
        const int fault = errno;
        close(file);
        errno = fault;
    }
    ~MappedFile() {
        // There are bytes exactly when mmap succeeded, so nothing else is unmapped.
        if (bytes()) munmap(start_, size_);
    }
    MappedFile(const MappedFile&) = delete;
    MappedFile& operator=(const MappedFile&) = delete;

    std::optional<std::span<const uint8_t>> bytes() const {  // nothing when it can't be read; errno says why
        if (start_ == MAP_FAILED) return {};
        return std::span(static_cast<const uint8_t*>(start_), size_);
    }

  private:
    void* start_ = MAP_FAILED;
    size_t size_ = 0;
};

}  // namespace

std::string movieBesideProgram() {
    std::error_code unknown;
    const std::filesystem::path program = std::filesystem::read_symlink("/proc/self/exe", unknown);
    // If the link can't be read, its path is empty and the name alone remains, to be looked for in
    // the current folder.
    return (program.parent_path() / "tobal.movie").string();
}

std::string loadMovie(const std::string& path, stage::Movie& movie) {
    const MappedFile file(path);
    if (!file.bytes()) return "Cannot read the movie " + path + ": " + std::strerror(errno);
    const std::string fault = movie.read(*file.bytes());
    if (!fault.empty()) return "The movie " + path + " is damaged: " + fault;
    // A shortened movie may show no fault while it is read, so its completeness is asked for
    // separately.
    if (movie.loaded() != stage::Movie::Loaded::All)
        return "The movie " + path + " is damaged: it ends too early";

    // Made from the movie by the game itself, which can do without.
    std::ifstream grids(std::filesystem::path(path).replace_extension(".grids"));
    // For tobal.movie this reads tobal.grids. If that can't be opened, the grids are left empty
    // and loading still succeeds.
    movie.walkGrids.assign(std::istreambuf_iterator<char>(grids), {});
    return {};
}
