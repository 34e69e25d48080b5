#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The game's private files, by relative path with "/". See Host for the rules: every answer says whether it
// worked. A path that would lead out of the folder is refused.
class PrivateFiles {
  public:
    virtual ~PrivateFiles() = default;
    virtual std::optional<std::string> read(std::string_view path) = 0;
    virtual bool replace(std::string_view path, std::string_view bytes) = 0;
    virtual bool move(std::string_view from, std::string_view to) = 0;
    virtual bool remove(std::string_view path) = 0;
    virtual std::vector<std::string> list(std::string_view folder) = 0;
};

bool staysInside(std::string_view path);  // relative, and each part a plain name

// On disk. A file is replaced in one step, so that a power cut leaves the old one or the new one. One of more
// than 64 MB is none of ours and isn't read.
class FolderFiles final : public PrivateFiles {
  public:
    explicit FolderFiles(std::string folder) : folder_(std::move(folder)) {}
    ~FolderFiles() override;
    FolderFiles(const FolderFiles&) = delete;
    FolderFiles& operator=(const FolderFiles&) = delete;

    // For as long as this lives, however the program ends. False: another copy of the game has the folder,
    // and either would wipe out what the other one saves. Where the system can't tell, nobody is kept from
    // playing.
    [[nodiscard]] bool claim();

    std::optional<std::string> read(std::string_view path) override;
    bool replace(std::string_view path, std::string_view bytes) override;
    bool move(std::string_view from, std::string_view to) override;
    bool remove(std::string_view path) override;
    std::vector<std::string> list(std::string_view folder) override;

    // From now on; false where nobody may write.
    [[nodiscard]] bool lieIn(const std::string& folder);

    // Where this system keeps a game's data, and what the user has on his screen.
    static std::string usualPlace(), desktop();

  private:
    std::string onDisk(std::string_view path) const;
    bool makeFoldersFor(std::string_view path) const;

    std::string folder_;
    int claim_ = -1;  // a file in it, whose lock says so
};

// Gone with the game: for tests and play scripts.
class MemoryFiles final : public PrivateFiles {
  public:
    std::optional<std::string> read(std::string_view path) override;
    bool replace(std::string_view path, std::string_view bytes) override;
    bool move(std::string_view from, std::string_view to) override;
    bool remove(std::string_view path) override;
    std::vector<std::string> list(std::string_view folder) override;

  private:
    std::map<std::string, std::string, std::less<>> files_;
};
