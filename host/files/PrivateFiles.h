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

// On disk. A file is replaced in one step, so that a power cut leaves the old one or the new one.
class FolderFiles final : public PrivateFiles {
  public:
    explicit FolderFiles(std::string folder) : folder_(std::move(folder)) {}
    std::optional<std::string> read(std::string_view path) override;
    bool replace(std::string_view path, std::string_view bytes) override;
    bool move(std::string_view from, std::string_view to) override;
    bool remove(std::string_view path) override;
    std::vector<std::string> list(std::string_view folder) override;

    // Where this system keeps a game's data.
    static std::string usualPlace();

  private:
    std::string onDisk(std::string_view path) const;
    bool makeFoldersFor(std::string_view path) const;

    std::string folder_;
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
