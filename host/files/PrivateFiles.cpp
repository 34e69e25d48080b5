/*
 * Keeps files below one folder on disk and finds the user's usual folders. Paths from outside pass
 * staysInside before onDisk turns them into real ones, and content is read and written through a
 * Descriptor. A replacement is written beside the old file, flushed and renamed over it, then the
 * folder is flushed; that order is what makes it one step. claim holds a lock on a file in the
 * folder for as long as the object lives.
 */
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

// "a/b/c" gives "a/b", and "c" gives nothing, which onDisk takes as the folder itself.
std::string_view folderOf(std::string_view path) {
    const size_t slash = path.rfind('/');
    return slash == std::string_view::npos ? std::string_view() : path.substr(0, slash);
}

// A file that is being written stands beside the one that it will replace.
constexpr std::string_view unfinished = ".new~";
constexpr std::string_view claimName = ".in-use";
constexpr off_t largest = 64 << 20;

// A link at the file's place is not followed, for it may lead anywhere, and a pipe keeps nobody waiting.
int openFile(const std::string& path, int flags) {
    // The mode counts just when O_CREAT makes the file: its owner alone may then read and write
    // it.
    return open(path.c_str(), flags | O_NOFOLLOW | O_NONBLOCK | O_CLOEXEC, 0600);
}

// Owns an open file and closes it. A negative number is allowed and makes each operation fail, so
// the result of an open can be passed in unchecked.
class Descriptor {
  public:
    explicit Descriptor(int number) : number_(number) {}
    ~Descriptor() {
        if (number_ >= 0) close(number_);
    }
    Descriptor(const Descriptor&) = delete;
    Descriptor& operator=(const Descriptor&) = delete;

    bool write(std::string_view bytes) {
        while (number_ >= 0 && !bytes.empty()) {
            // The system may take fewer bytes than offered: if 4 of 10 are written, the next round
            // offers the other 6. A signal in between just means another try.
            const ssize_t done = ::write(number_, bytes.data(), bytes.size());
            if (done < 0 && errno == EINTR) continue;
            if (done <= 0) return false;
            bytes.remove_prefix(size_t(done));
        }
        // Also right for empty content, which never enters the loop.
        return number_ >= 0;
    }
    bool flush() { return number_ >= 0 && fsync(number_) == 0; }

    std::optional<std::string> readAll() {  // nothing of what is no file, or none of ours
        struct stat about {};
        // Asks about the open file and not about its path, so the answer fits what is read below.
        // Exactly 64 MB still passes.
        if (number_ < 0 || fstat(number_, &about) != 0 || !S_ISREG(about.st_mode) || about.st_size > largest)
            return {};
        std::string bytes(size_t(about.st_size), '\0');
        for (size_t at = 0; at < bytes.size();) {
            const ssize_t done = ::read(number_, bytes.data() + at, bytes.size() - at);
            if (done < 0 && errno == EINTR) continue;
            // An end before the expected size means that the file has shrunk. Nothing is better
            // than content padded with zeros.
            if (done <= 0) return {};
            at += size_t(done);
        }
        return bytes;
    }

  private:
    int number_;
};

// Not every disk can do it. The files themselves are safe all the same.
void flushFolder(const std::string& path) {
    // The temporary closes the folder again at the end of the line.
    Descriptor(open(path.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC)).flush();
}

std::string home() {
    const char* folder = std::getenv("HOME");
    // An empty HOME counts as none. Then the user database is asked, and /tmp is the last resort.
    if (folder && folder[0]) return folder;
    const passwd* user = getpwuid(getuid());
    return user ? user->pw_dir : "/tmp";
}

// Of the user's folders for data, settings and so on; `usual` lies in his home.
std::string userFolder(const char* variable, const char* usual) {
    const char* folder = std::getenv(variable);
    // A relative folder in the variable is ignored. The usual one must begin with a slash, as it
    // is put right behind the home folder.
    return folder && folder[0] == '/' ? folder : home() + usual;
}

}  // namespace

std::string FolderFiles::usualPlace() { return userFolder("XDG_DATA_HOME", "/.local/share") + "/tobal"; }

// Its name is in the user's language: XDG_DESKTOP_DIR="$HOME/Escritorio"
std::string FolderFiles::desktop() {
    constexpr std::string_view start = "XDG_DESKTOP_DIR=\"", homeMark = "$HOME";
    std::ifstream names(userFolder("XDG_CONFIG_HOME", "/.config") + "/user-dirs.dirs");
    for (std::string line; std::getline(names, line);) {
        if (!line.starts_with(start) || !line.ends_with('"')) continue;
        // Cuts off the start and the closing quote. The example above leaves $HOME/Escritorio, and
        // the next line puts the real home in place of $HOME.
        const std::string folder = line.substr(start.size(), line.size() - start.size() - 1);
        return folder.starts_with(homeMark) ? home() + folder.substr(homeMark.size()) : folder;
    }
    return home() + "/Desktop";
}

bool FolderFiles::lieIn(const std::string& folder) {
    // Making files in a folder takes both rights, to write and to enter. On failure the old folder
    // stays in use.
    if (access(folder.c_str(), W_OK | X_OK) != 0) return false;
    folder_ = folder;
    return true;
}

FolderFiles::~FolderFiles() {
    // Closing gives up the lock. The system does the same when the program ends suddenly.
    if (claim_ >= 0) close(claim_);
}

bool FolderFiles::claim() {
    std::error_code fault;
    std::filesystem::create_directories(folder_, fault);
    // Stays open from here on, because the lock hangs on it; a second call uses the same one.
    if (claim_ < 0) claim_ = openFile(onDisk(claimName), O_RDWR | O_CREAT);
    // Doesn't wait for the lock. EWOULDBLOCK alone means that somebody else holds it; other
    // failures count as success.
    return claim_ < 0 || flock(claim_, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}

std::string FolderFiles::onDisk(std::string_view path) const {
    return path.empty() ? folder_ : folder_ + "/" + std::string(path);
}

std::optional<std::string> FolderFiles::read(std::string_view path) {
    if (!staysInside(path)) return {};
    // A missing file, an unsuitable one and a failed read all give the same empty answer.
    return Descriptor(openFile(onDisk(path), O_RDONLY)).readAll();
}

// New folders are flushed too, or a power cut could take them away with the file.
bool FolderFiles::makeFoldersFor(std::string_view path) const {
    std::error_code fault;
    // False comes both when the folders were already there and when they couldn't be made; fault
    // tells which.
    if (!std::filesystem::create_directories(onDisk(folderOf(path)), fault)) return !fault;
    // A folder's entry stands in its parent, so the parent is flushed. For "a/b/f" that is "a",
    // for the entry "b", and then the top folder, for "a".
    for (std::string_view folder = folderOf(path); !folder.empty(); folder = folderOf(folder))
        flushFolder(onDisk(folderOf(folder)));
    return true;
}

bool FolderFiles::replace(std::string_view path, std::string_view bytes) {
    if (!staysInside(path) || !makeFoldersFor(path)) return false;
    // In the same folder, so that the rename stays on one file system and happens in one step.
    const std::string place = onDisk(path), next = place + std::string(unfinished);
    bool written = false;
    {
        // O_EXCL below refuses a name that exists, so a leftover has to go first.
        unlink(next.c_str());  // left there by a sudden end, or by somebody else
        Descriptor file(openFile(next, O_WRONLY | O_CREAT | O_EXCL));
        // The bytes must reach the disk before the rename, or a power cut could leave the final
        // name on an incomplete file.
        written = file.write(bytes) && file.flush();
    }
    if (!written || std::rename(next.c_str(), place.c_str()) != 0) {
        unlink(next.c_str());
        return false;
    }
    // Makes the rename itself last. The new file is already in place, so a failure here isn't
    // reported.
    flushFolder(onDisk(folderOf(path)));
    return true;
}

bool FolderFiles::move(std::string_view from, std::string_view to) {
    if (!staysInside(from) || !staysInside(to) || !makeFoldersFor(to)) return false;
    // A file that already has the new name is replaced.
    if (std::rename(onDisk(from).c_str(), onDisk(to).c_str()) != 0) return false;
    flushFolder(onDisk(folderOf(to)));
    flushFolder(onDisk(folderOf(from)));
    return true;
}

bool FolderFiles::remove(std::string_view path) {
    if (!staysInside(path)) return false;
    // As in memory, a file that isn't there counts as removed.
    return unlink(onDisk(path).c_str()) == 0 || errno == ENOENT;
}

std::vector<std::string> FolderFiles::list(std::string_view folder) {
    std::vector<std::string> names;
    // Nothing stands for the top folder, which staysInside would refuse.
    if (!folder.empty() && !staysInside(folder)) return names;
    std::error_code fault;
    for (const auto& entry : std::filesystem::directory_iterator(onDisk(folder), fault)) {
        const std::string name = entry.path().filename().string();
        // The store's own working files are kept from the caller.
        if (!name.ends_with(unfinished) && name != claimName) names.push_back(name);
    }
    // The disk gives names in no fixed order; sorted, they come as they do from memory.
    std::sort(names.begin(), names.end());
    return names;
}
