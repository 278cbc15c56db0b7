/*
 * Checks the sample's layout files as a whole: that each control which takes touches can be
 * reached, and that each attribute is read by some code. The first test builds a frame from each
 * file, makes all of it visible with showAll() and lets search() collect the paths of controls
 * whose middle lies outside a canvas above them. The second works on plain text and builds no
 * frames.
 */
#include <filesystem>

#include "Classes/UI/Common/FrameManager.h"
#include "Folders.h"
#include "engine/Touch.h"
#include "tests/support/ContentOf.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_ListBox.h"

namespace {

constexpr const char* LayoutFolder = SOURCE_DIR "/sample/content/ui/ui_1024_768";
// Both walks stop below this depth, counted from the canvas at which they start, so a layout that
// nests without end can't hang the test.
constexpr int Deepest = 12;

// Lists are shown but not entered, because search() adds a row to them later and shows that
// itself. A control that is no canvas becomes null in the cast and ends the walk there.
void showAll(D_Canvas* canvas, int depth = 0) {
    if (!canvas || depth > Deepest) return;
    for (D_Control* control : canvas->GetControls()) {
        control->setVisible(true);
        if (!dynamic_cast<D_ListBox*>(control)) showAll(dynamic_cast<D_Canvas*>(control), depth + 1);
    }
}

// Goes from the inside out and returns the nearest canvas that fails. A button at X 350 and 100
// wide has its middle at 400, so a canvas that ends at 380 is returned, though half of the
// button's left side shows.
D_Control* coverOf(D_Control* control) {  // the canvas that ends before the control's middle
    engine::Touch touch{};
    touch.location = Finger::middle(control);
    for (D_Control* above = control->GetCanvas(); above; above = above->GetCanvas())
        if (!above->IsTouchInRect(&touch)) return above;
    return nullptr;
}

void search(const std::string& where, D_Canvas* canvas, std::vector<std::string>& found, int depth = 0) {
    if (!canvas || depth > Deepest) return;
    for (D_Control* control : canvas->GetControls()) {
        const std::string path = where + "." + control->GetName();
        // Controls that take no touches, aren't clipped to their parents or have no width are
        // passed over themselves, but what lies inside them is still searched.
        const bool isTouched = control->IsTouchEnable() && control->IsClipToParents() && control->_width() > 0;
        if (const D_Control* cover = isTouched ? coverOf(control) : nullptr)
            found.push_back(path + " outside " + cover->GetName());
        auto* inner = dynamic_cast<D_Canvas*>(control);
        // A list's controls come from its row template, so one row is added and searched in place
        // of the list itself.
        if (auto* list = dynamic_cast<D_ListBox*>(control)) showAll(inner = list->Append());
        search(path, inner, found, depth + 1);
    }
}

}  // namespace

// A control takes no touches where a canvas above it in the layout ends. Such a control would never work.
TEST(Layouts, EveryControlIsWithinReach) {
    Game game;
    game.enterCity();
    std::vector<std::string> found;
    for (const auto& file : std::filesystem::directory_iterator(LayoutFolder)) {
        const std::string name = file.path().filename();
        D_Frame* frame = FrameManager::m_pThis->CreateFrame(name, 0, 0);
        if (!frame) continue;
        frame->SetVisible(true);
        frame->Center();
        showAll(frame->GetRoot());
        game.run(0.05f);
        search(name, frame->GetRoot(), found);
        frame->SetVisible(false);
    }
    // These are beginnings of paths, as search() writes them. A dot at the end limits a row to
    // what lies inside that canvas; without it, longer names with the same beginning match too.
    constexpr const char* PlacedLater[] = {"main.xml.PlayerBaseInfo.", "chatnew.xml.#TemplateChats.",
                                           "WorldTreeMain.xml.CanvasMain.",
                                           "PvpHeroTeamNew.xml.HeroTeamListCanvas.HeroTeamCanvas_1.TeamCanvas",
                                           "HolyFireThird_Atk.xml.List."};  // a road of many screens
    for (const std::string& control : found)
        if (std::ranges::none_of(PlacedLater, [&](const char* row) { return control.starts_with(row); }))
            ADD_FAILURE() << control;
}

// An attribute that neither the game nor the mirror of layouts reads is misspelt.
TEST(Layouts, HaveNoAttributeThatNobodyReads) {
    std::string readers = contentOf(SOURCE_DIR "/sample/tools/mirror.py");
    for (const auto& file : std::filesystem::directory_iterator(SOURCE_DIR "/uitoolkit"))
        if (file.path().filename().string().starts_with("Layout")) readers += contentOf(file.path());
    std::map<std::string, std::string> attributes;  // each attribute, with a file that has it
    for (const auto& file : std::filesystem::directory_iterator(LayoutFolder)) {
        const std::string layout = contentOf(file.path());
        if (layout.find("<Layout") == layout.npos) continue;
        for (size_t end = layout.find("=\""); end != layout.npos; end = layout.find("=\"", end + 1)) {
            // The name lies between the last space or line break and the equals sign: <Canvas
            // Name="A" gives Name. At the start of the file npos + 1 is 0, which still fits.
            // emplace() keeps the first file found for a name.
            const size_t begin = layout.find_last_of(" \n", end) + 1;
            attributes.emplace(layout.substr(begin, end - begin), file.path().filename().string());
        }
    }
    // Guards against a folder or pattern that yields nothing, with which the loop below would pass
    // without checking anything.
    EXPECT_GT(attributes.size(), 50u);
    for (const auto& [attribute, file] : attributes)
        EXPECT_NE(readers.find('"' + attribute + '"'), readers.npos) << attribute << " in " << file;
}
