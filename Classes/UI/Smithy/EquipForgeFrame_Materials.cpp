// The forge's materials: the lists beside its page, and the player's choice from them.
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/Player_Equipment.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Bag/ItemExchangeFrame.h"
#include "Classes/UI/Common/AlertPopFrame.h"
#include "Classes/UI/Common/Cells/D_EquipCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Smithy/EquipIntensifyTipFrame.h"
#include "Classes/UI/Smithy/ForgePage.h"

// ---- the lists

size_t EquipForgeFrame::_listBoxOf(EquipMaterialTabType list) {
    // The lists of plain, refining and essence items share the middle box; pieces and gifts have
    // their own.
    return list == Material_Equip ? 0 : list == Material_GiftItem ? 2 : 1;
}

void EquipForgeFrame::_chooseList(EquipMaterialTabType list) {
    // Must be set first, because _listMaterials reads the list and its box from m_list.
    m_list = list;
    auto* tabs = Get<D_Canvas>("#TabInfoCanvs");
    for (D_Control* tab : tabs->GetControls())
        if (tab->getTag() == list) _doActionAsTabUI(tabs, tab, true, {});
    for (size_t i = 0; i < m_materials.size(); ++i) m_materials[i].GetListBox()->setVisible(i == _listBoxOf(list));
    _listMaterials(false);
}

std::vector<ForgeMaterial> EquipForgeFrame::_listPieces() const {
    std::vector<const EquipmentDataInfo*> pieces;
    // Offers only pieces that no hero wears, that pass the sorter's filter and that the page takes
    // in its present state.
    for (const auto& [id, piece] : my<Player_Equipment>()->GetEquipments())
        if (!piece.hero && m_sorter.Shows(piece) && m_page->Takes(piece)) pieces.push_back(&piece);
    // Sorts pointers into the player's equipment, which are used within this call only; what is
    // handed on are ids.
    std::ranges::sort(pieces, [order = m_sorter.GetOrder()](auto* a, auto* b) { return order(*a, *b); });
    std::vector<ForgeMaterial> offered;
    for (const EquipmentDataInfo* piece : pieces) offered.push_back({piece->id});
    return offered;
}

void EquipForgeFrame::_listMaterials(bool keepOffset) {
    constexpr int NoPieces = 160380, NoRefining = 180608;
    const bool showsPieces = m_list == Material_Equip;
    std::vector<ForgeMaterial> offered = showsPieces ? _listPieces() : m_page->GetItems(m_list);
    if (!showsPieces)
        std::ranges::stable_sort(offered, {}, [](const ForgeMaterial& item) {
            // Lower qualities come first, and an item without a row counts as 0. The stable sort
            // keeps the page's own order among items of one quality.
            const T_ItemInfo* row = StaticDB::GetItemDBInfo(u16(item.id));
            return row ? row->Quality : 0;
        });
    m_sorter.SetVisible(showsPieces && !m_page->RaisesBest());
    // A page without lists has nothing to miss, so the hint about an empty list stays hidden
    // there.
    Visible("#NCanvas", offered.empty() && !m_page->GetLists().empty());
    TextId("#NCanvas.Tip", showsPieces                     ? NoPieces
                           : m_list == Material_RefineItem ? NoRefining
                                                           : Phrase::NothingOfTheKind);
    Visible("#EquipTipCanvas", showsPieces);
    Text("#EquipTipCanvas.LabelNum", "%d/%d", offered.size(), StaticDB::GetEquipSettings().PackNum);
    m_materials[_listBoxOf(m_list)].BindItemDatas(offered, keepOffset);
}

static int chosenOf(const std::vector<ForgeMaterial>& chosen, int id) {
    const auto found = std::ranges::find(chosen, id, &ForgeMaterial::id);
    // 0 stands for not chosen, so callers also use the result as a yes or no.
    return found == chosen.end() ? 0 : found->count;
}

void EquipForgeFrame::_fillMaterial(D_Canvas& cell, const ForgeMaterial& material) {
    const int chosen = chosenOf(m_chosen, material.id);
    if (!material.isItem) {
        const EquipmentDataInfo* piece = my<Player_Equipment>()->GetEquipmentData(material.id);
        auto* node = cell.Get<D_EquipCanvas>("Equip");
        if (piece) node->SetEquipData(*piece);
        return node->Visible("ImgHook", chosen);
    }
    // A material taken in sets shows the size of a set against what the player has. One taken
    // singly shows what is left: of 7 with 3 chosen, 4.
    const ItemAmounts amounts = material.needed ? ItemAmounts{.count = material.needed, .ownedCount = material.count}
                                                : ItemAmounts{.count = std::max(material.count - chosen, 0)};
    auto* item = cell.Get<D_ItemNewCanvas>("Equip");
    item->SetItem(u16(material.id), amounts);
    item->SetClickEnabled(false);
    cell.Visible("ImgHook", chosen);
    // The plus appears only when there are too few for a set and the item can be exchanged for; a
    // click then leads to that window.
    if (D_Control* add = cell.GetControl("ImageAdd"))
        add->setVisible(material.count < material.needed && StaticDB::GetItemExChangeList(u16(material.id)));
}

// ---- choosing

bool EquipForgeFrame::_clickMaterial(const ForgeMaterial& material) {
    constexpr int NoPlace = 160368, TooFew = 160422;
    if (IsEffectPlaying()) return false;
    PlayClickSound();
    const int chosen = chosenOf(m_chosen, material.id);
    // A second click takes back a piece or a set, while single items add one more with each click.
    // This stands before the test for a place, or a full page would not let its choice be undone
    // from the list.
    if (chosen && (!material.isItem || material.needed)) {
        // Where the best are raised, the first chosen is the piece to raise, and the materials
        // chosen for it go with it.
        m_page->RaisesBest() && m_chosen.front().id == material.id ? RemoveAll() : Remove(material.id);
        return false;
    }
    if (Refuse(!m_page->HasPlace(), NoPlace)) return false;
    // With 5 in the bag and all 5 chosen singly, 5 + 1 > 5 refuses a sixth. A set of 10 with 8 in
    // the bag gives 0 + 10 > 8 and leads to the exchange, if the item has one.
    if (material.isItem && chosen + std::max(material.needed, 1) > material.count) {
        if (material.needed && StaticDB::GetItemExChangeList(u16(material.id)))
            ItemExchangeFrame::m_pThis->Show(material.id);
        else
            ShowMsg(TooFew);
        return false;
    }
    const int refusal = m_page->Refuses(material);
    // The page answers with the id of the text to show, and 0 means that it takes the material.
    if (Refuse(refusal, refusal)) return false;
    // When a question is asked, nothing is chosen yet; DoSelItem does that once the player has
    // agreed.
    if (!Warns(m_page->Warns(material), material.id)) _choose(material);
    return false;
}

void EquipForgeFrame::_choose(const ForgeMaterial& material) {
    const auto found = std::ranges::find(m_chosen, material.id, &ForgeMaterial::id);
    if (found != m_chosen.end())
        ++found->count;
    else
        m_chosen.push_back({material.id, material.isItem, std::max(material.needed, 1), material.needed});
    _changeChosen();
}

void EquipForgeFrame::Remove(int id) {
    const auto found = std::ranges::find(m_chosen, id, &ForgeMaterial::id);
    if (IsEffectPlaying() || found == m_chosen.end()) return;
    // A set leaves as a whole. Of single items one is taken off, 3 becoming 2, and the entry goes
    // with the last one, so no entry with a count of 0 stays behind.
    if (found->needed || --found->count < 1) m_chosen.erase(found);
    _changeChosen();
}

void EquipForgeFrame::RemoveAll() {
    if (IsEffectPlaying()) return;
    m_chosen.clear();
    _changeChosen();
}

// Which materials fit may depend on those that are chosen already.
void EquipForgeFrame::_changeChosen() {
    _listMaterials(true);
    // Only there does the choice change the hook on the hero's own piece, as _fillWorn decides.
    if (_makesPieces()) _refreshHero();
    m_page->Refresh();
}

// ---- questions before precious materials are used up

bool EquipForgeFrame::Warns(const std::vector<int>& kinds, int id, const std::function<void()>& confirmed) {
    // The order of the kinds decides: of 2 and 5 with 2 silenced, 5 is asked. One call asks one
    // question at most, even if several kinds apply.
    const auto kind = std::ranges::find_if(kinds, [](int each) { return !s_silenced->contains(each); });
    if (kind == kinds.end()) return false;
    BaseFrame* asks = EquipIntensifyTipFrame::m_pThis.Shown();  // the question closes with its window
    AlertPopFrame::m_pThis->Show(Pop_ForgeWarning, {*kind, id}, asks ? asks : this, confirmed);
    return true;
}

void EquipForgeFrame::DoSelItem(int id) {
    // The material is looked up again, because the list may have changed while the question was
    // open. If it is no longer offered, the consent has no effect.
    const auto found = std::ranges::find(GetOffered(), id, &ForgeMaterial::id);
    if (IsShow() && m_page && found != GetOffered().end()) _choose(ForgeMaterial(*found));
}

void EquipForgeFrame::SetNoAlert(int kind, bool on) {
    // True brings the question back, and false silences it for this player.
    if (on)
        s_silenced->erase(kind);
    else
        s_silenced->insert(kind);
}
