#include "host/files/PrivateFiles.h"

#include <fcntl.h>
#include <pwd.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>

namespace {

std::string_view folderOf(std::string_view path) {
    const size_t slash = path.rfind('/');
    return slash == std::string_view::npos ? std::string_view() : path.substr(0, slash);
}

// A file that is being written stands beside the one that it will replace.
constexpr std::string_view unfinished = ".new~";
constexpr std::string_view claimName = ".in-use";
constexpr std::streamoff largest = 64 << 20;

class Descriptor {
  public:
    Descriptor(const std::string& path, int flags) : number_(open(path.c_str(), flags | O_CLOEXEC, 0600)) {}
    ~Descriptor() {
        if (number_ >= 0) close(number_);
    }
    Descriptor(const Descriptor&) = delete;
    Descriptor& operator=(const Descriptor&) = delete;

    bool write(std::string_view bytes) {
        while (number_ >= 0 && !bytes.empty()) {
            const ssize_t done = ::write(number_, bytes.data(), bytes.size());
            if (done < 0 && errno == EINTR) continue;
            if (done <= 0) return false;
            bytes.remove_prefix(size_t(done));
        }
        return number_ >= 0;
    }
    bool flush() { return number_ >= 0 && fsync(number_) == 0; }

  private:
    int number_;
};

// Not every disk can do it. The files themselves are safe all the same.
void flushFolder(const std::string& path) { Descriptor(path, O_RDONLY | O_DIRECTORY).flush(); }

}  // namespace

std::string FolderFiles::usualPlace() {
    const char* data = std::getenv("XDG_DATA_HOME");
    if (data && data[0] == '/') return std::string(data) + "/tobal";
    const char* home = std::getenv("HOME");
    if (!home || !home[0]) {
        const passwd* user = getpwuid(getuid());
        home = user ? user->pw_dir : "/tmp";
    }
    return std::string(home) + "/.local/share/tobal";
}

FolderFiles::~FolderFiles() {
    if (claim_ >= 0) close(claim_);
}

bool FolderFiles::claim() {
    std::error_code fault;
    std::filesystem::create_directories(folder_, fault);
    if (claim_ < 0) claim_ = open(onDisk(claimName).c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    return claim_ < 0 || flock(claim_, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}

std::string FolderFiles::onDisk(std::string_view path) const {
    return path.empty() ? folder_ : folder_ + "/" + std::string(path);
}

std::optional<std::string> FolderFiles::read(std::string_view path) {
    if (!staysInside(path)) return {};
    std::ifstream file(onDisk(path), std::ios::binary | std::ios::ate);
    if (!file) return {};
    const std::streamoff size = file.tellg();  // a folder has none
    if (size < 0 || size > largest || !std::filesystem::is_regular_file(onDisk(path))) return {};
    std::string bytes(size_t(size), '\0');
    file.seekg(0);
    if (!file.read(bytes.data(), std::streamsize(bytes.size()))) return {};
    return bytes;
}

// New folders are flushed too, or a power cut could take them away with the file.
bool FolderFiles::makeFoldersFor(std::string_view path) const {
    std::error_code fault;
    if (!std::filesystem::create_directories(onDisk(folderOf(path)), fault)) return !fault;
    for (std::string_view folder = folderOf(path); !folder.empty(); folder = folderOf(folder))
        flushFolder(onDisk(folderOf(folder)));
    return true;
}

bool FolderFiles::replace(std::string_view path, std::string_view bytes) {
    if (!staysInside(path) || !makeFoldersFor(path)) return false;
    const std::string place = onDisk(path), next = place + std::string(unfinished);
    bool written = false;
    {
        Descriptor file(next, O_WRONLY | O_CREAT | O_TRUNC);
        written = file.write(bytes) && file.flush();
    }
    if (!written || std::rename(next.c_str(), place.c_str()) != 0) {
        unlink(next.c_str());
        return false;
    }
    flushFolder(onDisk(folderOf(path)));
    return true;
}

bool FolderFiles::move(std::string_view from, std::string_view to) {
    if (!staysInside(from) || !staysInside(to) || !makeFoldersFor(to)) return false;
    if (std::rename(onDisk(from).c_str(), onDisk(to).c_str()) != 0) return false;
    flushFolder(onDisk(folderOf(to)));
    flushFolder(onDisk(folderOf(from)));
    return true;
}

bool FolderFiles::remove(std::string_view path) {
    if (!staysInside(path)) return false;
    return unlink(onDisk(path).c_str()) == 0 || errno == ENOENT;
}

std::vector<std::string> FolderFiles::list(std::string_view folder) {
    std::vector<std::string> names;
    if (!folder.empty() && !staysInside(folder)) return names;
    std::error_code fault;
    for (const auto& entry : std::filesystem::directory_iterator(onDisk(folder), fault)) {
        const std::string name = entry.path().filename().string();
        if (!name.ends_with(unfinished) && name != claimName) names.push_back(name);
    }
    std::sort(names.begin(), names.end());
    return names;
}
