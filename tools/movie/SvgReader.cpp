/*
 * Reads SVG files into trees of Parts, one drawing for each top-level group with an id, and finds
 * drawings, parts and variants by address. Drawings::read hands the text to a File, which parses
 * it and collects ids, styles and gradients from the whole document before it walks the first
 * drawing, because references may point forward. The walk hands a matrix and a Look down from
 * group to group and turns shapes into painted paths. Mistakes go into the caller's list, and
 * reading continues where it can.
 */
#include "tools/movie/SvgReader.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <pugixml.hpp>
#include <set>

#include "tools/movie/SvgPaint.h"
#include "tools/movie/SvgPath.h"

namespace movie {

using stage::Matrix;

namespace {

// Meant for one read() per object, since a second would meet its own ids again. ids_ holds handles
// into document_, not copies of the nodes.
class File {
  public:
    File(std::string name, std::string shownPath, std::string text, Mistakes& mistakes)
        : name_(std::move(name)), shown_(std::move(shownPath)), text_(std::move(text)), mistakes_(mistakes) {}

    std::vector<std::unique_ptr<Part>> read() {
        std::vector<std::unique_ptr<Part>> drawings;
        const pugi::xml_parse_result parsed = document_.load_buffer(text_.data(), text_.size());
        if (!parsed) {
            mistakes_.add({shown_, lineAt(parsed.offset)}, parsed.description());
            return drawings;
        }
        const pugi::xml_node svg = document_.child("svg");
        // A null node has no children, so the steps below then do nothing and no drawing comes
        // back.
        if (!svg) mistakes_.add({shown_, 0}, "this is no SVG file");
        collect(svg);
        for (pugi::xml_node node : svg.children("g")) {
            const std::string id = node.attribute("id").value();
            if (id.empty()) continue;
            drawing_ = id;
            auto drawing = std::make_unique<Part>();
            drawing->name = id;
            drawing->address = name_ + "#" + id;
            drawing->where = where(node);
            // Part names must be unique within a drawing, not across the file.
            parts_.clear();
            Look look;
            check(paint_.apply(svg, look), svg);
            check(paint_.apply(node, look), node);
            readChildren(node, *drawing, {}, look);
            giveOutVariants(*drawing);
            drawings.push_back(std::move(drawing));
        }
        return drawings;
    }

  private:
    int lineAt(ptrdiff_t offset) const {
        return 1 + int(std::count(text_.begin(),
                                  text_.begin() + std::clamp<ptrdiff_t>(offset, 0, ptrdiff_t(text_.size())),
                                  '\n'));
    }
    Where where(pugi::xml_node node) const { return {shown_, lineAt(node.offset_debug())}; }
    void check(const std::string& wrong, pugi::xml_node node) {
        if (!wrong.empty()) mistakes_.add(where(node), wrong);
    }

    // Ids, classes and gradients, wherever they stand.
    void collect(pugi::xml_node node) {
        for (pugi::xml_node child : node.children()) {
            const std::string_view kind = child.name();
            // emplace keeps the first element with an id, so references still lead to that one.
            if (const char* id = child.attribute("id").value(); *id && !ids_.emplace(id, child).second)
                mistakes_.add(where(child), "id \"" + std::string(id) + "\" is used twice");
            if (kind == "style") check(paint_.readStyle(child.text().get()), child);
            if (kind == "linearGradient" || kind == "radialGradient") paint_.addGradient(child);
            collect(child);
        }
    }

    void readChildren(pugi::xml_node group, Part& part, const Matrix& matrix, const Look& look) {
        for (pugi::xml_node child : group.children())
            if (child.type() == pugi::node_element) readElement(child, part, matrix, look);
    }

    // `look` is a copy: what this element sets reaches its children but not its siblings.
    void readElement(pugi::xml_node node, Part& part, const Matrix& outer, Look look) {
        const std::string_view kind = node.name();
        if (kind == "defs" || kind == "style" || kind == "title" || kind == "desc" || kind == "metadata" ||
            kind == "linearGradient" || kind == "radialGradient" || kind.find(':') != kind.npos)
            return;
        Matrix own;
        check(readTransform(node.attribute("transform").value(), own), node);
        check(paint_.apply(node, look), node);
        const Matrix matrix = outer * own;
        if (kind == "g") {
            const std::string_view id = node.attribute("id").value();
            // In the drawing "side", the group "side.arm" becomes the part "arm". Of
            // "side.arm.hand" only "hand" is the name, as nesting follows the groups. Inside a
            // `use` such a group is plain artwork, or the same part would be made twice.
            if (uses_ == 0 && id.size() > drawing_.size() + 1 && id.starts_with(drawing_) &&
                id[drawing_.size()] == '.')
                return readPart(node, id.substr(id.rfind('.') + 1), part, matrix, look);
            return readChildren(node, part, matrix, look);
        }
        if (kind == "use") {
            const char* href = node.attribute("href") ? node.attribute("href").value()
                                                      : node.attribute("xlink:href").value();
            const auto found = ids_.find(*href == '#' ? href + 1 : "");
            if (found == ids_.end())
                return check("there is no \"" + std::string(href) + "\" in this file", node);
            // uses_ is the depth of uses within each other, not their number, so any amount may
            // stand side by side, while a circle ends here.
            if (uses_ > 20) return check("this element uses itself", node);
            uses_++;
            // The shift acts before the element's own transform: an x of 5 under a scale of 2
            // moves the picture by 10.
            const Matrix shift{1, 0, 0, 1, node.attribute("x").as_double(), node.attribute("y").as_double()};
            readElement(found->second, part, matrix * shift, look);
            uses_--;
            return;
        }
        stage::Path path;
        if (!readOutlineOf(node, kind, path)) return;
        // Painted in the shape's own coordinates; transform() must come after, so that it carries
        // the stroke's width and the gradients along.
        check(paint_.paint(look, path), node);
        if (path.verbs.empty() || (path.fill.kind == stage::Paint::Kind::None && path.strokeWidth <= 0))
            return;
        transform(path, matrix);
        // Neighbouring paths share a piece, but a path after a part opens a new one to keep the
        // order from back to front: path, path, part, path makes three pieces.
        if (part.pieces.empty() || part.pieces.back().part) part.pieces.emplace_back();
        part.pieces.back().paths.push_back(std::move(path));
    }

    bool readOutlineOf(pugi::xml_node node, std::string_view kind, stage::Path& path) {
        auto n = [&](const char* name) { return node.attribute(name).as_double(); };
        if (kind == "path") {
            check(readOutline(node.attribute("d").value(), path), node);
        } else if (kind == "rect") {
            // A radius that is not given takes the other's value. A shape without a positive size
            // leaves the path empty, and readElement drops it without a mistake.
            const double rx = node.attribute("rx") ? n("rx") : n("ry"),
                         ry = node.attribute("ry") ? n("ry") : rx;
            if (n("width") > 0 && n("height") > 0)
                addRect(path, n("x"), n("y"), n("width"), n("height"), rx, ry);
        } else if (kind == "circle") {
            if (n("r") > 0) addEllipse(path, n("cx"), n("cy"), n("r"), n("r"));
        } else if (kind == "ellipse") {
            if (n("rx") > 0 && n("ry") > 0) addEllipse(path, n("cx"), n("cy"), n("rx"), n("ry"));
        } else {
            check("<" + std::string(kind) + "> can't be used in a drawing", node);
            return false;
        }
        return true;
    }

    void readPart(pugi::xml_node node, std::string_view name, Part& around, const Matrix& matrix,
                  const Look& look) {
        auto part = std::make_unique<Part>();
        const size_t dash = name.find('-');
        part->name = name.substr(0, dash);
        part->address = name_ + "#" + drawing_ + "." + std::string(name);
        part->where = where(node);
        // The children start from a fresh matrix, so their points are relative to this part's
        // joint; the matrix so far goes into `rest`.
        readChildren(node, *part, {}, look);
        giveOutVariants(*part);
        // The variant "mouth-open" has the name "mouth" like its owner, so it must leave before
        // the check for two parts of one name.
        if (dash != name.npos) {
            variants_.push_back({&around, std::string(name.substr(dash + 1)), std::move(part)});
            return;
        }
        part->rest = matrix;
        // `dot` is zero while the matrix's axes stay perpendicular, as they do when turned or
        // mirrored. A skew of a=1, b=0, c=1, d=1 has dot 1 and size 1 and is reported, though the
        // part is still added.
        const double dot = matrix.a * matrix.c + matrix.b * matrix.d;
        const double size = std::abs(matrix.a * matrix.d - matrix.b * matrix.c);
        if (size < 1e-9 || std::abs(dot) > 0.01 * size) check("a part can't be skewed or flat", node);
        if (!parts_.insert(part->name).second) check("there are two parts \"" + part->name + "\"", node);
        around.pieces.push_back({{}, std::move(part)});
    }

    // Other pictures ("mouth-open") go to their part, which may stand before or after them.
    void giveOutVariants(Part& around) {
        // While an inner part is finished, variants of the groups around it may still be waiting
        // in the list, so only those standing in `around` are handed out.
        for (Variant& variant : variants_) {
            if (variant.around != &around) continue;
            Part* owner = nullptr;
            for (Part::Piece& piece : around.pieces)
                if (piece.part && piece.part->name == variant.picture->name) owner = piece.part.get();
            if (owner)
                owner->variants.emplace(variant.word, std::move(variant.picture));
            else
                mistakes_.add(variant.picture->where,
                              "there is no part \"" + variant.picture->name + "\" beside it");
        }
        // Those without an owner go too: a later Part could get the same address in memory and be
        // taken for this one.
        std::erase_if(variants_, [&](const Variant& v) { return v.around == &around; });
    }

    struct Variant {
        // Only compared, not followed.
        const Part* around;
        std::string word;
        std::unique_ptr<Part> picture;
    };
    std::string name_, shown_, text_;
    Mistakes& mistakes_;
    pugi::xml_document document_;
    std::map<std::string, pugi::xml_node, std::less<>> ids_;
    SvgPaint paint_;
    std::string drawing_;
    std::set<std::string> parts_;
    std::vector<Variant> variants_;
    int uses_ = 0;
};

// A file that can't be opened gives an empty text, which read() then reports as a mistake.
std::string wholeFile(const std::string& path) {
    std::ifstream in(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(in), {}};
}

}  // namespace

// Goes depth first, from back to front, and returns the first match. Variants and the parts inside
// them are not searched.
const Part* Part::find(std::string_view part) const {
    for (const Piece& piece : pieces) {
        if (!piece.part) continue;
        if (piece.part->name == part) return piece.part.get();
        if (const Part* inner = piece.part->find(part)) return inner;
    }
    return nullptr;
}

void Drawings::read(const std::string& path, const std::string& shownPath, Mistakes& mistakes) {
    // The name is the file's without folder and ending: "art/hall.svg" gives addresses like
    // "hall#lamp".
    File file(std::filesystem::path(path).stem().string(), shownPath, wholeFile(path), mistakes);
    for (std::unique_ptr<Part>& drawing : file.read()) {
        // Copied first, because the drawing is moved from in the call that finds out whether its
        // address is taken. The earlier drawing stays.
        const Where where = drawing->where;
        const std::string address = drawing->address;
        if (!drawings_.emplace(address, std::move(drawing)).second)
            mistakes.add(where, "there is another drawing \"" + address + "\"");
    }
}

// The Drawings object owns what is returned; reading more files leaves the pointer valid.
const Part* Drawings::find(std::string_view address) const {
    // The search begins at '#', so a dot in the file's name does no harm, and min turns a missing
    // dot into the end. "tobal#side.mouth-open" splits into the drawing "tobal#side", the part
    // "mouth" and the variant "open".
    const size_t dot = std::min(address.find('.', address.find('#')), address.size());
    const auto found = drawings_.find(address.substr(0, dot));
    if (found == drawings_.end()) return nullptr;
    if (dot == address.size()) return found->second.get();
    const std::string_view part = address.substr(dot + 1);
    const size_t dash = std::min(part.find('-'), part.size());
    const Part* owner = found->second->find(part.substr(0, dash));
    if (!owner || dash == part.size()) return owner;
    const auto variant = owner->variants.find(part.substr(dash + 1));
    return variant == owner->variants.end() ? nullptr : variant->second.get();
}

}  // namespace movie
