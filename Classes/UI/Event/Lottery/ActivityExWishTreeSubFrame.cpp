/*
 * Keeps the wish tree's state and groups, and applies the answers to selecting, getting and
 * refreshing wishes. These three go through _isOver first, which closes the screen when the event
 * has ended or changed. Accepted results are written into m_info before the screen is told to
 * redraw or to play the grant.
 */
#include "Classes/UI/Event/Lottery/ActivityExWishTreeSubFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/Lottery/WishTreeRewardFrame.h"

static const ActivityExBaseSubFrame::For s_page(127, ActivityExWishTreeSubFrame::m_pThis);

const WishTreeGroup& ActivityExWishTreeSubFrame::GetGroup(u8 id) const {
    // Static, so that the reference returned for an unknown id stays valid after the call.
    static const WishTreeGroup None{};
    // The count comes from a message, so the array's size caps it.
    for (size_t i = 0; i < std::min<size_t>(m_groups.count, m_groups.groups.size()); ++i)
        if (m_groups.groups[i].id == id) return m_groups.groups[i];
    return None;
}

std::optional<TypeResInfoBig> ActivityExWishTreeSubFrame::GetWish(const WishTreeWish& ribbon) const {
    const WishTreeGroup& group = GetGroup(ribbon.group);
    // A wish of 0 means that the ribbon carries none; the loop is then skipped and the result is
    // empty.
    for (size_t i = 0; ribbon.wish && i < std::min<size_t>(group.count, group.wishes.size()); ++i)
        if (group.wishes[i].number == ribbon.wish) return group.wishes[i].Reward();
    return {};
}

// These answers don't say whether the hub shall mark the wish tree: a free shake is the reason to.
static void tellNews(const MSG_RESP_AC_TAG_WISHTREE_INFO& tree) {
    NC::Notify(EventNewsTold, u8(tree.activity), u8(tree.price > 0));
}

bool ActivityExWishTreeSubFrame::_isOver(int result) {
    enum { Over = 1, Changed };
    if (result != Over && result != Changed) return false;
    // Results 1 and 2 end the screen and tell listeners of the change; the caller must then leave
    // the stored state alone.
    FrameManager::m_pThis->EndScreen(WishTreeFrame::m_pThis.Shown());
    NC::Notify(EventChanged);
    return true;
}

void ActivityExWishTreeSubFrame::Server_RespWishTreeInfo(const MSG_RESP_AC_TAG_WISHTREE_INFO* message) {
    _take(*message);
    WishTreeFrame::m_pThis->Reflash();
}

void ActivityExWishTreeSubFrame::Server_RespWishTreeSelect(const MSG_RESP_WISHTREE_SELECT* message) {
    WishTreeRewardFrame::m_pThis->Close(false);
    // _isOver comes first for its effects; another nonzero result leaves the ribbons as they were.
    if (_isOver(message->result) || message->result) return;
    m_info.count = u8(std::min<size_t>(message->count, m_info.Ribbons));
    m_info.wishes = message->wishes;
    if (message->activity == m_info.activity) WishTreeFrame::m_pThis->Reflash();
}

void ActivityExWishTreeSubFrame::Server_RespWishTreeGet(const MSG_RESP_WISHTREE_GET* message) {
    enum { Granted, NoRoom = 3, GrantedTheLast = 6 };
    if (_isOver(message->result) || Refuse(message->result == NoRoom, Phrase::MailboxFull)) return;
    if (message->result != Granted && message->result != GrantedTheLast) return;
    m_info.price = message->price;
    m_info.renewalPrice = message->renewalPrice;
    m_info.granted = message->granted;
    tellNews(m_info);
    // The index comes from the message and is checked before it reaches the array. The new prices
    // are already stored by then.
    if (message->ribbon >= std::min<size_t>(m_info.count, m_info.Ribbons)) return;
    WishTreeWish& ribbon = m_info.wishes[message->ribbon];
    ribbon.isGranted = 1;
    // Looked up before the reset below, which zeroes the very number that GetWish searches for.
    const std::optional<TypeResInfoBig> wish = GetWish(ribbon);
    if (message->result == GrantedTheLast)
        for (WishTreeWish& each : m_info.wishes) each.wish = each.isGranted = 0;
    if (message->activity == m_info.activity && wish) WishTreeFrame::m_pThis->Grant(message->ribbon, *wish);
}

void ActivityExWishTreeSubFrame::Server_RespWishTreeRefresh(const MSG_RESP_WISHTREE_REFRESH* message) {
    if (_isOver(message->result) || message->result) return;
    m_info.price = message->price;
    m_info.renewalPrice = message->renewalPrice;
    tellNews(m_info);
    // Empties the ribbons but leaves their count, so the screen redraws the same number of them
    // without wishes.
    for (WishTreeWish& ribbon : m_info.wishes) ribbon.wish = ribbon.isGranted = 0;
    if (message->activity == m_info.activity) WishTreeFrame::m_pThis->Reflash();
}
