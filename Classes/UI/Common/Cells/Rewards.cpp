#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"

// A place in the row is an item cell, or a canvas that holds one beside its name.
static D_ItemNewCanvas* itemIn(D_Control* place) {
    if (auto* item = dynamic_cast<D_ItemNewCanvas*>(place)) return item;
    auto* canvas = dynamic_cast<D_Canvas*>(place);
    return canvas ? canvas->Get<D_ItemNewCanvas>("ItemNewCanvas") : nullptr;
}

void D_Paths::Rewards(std::string_view path, const std::vector<TypeResInfoBig>& rewards, RewardLook look) {
    auto* row = Get<D_Canvas>(path);
    if (!row) return;
    const auto& places = row->GetControls();
    if (places.empty()) return _missing(std::string(path) + ".Item");
    for (size_t i = places.size(); i < rewards.size(); ++i)
        row->Append(places.front()->Clone(), FormatText("Item%d", {i + 1}));
    for (size_t i = 0; i < places.size(); ++i) {
        places[i]->setVisible(i < rewards.size());
        if (D_ItemNewCanvas* item = i < rewards.size() ? itemIn(places[i]) : nullptr)
            item->SetTypeResInfoBig(rewards[i]);
    }
    (look.centred ? CentreRow : PlaceRow)(row, look.gap);
}
