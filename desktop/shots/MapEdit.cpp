// The developers' map editor: a small map drawn by touches, and the map of the War of Nations.
#include "Classes/UI/Developer/MapEdit.h"

#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "desktop/studio/Shots.h"
#include "engine/Director.h"
#include "uitoolkit/D_EditBox.h"
#include "uitoolkit/D_ListBox.h"

static MapEdit* editor() { return MapEdit::m_pThis; }
// Plays for a moment after the tap, so that the editor has dealt with it before the next step.
// type and touch don't do this.
static void click(const char* path) {
    shots::tap(editor()->GetControl(path));
    shots::play(0.1f);
}
static void type(const char* box, const char* text) { shots::need(editor()->Get<D_EditBox>(box))->SetText(text); }
// Takes a cell of the map, not a place on the screen: the editor converts it. Began and ended at
// the same point with the same id make a tap without a drag.
static void touch(int x, int y) {
    auto& touches = engine::Director::instance()->touches();
    const engine::Point at = editor()->GetScreenPoint(x, y);
    touches.began(1, at);
    touches.ended(1, at);
}
// The list has three textures in a row, and the items of a row count from 1. Texture 4 is
// therefore Item2 in row 1, and texture 6 is Item1 in row 2.
static void choose(int texture) {
    const auto* textures = shots::need(editor()->Get<D_ListBox>("#ListBox"));
    shots::tap(shots::need(textures->Data(texture / 3))
                   ->GetControl("ItemCanvas.Item" + std::to_string(texture % 3 + 1) + ".Touch"));
}

static void open(const char* map, float zoom) {
    editor()->Show();
    shots::play(0.3f);
    type("#EditRead", map);
    click("#Read");
    // The question whether to drop the last picture's map, which isn't saved.
    if (AlertSimpleFrame* question = AlertSimpleFrame::m_pThis.Shown())
        shots::tap(question->GetControl("CanvasBaseMain.CanvasButtons.ButtonOK"));
    // Zoom and position follow the reading, since they need the new map. The zoom comes first,
    // then the view moves to the middle cell; halving drops the remainder, so 221 cells give cell
    // 110.
    shots::need(editor()->GetMap())->SetZoomScale(zoom, 0);
    const MapEdit_MapXML& grid = StaticDB_Thorns::m_pThis->GetMapEdit_MapXML();
    editor()->MoveTo(grid.GetCellPoint(grid.CellX / 2, grid.CellY / 2));
    click("#BGChange");
    shots::play(3);  // until the message about reading the map is gone
}

static const Shot s_shots[] = {
    {"MapEdit.drawn",
     [] {
         editor()->Show();
         shots::play(0.3f);
         type("#EditX", "8");
         type("#EditY", "8");
         type("#EditWidth", "144");
         type("#EditHeight", "72");
         click("#Refresh");
         click("#BGChange");
         click("#Smear");
         for (int texture : {0, 4, 6}) choose(texture);
         // The range applies to the touches after it: 5 for the ground around cell (4, 4), then
         // back to 1 before the building is placed at (3, 6).
         type("#EditRange", "5");
         touch(4, 4);
         type("#EditRange", "1");
         click("#Building");
         choose(1);
         touch(3, 6);
         click("#International");
         touch(2, 2);
     }},
    {"MapEdit.nations",
     [] {
         open("HugeWorld2", 0.5f);
         click("#Select");
         touch(110, 110);
     }},
    {"MapEdit.farthest",
     [] {
         open("HugeWorld2", 0);
         click("#International");
     }},
};
