#include "tools/movie/Compiler.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <ostream>

#include "tools/movie/Baker.h"
#include "tools/movie/Checks.h"
#include "tools/movie/ClipReader.h"
#include "tools/movie/SvgReader.h"
#include "tools/movie/Texts.h"

namespace movie {

namespace fs = std::filesystem;

// Sorted, so that the same sources always give the same movie.
std::vector<std::string> Compiler::files(const std::string& folder, const std::string& ending) const {
    std::vector<std::string> files;
    std::error_code none;
    for (const auto& entry : fs::recursive_directory_iterator(fs::path(source_) / folder, none))
        if (entry.path().extension() == ending)
            files.push_back(fs::path(entry.path()).lexically_relative(source_).generic_string());
    std::sort(files.begin(), files.end());
    return files;
}

bool Compiler::run() {
    const fs::path source(source_);
    Drawings drawings;
    for (const std::string& file : files("art/drawings", ".svg"))
        drawings.read((source / file).string(), file, mistakes_);
    for (const std::string& file : files("art/fonts", ".ttf"))
        readFont((source / file).string(), file, library_, mistakes_);
    for (const std::string& file : files("texts", ".yaml"))
        readTexts((source / file).string(), file, library_.movie, mistakes_);
    for (const std::string& file : files("art/clips", ".yaml")) {
        const std::string name = fs::path(file).stem().string();
        if (const auto other = content_.find(name); other != content_.end())
            mistakes_.add({file, 0}, "there is another clip \"" + name + "\": " + other->second.where.file);
        else
            content_.emplace(name, ClipReader(file, mistakes_).read((source / file).string()));
    }
    readSounds();
    Baker(content_, drawings, library_, mistakes_).bakeAll();
    checkClips(content_, library_, mistakes_);
    printRooms(content_, library_);
    return !mistakes_.any();
}

void Compiler::readSounds() {
    if (sounds_.empty()) return;
    std::error_code none;
    for (const auto& entry : fs::directory_iterator(sounds_, none)) {
        if (entry.path().extension() != ".ogg") continue;
        std::ifstream in(entry.path(), std::ios::binary);
        stage::SoundData& sound = library_.movie.sounds[entry.path().stem().string()];
        sound.ogg.assign(std::istreambuf_iterator<char>(in), {});
    }
}

std::vector<uint8_t> Compiler::write() const {
    std::vector<std::string> preloader;
    for (const auto& [name, body] : content_)
        if (name.starts_with("mcPreloader")) preloader.push_back(name);
    return library_.movie.write(preloader);
}

void Compiler::list(std::ostream& out, const std::string& className) const {
    for (const auto& [name, body] : content_) {
        if (!className.empty() && name != className) continue;
        const stage::ClipDef& clip = library_.movie.clips[*library_.find(name)];
        out << name << " (" << clip.frames << (clip.frames == 1 ? " frame)" : " frames)") << '\n';
        for (const stage::Label& label : clip.labels) out << "  " << label.frame << ' ' << label.name << '\n';
        std::vector<std::string> seen;
        for (const stage::Track& track : clip.tracks) {
            if (track.makes == stage::Track::Makes::Shape ||
                std::find(seen.begin(), seen.end(), track.name) != seen.end())
                continue;
            seen.push_back(track.name);
            const stage::ClipDef& child = library_.movie.clips[track.index];
            out << "  - " << track.name << ": " << (child.area ? "area" : child.name);
            for (const stage::Label& label : child.labels)
                out << (&label == &child.labels.front() ? " [" : ", ") << label.name;
            out << (child.labels.empty() ? "\n" : "]\n");
        }
    }
}

}  // namespace movie
