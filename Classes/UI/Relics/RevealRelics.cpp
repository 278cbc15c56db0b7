/*
 * Shows the relics won in a draw, on whichever of two kinds of layout the screen has. RevealRelics
 * dims the background, fills the cells through fillRows if there is a "#Results" row and through
 * fillInPlace otherwise, and hands them to RevealRewards. The screen counts as playing an effect
 * until the reveal reports its end. HideRelics takes the mask and the fixed cells away again.
 */
#include "Classes/UI/Relics/RevealRelics.h"

#include "Classes/DBC/StaticDB_HeroHoly.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/Cells/D_CommonRewardItemCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Relics/HolyLook.h"
#include "Classes/UI/Reward/RevealRewards.h"
#include "engine/Action.h"
#include "uitoolkit/PartAt.h"

static void shine(D_Control& ground) {
    constexpr int Light = 413;
    ground.StopUIEffect();
    ground.PlayUIEffect(Light);
}

// The two effects have tags of their own, so a relic of the finest quality carries both. A chip of
// that quality gets only the first, and a lesser relic only the second.
static void glow(D_Canvas& cell, const TypeResInfoBig& reward) {
    constexpr int Finest = 4;
    const bool isRelic = reward.kind == GoodsKind::Relic;
    const T_HeroHolyInfo* relic =
        isRelic || reward.kind == GoodsKind::RelicChip ? StaticDB::GetHeroHolyInfo(reward.id) : nullptr;
    if (relic && relic->Quality == Finest) cell.setEffectTag(Tool_setItemEffectPlay(&cell, Finest), 0);
    if (relic && isRelic) cell.setEffectTag(Tool_setItemEffectPlayEX(&cell, relic->Quality), 1);
}

// Ten cells stand in two rows, because a single row would fill the screen's width.
static void breakRow(const D_Canvas& row, int count) {
    constexpr int PerRow = 5;
    const auto& cells = row.GetControls();
    if (count <= 0) return;
    // Measures the single row already laid out and centres each new line on its middle. Seven
    // cells 100 apart from x 0 have their middle at 300: five go to 100 to 500 at y 50, two to 250
    // and 350 at y -50.
    const float first = cells[0]->getPositionX(), middle = (first + cells[size_t(count) - 1]->getPositionX()) / 2;
    // A single cell has no neighbour to measure, and with a step of 0 it stays where it is.
    const float step = count > 1 ? cells[1]->getPositionX() - first : 0;
    const int rows = (count + PerRow - 1) / PerRow;
    for (int i = 0; i < count; ++i) {
        const int line = i / PerRow, last = std::min(PerRow, count - line * PerRow) - 1;
        cells[size_t(i)]->setPosition(middle + step * (float(i % PerRow) - float(last) / 2),
                                      std::abs(step) * (float(rows - 1) / 2 - float(line)));
    }
}

// For layouts with a cell of its own for a single prize, beside ten others.
static std::vector<D_Canvas*> fillInPlace(BaseFrame& screen, const std::vector<TypeResInfoBig>& rewards) {
    screen.HideLeftovers({"#OneShowCanvas", "#TenShowCanvas"});
    const char* ground = rewards.size() == 1 ? "#OneShowCanvas" : "#TenShowCanvas";
    screen.Visible(ground);
    for (const char* hint : {"#TipsText2", "#TipsImg2"})
        if (D_Control* control = screen.GetControl(hint)) control->setVisible(true);
    std::vector<D_Canvas*> cells;
    for (size_t i = 0; i < rewards.size(); ++i) {
        const std::string path = rewards.size() == 1 ? "#OneShowCanvas" : FormatText("#TenShowCanvas.Item%d", {i});
        auto* cell = screen.Get<D_CommonRewardItemCanvas>(path);
        cell->StopUIEffect();
        cell->SetItem(rewards[i], &screen);
        cell->HideLeftovers({"CanvasItem.CanvasHoly.C1"});
        cells.push_back(cell);
    }
    shine(*screen.Get(ground));
    return cells;
}

static std::vector<D_Canvas*> fillRows(BaseFrame& screen, const std::vector<TypeResInfoBig>& rewards) {
    auto* row = screen.Get<D_Canvas>("#Results");
    for (D_Control* cell : row->GetControls()) {
        cell->StopUIEffect();
        // An earlier draw may have left the cells on two lines. This comes before the row is laid
        // out, and breakRow then reads the new x positions.
        cell->setPositionY(0);  // a single row again
    }
    screen.Rewards("#Results", rewards, {.gap = 12, .centred = true});
    breakRow(*row, int(rewards.size()));
    shine(*screen.Get("#Light"));
    std::vector<D_Canvas*> cells;
    for (size_t i = 0; i < rewards.size(); ++i) {
        cells.push_back(PartAt<D_Canvas>(row, i));
        if (rewards[i].kind == GoodsKind::Relic)
            ItemIn(*cells.back()).SetBottomLabel(std::to_string(rewards[i].amount).c_str());
    }
    return cells;
}

void HideRelics(BaseFrame& screen) {
    screen.HideLeftovers({"#OneShowCanvas", "#TenShowCanvas", "#TipsText2", "#TipsImg2"});
    screen.Visible("#MaskBKG", false);
}

static void dim(D_Control& mask, bool atOnce) {
    mask.setVisible(true);
    // A fade still running from an earlier draw would otherwise go on changing the opacity set
    // below.
    mask.stopAllActions();
    mask.SetRecursiveCascadeOpacityEnabled(true);
    mask.setOpacity(atOnce ? 255 : 0);
    if (!atOnce) mask.runAction(engine::act::fadeIn(0.4f));
}

void RevealRelics(BaseFrame& screen, const std::vector<TypeResInfoBig>& rewards, bool atOnce) {
    dim(*screen.Get("#MaskBKG"), atOnce);
    const auto cells = screen.GetControl("#Results") ? fillRows(screen, rewards) : fillInPlace(screen, rewards);
    // Set before the reveal starts, because the reveal's end clears it; in the other order, a
    // reveal that ended within the call would leave the screen busy.
    screen.SetEffectPlaying(true);
    RevealRewards(
        cells, atOnce, [rewards](D_Canvas& cell, size_t place) { glow(cell, rewards[place]); },
        [&screen] { screen.SetEffectPlaying(false); });
}
