/*
 * Holds the state of the forge event and applies the server's answers to it. Most answers carry
 * only a part, which is copied into m_info before the windows redraw, since those and the resource
 * amounts draw on this page. Times arrive as seconds left and are turned into end times with
 * ServerNow() on arrival, so they needn't be counted down here.
 */
#include "Classes/UI/Event/Forge/ActivityExForgeSubFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Player/PlayerResources.h"
#include "Classes/Logic/Player/Player_QuickActivity.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Event/EventShopFrame.h"
#include "Classes/UI/Event/Forge/ForgeGiftFrame.h"
#include "Classes/UI/Event/Forge/ForgeMainFrame.h"
#include "Classes/UI/Event/Forge/ForgeTaskFrame.h"
#include "Classes/UI/Shop/TellLack.h"

constexpr u16 Currency = 160;

static const ActivityExBaseSubFrame::For s_page(174, ActivityExForgeSubFrame::m_pThis);

static const MSG_RESP_AC_FORGE_INFO& forge() { return ActivityExForgeSubFrame::m_pThis->GetForgeInfo(); }
// The amounts are read at each call, so they follow m_info without being registered again.
static const PlayerResources s_resources({{.type = 158, .held = [] { return i64(forge().tokens); }},
                                          {.type = 159, .held = [] { return i64(forge().hammers); }},
                                          {.type = Currency, .held = [] { return i64(forge().currency); }}});

void ActivityExForgeSubFrame::_onClickButtonGo() { ForgeMainFrame::m_pThis->Show(); }

void ActivityExForgeSubFrame::Refresh(bool isLoaded) {
    ActivityExIllustrationSubFrame::Refresh(isLoaded);
    if (IsShow()) Visible("CanvasMain.Image", m_info.owner);
}

void ActivityExForgeSubFrame::_tellNews() const {
    // A hasTask of 1 sends 0, whatever isSeen says; otherwise isSeen is passed on.
    NC::Notify(EventNewsTold, u8(m_info.activity), u8(m_info.hasTask == 1 ? 0 : m_info.isSeen));
}

// Marks the news as unseen without asking the server; a later answer may set isSeen again.
void ActivityExForgeSubFrame::TellFinished() {
    m_info.isSeen = 0;
    _tellNews();
}

// Reads the seconds from m_info, so the place must be stored there first. 120 seconds at time 1000
// give an end of 1120.
void ActivityExForgeSubFrame::_setBuildTime(int place) {
    m_buildEnds[size_t(place)] = ServerNow() + m_info.places[size_t(place)].seconds;
}

void ActivityExForgeSubFrame::Server_RespAcForgeInfo(const MSG_RESP_AC_FORGE_INFO* message) {
    if (!_keep(m_info, *message)) return;
    m_end = ServerNow() + m_info.seconds;
    for (int place = 0; place < ForgePlaces; ++place) _setBuildTime(place);
    _tellNews();
    // Opens the main window if the player was on the way to this event; otherwise one that is open
    // is only redrawn.
    if (my<Player_QuickActivity>()->CheckOpenQuickActivity(m_info.activity)) return _onClickButtonGo();
    ForgeMainFrame::m_pThis->Refresh();
}

void ActivityExForgeSubFrame::Server_RespAcForgeBuilding(const MSG_RESP_ACFORGE_BUILDING_WEAPON* message) {
    // The place comes from the message and indexes two arrays below, so it is checked before use.
    if (message->result || message->place >= ForgePlaces) return;
    // Stores the new building but keeps the weapon that was there, because Collect needs it after
    // the record has been replaced.
    const u8 before = std::exchange(m_info.places[message->place], message->building).weapon;
    _setBuildTime(message->place);
    m_info.materials = message->materials;
    m_info.hammers = message->hammers;
    m_info.isSeen = message->isSeen;
    _tellNews();
    ForgeMainFrame::m_pThis->Refresh();
    if (message->work == ForgeWork_Collect) ForgeMainFrame::m_pThis->Collect(message->place, before);
}

void ActivityExForgeSubFrame::Server_RespAcForgeTaskInfo(const MSG_RESP_ACFORGE_TASKINFO* message) {
    m_tasks = *message;
    m_tasksEnd = ServerNow() + m_tasks.seconds;
    // The task answer brings these amounts as well; without the copies the main window would go on
    // showing the old ones.
    m_info.materials = m_tasks.materials;
    m_info.tokens = m_tasks.tokens;
    m_info.hammers = m_tasks.hammers;
    m_info.hasTask = m_tasks.hasTask;
    _tellNews();
    NC::Notify(ForgeTasksMarked, m_info.hasTask == 1);
    ForgeMainFrame::m_pThis->Refresh();
    ForgeTaskFrame::m_pThis->Refresh();
}

void ActivityExForgeSubFrame::Server_RespAcForgeWeaponSell(const MSG_RESP_ACFORGE_WEAPON_SELL* message) {
    constexpr int Sold = 2826;
    if (message->result) return;
    m_info.currency = message->currency;
    ShowMsg(Sold);
    ForgeMainFrame::m_pThis->Refresh();
}

void ActivityExForgeSubFrame::Server_RespAcForgeWeaponInfo(const MSG_RESP_ACFORGE_WEAPONINFO* message) {
    // Tokens are taken over only from an answer to a refresh.
    if (message->result || message->isRefreshed != 1) return;
    m_info.tokens = message->tokens;
    ForgeMainFrame::m_pThis->Refresh();
}

// ---- purchases

// The server lists all packs from the start, but only goods that were bought.
void ActivityExForgeSubFrame::_count(const MSG_RESP_ACFORGE_BUY& bought) {
    const bool isGift = bought.kind == ForgeGoods_Gift;
    const auto all = isGift ? std::span<ActivityGift>(m_info.gifts) : std::span<ActivityGift>(m_info.purchases);
    // A reference, because a first purchase makes the list longer.
    u8& count = isGift ? m_info.giftCount : m_info.purchaseCount;
    // Limits the count to the size of the array, so that a larger one from the server can't lead
    // past its end.
    const auto known = all.first(std::min<size_t>(count, all.size()));
    const auto found = std::ranges::find(known, bought.id, [](const ActivityGift& one) { return u8(one.id); });
    // A known entry gets its new number. With two goods listed, a third id goes to index 2 and the
    // count becomes 3. Unknown packs are ignored, and so are further goods once the array is full.
    if (found != known.end())
        found->bought = bought.bought;
    else if (!isGift && known.size() < all.size())
        all[count++] = {bought.id, bought.bought};
}

void ActivityExForgeSubFrame::Server_RespAcForgeBuy(const MSG_RESP_ACFORGE_BUY* message) {
    ToastFor(
        message->result,
        {{Forge_Done, Phrase::Bought}, {Forge_SoldOut, Phrase::SoldOut}, {Forge_MailboxFull, Phrase::MailboxFull}});
    // Packs are paid in diamonds and goods in the event's currency, so the same result leads to
    // different messages.
    if (message->result == Forge_TooLittle && message->kind == ForgeGoods_Gift)
        return AlertFrame::m_pThis->Show(Alert_NoDiamond, true);
    if (message->result == Forge_TooLittle) TellLack(Currency);
    if (message->result) return;
    m_info.currency = message->currency;
    // Counted before the windows redraw, so that they show the new number.
    _count(*message);
    if (message->kind == ForgeGoods_Gift) ForgeGiftFrame::m_pThis->Refresh();
    EventShopFrame::m_pThis->Refresh();
    ForgeMainFrame::m_pThis->Refresh();
}
