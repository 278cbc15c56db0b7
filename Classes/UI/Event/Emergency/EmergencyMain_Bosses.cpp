/*
 * Keeps the bosses as the server last told them and decides when their screen may open. A trigger
 * message replaces the whole list, after which the notice, the main screen's entry and the open
 * list are brought up to date. An info message changes one boss and the reward counts. Opening
 * goes through Show, which works on the list already held, so nothing opens until a trigger
 * message for the current user has come.
 */
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Emergency.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Coop/TeamDungeonFrame.h"
#include "Classes/UI/Event/Emergency/EmergencyLook.h"
#include "Classes/UI/Event/Emergency/EmergencyMain.h"
#include "Classes/UI/Event/Emergency/EmergencySel.h"
#include "Classes/UI/Event/Emergency/EmergencyTip.h"
#include "Classes/UI/Reward/CashRewardFrame.h"
#include "Classes/UI/Reward/GainRewardPopFrame.h"

enum : int { ItIsOver = 193017, NoMoreRewards = 193018, GoHomeFirst = 919941 };

// An end of 0 marks a boss whose time is over, and he is left out. The order is descending: an own
// boss ending at 500 comes before others ending at 900 and 700, and 900 before 700.
std::vector<EmergencyBossEvent> EmergencyMain::_live() const {
    std::vector<EmergencyBossEvent> live;
    for (const EmergencyBossEvent one : m_known.bosses())
        if (one.end) live.push_back(one);
    std::ranges::stable_sort(live, std::greater(),
                             [](const EmergencyBossEvent& one) { return std::pair(one.isOwn == 1, u32(one.end)); });
    return live;
}

std::optional<EmergencyBossEvent> EmergencyMain::GetEvent(int boss) const {
    for (const EmergencyBossEvent one : m_known.bosses())
        if (one.boss == u32(boss)) return one;
    return {};
}

u32 EmergencyMain::GetBeginEventEnd() {
    u32 first = 0;
    for (const EmergencyBossEvent& one : _live())
        if (!first || one.end < first) first = one.end;
    // An end that has passed means the list is stale, so the server is asked once. m_asked
    // remembers that end, because a countdown may call this again and again before the reply.
    if (!first || first > ServerNow()) return first;
    if (std::exchange(m_asked, first) != first) RequestRespEmergencyTrigger(1);
    return 0;
}

// ---- the way there

// A team that waits in its room may set out at any moment.
static bool isAway() { return GameLogic::m_pThis->GetState() != State_HomeCity || TeamDungeonFrame::m_pThis.Shown(); }

// Refuses silently. It tests isAway again because the reply to a join calls it without the toast
// that Show gives first.
static bool canOpen() { return !StepManager::m_pThis->IsGuide() && !FrameManager::m_pThis->IsShowPop() && !isAway(); }

void EmergencyMain::Show(int boss) {
    // The reply comes later; the lines below still judge by the old list.
    RequestRespEmergencyTrigger(1);
    if (m_known.owner != GetUserId()) return;
    if (boss == Any) {
        if (Refuse(_live().empty(), ItIsOver)) return;
        if (!IsShow()) m_chosen = 0;  // the first of the list
    } else if (const auto known = GetEvent(boss)) {
        if (Refuse(!known->end, ItIsOver)) return;
        m_chosen = u32(boss);
    } else {
        // Nothing opens yet. The server's reply to the join calls Show again with this boss.
        return _join(boss);
    }
    if (!Refuse(isAway(), GoHomeFirst) && canOpen()) BaseFrame::Show();
}

// The 1 in the request is the operation that the reply handler knows as Joined. The checks stop at
// the first that fails, so the reward limit isn't looked at when the might is too low.
void EmergencyMain::_join(int boss) {
    const T_Emergency* event = StaticDB::GetEmergency(TheEmergency);
    if (event && my<Player_Wealth>()->CheckBattlePower(StaticDB::GetEmergencyMight()) &&
        !Refuse(m_known.joinedRewards >= event->TenantRW, NoMoreRewards))
        RequestEmergencyBossInfo(u32(boss), 1);
}

// ---- news from the server

void EmergencyMain::Server_RespRespEmergencyTrigger(const MSG_RESP_EMERGENCY_TRIGGER& message) {
    m_known = message;
    // The server sends seconds left, while the rest of the code compares server times: 300
    // received at 10000 becomes 10300. Zero must stay zero, or a finished boss would come back to
    // life. This has to precede the notice and the list, which read these ends.
    for (size_t i = 0; i < std::size(m_known.slots); ++i)
        if (m_known.slots[i].end) m_known.slots[i].end += u32(ServerNow());
    m_asked = 0;
    if (!m_known.isTold && m_known.toldBoss) {
        EmergencyTip::m_pThis->SetBoss(int(m_known.toldBoss));
        DoCheckNotify(true);
    }
    // Comes before the return for a hidden screen, since the entry elsewhere has to change as
    // well.
    _tellState();
    if (!IsShow()) return;
    if (_live().empty()) return FrameManager::m_pThis->EndScreen(this);
    _initList();
}

// Packs the state into the byte layout that both handlers take. It gives the latest end, so the
// entry lasts as long as any boss, unlike GetBeginEventEnd, which gives the earliest.
void EmergencyMain::_tellState() const {
    const std::vector<EmergencyBossEvent> live = _live();
    u32 last = 0;
    for (const EmergencyBossEvent& one : live) last = std::max<u32>(last, one.end);
    std::array<char, 816> state{};
    // Writes as many bytes as the value's type has, so the casts below are part of the layout.
    const auto set = [&](size_t at, auto value) { std::memcpy(state.data() + at, &value, sizeof value); };
    set(0, u16(state.size()));
    set(2, u16(6167));
    set(4, u32(1));
    set(16, u8(Function_Emergency));
    set(17, u8(!live.empty()));
    set(18, u16(live.size()));
    set(20, last);
    CashRewardFrame::m_pThis->Server_RespFunctionState(state.data());
    GameFrame::m_pThis->Server_RespFunctionState(state.data());
}

void EmergencyMain::Server_RespEmergencyBossInfo(const MSG_RESP_EMERGENCY_BOSS_INFO& message) {
    enum { Done, Published = 10, Beaten = 14 };
    enum { Joined = 1, Raised, Claimed = 4, TooSoon = 4, ItIsDone = 170004, NotNow = 564 };
    if (message.result == Published) ShowMsg(message.detail == TooSoon ? 193022 : 193021);
    ToastFor(message.result, {{1, 193016},
                              {2, ItIsOver},
                              {5, NoMoreRewards},
                              {6, NoMoreRewards},
                              {8, Phrase::MailboxFull},
                              {9, 193019},
                              {Beaten, 193015},
                              {18, NoMoreRewards}});
    if (message.result != Done && message.result != Published && message.result != Beaten) {
        // These are the failures that the table above already has a text for; keep both in step,
        // or a failed raise shows two messages or none.
        constexpr u8 Told[] = {1, 2, 5, 6, 8, 9, 18};
        if (message.operation == Raised && !std::ranges::count(Told, message.result)) ShowMsg(NotNow);
        return;
    }
    m_infos[message.boss] = message;
    m_known.joinedRewards = message.joinedRewards;
    m_known.ownRewards = message.ownRewards;
    if (message.operation == Raised) {
        if (message.result == Done) return ShowMsg(ItIsDone);
        // Only a changed grade redraws the choice and the list. The boss is compared first, so the
        // exchange never touches another boss's slot.
        for (size_t i = 0; i < std::min<size_t>(m_known.count, std::size(m_known.slots)); ++i) {
            EmergencyBossEvent& slot = m_known.slots[i];
            if (slot.boss != message.boss || std::exchange(slot.grade, message.grade) == message.grade) continue;
            EmergencySel::m_pThis->Reflash(slot);
            return IsShow() ? _initList() : void();
        }
    }
    _refreshInfo();
    if (message.operation == Joined) {
        constexpr int YouAreIn = 193020;
        ShowMsg(YouAreIn);
        if (IsShow() || !canOpen() || !GameFrame::m_pThis->IsShow()) return;
        ChatFrame::m_pThis->DoExpand(false);
        Show(int(message.boss));
    }
    if (message.operation != Claimed) return;
    for (const EmergencyBossMember member : message.members())
        if (member.user == GetUserId() && member.rewardCount)
            return GainRewardPopFrame::m_pThis->Show(member.Rewards());
}

// Without an owner Show opens nothing, and clearing the tip drops a notice that is still waiting.
void EmergencyMain::_resetAll() {
    m_known = {};
    m_infos.clear();
    EmergencyTip::m_pThis->SetBoss(0);
}
