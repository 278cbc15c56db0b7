#include "Classes/UI/Bag/ItemExchangeFrame.h"

#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/UI/Common/Cells/D_CommonRewardItemCanvas.h"
#include "engine/Director.h"
#include "uitoolkit/D_EditBox.h"
#include "uitoolkit/D_Label.h"

constexpr size_t Cells = 5;

static std::string cellOf(size_t place) { return FormatText("Main.Items.Item_%d", {place + 1}); }

void ItemExchangeFrame::Show(int item) {
    const auto* chain = StaticDB::GetItemExChangeList(u16(item));
    if (!chain) return;
    m_chain = chain;
    const auto target = std::ranges::find(*chain, item, &T_ItemExChange::id);
    m_index = std::clamp<size_t>(size_t(target - chain->begin()), 1, std::min(chain->size(), Cells) - 1);
    IsShow() ? _fillAnew() : BaseFrame::Show();
}

void ItemExchangeFrame::_initUI() {
    Click(
        "Bkg", [this] { m_count.TakeTyped(); }, Audio_None);
    Click("#Close", [this] { Close(false); });
    Click("#Btn", &ItemExchangeFrame::_exchange);
    for (size_t place = 1; place < Cells; ++place) {
        Get(cellOf(place))->SetTouchEnable(true);
        Click(cellOf(place), [this, place] {
            if (!m_bRequesting) _exChangeTo(place);
        });
    }
    m_frameAside = Get("Main.Items.Sel")->getPositionX();
    m_count.Bind(*Get<D_Canvas>("Main.C"), [this] { _showCount(); },
                 {.minus = "MinBtn", .plus = "PlusBtn", .most = "MaxBtn", .box = "Num"});
}

void ItemExchangeFrame::_setText() {
    TextId("#Title", 175127);
    TextId("#Label", 175113);
    TextId("#Btn.Label", 160451);
}

void ItemExchangeFrame::_initData() {
    _initList();
    _exChangeTo(m_index);
    Listen(ItemChanged, &ItemExchangeFrame::_refreshItem);
}

void ItemExchangeFrame::Close(bool animated) {
    if (!IsShow()) return;
    m_count.EndTyping();
    _endRequest();
    BaseFrame::Close(animated);
}

void ItemExchangeFrame::_initList() {
    for (size_t place = 0; place < Cells; ++place) {
        const bool isUsed = place < m_chain->size();
        Visible(cellOf(place), isUsed);
        if (!isUsed) continue;
        const u16 item = u16((*m_chain)[place].id);
        if (auto* cell = Get<D_CommonRewardItemCanvas>(cellOf(place) + ".Item"))
            cell->SetItem({GoodsKind::Item, item, CItemMgr::m_pThis->GetItemNumByID(item)});
    }
    // In languages from right to left the first material stands on the right.
    const float ends[] = {Get(cellOf(0))->getPositionX(),
                          Get(cellOf(std::min(m_chain->size(), Cells) - 1))->getPositionX()};
    const auto [left, right] = std::minmax(ends[0], ends[1]);
    const float end = right + float(Get(cellOf(0))->_width());
    D_Control* items = Get("Main.Items");
    items->setContentSize({end, items->getContentSize().height});
    items->setPositionX((float(Get("Main")->_width()) - end - left) / 2);
}

void ItemExchangeFrame::_exChangeTo(size_t target) {
    if (target >= m_chain->size()) return;
    m_index = target;
    const T_ItemExChange& source = (*m_chain)[target - 1];
    const u16 item = u16((*m_chain)[target].id);
    for (size_t place = 0; place < Cells; ++place) {
        Visible(cellOf(place) + ".Num", place == target || place + 1 == target);
        if (place) Visible(FormatText("Main.Items.A_%d", {place}), place == target);
    }
    D_Control &frame = *Get("Main.Items.Sel"), &cell = *Get(cellOf(target - 1));
    frame.setPositionX(cell.getPositionX() +
                       (IsArial() ? float(cell._width() - frame._width()) - m_frameAside : m_frameAside));
    if (auto* made = Get<D_CommonRewardItemCanvas>("#Item")) {
        made->SetItem({GoodsKind::Item, item, 0}, this);
        made->GetNumberLabel()->setVisible(false);
    }
    if (const T_ItemInfo* row = CItemMgr::GetItemDBInfo(item)) TextId("#Name", row->NameId);
    const int most = source.count ? CItemMgr::m_pThis->GetItemNumByID(u16(source.id)) / source.count : 0;
    Get<D_EditBox>("Main.C.Num")->setInputMaxLength(int(std::to_string(most).size()));
    m_count.Offer({.most = most, .run = 2});
}

// Shows what is spent, what is made, and whether the player has enough for one.
void ItemExchangeFrame::_showCount() {
    const i64 spent = i64{m_count.Get()} * (*m_chain)[m_index - 1].count;
    Text(cellOf(m_index - 1) + ".Num", "-%d", spent);
    Text(cellOf(m_index) + ".Num", "+%d", m_count.Get());
    Get<D_Label>(cellOf(m_index - 1) + ".Num")->SetColor({255, 39, 39});
    Get<D_Label>(cellOf(m_index) + ".Num")->SetColor({119, 236, 43});
    Enable("#Btn", !m_bRequesting && m_count.GetMost() >= 1);
    for (const char* raises : {"Main.C.PlusBtn", "Main.C.MaxBtn"}) Enable(raises);
    Get("Main.C.Num")->SetTouchEnable(!m_bRequesting);
    if (!m_bRequesting) return;
    for (const char* button : {"Main.C.MinBtn", "Main.C.PlusBtn", "Main.C.MaxBtn"}) Get(button)->SetTouchEnable(false);
}

void ItemExchangeFrame::_refreshItem(u16 item) {
    if (!IsShow()) return;
    if (item == (*m_chain)[m_index].id) _endRequest();
    const int count = m_count.Get();
    _initList();
    _exChangeTo(m_index);
    m_count.Set(count);
}

void ItemExchangeFrame::_exchange() {
    constexpr float Patience = 1;
    const u16 item = u16((*m_chain)[m_index].id);
    if (CItemMgr::m_pThis->CheckItemIsFull(item, m_count.Get())) return;
    RequestItemExchange(item, m_count.Get());
    m_bRequesting = true;
    _showCount();
    engine::Director::instance()->scheduler().schedule(this, {this, &ItemExchangeFrame::_endRequest}, 0, 0, Patience);
}

void ItemExchangeFrame::_endRequest(float) {
    engine::Director::instance()->scheduler().unschedule(this, {this, &ItemExchangeFrame::_endRequest});
    if (std::exchange(m_bRequesting, false)) m_count.Set(m_count.Get());
}
