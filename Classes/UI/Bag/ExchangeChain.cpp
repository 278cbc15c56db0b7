/*
 * Lets the player turn an item of a chain into the one after it, in a chosen number. Bind comes
 * first and Open next, which loads the chain and chooses a target; _choose then works out how many
 * can be made and offers that range to the count editor. m_index is the place of the item to make,
 * and the entry before it holds the material and its price. A request locks the controls until the
 * made item changes, a second passes or the screen stops.
 */
#include "Classes/UI/Bag/ExchangeChain.h"

#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/Cells/D_CommonRewardItemCanvas.h"
#include "engine/Director.h"
#include "uitoolkit/D_EditBox.h"
#include "uitoolkit/D_Label.h"

constexpr size_t Cells = 5;

static std::string cellOf(size_t place) { return FormatText("Items.Item_%d", {place + 1}); }

void ExchangeChain::Bind(BaseFrame& screen, const Places& places) {
    m_screen = &screen;
    m_places = places;
    m_page = screen.Get<D_Canvas>(places.page);
    screen.Click(places.button, [this] { _exchange(); });
    // Starts at 1, since nothing comes before the first item that it could be made from.
    for (size_t place = 1; place < Cells; ++place) {
        m_page->Get(cellOf(place))->SetTouchEnable(true);
        m_page->Click(
            cellOf(place),
            [this, place] {
                // The target must not change during a request, because ItemChanged compares the
                // arriving item with m_index.
                if (m_isRequesting) return;
                PlayClickSound();
                _choose(place);
            },
            Audio_None);
    }
    // Read before _choose first moves the frame, as the layout's own distance is added to each
    // cell's position.
    m_frameAside = m_page->Get("Items.Sel")->getPositionX();
    m_count.Bind(*m_page->Get<D_Canvas>("C"), [this] { _showCount(); },
                 {.minus = "MinBtn", .plus = "PlusBtn", .most = "MaxBtn", .box = "Num"});
}

void ExchangeChain::Open(int item) {
    m_chain = StaticDB::GetItemExChangeList(u16(item));
    _listChain();
    if (!m_chain) return m_count.Offer({.most = 0});
    const auto target = std::ranges::find(*m_chain, item, &T_ItemExChange::id);
    // Place 0 is only a material, so opening it chooses 1. In a chain of seven, an item at place 6
    // is beyond the five cells and gives 4, as does an item that isn't found.
    _choose(std::clamp<size_t>(size_t(target - m_chain->begin()), 1, std::min(m_chain->size(), Cells) - 1));
}

void ExchangeChain::Stop() {
    m_count.EndTyping();
    _endRequest();
}

void ExchangeChain::_listChain() {
    const size_t count = m_chain ? std::min(m_chain->size(), Cells) : 0;
    for (size_t place = 0; place < Cells; ++place) {
        m_page->Visible(cellOf(place), place < count);
        if (place >= count) continue;
        const u16 item = u16((*m_chain)[place].id);
        if (auto* cell = m_page->Get<D_CommonRewardItemCanvas>(cellOf(place) + ".Item"))
            cell->SetItem({GoodsKind::Item, item, CItemMgr::m_pThis->GetItemNumByID(item)});
    }
    if (!count) return;
    // In languages from right to left the first material stands on the right.
    const D_Control &first = *m_page->Get(cellOf(0)), &last = *m_page->Get(cellOf(count - 1));
    const auto [left, right] = std::minmax({first.getPositionX(), last.getPositionX()});
    const float end = right + float(first._width());
    D_Control* items = m_page->Get("Items");
    items->setContentSize({end, items->getContentSize().height});
    // Centres the visible cells, not the whole canvas. With cells from 20 to 520 on a page 700
    // wide, x is 80 and they span 100 to 600.
    items->setPositionX((float(m_page->_width()) - end - left) / 2);
}

void ExchangeChain::_choose(size_t target) {
    if (target >= m_chain->size()) return;
    m_index = target;
    const T_ItemExChange& source = (*m_chain)[target - 1];
    const u16 item = u16((*m_chain)[target].id);
    for (size_t place = 0; place < Cells; ++place) {
        // Just the two cells that take part show a number: the material what it loses, the target
        // what it gains.
        m_page->Visible(cellOf(place) + ".Num", place == target || place + 1 == target);
        if (place) m_page->Visible(FormatText("Items.A_%d", {place}), place == target);
    }
    D_Control &frame = *m_page->Get("Items.Sel"), &cell = *m_page->Get(cellOf(target - 1));
    frame.setPositionX(cell.getPositionX() +
                       (IsArial() ? float(cell._width() - frame._width()) - m_frameAside : m_frameAside));
    if (auto* made = m_screen->Get<D_CommonRewardItemCanvas>(m_places.made)) {
        made->SetItem({GoodsKind::Item, item, 0}, m_screen);
        made->GetNumberLabel()->setVisible(false);
    }
    if (const T_ItemInfo* row = CItemMgr::GetItemDBInfo(item)) m_screen->TextId("#Name", row->NameId);
    // Whole exchanges only: 17 held at 5 each make 3. A price of zero gives 0 instead of a
    // division by zero.
    const int most = source.count ? CItemMgr::m_pThis->GetItemNumByID(u16(source.id)) / source.count : 0;
    // As many digits as the largest count has: one for 3, two for 12.
    m_page->Get<D_EditBox>("C.Num")->setInputMaxLength(int(std::to_string(most).size()));
    m_count.Offer({.most = most, .run = 2});
}

// Shows what is spent, what is made, and whether the player has enough for one.
void ExchangeChain::_showCount() {
    m_screen->Enable(m_places.button, !m_isRequesting && m_count.GetMost() >= 1);
    if (!m_chain) return;
    // Widened before the multiplication, so a large count times the price doesn't overflow an int.
    const i64 spent = i64{m_count.Get()} * (*m_chain)[m_index - 1].count;
    m_page->Text(cellOf(m_index - 1) + ".Num", "-%d", spent);
    m_page->Text(cellOf(m_index) + ".Num", "+%d", m_count.Get());
    m_page->Get<D_Label>(cellOf(m_index - 1) + ".Num")->SetColor({255, 39, 39});
    m_page->Get<D_Label>(cellOf(m_index) + ".Num")->SetColor({119, 236, 43});
    for (const char* raises : {"C.PlusBtn", "C.MaxBtn"}) m_page->Enable(raises);
    m_page->Get("C.Num")->SetTouchEnable(!m_isRequesting);
    if (!m_isRequesting) return;
    for (const char* button : {"C.MinBtn", "C.PlusBtn", "C.MaxBtn"}) m_page->Get(button)->SetTouchEnable(false);
}

void ExchangeChain::ItemChanged(u16 item) {
    if (!m_chain) return;
    // The made item's change counts as the answer. If only the material changes, the request goes
    // on.
    if (item == (*m_chain)[m_index].id) _endRequest();
    // _choose offers a new range, so the player's count is saved before it and put back after.
    const int count = m_count.Get();
    _listChain();
    _choose(m_index);
    m_count.Set(count);
}

void ExchangeChain::_exchange() {
    constexpr float Patience = 1;
    const u16 item = u16((*m_chain)[m_index].id);
    if (CItemMgr::m_pThis->CheckItemIsFull(item, m_count.Get())) return;
    RequestItemExchange(item, m_count.Get());
    m_isRequesting = true;
    _showCount();
    // Runs once after a second, so the controls come free even if no answer arrives.
    engine::Director::instance()->scheduler().schedule(m_screen, {this, &ExchangeChain::_endRequest}, 0, 0, Patience);
}

void ExchangeChain::_endRequest(float) {
    // The timer goes first; left running, it could end a later request too early. Without a
    // request in progress the count is left alone.
    engine::Director::instance()->scheduler().unschedule(m_screen, {this, &ExchangeChain::_endRequest});
    if (std::exchange(m_isRequesting, false)) m_count.Set(m_count.Get());
}
