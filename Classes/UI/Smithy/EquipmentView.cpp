/*
 * Puts a piece of equipment into controls: its attributes, with or without a preview, its casting
 * values, a list cell and the steps of its suit. Attributes turns a piece into rows, from which
 * both ShowAttributes and ListAttributes draw, though in opposite orders. The functions keep
 * nothing between calls, and they find the attribute controls by names numbered from 1.
 */
#include "Classes/UI/Smithy/EquipmentView.h"

#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/DBC/StaticDB_EquipRefine.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/UI/Common/Cells/D_EquipCanvas.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"
#include "uitoolkit/D_Label.h"

// The piece alone decides which rows there are. `next` is read at the same places, so an attribute
// that only `next` has gets no row.
std::vector<T_HeroProperty> EquipmentView::Attributes(const EquipmentDataInfo& piece, const EquipmentDataInfo* next) {
    std::vector<T_HeroProperty> rows;
    for (int place = 0; place < int(piece.info->attributes.size()); ++place) {
        // Skipped attributes leave no gap, so a row's index isn't the attribute's place.
        if (piece.info->attributes[place] < 1) continue;
        const i32 value = i32(piece.GetEquipBaseAttr(place));
        rows.push_back({.attr = Hero::ConvertToHeroAttr(u8(place)),
                        .value = value,
                        .next = next ? i32(next->GetEquipBaseAttr(place)) : T_HeroProperty::None});
    }
    return rows;
}

void EquipmentView::ShowAttributes(D_Paths& place, const EquipmentDataInfo& piece, const EquipmentDataInfo* next,
                                   bool asGain) {
    constexpr size_t Places = 2;
    std::vector<T_HeroProperty> rows = Attributes(piece, next);
    // With rows A, B and C, place 1 shows C and place 2 shows B; A finds no place.
    std::ranges::reverse(rows);
    for (size_t n = 1; n <= Places; ++n) {
        const T_HeroProperty* row = n <= rows.size() ? &rows[n - 1] : nullptr;
        const auto named = [n](LiteralFormat<int> name) { return FormatText(name.text, {n}); };
        place.Visible({{named("Property%d").c_str(), row}, {named("LabelNum%d").c_str(), row}});
        // As a gain, a value that stays the same shows no label: 120 to 135 gives "+15", 120 to
        // 120 nothing. Without asGain the label shows the later value, 135 or 120, in both cases.
        const bool isRising = row && next && (!asGain || row->next > row->value);
        for (const auto& [name, isShown] :
             {std::pair(named("ImgArr%d"), row != nullptr), {named("LabelAdd%d"), isRising}})
            if (D_Control* control = place.GetControl(name)) control->setVisible(isShown);
        if (!row) continue;
        place.Get<D_PropertyCanvas>(named("Property%d"))->SetPropertyTip(row->attr);
        place.Text(named("LabelNum%d"), "%d", row->value);
        if (!next) continue;
        asGain ? place.Text(named("LabelAdd%d"), "+%d", row->next - row->value)
               : place.Text(named("LabelAdd%d"), "%d", row->next);
    }
}

// Percentages are kept in hundredths, so 150 becomes 1.5 and is written with two decimals.
std::string EquipmentView::CastText(const T_EquipCastEntry& entry, i32 value) {
    return entry.IsPercent() ? FormatText("+%.2f%%", {value / 100.0}) : FormatText("+%d", {value});
}

// Keeps the order of the rows and drops those after the second. `icons` and `numbers` each need
// one number placeholder for the place, and `format` one for the value.
void EquipmentView::ListAttributes(D_Paths& place, const EquipmentDataInfo& piece, const char* icons,
                                   const char* numbers, const char* format) {
    const std::vector<T_HeroProperty> rows = Attributes(piece);
    for (size_t i = 0; i < 2; ++i) {
        const std::string icon = FormatText(icons, {i + 1}), number = FormatText(numbers, {i + 1});
        place.Visible(icon, i < rows.size());
        place.Visible(number, i < rows.size());
        if (i >= rows.size()) continue;
        place.Get<D_PropertyCanvas>(icon)->SetPropertyTip(rows[i].attr);
        place.Text(number, FormatText(format, {rows[i].value}));
    }
}

void EquipmentView::FillCell(D_Canvas& cell, const EquipmentDataInfo& piece) {
    cell.Get<D_EquipCanvas>("EquipNode")->SetEquipData(piece);
    cell.TextId("EquipName", piece.info->EquipName);
    ListAttributes(cell, piece, "PropertyIcon%d", "PropertyNum%d", "+%d");
}

// Only appends: lines from an earlier call stay unless the caller removes them first. Each name
// takes the number of controls already there, which keeps the names of appended lines apart.
void EquipmentView::ListSuit(D_Canvas& lines, D_Label& like, const T_EquipBasSuit* suit, Hero* wearer,
                             engine::Color reached) {
    constexpr engine::Color Other{169, 150, 113};
    constexpr int NoSuit = 160407;
    const auto add = [&](int text, engine::Color color) {
        auto* line = static_cast<D_Label*>(like.Clone());
        line->setVisible(true);
        line->SetTextId(text);
        line->SetColor(color);
        // The line ends at the right edge: 300 wide with a line of 120 puts it at 180. The text
        // has to be set before its width is read.
        if (IsArial()) line->setPositionX(float(lines._width() - line->_width()));
        lines.Append(line, FormatText("Label%d", {lines.GetControls().size()}));
    };
    if (!suit) return add(NoSuit, reached);
    const T_EquipBasSuitItem* worn = nullptr;
    // The first entry of this very suit counts. Without a wearer `worn` stays null, and no step is
    // reached.
    if (wearer)
        for (const T_EquipBasSuitItem* step : wearer->GetEquipSuitItems())
            if (step->suit == suit && !worn) worn = step;
    for (const T_EquipBasSuitItem& step : suit->items) {
        // A step with a Suitlevel is judged by level alone, one without by the number of pieces.
        // With a SuitNum of 4, the steps for 2 and 4 are reached and one for 6 isn't.
        const bool isReached =
            worn && (step.Suitlevel ? worn->Suitlevel >= step.Suitlevel : worn->SuitNum >= step.SuitNum);
        add(step.AttributeText, isReached ? reached : Other);
    }
}
