/*
 * Breaks off a save after each of its file operations in turn and checks that the disk then holds
 * the old game or the new one, whole. The wrapped calls below count down operationsLeft through
 * maybe(). Each try forks a child that changes the game and saves it, and the parent then loads
 * what the child left behind. The tries get one operation more each time, until a save ends with
 * some to spare.
 */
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

// The program may die at any moment: a power cut, a crash, an impatient player. Or the disk is full. This
// test's file operations pass through here (see tests/CMakeLists.txt). After the chosen one the program is
// gone, or none works any more.
namespace {

// Above 0 it is the number of operations that still work; at 0 the next ones fail as on a full
// disk.
int operationsLeft = -1;  // -1: nothing happens
bool dies = true, foldersFlush = true;

template <class Operation>
auto maybe(Operation operation) {
    if (operationsLeft == 0) return errno = ENOSPC, decltype(operation())(-1);
    const auto answer = operation();
    // The last operation is carried out before the end. _exit runs no destructors and flushes no
    // buffers, as in a real crash, and its 0 is read by the parent as End::Died.
    if (operationsLeft > 0 && --operationsLeft == 0 && dies) _exit(0);
    return answer;
}

}  // namespace

extern "C" {
int __real_open(const char* path, int flags, ...);
ssize_t __real_write(int file, const void* bytes, size_t count);
int __real_fsync(int file);
int __real_rename(const char* from, const char* to);
int __real_unlink(const char* path);

int __wrap_open(const char* path, int flags, ...) {
    va_list rest;
    va_start(rest, flags);
    // The third argument exists just when a file may be created; reading it otherwise would be
    // undefined.
    const unsigned mode = flags & O_CREAT ? va_arg(rest, unsigned) : 0;
    va_end(rest);
    return maybe([=] { return __real_open(path, flags, mode); });
}
ssize_t __wrap_write(int file, const void* bytes, size_t count) {
    // Rounded up, so 5 bytes give 3 and 1 gives 1: a short write still moves on, and the caller
    // has to write the rest.
    const size_t half = count - count / 2;  // a disk takes large writes piece by piece
    return maybe([=] { return __real_write(file, bytes, operationsLeft > 0 ? half : count); });
}
int __wrap_fsync(int file) {
    struct stat what {};
    // Some file systems can't flush a folder. This refusal isn't counted as an operation.
    if (!foldersFlush && fstat(file, &what) == 0 && S_ISDIR(what.st_mode)) return errno = EINVAL, -1;
    return maybe([=] { return __real_fsync(file); });
}
int __wrap_rename(const char* from, const char* to) {
    return maybe([=] { return __real_rename(from, to); });
}
int __wrap_unlink(const char* path) {
    return maybe([=] { return __real_unlink(path); });
}
}

namespace {

namespace fs = std::filesystem;

struct SuddenEnd : testing::TestWithParam<std::tuple<bool, bool>> {
    SuddenEnd() {
        // Set in the build, so that each start, also the one that loads the result, uses the same
        // kind of files.
        world.build = [this](SmallGame&) { Engine::SingleFileSave = isOneFile; };
    }
    ~SuddenEnd() override {
        fs::remove_all(folder);
        fs::remove_all(copy);
    }

    static Clip* door() { return Main::Root->child("mcCuartoUno")->child("mcPuerta"); }

    // These are exit codes of the child. Died must stay first, because maybe() leaves with 0.
    enum End { Died, Saved, Failed, Undisturbed };
    // The flag and the door change just in the child's memory. The parent still has the old game
    // and learns of the new one from the disk alone.
    static End saveWith(int operations) {  // in a process of its own
        const pid_t child = fork();
        if (child == 0) {
            operationsLeft = operations;
            Engine::AddFlag("NUEVO");  // stands in another record than the door
            door()->setX(7);
            const bool saved = Engine::SaveGame(Engine::DefaultSlot) == Engine::Result::Done;
            // Operations left over mean that the save was never disturbed, which ends the loop in
            // the test.
            _exit(operationsLeft > 0 ? Undisturbed : saved ? Saved : Failed);
        }
        int status = 0;
        waitpid(child, &status, 0);
        EXPECT_TRUE(WIFEXITED(status));
        return End(WEXITSTATUS(status));
    }

    const bool isOneFile = std::get<0>(GetParam()), isCut = std::get<1>(GetParam());
    const fs::path folder = fs::temp_directory_path() / ("tobal-save-" + std::to_string(getpid())),
                   copy = folder.string() + "-copy";
    // Must stand after the folder, which its files are made from.
    SavedWorld world{std::make_unique<FolderFiles>(folder.string())};
};

}  // namespace

INSTANTIATE_TEST_SUITE_P(OneFileOrManyCutOrFullDisk, SuddenEnd,
                         testing::Combine(testing::Bool(), testing::Bool()));

TEST_P(SuddenEnd, LeavesTheOldGameOrTheNewOne) {
    dies = isCut;
    world.play();
    Engine::AddFlag("VIEJO");
    ASSERT_TRUE(world.pauseAndSave());
    fs::copy(folder, copy, fs::copy_options::recursive);
    int saves = 0, newGames = 0;
    for (End end = Died; end != Undisturbed;) {
        // Each try starts from the same saved game, since the one before may have replaced it.
        fs::remove_all(folder);
        fs::copy(copy, folder, fs::copy_options::recursive);
        end = saveWith(++saves);
        SCOPED_TRACE(saves);
        ASSERT_LT(saves, 100);
        world.goOn();
        ASSERT_TRUE(Engine::HasFlag("VIEJO"));
        const bool isNew = Engine::HasFlag("NUEVO");
        // Flag and door are kept in different records, so they disagree if just one of the two got
        // through.
        ASSERT_EQ(door()->x() == 7, isNew) << "a mix of both";
        // After a sudden death either game will do. A save that reported its result must have told
        // the truth: new if done, old if failed.
        ASSERT_TRUE(end == Died || isNew == (end != Failed));
        newGames += isNew;
    }
    EXPECT_GT(saves, 8);
    // The last, undisturbed try gives one new game; a second one shows that a save may be cut
    // short late and still count.
    EXPECT_GT(newGames, 1) << "the new game counts as soon as it is complete";
    EXPECT_LT(newGames, saves);
}

TEST_P(SuddenEnd, AGameIsSavedAlsoWhereFoldersCannotBeFlushed) {
    world.play();
    foldersFlush = false;
    EXPECT_TRUE(world.pauseAndSave());
    // Shared by the whole program, so it is put back for the tests that follow.
    foldersFlush = true;
    world.goOn();
    EXPECT_EQ(Engine::GameState, Engine::STATE_RUNNING);
}
