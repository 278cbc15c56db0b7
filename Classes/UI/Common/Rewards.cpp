/*
 * Shows rewards in the item cells of a row and lays them out, from the far end if IsArial() holds.
 * The layout needs just one cell: itemCells clones it until there are enough. Clones stay in the
 * row, and cells beyond the number of rewards are hidden.
 */
#include "Classes/Logic/Tool_Edition.h"
#include "Classes/Logic/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"

// The cells that are there, and copies of the first.
static std::vector<D_ItemNewCanvas*> itemCells(D_Canvas* row, size_t count) {
    std::vector<D_ItemNewCanvas*> cells;
    for (D_Control* control : row->GetControls())
        if (auto* cell = dynamic_cast<D_ItemNewCanvas*>(control)) cells.push_back(cell);
    // With no cell there is nothing to clone, and the empty result makes Rewards report the
    // layout. For five rewards and two cells, three clones are added, whose names end in 2, 3 and
    // 4.
    while (!cells.empty() && cells.size() < count) {
        auto* copy = static_cast<D_ItemNewCanvas*>(cells[0]->Clone());
        row->Append(copy, cells[0]->GetName() + std::to_string(cells.size()));
        cells.push_back(copy);
    }
    return cells;
}

void D_Paths::Rewards(std::string_view path, const std::vector<TypeResInfoBig>& rewards, RewardLook look) {
    auto* row = Get<D_Canvas>(path);
    if (!row) return;
    const auto cells = itemCells(row, rewards.size());
    if (cells.empty()) return _missing(std::string(path) + " with an item cell in it");
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->setVisible(i < rewards.size());
        if (i < rewards.size()) cells[i]->SetTypeResInfoBig(rewards[i]);
    }
    (look.centred ? Tool_forceDoLayoutCenter : Tool_forceDoLayout)(row, look.gap, {.fromFarEnd = IsArial()});
}
