/*
 * Lets the player lay hollow dice in the places of the fire, burn them for ash, or buy ash.
 * Refresh rebuilds m_heaps from the player's dice, and both the list and m_places refer to heaps
 * by index. Taps and long presses change a heap's chosen count through _addItem and _delItem,
 * which redraw through _refreshLeft. _eatItems just sends the choice; the heaps are rebuilt after
 * PandoraRewarded arrives. While an effect plays, input and Close are ignored.
 */
#include "Classes/UI/Event/FateDice/PandoraChangeFrame.h"

#include "Classes/DBC/StaticDB_PandoraDice.h"
#include "Classes/Logic/Event/FateDice/Player_Pandora.h"
#include "Classes/Logic/Event/TimedEvents.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Bag/ItemBatchBuyPopFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "engine/Action.h"

constexpr int NoRoom = 194589, Ash = 179;
constexpr const char* Place = "#CanvasSelectedItems.CanvasItem%d";

// A long press moves more at a time from a large heap.
static int stepOf(int count, bool many) { return std::min(count, !many ? 1 : count < 30 ? 10 : count / 3); }

void PandoraChangeFrame::_initUI() {
    ForEach(Place, 1, Places, [this](D_Canvas& place, int n) {
        // The tag is the index from 0 in m_places, while the control names count from 1.
        place.setTag(n - 1);
        place.AppendEvent(Evt_Down, {this, &PandoraChangeFrame::_press});
        place.AppendEvent(Evt_Keep, {this, &PandoraChangeFrame::_onClickSelectedItemKeep});
        place.OnClick([this](D_Control* place) {
            if (IsEffectPlaying()) return;
            PlayClickSound();  // even if the place itself is silent
            if (!std::exchange(m_isHeld, false)) _delItem(size_t(place->getTag()), false);
        });
    });
    m_list.OnClick(this, [](PandoraChangeFrame* self, size_t heap) {
        if (self->IsEffectPlaying()) return false;
        PlayClickSound();
        if (!std::exchange(self->m_isHeld, false)) self->_addItem(heap, false);
        return false;
    });
    m_list.Bind(this, "#ListBoxItems", &PandoraChangeFrame::_fillCell);
    Click("#Btn_1", &PandoraChangeFrame::_eatItems);
    Click("#Btn_2", &PandoraChangeFrame::_buy, Audio_None);
}

void PandoraChangeFrame::_initData() {
    SetEffectPlaying(false);
    Listen(PandoraDrawn, [this] { _playEffect(1, {}); });
    Listen(PandoraRewarded, [this] {
        constexpr u16 Burns = 640;
        // The flames need to know the filled places, which the delayed Refresh empties.
        for (size_t n = 0; n < Places; ++n)
            if (!m_places.IsEmpty(n)) _playUIEffect(Burns, FormatText(Place, {n + 1}));
        _playEffect(0.1f, [this] { Refresh(true); });
    });
    Listen(ResourceChanged, &PandoraChangeFrame::_refreshRes);
    Refresh(false);
}

void PandoraChangeFrame::Close(bool animated) {
    // Stays open during an effect, so a caller can't take the window to be closed after this call.
    if (!IsEffectPlaying()) FormBase2::Close(animated);
}

void PandoraChangeFrame::Refresh(bool keepScroll) {
    if (!IsShow()) return;
    // The places hold indices into m_heaps, so they're cleared along with it. A refresh therefore
    // drops the player's choice.
    m_places.Clear();
    m_heaps.clear();
    for (const auto& [kind, count] : Player_Pandora::m_pThis->GetDice())
        if (const T_PandoraDice* die = StaticDB::GetPandoraDice(kind); die && die->Type == Dice_Hollow && count > 0)
            m_heaps.push_back({die, count});
    std::ranges::reverse(m_heaps);
    // Item i of the list is heap i. _refreshLeft and _onClickItemKeep rely on this when they use a
    // cell's index as a heap index.
    std::vector<size_t> order;
    for (size_t heap = 0; heap < m_heaps.size(); ++heap) order.push_back(heap);
    Visible("#CanvsN", order.empty());
    m_list.BindItemDatas(order, keepScroll);
    _refreshLeft();
}

void PandoraChangeFrame::_fillCell(D_Canvas& cell, size_t heap) {
    cell.AppendEvent(Evt_Down, {this, &PandoraChangeFrame::_press});
    cell.AppendEvent(Evt_Keep, {this, &PandoraChangeFrame::_onClickItemKeep});
    auto* item = cell.Get<D_ItemNewCanvas>("ItemNewCanvas");
    item->SetPandoraDice(u16(m_heaps[heap].die->Id), {.count = m_heaps[heap].left()});
    item->SetClickEnabled(false);
    item->SetGray(!m_heaps[heap].left());
}

// ---- choosing

i64 PandoraChangeFrame::_calcAddItem() const {
    // Summed in 64 bits, with a negative yield counted as 0. Three dice at 20 and two at 50 make
    // 160.
    i64 ash = 0;
    for (size_t heap : m_places.GetAll())
        ash += i64{m_heaps[heap].chosen} * std::max(m_heaps[heap].die->DiceeXchange, 0);
    return ash;
}

i64 PandoraChangeFrame::_room() const {
    // Ash that may still be added: with a limit of 1000, 700 held and 160 chosen, 140 is left.
    return Rules::MostGreedAsh - Player_Pandora::m_pThis->GetGreedAsh() - _calcAddItem();
}

void PandoraChangeFrame::_addItem(size_t index, bool many) {
    constexpr int NoneLeft = 40082;
    if (IsEffectPlaying()) return;
    Heap& heap = m_heaps[index];
    const i64 each = heap.die->DiceeXchange, room = _room();
    // Both checks come before a place is taken, so a refused heap doesn't occupy one.
    if (Refuse(each >= room, NoRoom) || Refuse(!heap.left(), NoneLeft)) return;
    // A heap takes one place at most; if it has one already, it just grows there.
    if (!m_places.Has(index) && !m_places.Add(index)) return;
    // Rounded down to whole dice, so the choice can't pass the limit: room for 50 at 20 each
    // allows 2, even if a long press asks for 10. The test for 0 also guards the division.
    const i64 most = each > 0 ? room / each : heap.left();
    heap.chosen += int(std::min<i64>(stepOf(heap.left(), many), most));
    _refreshLeft();
}

void PandoraChangeFrame::_delItem(size_t place, bool many) {
    if (IsEffectPlaying() || m_places.IsEmpty(place)) return;
    Heap& heap = m_heaps[m_places[place]];
    // A long press on 60 chosen dice takes back 20, on 12 it takes back 10. At 0 the place is
    // freed, so a filled place holds at least one die.
    heap.chosen -= stepOf(heap.chosen, many);
    if (!heap.chosen) m_places.Take(place);
    _refreshLeft();
}

void PandoraChangeFrame::_press(D_Control*) { m_isHeld = false; }

void PandoraChangeFrame::_onClickItemKeep(D_Control* cell) {
    // A press that scrolls the list mustn't choose dice.
    if (m_list.GetListBox()->IsMoved()) return;
    // The event hands over just the cell, so its heap is found by comparing cells.
    for (size_t i = 0; i < m_heaps.size(); ++i) {
        if (m_list.GetCellByIndex(int(i)) != cell) continue;
        m_isHeld = true;
        return _addItem(i, true);
    }
}

void PandoraChangeFrame::_onClickSelectedItemKeep(D_Control* place) {
    if (!place->IsPressed()) return;
    m_isHeld = true;
    _delItem(size_t(place->getTag()), true);
}

void PandoraChangeFrame::_refreshLeft() {
    // Only the heaps store the counts, so cells and places are drawn anew from them after each
    // change. An index without a cell is skipped.
    for (int i = 0; i < m_list.Count(); ++i)
        if (D_Canvas* cell = m_list.GetCellByIndex(i)) _fillCell(*cell, size_t(i));
    ForEach(Place, 1, Places, [this](D_Canvas& place, int n) {
        const bool isFilled = !m_places.IsEmpty(size_t(n) - 1);
        auto* item = place.Get<D_ItemNewCanvas>("ItemNewCanvas");
        item->setVisible(isFilled);
        if (!isFilled) return;
        const Heap& heap = m_heaps[m_places[size_t(n) - 1]];
        item->SetPandoraDice(u16(heap.die->Id), {.count = heap.chosen, .topNum = heap.die->DiceeXchange});
        item->SetClickEnabled(false);
    });
    Text("#LabelAdd", "+%d", _calcAddItem());
    Enable("#Btn_1", _calcAddItem() > 0);
    _refreshRes(E_PlayerResType(Ash));
}

void PandoraChangeFrame::_refreshRes(E_PlayerResType type) {
    if (IsShow() && int(type) == Ash)
        Text("#LabelCount", "%d/%d", Player_Pandora::m_pThis->GetGreedAsh(), Rules::MostGreedAsh);
}

// ---- burning and buying

void PandoraChangeFrame::_eatItems() {
    constexpr u16 Feeds = 903;
    if (IsEffectPlaying()) return;
    std::vector<FateDice> dice;
    for (size_t heap : m_places.GetAll()) dice.push_back({m_heaps[heap].die->Id, m_heaps[heap].chosen});
    if (dice.empty()) return;
    AudioManager::m_pThis->PlayEffect(Feeds);
    RequestFateDice2Ash(dice);
}

void PandoraChangeFrame::_buy() {
    const TypeResInfoBig ash{38, 0, StaticDB::GetPandoraBuyPrice()};
    // Checked for a single unit before the purchase window opens, so a player near the limit gets
    // the notice instead.
    if (IsEffectPlaying() ||
        Refuse(Player_Pandora::m_pThis->GetGreedAsh() + i64{ash.amount} > Rules::MostGreedAsh, NoRoom))
        return;
    SetPopFrame(ItemBatchBuyPopFrame::m_pThis);
    ItemBatchBuyPopFrame::m_pThis->BuyItemEx(PropsShop_Dice, ash, 1, 1, 0, [](int units) {
        // Diamonds are compared with units one to one: 6 units need at least 6 diamonds, or the
        // alert appears and nothing is requested.
        if (int(GetMainPlayer()->GetDiamond()) >= units) return RequestBuyAsh(units);
        AlertFrame::m_pThis->Show(Alert_NoDiamond, true);
    });
}

// Until the effect has ended, the player can't do anything else here.
void PandoraChangeFrame::_playEffect(float seconds, std::function<void()> then) {
    constexpr u16 Glows = 453;
    // Returns before the flag is set, so a hidden window isn't locked; then isn't called in that
    // case.
    if (!IsShow()) return;
    SetEffectPlaying(true);
    _stopUIEffect("CanvasMain.CanvasResInfo");
    _playUIEffect(Glows, "CanvasMain.CanvasResInfo");
    Get("CanvasMain")->runAction(engine::act::sequence({engine::act::delay(seconds), engine::act::call([this, then] {
                                                            // Unlocked first, so that then finds the window
                                                            // usable again.
                                                            SetEffectPlaying(false);
                                                            if (then) then();
                                                        })}));
}
