/*
 * Lets the player pick one of several resources, items or heroes. Show hands the list pointers
 * into the caller's vector, so that vector must stay alive and must not grow or shrink while the
 * window is open. Taps move the tick and m_chosen alone; the caller's data changes when OK is
 * pressed, which writes the selected flags and the returned index. Leaving without OK therefore
 * keeps the former choice.
 */
#include "Classes/UI/Bag/ItemChooseFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_Resource.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/UI/Common/CellIn.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Shop/TellLack.h"
#include "uitoolkit/Lacking.h"

void ItemChooseFrame::_initUI() {
    HideLeftovers({"CanvasBaseMain.CanvasContent", "CanvasMain.CanvasContent"});
    m_list.OnClick(this, &ItemChooseFrame::_choose);
    m_list.Bind(this, "#ListBox", &ItemChooseFrame::_fill);
    // Show moves the list each time. Starting from the position in the layout keeps the shifts
    // from adding up.
    if (const D_ListBox* list = m_list.GetListBox()) m_left = list->getPositionX();
}

std::string T_ItemChooseData::GetIcon() const {
    if (type == Resource) return GetResIco(id);
    // Every type except Resource is looked up as an item, and an id without a row gives an empty
    // name.
    const T_ItemInfo* item = StaticDB::GetItemDBInfo(id);
    return item ? item->icon.data() : "";
}

void ItemChooseFrame::Show(std::vector<T_ItemChooseData>& candidates, bool animated) {
    constexpr int Centred = 3;
    AlertSimpleFrame::Show(animated);
    D_ListBox* list = m_list.GetListBox();
    if (!list) return;
    std::vector<Candidate> pointers;
    m_chosen = -1;
    for (T_ItemChooseData& candidate : candidates) {
        // The size before the push is this candidate's index. If several are marked as selected,
        // the last one wins.
        if (candidate.selected) m_chosen = int(pointers.size());
        pointers.push_back(&candidate);
    }
    const int count = int(pointers.size()), columns = list->CellsPerRow();
    const float column = float(list->GetTemplate()->_width()) / float(columns);
    const bool runsAcross = columns == 1;  // then each candidate is a row, and the rows stand side by side
    const float room = runsAcross ? float(list->GetCanvas()->_width()) : column * float(columns);
    // Up to three candidates are centred: in a room of 600 with columns of 150, two of them are
    // moved by (600 - 300) / 2 = 150. From four on the list stays at its start.
    const float shift = count <= Centred ? (room - column * float(count)) / 2 : 0;
    // Rows side by side are placed from 0, a grid from its position in the layout. IsArial
    // reverses the direction for the grid.
    list->setPositionX(runsAcross ? shift : m_left + (IsArial() ? -shift : shift));
    m_list.BindItemDatas(pointers);
    // Needs the cells, so it comes after the binding.
    _mark(m_chosen);
}

void ItemChooseFrame::_fill(D_Canvas& cell, Candidate candidate) {
    const auto& [type, id, held, needed, selected] = *candidate;
    const bool isOwnHero = type == T_ItemChooseData::OwnHero;
    D_Canvas& place = CellIn(cell, "CanvasItem");
    place.Visible({{"HeroNewCanvas", isOwnHero}, {"ItemNewCanvas", !isOwnHero}});
    auto* item = place.Get<D_ItemNewCanvas>("ItemNewCanvas");
    if (type == T_ItemChooseData::Resource) {
        // The needed number is shown from 2 on, otherwise the held one. With 3 held and 5 needed
        // the cell shows 5 and is marked as lacking.
        item->SetRes(id, {.count = needed >= 2 ? needed : held});
        ShowLacking(*item, "LabelNum", held < needed, {{255, 38, 38}});
    } else if (type == T_ItemChooseData::Item) {
        item->SetItem(id, {.count = held});
    } else if (type == T_ItemChooseData::Hero) {
        item->SetHero(id, {.count = held});
    } else if (auto* hero = place.Get<D_HeroNewCanvas>("HeroNewCanvas")) {
        hero->SetHero(GetMainPlayer()->GetHeroById(id));
    }
}

void ItemChooseFrame::_mark(int chosen) {
    m_chosen = chosen;
    for (int i = 0; i < m_list.Count(); ++i)
        if (D_Canvas* cell = m_list.GetCellByIndex(i)) _setCheckBoxSelected(cell->GetControl("CheckBox"), i == chosen);
}

// Text id of the name for the message about a lack. Heroes and missing rows give 0, which keeps
// the message away.
static int nameOf(const T_ItemChooseData& candidate) {
    if (candidate.type == T_ItemChooseData::Resource) {
        const PlayerResInfo* resource = StaticDB::GetPlayerResInfo(candidate.id);
        return resource ? resource->NameID : 0;
    }
    const T_ItemInfo* row = candidate.type == T_ItemChooseData::Item ? StaticDB::GetItemDBInfo(candidate.id) : nullptr;
    return row ? row->NameId : 0;
}

// If the player has less of a material than needed, he may still use what he has.
bool ItemChooseFrame::_choose(D_Canvas&, Candidate candidate, int index) {
    // A second tap on the ticked candidate neither removes the tick nor repeats the message.
    if (index == m_chosen) return false;
    if (const int name = candidate->haveNum < candidate->needNum ? nameOf(*candidate) : 0)
        TellLackOf(GetTextInfo(name));
    // Independent of the message: 3 held of 5 needed gives both message and tick, 0 of 5 the
    // message alone, and 0 of 0 nothing at all.
    if (candidate->haveNum) _mark(index);
    return false;  // the tick alone marks the choice
}

void ItemChooseFrame::_onClickButtonOK() {
    const auto& candidates = m_list.GetItems();
    for (int i = 0; i < int(candidates.size()); ++i) candidates[i]->selected = i == m_chosen;
    // Without a choice the result is 0 as well, the same as for the first candidate. The selected
    // flags, all false then, tell the two apart.
    m_returnValue = std::max(m_chosen, 0);
    AlertSimpleFrame::_onClickButtonOK();
}
