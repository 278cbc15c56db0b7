#include "Classes/UI/Smithy/EquipmentView.h"

#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/DBC/StaticDB_EquipRefine.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/UI/Common/Cells/D_EquipCanvas.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"
#include "uitoolkit/D_Label.h"

std::vector<T_HeroProperty> EquipmentView::Attributes(const EquipmentDataInfo& piece, const EquipmentDataInfo* next) {
    std::vector<T_HeroProperty> rows;
    for (int place = 0; place < int(piece.info->attributes.size()); ++place) {
        if (piece.info->attributes[place] < 1) continue;
        const i32 value = i32(piece.GetEquipBaseAttr(place));
        rows.push_back({.attr = Hero::ConvertToHeroAttr(u8(place)),
                        .value = value,
                        .next = next ? i32(next->GetEquipBaseAttr(place)) : T_HeroProperty::None});
    }
    return rows;
}

std::string EquipmentView::CastText(const T_EquipCastEntry& entry, i32 value) {
    return entry.IsPercent() ? FormatText("+%.2f%%", {value / 100.0}) : FormatText("+%d", {value});
}

void EquipmentView::FillCell(D_Canvas& cell, const EquipmentDataInfo& piece) {
    const std::vector<T_HeroProperty> rows = Attributes(piece);
    cell.Get<D_EquipCanvas>("EquipNode")->SetEquipData(piece);
    cell.TextId("EquipName", piece.info->EquipName);
    for (size_t i = 0; i < 2; ++i) {
        const std::string icon = FormatText("PropertyIcon%d", {i + 1}), number = FormatText("PropertyNum%d", {i + 1});
        cell.Visible(icon, i < rows.size());
        cell.Visible(number, i < rows.size());
        if (i >= rows.size()) continue;
        cell.Get<D_PropertyCanvas>(icon)->SetPropertyTip(rows[i].attr);
        cell.Text(number, "+%d", rows[i].value);
    }
}

void EquipmentView::ListSuit(D_Canvas& lines, D_Label& like, const T_EquipBasSuit* suit, Hero* wearer) {
    constexpr engine::Color Reached{152, 88, 32}, Other{169, 150, 113};
    constexpr int NoSuit = 160407;
    const auto add = [&](int text, engine::Color color) {
        auto* line = static_cast<D_Label*>(like.Clone());
        line->setVisible(true);
        line->SetTextId(text);
        line->SetColor(color);
        if (IsArial()) line->setPositionX(float(lines._width() - line->_width()));
        lines.Append(line, FormatText("Label%d", {lines.GetControls().size()}));
    };
    if (!suit) return add(NoSuit, Reached);
    const T_EquipBasSuitItem* worn = nullptr;
    if (wearer)
        for (const T_EquipBasSuitItem* step : wearer->GetEquipSuitItems())
            if (step->suit == suit && !worn) worn = step;
    for (const T_EquipBasSuitItem& step : suit->items) {
        const bool isReached =
            worn && (step.Suitlevel ? worn->Suitlevel >= step.Suitlevel : worn->SuitNum >= step.SuitNum);
        add(step.AttributeText, isReached ? Reached : Other);
    }
}
