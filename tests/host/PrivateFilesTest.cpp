/*
 * Holds two stores of files, one in memory and one in a folder on disk, to the same contract by
 * running the parameterised tests once for each. The plain tests after them cover what only a real
 * folder has: a claim on it, links and pipes, huge files and its place in the system. Folders made
 * here lie in the temporary directory and carry the process id, so test programs running side by
 * side stay apart.
 */
#include <gtest/gtest.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <memory>

#include "host/files/PrivateFiles.h"

namespace {

namespace fs = std::filesystem;

class PrivateFilesTest : public testing::TestWithParam<bool> {
  protected:
    PrivateFilesTest() {
        if (GetParam())
            files = std::make_unique<FolderFiles>(folder.string());
        else
            files = std::make_unique<MemoryFiles>();
    }
    // In memory there may be no such path, and remove_all then simply deletes nothing. It also
    // takes away a plain file that a test has put in the folder's place.
    ~PrivateFilesTest() override { fs::remove_all(folder); }

    const fs::path folder = fs::temp_directory_path() / ("tobal-files-" + std::to_string(getpid()));
    std::unique_ptr<PrivateFiles> files;
};

using Names = std::vector<std::string>;

}  // namespace

INSTANTIATE_TEST_SUITE_P(InMemoryAndOnDisk, PrivateFilesTest, testing::Bool());

TEST_P(PrivateFilesTest, KeepsWhatWasWrittenLast) {
    // The length is given because the text holds a zero byte; without it the string would end
    // after "a".
    const std::string bytes("a\0\n\xff", 4);
    EXPECT_FALSE(files->read("Player1/slot1.txt"));
    // Eighteen characters first, then four: a replace that only wrote over the beginning would
    // leave a tail behind.
    EXPECT_TRUE(files->replace("Player1/slot1.txt", "a much longer text"));
    EXPECT_TRUE(files->replace("Player1/slot1.txt", bytes));
    EXPECT_TRUE(files->replace("settings.txt", ""));
    EXPECT_EQ(files->read("Player1/slot1.txt"), bytes);
    // An empty file reads as an empty string, unlike a missing one, for which read gives a false
    // result.
    EXPECT_EQ(files->read("settings.txt"), "");
    EXPECT_EQ(files->list(""), (Names{"Player1", "settings.txt"}));
    EXPECT_EQ(files->list("Player1"), Names{"slot1.txt"});
    EXPECT_TRUE(files->list("Player2").empty());
}

TEST_P(PrivateFilesTest, MovesAndDeletes) {
    EXPECT_TRUE(files->replace("log.txt", "new"));
    EXPECT_TRUE(files->replace("old/log_2.txt", "old"));
    EXPECT_TRUE(files->move("log.txt", "old/log_2.txt"));
    EXPECT_EQ(files->read("old/log_2.txt"), "new");
    EXPECT_FALSE(files->read("log.txt"));
    EXPECT_FALSE(files->move("log.txt", "other.txt"));
    EXPECT_TRUE(files->remove("old/log_2.txt"));
    EXPECT_TRUE(files->remove("old/log_2.txt")) << "it is gone, as asked";
    EXPECT_TRUE(files->list("old").empty());
}

TEST_P(PrivateFilesTest, StaysInItsFolder) {
    // Some of these, such as "./a" or "a//b", would still end up inside the folder. They are
    // refused all the same, and by every operation, not just by those that write.
    for (const char* path : {"", "/etc/passwd", "..", "../other", "a/../../b", "a//b", "./a", "a/", "a/.."}) {
        EXPECT_FALSE(files->replace(path, "x")) << path;
        EXPECT_FALSE(files->read(path)) << path;
        EXPECT_FALSE(files->remove(path)) << path;
        EXPECT_FALSE(files->move(path, "b")) << path;
    }
    EXPECT_TRUE(files->replace("a", "x"));
    // The target is checked like the source, and a refused move leaves the source where it was.
    EXPECT_FALSE(files->move("a", "../b"));
    EXPECT_EQ(files->read("a"), "x");
}

TEST_P(PrivateFilesTest, SaysWhenItCannotWrite) {
    if (!GetParam()) return;
    std::ofstream(folder) << "a file where the folder should be";
    EXPECT_FALSE(files->replace("settings.txt", "x"));
    EXPECT_FALSE(files->read("settings.txt"));
    EXPECT_TRUE(files->list("").empty());
}

TEST(PrivateFiles, BelongToOneCopyOfTheGameAtATime) {
    const fs::path folder = fs::temp_directory_path() / ("tobal-claim-" + std::to_string(getpid()));
    {
        FolderFiles first(folder.string());
        EXPECT_TRUE(first.claim());
        // The holder may claim again, but a second object for the same folder is refused as long
        // as the first one lives.
        EXPECT_TRUE(first.claim());
        EXPECT_FALSE(FolderFiles(folder.string()).claim());
        EXPECT_TRUE(first.list("").empty());
    }
    if (fork() == 0) {
        FolderFiles dying(folder.string());
        // _exit runs no destructors, so the claim has to end with the process itself. The parent
        // then claims the same folder to prove it.
        _exit(dying.claim() ? 0 : 1);  // without a word to anybody
    }
    int status = 0;
    wait(&status);
    EXPECT_EQ(status, 0);
    EXPECT_TRUE(FolderFiles(folder.string()).claim());
    fs::remove_all(folder);
    std::ofstream(folder) << "a file where the folder should be";
    EXPECT_TRUE(FolderFiles(folder.string()).claim()) << "nobody is kept from playing";
    fs::remove(folder);
}

TEST(PrivateFiles, LinksAndPipesLeadNowhere) {
    const fs::path top = fs::temp_directory_path() / ("tobal-links-" + std::to_string(getpid()));
    const fs::path folder = top / "saved", outside = top / "diary.txt";
    fs::create_directories(folder);
    const auto text = [](const fs::path& path) {
        std::ifstream file(path);
        return std::string(std::istreambuf_iterator<char>(file), {});
    };
    for (const bool isLink : {true, false}) {
        std::ofstream(outside) << "dear diary";
        for (const char* name : {"slot1.txt", "slot1.txt.new~"}) {
            // In the second round slot1.txt is the plain file saved in the first, and mkfifo fails
            // on a name that exists.
            fs::remove(folder / name);
            if (isLink)
                fs::create_symlink(outside, folder / name);
            else
                ASSERT_EQ(mkfifo((folder / name).c_str(), 0600), 0);
        }
        FolderFiles files(folder.string());
        // Followed blindly, the link would give the diary's text, and opening a pipe that has no
        // writer would block the test.
        EXPECT_FALSE(files.read("slot1.txt"));
        EXPECT_TRUE(files.replace("slot1.txt", "a game"));
        EXPECT_EQ(files.read("slot1.txt"), "a game");
        EXPECT_EQ(text(outside), "dear diary");
    }
    fs::remove_all(top);
}

TEST(PrivateFiles, AHugeFileIsNoneOfOurs) {
    const fs::path folder = fs::temp_directory_path() / ("tobal-huge-" + std::to_string(getpid()));
    FolderFiles files(folder.string());
    ASSERT_TRUE(files.replace("slot1.txt", "x"));
    // 100 << 30 is 107,374,182,400 bytes, too much for an int, hence the cast.
    fs::resize_file(folder / "slot1.txt", uintmax_t(100) << 30);  // takes no space
    EXPECT_FALSE(files.read("slot1.txt"));
    EXPECT_EQ(files.list(""), Names{"slot1.txt"});
    fs::remove_all(folder);
}

TEST(PrivateFiles, LieWhereTheSystemKeepsData) {
    setenv("XDG_DATA_HOME", "/data/somebody", 1);
    EXPECT_EQ(FolderFiles::usualPlace(), "/data/somebody/tobal");
    setenv("XDG_DATA_HOME", "not/absolute", 1);
    setenv("HOME", "/home/somebody", 1);
    EXPECT_EQ(FolderFiles::usualPlace(), "/home/somebody/.local/share/tobal");
    unsetenv("XDG_DATA_HOME");
}

TEST(PrivateFiles, CanLieOnTheDesktopWhateverItIsCalled) {
    const fs::path home = fs::temp_directory_path() / ("tobal-home-" + std::to_string(getpid()));
    setenv("HOME", home.c_str(), 1);
    setenv("XDG_CONFIG_HOME", home.c_str(), 1);
    EXPECT_EQ(FolderFiles::desktop(), home / "Desktop");
    FolderFiles files((home / "data").string());
    EXPECT_FALSE(files.lieIn(FolderFiles::desktop())) << "there is none";

    fs::create_directories(home / "Escritorio");
    // $HOME stands literally in the file and has to be filled in by the reader, which gives
    // home/Escritorio instead of the home/Desktop expected above.
    std::ofstream(home / "user-dirs.dirs") << "# comment\nXDG_DESKTOP_DIR=\"$HOME/Escritorio\"\n";
    EXPECT_TRUE(files.lieIn(FolderFiles::desktop()));
    EXPECT_TRUE(files.replace("log.txt", "x"));
    EXPECT_TRUE(fs::exists(home / "Escritorio/log.txt"));
    unsetenv("XDG_CONFIG_HOME");
    fs::remove_all(home);
}
