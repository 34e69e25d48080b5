#include "host/files/MovieFile.h"

#include <cerrno>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <vector>

std::string movieBesideProgram() {
    std::error_code unknown;
    const std::filesystem::path program = std::filesystem::read_symlink("/proc/self/exe", unknown);
    return (program.parent_path() / "tobal.movie").string();
}

std::string loadMovie(const std::string& path, stage::Movie& movie) {
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    if (!file) return "Cannot read the movie " + path + ": " + std::strerror(errno);
    const std::streamoff size = file.tellg();
    std::vector<uint8_t> bytes(size_t(size > 0 ? size : 0));
    file.seekg(0);
    if (!file.read(reinterpret_cast<char*>(bytes.data()), std::streamsize(bytes.size())))
        return "Cannot read the movie " + path + ": " + std::strerror(errno);
    const std::string fault = movie.read(bytes);
    if (!fault.empty()) return "The movie " + path + " is damaged: " + fault;
    if (movie.loaded() != stage::Movie::Loaded::All)
        return "The movie " + path + " is damaged: it ends too early";

    // Made from the movie by the game itself, which can do without.
    std::ifstream grids(std::filesystem::path(path).replace_extension(".grids"));
    movie.walkGrids.assign(std::istreambuf_iterator<char>(grids), {});
    return {};
}
