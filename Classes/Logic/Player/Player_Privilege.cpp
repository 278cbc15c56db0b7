/*
 * Holds the server's list of timed privileges and counts it down against the device's uptime. The
 * full answer replaces the list, a single update changes or adds one entry, and both store the end
 * moment in s_ends, from which GetPrivilegeTimeByID derives the seconds left. That getter also
 * does the work of ending a privilege, and the task that runs each second reaches it through
 * GetPrivilegeOpenCount. The state is static in this file, so _clearPrivileges has to reset all of
 * it together.
 */
#include "Classes/Logic/Player/Player_Privilege.h"

#include "Classes/DBC/StaticDB_Privilege.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/SeasonTournament/Player_Season.h"
#include "Classes/Logic/Tools/DeviceClock.h"
#include "Classes/Logic/Towers/Player_TowerPass.h"
#include "Classes/Net/NetCenter/PrivilegeHandler.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Payment/PrivilegeFrame.h"
#include "Classes/UI/Reward/CashRewardFrame.h"

template Player_Privilege* my();

constexpr u32 Margin = 5;  // seconds by which privileges end here before they end at the server
enum { Season = 100, SignInBonus = 101, TowerPass = 103 };

static MSG_RESP_PRIVILEGE_INFO s_info;
static std::map<u16, u32> s_ends;  // in seconds of Uptime(); 0: the privilege doesn't run
static bool s_open;

static u32 now() { return u32(Uptime().seconds); }

static HeldPrivilege* find(u16 id) {
    // The count comes from a message, so it is limited to the array's size before it is used as a
    // bound.
    for (size_t i = 0; i < std::min<size_t>(s_info.count, s_info.all.size()); ++i)
        if (s_info.all[i].id == id) return &s_info.all[i];
    return nullptr;
}

bool Player_Privilege::ChkPrivilegeIsOpen() { return s_open; }

void Player_Privilege::_clearPrivileges() {
    s_open = false;
    s_info = {};
    // A negative endTime means that no list is held; GetPrivilegeInfo and GetPrivilegeOpenCount
    // then ignore the entries.
    s_info.endTime = -1;
    s_ends.clear();
}

std::optional<HeldPrivilege> Player_Privilege::GetPrivilegeInfo(u16 id) {
    const HeldPrivilege* held = s_info.endTime < 0 ? nullptr : find(id);
    return held ? std::optional(*held) : std::nullopt;
}

bool Player_Privilege::ChkPrivilegeOpen(u16 id) {
    const std::optional<HeldPrivilege> held = s_open ? GetPrivilegeInfo(id) : std::nullopt;
    // The stored seconds don't count down. They stay as received until GetPrivilegeTimeByID sets
    // them to 0, so this test relies on the check made each second.
    if (!held || !held->seconds) return false;
    const auto correlation = E_PrivilegeCorrelation(id);
    const T_Privilege* row = StaticDB::GetPrivilegeByID(Privileges_OfPrices, correlation);
    if (!row) row = StaticDB::GetPrivilegeByID(Privileges_OfCity, correlation);
    // Effective limits the uses and 0 means no limit: with Effective 3, a privilege used twice is
    // open and one used three times isn't.
    return row && (!row->Effective || held->used < row->Effective);
}

int Player_Privilege::GetPrivilegeTimeByID(u16 id) {
    if (id == Privilege_Protection) return int(GetMainPlayer()->GetProtectEndTime());
    const u32 end = ValueOf(s_ends, id);
    if (!end) return 0;
    if (end > now()) return int(end - now());
    // The end is zeroed before anyone is notified, so a listener that asks for the time again gets
    // 0 above and doesn't end the privilege a second time.
    s_ends[id] = 0;
    if (HeldPrivilege* held = find(id)) held->seconds = held->used = 0;
    NC::Notify(PrivilegesChanged);
    if (id == Privilege_Builders) GetMainPlayer()->UpdatePlayerData(Update_Buildings);
    PayAlertFrame::m_pThis->CallbackClose();  // its price may have held with the privilege only
    return 0;
}

int Player_Privilege::GetPrivilegeOpenCount() {
    // Protection isn't in the list's count, so it adds one here by itself.
    int count = GetMainPlayer()->GetProtectEndTime() != 0;
    if (s_info.endTime < 0) return count;
    for (const HeldPrivilege held : s_info.privileges()) count += held.seconds && GetPrivilegeTimeByID(held.id);
    return count;
}

// Ended privileges are removed each second, because prices and times depend on them.
static const EachSecond s_end([](float) { my<Player_Privilege>()->GetPrivilegeOpenCount(); });

// ---- answers

void Player_Privilege::Server_RespPrivilegeInfo(const MSG_RESP_PRIVILEGE_INFO* message) {
    s_info = *message;
    s_ends.clear();
    for (size_t i = 0; i < std::min<size_t>(s_info.count, s_info.all.size()); ++i) {
        HeldPrivilege& held = s_info.all[i];
        // 3600 seconds become 3595, but 5 or fewer stay as they are, so the subtraction can't
        // reach 0 or wrap around.
        if (held.seconds > Margin) held.seconds -= Margin;
        s_ends[held.id] = now() + held.seconds;
    }
}

void Player_Privilege::Server_RespUpdatePrivilegeItem(const MSG_RESP_UPDATE_PRIVILEGE* message) {
    constexpr u8 Ended = 3;
    if (message->result) return;
    HeldPrivilege* held = find(message->id);
    const bool isNew = !held;
    // An unknown privilege takes the next free entry; if the array is full, the update is dropped
    // below.
    if (isNew && s_info.count < s_info.all.size()) {
        held = &s_info.all[s_info.count++];
        *held = {.seconds = 0, .id = message->id, .used = 0, .filler = 0};
        // Lifts the -1 that _clearPrivileges leaves, or the getters would go on ignoring the new
        // entry.
        s_info.endTime = std::max<i64>(s_info.endTime, 0);
    }
    if (!held) return;
    const bool hasEnded = message->change == Ended;
    held->used = hasEnded ? 0 : message->used;
    held->seconds = hasEnded ? 0 : message->seconds > Margin ? message->seconds - Margin : message->seconds;
    s_ends[message->id] = held->seconds ? now() + (isNew ? message->seconds : held->seconds) : 0;
    PrivilegeFrame::m_pThis->UpdateItems();
    NC::Notify(PrivilegesChanged);
    if (message->id == Privilege_Builders) GetMainPlayer()->UpdatePlayerData(Update_Buildings);
    if (message->id == Season)
        Player_Season::m_pThis->SetPrivilege(!hasEnded, Player_Season::m_pThis->GetInfo().isPrivilegeTaken);
    if (message->id == SignInBonus) CashRewardFrame::m_pThis->ReflashBuyType();
    if (message->id == TowerPass && !hasEnded) my<Player_TowerPass>()->SetHasPass();
    if (hasEnded) PayAlertFrame::m_pThis->CallbackClose();
}

void Player_Privilege::Server_RespOpenPrivilegeStatus(bool open) {
    s_open = open;
    NC::Notify(PrivilegesChanged);
}

void Player_Privilege::Server_RequestBuyPrivilegeItem(int id, int withItem) { RequestBuyPrivilegeItem(id, withItem); }
