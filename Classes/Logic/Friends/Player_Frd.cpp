/*
 * Lets the user send hearts to friends, collect theirs and spend the points on turns of a dial.
 * The server's status of each friend is kept in m_status, and a list on the device remembers who
 * was served today; where the two differ, the list wins. A single heart is marked in m_status as
 * soon as it is requested, and the answer then confirms it in the list or leads to a new request
 * for the status. Points follow the same path: a turn takes them off first, and a successful
 * answer sets the server's number.
 */
#include "Classes/Logic/Friends/Player_Frd.h"

#include "Classes/DBC/StaticDB_CashReward.h"
#include "Classes/DBC/StaticDB_FriendLove.h"
#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Friends/FriendEvents.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/UI/Friends/FrdLoveDialFrame.h"
#include "Classes/UI/Friends/FriendFrame.h"
#include "engine/UserDefaults.h"
#include "localdata/UserLocalData.h"
#include "platform/Track.h"

constexpr int DialAd = 5;  // number of the dial among the rewarded videos

// ---- friends to whom the player has sent a heart today; the list survives a restart

static void writeToday() {
    UserLocalData::s_pInstance->bChanged[ULD_FRD_LOVE_DAILY] = true;
    UserLocalData::s_pInstance->FlushData(ULD_FRD_LOVE_DAILY);
}

// Empties a list of another day, also in the file, which the next login reads again.
static LocalData_Users& today() {
    UserLocalData* data = UserLocalData::s_pInstance;
    data->LoadUserLocalData(ULD_FRD_LOVE_DAILY);
    // The key holds the user's id, so several accounts on one device each have a day of their own.
    const std::string key = "FriendLoveDay" + std::to_string(GetUserId());
    // Counts whole days: 172799 seconds give day 1 and 172800 give day 2.
    const int day = int(EventNow() / 86400);
    engine::UserDefaults* store = engine::UserDefaults::instance();
    if (store->getInt(key.c_str()) == day) return data->friendLove;
    store->setInt(key.c_str(), day);
    store->flush();
    data->friendLove = {};
    writeToday();
    return data->friendLove;
}

static bool has(const std::vector<i64>& users, i64 user) { return std::ranges::count(users, user); }

// `list` chooses between the two lists of the day: `first` holds those to whom a heart was sent,
// `second` those whose heart was collected. Users are only added, and the file is written only if
// somebody was new.
static void remember(std::vector<i64> LocalData_Users::*list, const std::vector<i64>& users) {
    std::vector<i64>& known = today().*list;
    const size_t before = known.size();
    for (i64 user : users)
        if (!has(known, user)) known.push_back(user);
    if (known.size() != before) writeToday();
}

// ---- hearts

void Player_Frd::Clear() {
    // The lists of today aren't touched here; they are tied to the day, not to what is held in
    // memory.
    m_dial = {};
    m_turn = {};
    m_status.clear();
    my<Player_Friends>()->_clearFriends();
}

void Player_Frd::RefreshDailyData() {
    // Points are the one part of the dial that outlasts the day, so they are saved before the
    // reset and put back after it.
    const u8 points = m_dial.points;
    m_dial = {};
    m_turn = {};
    m_dial.points = points;
    my<Player_Role>()->GetRole().loveDialAds = u8(StaticDB::GetStaticAdsNum(DialAd));
    for (auto& [user, status] : m_status) {
        status.sent = Heart_CanSend;
        // A heart that still waits can be collected on the next day too; a collected one makes
        // room for a new one.
        if (status.received != Heart_Waits) status.received = Heart_None;
    }
    // Needed although today() empties old lists itself: it does so only when the day number has
    // changed, and this reset may come while the number is still the same.
    today() = {};
    writeToday();
    FrdLoveDialFrame::m_pThis->RespInitdailyData();
    NC::Notify(InvitableFriendsChanged);
}

const MSG_RESP_FRIENDSTATUS_TEMP* Player_Frd::GetFriendStatus(i64 user) { return Find(m_status, user); }

// Today's list is asked first, so a friend in it counts as sent even if m_status still says that a
// heart can be sent. Without an entry in either the answer is Heart_Unknown.
int Player_Frd::GetFrdSendLoveStatus(i64 user) {
    if (has(today().first, user)) return Heart_Sent;
    const MSG_RESP_FRIENDSTATUS_TEMP* status = GetFriendStatus(user);
    return status ? int(status->sent) : Heart_Unknown;
}

int Player_Frd::GetFrdReceiveLoveStatus(i64 user) {
    if (has(today().second, user)) return Heart_Collected;
    const MSG_RESP_FRIENDSTATUS_TEMP* status = GetFriendStatus(user);
    return status ? int(status->received) : Heart_Unknown;
}

int Player_Frd::GetCanReceiveFrdLoveNum() {
    const auto& friends = my<Player_Friends>()->GetFriends();
    const auto waiting = std::ranges::count_if(
        friends, [this](const auto& entry) { return GetFrdReceiveLoveStatus(entry.user) == Heart_Waits; });
    // The smaller of the hearts that wait and what the day still allows: with 8 waiting, a limit
    // of 20 and 15 collected it is 5. The inner max keeps it at 0 if the limit has been passed.
    return std::min(int(waiting), std::max(GetFLDayMaxNum() - m_dial.collected, 0));
}

bool Player_Frd::CheckFLNeedNobility() {
    const T_NobilityInfo* rank = GetMainPlayer()->GetNobilibyInfo();
    // Refuse() hands back its condition, hence the negation. With FLStar at 3, a rank with index 2
    // passes, since 2 + 1 isn't less than 3; a missing rank is refused.
    return !Refuse(!rank || rank->index + 1 < StaticDB::GetFriendLoveSettings().FLStar, 34943);
}

bool Player_Frd::SendHeart(i64 user) {
    // 30 days in seconds.
    constexpr i64 Month = 2592000;
    const MSG_RESP_FRIENDSTATUS_TEMP* status = GetFriendStatus(user);
    // The rank is checked first so that its message is shown. A user without a status is refused
    // without one, and the next line needs the status.
    if (!CheckFLNeedNobility() || !status) return false;
    const i64 away = ServerNow() - status->lastSeen;
    // The time away counts only for friends who are offline; one who is online can get a heart
    // whatever lastSeen says.
    if (Refuse(!my<Player_Friends>()->IsOnline(user) && away >= Month, 34954)) return false;
    if (Refuse(GetFrdSendLoveStatus(user) == Heart_Sent, 34963)) return false;
    MyRequestFriendLoveOperate(user, Love_Send);
    return true;
}

bool Player_Frd::CollectHeart(i64 user) {
    // The order decides which message is shown, because the first refusal ends the chain: first
    // the limit of points held, then that of the day, then a heart that was already collected.
    if (!CheckFLNeedNobility() || Refuse(m_dial.points >= GetFLMaxNum(), 34950) ||
        Refuse(m_dial.collected >= GetFLDayMaxNum(), 34953) ||
        Refuse(GetFrdReceiveLoveStatus(user) == Heart_Collected, 34964))
        return false;
    MyRequestFriendLoveOperate(user, Love_Collect);
    return true;
}

// Hearts are also sent if no more can be collected.
bool Player_Frd::ShareHearts() {
    if (Refuse(my<Player_Friends>()->GetFriends().empty(), 34962) || !CheckFLNeedNobility()) return false;
    // Here Refuse() only tells the user why nothing can be collected, and its result stops
    // nothing. The second reason is tried only if the first doesn't hold, so at most one is shown.
    if (!Refuse(m_dial.points >= GetFLMaxNum(), 34950)) Refuse(m_dial.collected >= GetFLDayMaxNum(), 34953);
    MyRequestFriendLoveOperate(-1, Love_All);
    return true;
}

void Player_Frd::MyRequestFriendLoveOperate(i64 user, FriendLoveOperate operation) {
    if (operation == Love_All) {
        std::vector<i64> users;
        for (const auto& entry : my<Player_Friends>()->GetFriends())  // m_status may still hold former friends
            if (GetFrdSendLoveStatus(entry.user) == Heart_CanSend) users.push_back(entry.user);
        // The list may be empty, and the request is still sent. Nothing is marked in m_status on
        // this way.
        return RequestFriendLoveOperate(Love_All, -1, users);
    }
    MSG_RESP_FRIENDSTATUS_TEMP* status = Find(m_status, user);
    if (!status) return;
    if (operation == Love_Send) {
        // Marked before the answer, so that a second tap is refused at once.
        // Server_RespFriendLoveOperate() asks for the status again if the server says no.
        status->sent = Heart_Sent;
        RequestFriendLoveOperate(Love_Send, 0, {user});
    } else {
        status->received = Heart_Collected;
        RequestFriendLoveOperate(Love_Collect, user, {});
    }
}

void Player_Frd::Server_RespFriendStatus(MSG_RESP_FRIENDSTATUS* page) {
    // Statuses are also requested for other purposes, such as the partners of private chats, and
    // those pages must not get into m_status.
    if (page->kind != Status_Friends && page->kind != Status_Invite) return;
    for (MSG_RESP_FRIENDSTATUS_TEMP status : page->friends()) m_status[status.user] = status;
    // The pages before the last only fill m_status; the lists of today and the screens follow once
    // it is complete.
    if (page->isLast != 1) return;
    std::vector<i64> sent, collected;
    for (const auto& [user, status] : m_status) {
        if (status.sent == Heart_Sent) sent.push_back(user);
        if (status.received == Heart_Collected) collected.push_back(user);
    }
    remember(&LocalData_Users::first, sent);
    remember(&LocalData_Users::second, collected);
    NC::Notify(InvitableFriendsChanged);
}

void Player_Frd::Server_RespFriendLoveOperate(MSG_RESP_FRIEND_LOVE_OPERATE* answer) {
    // A refused heart has counted as sent or collected since the tap, and the answer doesn't say which one it was.
    if (answer->result || (answer->operation == Love_Collect && answer->friends().empty()))
        RequestFriendStatus(Status_Friends);
    // A refused request leaves points and counts as they were.
    if (answer->result) return;
    m_dial.points = answer->points;
    m_dial.collected = answer->collected;
    const bool collects = answer->operation == Love_Collect;
    std::vector<i64> done;
    for (i64 user : answer->friends()) {
        MSG_RESP_FRIENDSTATUS_TEMP* status = Find(m_status, user);
        // Users without a status are skipped, and for Love_All nobody is marked, so `done` stays
        // empty and remember() has nothing to write.
        if (!status || answer->operation == Love_All) continue;
        (collects ? status->received : status->sent) = collects ? u8(Heart_Collected) : u8(Heart_Sent);
        done.push_back(user);
    }
    remember(collects ? &LocalData_Users::second : &LocalData_Users::first, done);
    // Has to follow the new points, from which the look of the dial in the city is worked out.
    UpdateDialBuilding();
    FrdLoveDialFrame::m_pThis->Server_RespFriendLoveOperate();
    FriendFrame::m_pThis->Server_RespFriendLoveOperate(*answer);
}

// ---- the dial

int Player_Frd::GetAdTurns() { return my<Player_Role>()->GetRole().loveDialAds; }
int Player_Frd::GetFLOne() { return StaticDB::GetFriendLoveSettings().FLOne; }
// Not to be mixed up with the next one: this limits the points held at one time, GetFLDayMaxNum()
// the hearts collected in a day.
int Player_Frd::GetFLMaxNum() { return StaticDB::GetFriendLoveSettings().FLMaxNum; }
int Player_Frd::GetFLDayMaxNum() { return StaticDB::GetFriendLoveSettings().FLNum; }
int Player_Frd::GetFLReGemCost() { return StaticDB::GetFriendLoveSettings().ReGem.price; }
int Player_Frd::GetFLReGemNum() { return StaticDB::GetFriendLoveSettings().ReGem.perDay; }

void Player_Frd::UpdateDialBuilding() {
    constexpr u32 PowerForVideos = 500;
    if (GameLogic::m_pThis->GetState() != State_HomeCity) return;
    const bool offersVideo =
        g_bAdmobFlag && IsAdsGameIDFlag() && GetAdTurns() && GetMainPlayer()->GetBattlePower() > PowerForVideos;
    // The dial gets 2 if a video is offered, else 1 if the points are enough for a turn and 0 if
    // not. A battle power of exactly 500 doesn't yet bring the offer.
    SceneManager::GetInstance()->GetSelfScene()->SetDialNodeStatus(offersVideo ? 2 : m_dial.points >= GetFLOne());
}

bool Player_Frd::MyRequestFriendLoveTurnDial(u8 kind) {
    if (Refuse(m_dial.points < GetFLOne(), 34944)) return false;
    // What will be won is known only from the answer, so one item on the dial that finds no room
    // in the bag is enough to stop the turn.
    for (DialSlot slot : m_dial.slots())
        if (slot.kind == Dial_Item && CItemMgr::m_pThis->CheckItemIsFull(slot.id, slot.count, nullptr)) return false;
    // Taken off before the answer, so that the same points can't pay for two turns. The check at
    // the top keeps this unsigned number from going below 0.
    m_dial.points -= u8(GetFLOne());
    RequestFriendLoveTurnDial(kind);
    return true;
}

void Player_Frd::Server_RespFrdLoveDialInfo(MSG_RESP_FRDLOVE_DIAL_INFO* dial) {
    m_dial = *dial;
    UpdateDialBuilding();
    FrdLoveDialFrame::m_pThis->Server_RespFrdLoveDialInfo();
}

void Player_Frd::Server_RespFriendLoveTurnDial(MSG_RESP_FRIEND_LOVE_TURN_DIAL* answer) {
    constexpr int DialPlacement = 2;
    // A result of 0 is success.
    if (!answer->result) {
        m_turn = *answer;
        // The server's number replaces the one that was reckoned when the turn was requested.
        m_dial.points = answer->points;
        m_dial.counter = answer->counter;
        my<Player_Role>()->GetRole().loveDialAds = answer->adTurns;
        UpdateDialBuilding();
        NC::Notify(Track::VideoStep, DialPlacement, std::string("reward"));
        const auto slots = m_dial.slots();
        // If the prize isn't what the named slot shows here, the dial held on the device is out of
        // date and is requested anew. The index is checked first, so a slot beyond the list isn't
        // read.
        if (answer->slot < slots.size() && !(slots[answer->slot] == DialSlot(answer->won))) RequestFrdLoveDialInfo(0);
    }
    // The window is told in both cases, also of a failed turn.
    FrdLoveDialFrame::m_pThis->Server_RespFriendLoveTurnDial(answer->result == 0);
}
