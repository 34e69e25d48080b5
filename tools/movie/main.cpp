/*
 * Reads the options, runs the compiler and prints its mistakes, then lists the movie, writes it,
 * or does both. The exit code is 0 for success, 1 for mistakes or a failed write, and 2 for a
 * wrong command line. Without --out and --list it just checks the source.
 */
#include <filesystem>
#include <fstream>
#include <iostream>
#include <string>
#include <vector>

#include "tools/movie/Compiler.h"

// compile-movie --source FOLDER [--sounds FOLDER] (--out FILE | --list [CLIP])
// Makes the movie from art/ and texts/ in the source folder. With mistakes there is no movie, and the exit
// code is 1.
int main(int argc, char** argv) {
    std::string source = ".", sounds, out, clip;
    bool list = false;
    const std::vector<std::string> arguments(argv + 1, argv + argc);
    for (size_t i = 0; i < arguments.size(); i++) {
        const std::string& word = arguments[i];
        std::string* value = word == "--source"   ? &source
                             : word == "--sounds" ? &sounds
                             : word == "--out"    ? &out
                                                  : nullptr;
        if (word == "--list") {
            list = true;
            // The clip is optional, so the next word is taken for it unless it starts with "--".
            if (i + 1 < arguments.size() && !arguments[i + 1].starts_with("--")) clip = arguments[++i];
        } else if (value && i + 1 < arguments.size()) {
            *value = arguments[++i];
        } else {
            // An option whose value is missing at the end of the line lands here too.
            std::cerr << "compile-movie: unknown option " << word << "\n"
                      << "compile-movie --source FOLDER [--sounds FOLDER] (--out FILE | --list [CLIP])\n";
            return 2;
        }
    }

    movie::Compiler compiler(source, sounds);
    const bool good = compiler.run();
    compiler.mistakes().print(std::cerr);
    if (!good) {
        std::cerr << compiler.mistakes().count()
                  << (compiler.mistakes().count() == 1 ? " mistake" : " mistakes") << ", no movie\n";
        // An older movie must not pass for the result of this source.
        if (!out.empty()) std::filesystem::remove(out);
        // A list is still printed after mistakes; the exit code stays 1.
        if (!list) return 1;
    }
    if (list) compiler.list(std::cout, clip);
    if (!good || out.empty()) return good ? 0 : 1;

    // The old movie stays until the new one is complete.
    const std::vector<uint8_t> bytes = compiler.write();
    // In the same folder, so that the rename needn't cross file systems.
    const std::string part = out + ".part";
    std::ofstream file(part, std::ios::binary);
    file.write(reinterpret_cast<const char*>(bytes.data()), std::streamsize(bytes.size()));
    // Closing writes out what is still buffered, so a full disk shows in `file` before the rename.
    file.close();
    std::error_code failed;
    if (file) std::filesystem::rename(part, out, failed);
    if (!file || failed) {
        std::cerr << "compile-movie: " << out << " can't be written\n";
        return 1;
    }
    return 0;
}
