/*
 * Shows the heroes of the trial in two blocks of rows, cloned from one hidden row. The blocks are
 * stacked from the bottom upwards, elite first, and their total height becomes that of the
 * scrolled content. Rows are built once and kept; each opening then scrolls to the block that was
 * asked for.
 */
#include "Classes/UI/Hero/HeroBattleShowHeroFrame.h"

#include "Classes/DBC/StaticDB_HeroTrial.h"
#include "Classes/UI/Common/Caption.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "uitoolkit/D_ScrollViewEx.h"

constexpr const char *Scroll = "CanvasMain.BattleHeroScroll", *Titles[] = {"HeroCanvs_Normal", "HeroCanvs_Hard"};
constexpr int InRow = 5;

void HeroBattleShowHeroFrame::Show(BaseFrame*, bool elite) {
    FormBase::Show(true);
    if (!IsShow()) return;
    auto* scroll = Get<D_ScrollViewEx>(Scroll);
    const D_Control* title = scroll->Get(Titles[elite]);
    // Brings the title's upper edge to the top of the view: with a view of 600 and a title at 900,
    // 40 high, the offset is -340.
    scroll->AdjustViewOffset({0, scroll->_height() - title->getPositionY() - title->_height()});
}

void HeroBattleShowHeroFrame::_initData() {
    CaptionTitle(*this, 36524);
    // The rows are appended to the content, so a second run would add them again.
    if (std::exchange(m_isBuilt, true)) return;
    auto* scroll = Get<D_ScrollViewEx>(Scroll);
    scroll->Visible("RowHero", false);
    Caption(*scroll, "HeroCanvs_Normal.TitleLabel", 60101);
    Caption(*scroll, "HeroCanvs_Hard.TitleLabel", 36527);
    // The inner call runs first and returns the height at which the usual heroes start.
    const float height = _addHeroes(false, _addHeroes(true, 0));
    scroll->setContentSize({float(scroll->_width()), height});
}

// Places the cells from below: the last row, the other rows, and their title above them.
float HeroBattleShowHeroFrame::_addHeroes(bool elite, float y) {
    auto* scroll = Get<D_ScrollViewEx>(Scroll);
    const std::vector<int> heroes = StaticDB::GetHeroTrialHeroes(elite);
    // Rounds up to whole rows: 12 heroes give rows 2, 1 and 0, and the last three cells of row 2
    // are hidden. Without heroes the loop doesn't run and only the title is placed.
    for (int row = (int(heroes.size()) + InRow - 1) / InRow - 1; row >= 0; --row) {
        auto* line = static_cast<D_Canvas*>(scroll->Get<D_Canvas>("RowHero")->Clone());
        line->setVisible(true);
        line->setPositionY(y);
        y += line->_height();
        scroll->GetContent()->Append(line, FormatText(elite ? "RowHero_Hard_%d" : "RowHero_Normal_%d", {row + 1}));
        line->ForEach("HeroCanvs%d", 1, InRow, [&](D_Canvas& cell, int n) {
            const size_t index = size_t(row * InRow + n - 1);
            cell.setVisible(index < heroes.size());
            if (index < heroes.size()) cell.Get<D_ItemNewCanvas>("ItemNewCanvas")->SetHero(u16(heroes[index]));
        });
    }
    D_Control* title = scroll->Get(Titles[elite]);
    title->setPositionY(y);
    return y + title->_height();
}
