/*
 * Lists the runes that are about to be melted and leaves the player's answer to the caller's
 * callback.
 */
#include "Classes/UI/HeroRune/HeroRuneDeTipFrame.h"

#include "Classes/DBC/Phrase.h"

void HeroRuneDeTipFrame::_initUI() { m_runes.Bind(this, "#List", &HeroRuneDeTipFrame::_fillRune); }

void HeroRuneDeTipFrame::_initData() {
    constexpr int Melt = 2084, Red = 3;
    SetTitleId(Phrase::Notice);
    SetButtonOKTextId(Melt);
    SetButtonOKImage(Red);
}

void HeroRuneDeTipFrame::_fillRune(D_Canvas& cell, const T_RuneCustomData& rune) {
    cell.Get<D_RuneCanvas>("A")->SetRune(rune);
}

void HeroRuneDeTipFrame::Show(const std::vector<ItemInfo>& runes, Answer answer) {
    // A call that comes too early loses its answer too, and the first caller's callback stays in
    // force.
    if (IsShow()) return;
    // The window opens first because the list is part of its layout.
    AlertSimpleFrame::Show(true);
    SetCallback(std::move(answer));
    std::vector<T_RuneCustomData> cells;
    for (const ItemInfo& rune : runes) cells.push_back({.id = rune.id, .count = rune.count});
    m_runes.BindItemDatas(cells);
}
