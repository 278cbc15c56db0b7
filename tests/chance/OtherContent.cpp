/*
 * A temporary folder is filled with damaged copies of some of the game's files and added to the
 * search paths of the engine. What is damaged is either drawn from the seed or read from the file
 * that CHANCE_STEPS_FROM names; both ways end in _lack(). The draws are printed as steps, so a run
 * can be repeated from its output. The names of the damaged files are in s_lacking, which
 * IsWhole() asks and the destructor empties, so there should be one such object at a time.
 */
#include "tests/chance/OtherContent.h"

#include <filesystem>
#include <fstream>
#include <iostream>
#include <sstream>

#include "Folders.h"
#include "engine/Files.h"
#include "tests/chance/Play.h"
#include "xml/Tinyxml_loader.h"

namespace fs = std::filesystem;
using chance::Dice;
using chance::OtherContent;

namespace {

const fs::path Package = BUILD_DIR "/content";

// What is missing of the files in a folder: in so many percent of them, up to so many elements. Of pictures nothing is
// left.
struct Lack {
    const char* folder;
    // With `most` at 0 no elements are chosen, and _lack() takes this to mean the whole file.
    int percent, most;
};
constexpr Lack Lacks[] = {{"ui/ui_1024_768", 20, 4}, {"kq_data", 12, 5}, {"lan", 100, 400},
                          {"ui/res", 2, 0},          {"icon", 2, 0},     {"map", 1, 0}};

// These are whole, because only their buttons lead on: after a lost line, or when the servers have rested.
bool isWhole(const std::string& file) {
    return file.ends_with("/alertNew.xml") || file.ends_with("/AnnounceFrame.xml");
}

// Sorted, because a directory is listed in no fixed order and the dice are thrown file by file:
// otherwise the same seed could damage other files elsewhere.
std::vector<std::string> filesIn(const char* folder) {
    std::vector<std::string> files;
    for (const auto& entry : fs::recursive_directory_iterator(Package / folder))
        if (entry.is_regular_file()) files.push_back(fs::relative(entry.path(), Package));
    std::ranges::sort(files);
    return files;
}

// An element's place in this list is its number in the steps. Parents come before what they hold:
// <a><b><c/></b><d/></a> gives b 0, c 1 and d 2. The root has no number, so it can't be removed.
void collect(tinyxml2::XMLElement* parent, std::vector<tinyxml2::XMLElement*>& all) {
    for (auto* child = parent->FirstChildElement(); child; child = child->NextSiblingElement()) {
        all.push_back(child);
        collect(child, all);
    }
}

// The elements belong to the returned document and may be used only while it lives.
Tinyxml_loader::Document load(const std::string& file, std::vector<tinyxml2::XMLElement*>& elements) {
    auto document = std::make_unique<tinyxml2::XMLDocument>();
    if (document->LoadFile((Package / file).c_str()) || !document->RootElement()) return nullptr;
    collect(document->RootElement(), elements);
    return document;
}

std::vector<int> choose(Dice& dice, const std::string& file, int most) {
    std::vector<tinyxml2::XMLElement*> elements;
    std::set<int> chosen;
    // The document is gone once the condition has been evaluated, so only the number of elements
    // is used below. The same element may be drawn twice; the set keeps it once, and in the rising
    // order on which _lack() relies.
    if (most && load(file, elements))
        for (int left = 1 + dice.below(most); left && !elements.empty(); --left)
            chosen.insert(dice.below(int(elements.size())));
    return {chosen.begin(), chosen.end()};
}

std::set<std::string> s_lacking;  // names of files

const chance::Deed s_deed("lack", [](chance::Play&, std::istream&) {});  // it was lacking from the start

}  // namespace

OtherContent::OtherContent(u32 seed) : m_folder(fs::temp_directory_path() / "content.XXXXXX") {
    EXPECT_TRUE(mkdtemp(m_folder.data()));
    if (const char* steps = getenv("CHANCE_STEPS_FROM")) {
        std::ifstream lines(steps);
        for (std::string line; std::getline(lines, line);) {
            std::istringstream step(line);
            std::string what, after, file;
            // In "lack 0 lan/a.xml 3 7" the 0 is the step's pause, which is read just to get past
            // it. The numbers behind the file are its elements.
            step >> what >> after >> file;
            if (what == "lack") _lack(file, {std::istream_iterator<int>(step), {}});
        }
    } else {
        Dice dice(seed);
        for (const auto& [folder, percent, most] : Lacks)
            for (const std::string& file : filesIn(folder))
                if (!isWhole(file) && dice.hits(percent)) {
                    const std::vector<int> elements = choose(dice, file, most);
                    std::cout << "> lack 0 " << file;
                    for (int element : elements) std::cout << ' ' << element;
                    std::cout << std::endl;
                    _lack(file, elements);
                }
    }
    engine::Files::instance()->addSearchPath(m_folder);
}

OtherContent::~OtherContent() {
    s_lacking.clear();
    fs::remove_all(m_folder);
}

bool OtherContent::IsWhole() { return s_lacking.empty(); }
bool OtherContent::IsWhole(const std::string& layout) { return !s_lacking.contains(layout); }

void OtherContent::_lack(const std::string& file, const std::vector<int>& elements) {
    const fs::path copy = m_folder / fs::path(file);
    // Only the name without its folders is kept, so files of the same name in two folders share
    // one entry.
    s_lacking.insert(copy.filename());
    if (elements.empty()) return void(fs::create_directories(copy));  // no file, though there is something of that name
    std::vector<tinyxml2::XMLElement*> all;
    const auto document = load(file, all);
    if (!document) return;
    // From the end, so that what an element holds goes before it.
    for (auto element = elements.rbegin(); element != elements.rend(); ++element)
        if (size_t(*element) < all.size()) document->DeleteNode(all[size_t(*element)]);
    fs::create_directories(copy.parent_path());
    document->SaveFile(copy.c_str());
}
