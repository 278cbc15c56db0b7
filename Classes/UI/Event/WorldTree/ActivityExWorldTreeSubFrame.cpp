/*
 * Takes in the server's answers for the world tree and the two events that share its page, and
 * keeps them in one state, m_info, whose variant tells which of the three it describes. A refused
 * answer leaves m_info as it was. An accepted one is written there first, and only then are the
 * screens told, because they draw from it. The variant also picks the screen, the texts and the
 * currency, so the full info has to come before the other answers can be handled properly.
 */
#include "Classes/UI/Event/WorldTree/ActivityExWorldTreeSubFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Player/PlayerResources.h"
#include "Classes/Logic/Player/Player_QuickActivity.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Event/EventShopFrame.h"
#include "Classes/UI/Event/WorldTree/WorldTreeBaseFrame.h"
#include "Classes/UI/Event/WorldTree/WorldTreeGiftFrame.h"
#include "Classes/UI/Event/WorldTree/WorldTreeLook.h"
#include "Classes/UI/Shop/TellLack.h"

static const ActivityExBaseSubFrame::For s_page(149, ActivityExWorldTreeSubFrame::m_pThis);

// All three events store their amount in the same field, so it counts only for the variant in
// m_info. While that is Theme_Bosses, the currencies of the other two read as 0.
template <T_ThemeActivityMode Mode>
static i64 currency() {
    const MSG_RESP_AC_WORLDTREE_INFO& info = ActivityExWorldTreeSubFrame::m_pThis->GetWorldTreeInfo();
    return info.variant == Mode ? i64(info.currency) : 0;
}
static const PlayerResources s_resources({{.type = 138, .held = currency<Theme_WorldTree>},
                                          {.type = 140, .held = currency<Theme_Bosses>},
                                          {.type = 155, .held = currency<Theme_Enemies>}});

WorldTreeBaseFrame* ActivityExWorldTreeSubFrame::_screen() const { return WorldTreeBaseFrame::Of(m_info.variant); }

void ActivityExWorldTreeSubFrame::_onClickButtonGo() { _screen()->Show(); }

void ActivityExWorldTreeSubFrame::Refresh(bool isLoaded) {
    ActivityExIllustrationSubFrame::Refresh(isLoaded);
    if (!IsShow()) return;
    Visible("CanvasMain.Image", m_info.owner);
    Image("CanvasMain.Image", "ui/res/ActivityNew/%s.png", WorldTreeLookOf(m_info.variant).page);
}

void ActivityExWorldTreeSubFrame::_tellNews() {
    // True when nothing waits for the player: no free watering and no goal to claim. A single free
    // watering makes it false, whatever the goals say.
    m_info.isSeen = !m_info.free && m_info.hasAchievement != 1;
    NC::Notify(EventNewsTold, u8(m_info.activity), u8(m_info.isSeen));
}

// WorldTreeAchievementFrame calls this after the answers it accepts, so m_info agrees with that
// screen before anyone is notified.
void ActivityExWorldTreeSubFrame::MarkGoals(bool isMarked) {
    m_info.hasAchievement = isMarked;
    _tellNews();
    NC::Notify(WorldTreeGoalsMarked, isMarked);
}

void ActivityExWorldTreeSubFrame::Server_RespWorldTreeInfo(const MSG_RESP_AC_WORLDTREE_INFO* message) {
    if (!_keep(m_info, *message)) return;
    // The message tells the seconds that are left, which would go stale; added to the server's
    // clock on arrival, they give a fixed moment.
    m_end = ServerNow() + m_info.seconds;
    if (my<Player_QuickActivity>()->CheckOpenQuickActivity(m_info.activity)) return _onClickButtonGo();
    _screen()->ReflashWorldTreeInfo();
    // If a purchase's answer was lost, this message is the only news of it.
    if (auto* packs = WorldTreeGiftFrame::m_pThis.Shown()) packs->Refresh();
    if (auto* shop = EventShopFrame::m_pThis.Shown()) shop->Refresh();
}

// ---- waterings

void ActivityExWorldTreeSubFrame::_refusePour(int result) {
    // The enum counts on from NoItem, so BagFull is 3 and LimitReached is 4.
    enum { NoItem = 2, BagFull, LimitReached, NoRoom = 7 };
    const WorldTreeLook& look = WorldTreeLookOf(m_info.variant);
    if (result == NoItem) TellLack({GoodsKind::Item, look.item, 1});
    if (result == BagFull) CItemMgr::m_pThis->ShowAddItemErrorTip(AddItem_NoSlot, this, false);
    ToastFor(result, {{LimitReached, look.limit}, {NoRoom, Phrase::MailboxFull}});
}

void ActivityExWorldTreeSubFrame::Server_RespWorldTreePour(const MSG_RESP_WORLDTREE_POUR* message) {
    if (message->result) return _refusePour(message->result);
    m_info.currency = message->currency;
    m_info.waterings = message->waterings;
    m_info.counted = message->counted;
    m_info.free = message->free;
    m_info.hasAchievement = message->hasAchievement;
    // The count is cut to the size of the array, so a larger number in the message cannot make the
    // copy write past the end.
    m_info.watererCount = u8(std::min<size_t>(message->watererCount, m_info.waterers.size()));
    std::copy_n(message->waterers.begin(), m_info.watererCount, m_info.waterers.begin());
    // The progress has two meanings: the waves for Theme_Enemies, and the gauge of the guardian
    // who was struck for Theme_Bosses.
    if (m_info.variant == Theme_Enemies) m_info.waves = message->progress;
    if (m_info.variant == Theme_Bosses && message->boss < m_info.bosses.size())
        m_info.bosses[message->boss] = message->progress;
    // This reads free and hasAchievement, so it has to follow their update above.
    _tellNews();
    _screen()->Server_RespWorldTreePour(message);
}

// ---- purchases

void ActivityExWorldTreeSubFrame::_refuseBuy(const MSG_RESP_WORLDTREE_BUY& answer) {
    // NoRoom is 4 here but 7 for waterings, so the two enums cannot be merged.
    enum { TooPoor = 1, SoldOutNow, BagFull, NoRoom };
    ToastFor(answer.result, {{SoldOutNow, Phrase::SoldOut}, {NoRoom, Phrase::MailboxFull}});
    if (answer.result == BagFull) CItemMgr::m_pThis->ShowAddItemErrorTip(AddItem_NoSlot, this, false);
    if (answer.result != TooPoor) return;
    // A pack is paid for with diamonds or credit, and the lack of either opens an alert. Other
    // goods cost the event's own currency.
    if (answer.kind == WorldTreeGoods_Gift)
        return AlertFrame::m_pThis->Show(answer.lacksDiamonds ? Alert_NoDiamond : Alert_NoCredit, true);
    TellLack(WorldTreeLookOf(m_info.variant).currency);
}

// The server lists all packs from the start, but only goods that were bought.
void ActivityExWorldTreeSubFrame::_count(const MSG_RESP_WORLDTREE_BUY& bought) {
    if (bought.kind == WorldTreeGoods_Gift) {
        for (WORLDTREE_GIFT& gift : m_info.gifts)
            if (gift.id == bought.id) gift.bought = bought.bought;
        return;
    }
    // Only the first purchaseCount entries hold purchases; the rest of the array must not be
    // searched.
    const auto known =
        std::span(m_info.purchases).first(std::min<size_t>(m_info.purchaseCount, m_info.purchases.size()));
    const auto found = std::ranges::find(known, bought.id, [](const ActivityGift& one) { return u8(one.id); });
    // The answer brings the new total, so it replaces the old one and is not added. An unknown id
    // takes the next free entry: with 3 known, it goes to index 3 and the count becomes 4. When
    // the array is full, the purchase is not noted.
    if (found != known.end())
        found->bought = bought.bought;
    else if (known.size() < m_info.purchases.size())
        m_info.purchases[m_info.purchaseCount++] = {bought.id, bought.bought};
}

void ActivityExWorldTreeSubFrame::Server_RespWorldTreeBuy(const MSG_RESP_WORLDTREE_BUY* message) {
    if (message->result) return _refuseBuy(*message);
    m_info.currency = message->currency;
    _count(*message);
    ShowMsg(message->kind == WorldTreeGoods_Shop && message->shop == 1 ? Phrase::Exchanged : Phrase::Bought);
    if (message->kind == WorldTreeGoods_Gift) WorldTreeGiftFrame::m_pThis->Refresh();
    EventShopFrame::m_pThis->Refresh();
    _screen()->Refresh();
}

void ActivityExWorldTreeSubFrame::Server_RespWorldTreeAchieveGain(const MSG_RESP_WORLDTREE_ACHIEVEMENT_GAIN* message) {
    // The messages for a refused claim are shown by WorldTreeAchievementFrame.
    if (message->result) return;
    m_info.currency = message->currency;
    // The player's progress towards his own goals is the number of his waterings.
    m_info.waterings = message->progress;
    _screen()->Refresh();
}
