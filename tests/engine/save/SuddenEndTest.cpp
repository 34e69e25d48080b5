#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cerrno>
#include <cstdarg>
#include <cstdio>
#include <filesystem>

#include "tests/engine/save/SavedWorld.h"

// The program may die at any moment: a power cut, a crash, an impatient player. This test's file operations
// pass through here (see tests/CMakeLists.txt), and after the chosen one the program is gone.
namespace {

int operationsLeft = -1;  // -1: it lives on
bool foldersFlush = true;

template <class Answer>
Answer thenMaybeDie(Answer answer) {
    if (operationsLeft > 0 && --operationsLeft == 0) _exit(0);
    return answer;
}

}  // namespace

extern "C" {
int __real_open(const char* path, int flags, ...);
ssize_t __real_write(int file, const void* bytes, size_t count);
int __real_fsync(int file);
int __real_rename(const char* from, const char* to);

int __wrap_open(const char* path, int flags, ...) {
    va_list rest;
    va_start(rest, flags);
    const unsigned mode = flags & O_CREAT ? va_arg(rest, unsigned) : 0;
    va_end(rest);
    return thenMaybeDie(__real_open(path, flags, mode));
}
ssize_t __wrap_write(int file, const void* bytes, size_t count) {
    const size_t half = count - count / 2;  // a disk takes large writes piece by piece
    return thenMaybeDie(__real_write(file, bytes, operationsLeft > 0 ? half : count));
}
int __wrap_fsync(int file) {
    struct stat what {};
    if (!foldersFlush && fstat(file, &what) == 0 && S_ISDIR(what.st_mode)) return errno = EINVAL, -1;
    return thenMaybeDie(__real_fsync(file));
}
int __wrap_rename(const char* from, const char* to) { return thenMaybeDie(__real_rename(from, to)); }
}

namespace {

struct SuddenEnd : testing::Test {
    ~SuddenEnd() override { std::filesystem::remove_all(folder); }

    // In a process of its own; true when it came to its end.
    static bool saveAndDieAfter(int operations) {
        const pid_t child = fork();
        if (child == 0) {
            operationsLeft = operations;
            Engine::AddFlag("NUEVO");
            _exit(Engine::SaveGame(Engine::DefaultSlot) == Engine::Result::Done ? 1 : 2);
        }
        int status = 0;
        waitpid(child, &status, 0);
        EXPECT_TRUE(WIFEXITED(status));
        EXPECT_NE(WEXITSTATUS(status), 2) << "the save failed";
        return WEXITSTATUS(status) == 1;
    }

    const std::string folder =
        (std::filesystem::temp_directory_path() / ("tobal-save-" + std::to_string(getpid()))).string();
    SavedWorld world{std::make_unique<FolderFiles>(folder)};
};

}  // namespace

TEST_F(SuddenEnd, LeavesTheOldGameOrTheNewOne) {
    world.play();
    Engine::AddFlag("VIEJO");
    ASSERT_TRUE(world.pauseAndSave());
    const std::string old = *world.host.readFile(Storage::slotFile());
    int operations = 0, newGames = 0;
    for (bool complete = false; !complete; Engine::RemoveFlag("NUEVO")) {
        ASSERT_TRUE(world.host.replaceFile(Storage::slotFile(), old));
        complete = saveAndDieAfter(++operations);
        ASSERT_LT(operations, 100);
        world.goOn();
        ASSERT_TRUE(Engine::HasFlag("VIEJO")) << "after operation " << operations;
        newGames += Engine::HasFlag("NUEVO");
    }
    EXPECT_GT(operations, 8);
    EXPECT_GT(newGames, 1) << "the new game counts as soon as it is complete";
    EXPECT_LT(newGames, operations);
}

TEST_F(SuddenEnd, AGameIsSavedAlsoWhereFoldersCannotBeFlushed) {
    world.play();
    foldersFlush = false;
    EXPECT_TRUE(world.pauseAndSave());
    foldersFlush = true;
    EXPECT_TRUE(world.host.readFile(Storage::slotFile()));
}
