/*
 * Shows a dish's level and the dishes of its kind in up to two rows of four, with the dish itself
 * marked.
 */
#include "Classes/UI/Event/MiniGame/MiniGameCarnTipFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_MiniGame.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "uitoolkit/D_Canvas.h"

void MiniGameCarnTipFrame::_setText() { SetTitleId(192614); }

void MiniGameCarnTipFrame::Show(int dishId) {
    constexpr int InRow = 4;
    AlertSimpleEmptyFrame::Show(true);
    const T_MiniGame_CarnivalDish* shown = StaticDB::GetMiniGameCarnivalDish(u8(dishId));
    if (!shown) return;
    TextId("#Lv", Phrase::Level, shown->Dish_Level);
    std::vector<int> kind;
    for (const auto& [id, dish] : StaticDB::GetMiniGameCarnivalDishes())
        if (dish.Kind() == shown->Kind()) kind.push_back(id);

    for (int i = 0; i < 2 * InRow; ++i) {
        // Rows and cells count from 1: i = 5 gives A2.B2. Dishes after the eighth have no cell and
        // are left out.
        auto* cell = Get<D_Canvas>(FormatText("#A.A%d.B%d", {i / InRow + 1, i % InRow + 1}));
        if (!cell) return;
        cell->setVisible(i < int(kind.size()));
        if (i >= int(kind.size())) continue;
        cell->Image("Img", "ui/res/Carn/Icon/%d.png", kind[size_t(i)]);
        cell->Visible("ImgSel", kind[size_t(i)] == shown->Dish_ID);
    }
    auto *rows = Get<D_Canvas>("#A"), *first = Get<D_Canvas>("#A.A1");
    const bool hasTwo = kind.size() > InRow;
    Visible("#A.A2", hasTwo);
    // Two rows are spread over the room by the layout. A single one is placed by hand: in a room
    // of 300, a row of 120 with a gap of 20 stands at 160.
    if (hasTwo)
        Tool_forceDoLayout(rows, Gaps_Around, {.column = true});
    else
        first->setPositionY(float(rows->_height() - first->_height() - GetFixedPos(20)));
}
