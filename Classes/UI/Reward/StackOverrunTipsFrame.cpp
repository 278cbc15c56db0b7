/*
 * Lists goods in a window and runs a callback if the player confirms. ShowTips stores the goods,
 * the parent and the callback, then opens the window or refills it. Confirming saves the callback
 * in m_claim, because Close drops m_confirmed. _doClose then brings the parent back and runs the
 * claim last.
 */
#include "Classes/UI/Reward/StackOverrunTipsFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/FrameManager.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"

void StackOverrunTipsFrame::ShowTips(const std::vector<int>& itemIds, BaseFrame* parent, Confirmed confirmed) {
    std::vector<T_ItemCustomData> goods;
    // The set sorts the ids and drops duplicates: 7, 3, 7 become 3 and 7.
    for (int id : std::set(itemIds.begin(), itemIds.end())) goods.push_back({.id = u32(id)});
    ShowTips(std::move(goods), parent, std::move(confirmed));
}

void StackOverrunTipsFrame::ShowTips(std::vector<T_ItemCustomData> goods, BaseFrame* parent, Confirmed confirmed) {
    // Must precede the assignments, as Close clears m_confirmed and _doClose takes m_parent.
    if (m_closing) Close(false);  // a question that was answered just now ends first
    m_goods = std::move(goods);
    m_parent = parent;
    m_confirmed = std::move(confirmed);
    IsShow() ? _fillAnew() : Show(true);
}

void StackOverrunTipsFrame::_initUI() {
    Click("#DetermineCanvas", &StackOverrunTipsFrame::_confirm);
    if (GetControl("ImgBkg")) Click("ImgBkg", [this] { Close(false); });
}

void StackOverrunTipsFrame::_setText() {
    constexpr int NoRoom = 42790;
    TextId("#TitleLabel", Phrase::Notice);
    TextId("#TipLabel", NoRoom);
    TextId("#DetermineCanvas.Label", Phrase::Claim);
}

void StackOverrunTipsFrame::_initData() {
    constexpr int Alone = 169, BelowGoods = 94;
    auto* tip = Get<D_Label>("#TipLabel");
    tip->setPositionY(float(GetFixedPos(m_goods.empty() ? Alone : BelowGoods)));
    tip->SetVerticalAlignment(m_goods.empty() ? Text_Middle : Text_Top);
    auto* list = Get<D_ListBox>("#ItemListBox");
    if (!list) return;
    list->RemoveAll();
    for (const T_ItemCustomData& data : m_goods)
        if (auto* cell = list->Append()->Get<D_ItemNewCanvas>("ItemNewCanvas")) cell->SetMatchItem(data);
    if (!list->Count()) return;
    constexpr int Edge = 20, Many = 5;
    const int width = list->_width(), used = list->Data(0)->_width() * list->Count();
    // Fewer than five cells are centred: three of 100 in a list of 400 add 50 to the edge. From
    // five on the list starts at the edge.
    const float left = float(GetFixedPos(Edge)) + (list->Count() < Many ? float(width - used) / 2 : 0);
    list->setPositionX(IsArial() ? float(list->GetCanvas()->_width() - width) - left : left);
}

void StackOverrunTipsFrame::_confirm() {
    // After the first tap Close has emptied m_confirmed, so a second tap cannot claim again.
    if (!m_confirmed) return;
    m_claim = m_confirmed;
    Close(true);
}

void StackOverrunTipsFrame::Close(bool animated) {
    // When all frames are closing, the parent must not open again.
    if (IsShow() && FrameManager::m_pThis->IsClosingAll()) m_parent = nullptr;
    m_confirmed = nullptr;
    FormBase::Close(animated);
}

void StackOverrunTipsFrame::_doClose() {
    FormBase::_doClose();
    // The member is emptied before the call, so a new parent set during it is kept.
    if (BaseFrame* parent = std::exchange(m_parent, nullptr)) parent->ShowFrame();
    if (const Confirmed claim = std::exchange(m_claim, nullptr)) claim();  // what it opens belongs above the parent
}
