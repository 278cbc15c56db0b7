/*
 * Keeps friends, recommended players, blocked players and applicants in one static s_people, which
 * the answers of the server fill and the getters read. Methods that ask for a change, such as
 * Addfriend and AddBlackList, only check the rules and send a request; the lists change when the
 * answer arrives. Views learn of it through events such as FriendsChanged. What friends give each
 * other is held by Player_Frd, which has to receive a status page before the friends are sorted by
 * it.
 */
#include "Classes/Logic/Friends/Player_Friends.h"

#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Friends/FriendEvents.h"
#include "Classes/Logic/Friends/Player_Frd.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/BattleAnswers.h"
#include "Classes/Net/NetCenter/FriendHandler.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Friends/FriendFrame.h"

template Player_Friends* my();

// Belongs to the file and not to an object, so every Player_Friends works on the same data. The
// maps of banners and online states can hold users who are no friends: _removeFriend leaves their
// entries, and Server_RespRecentContact enters contacts too.
static struct {
    std::vector<FriendChatUserInfo> friends, recommended;
    std::vector<MSG_RESP_RECENTCONTACT_TEMP> blocked;
    std::map<i64, FriendApplyUserInfo> applicants;
    std::map<i64, u8> banners;
    std::map<i64, bool> online;
} s_people;

// Gives an iterator, because some callers overwrite or erase the entry that they find.
template <class List>
static auto find(List& list, i64 user) {
    return std::ranges::find_if(list, [=](const auto& entry) { return entry.user == user; });
}
// For callers that only read. The pointer leads into the vector itself, so it must not be kept
// across a change or a sorting of the list.
template <class List>
static auto* entryOf(const List& list, i64 user) {
    const auto entry = find(list, user);
    return entry == list.end() ? nullptr : &*entry;
}

void Player_Friends::_clearFriends() { s_people = {}; }

const std::vector<FriendChatUserInfo>& Player_Friends::GetFriends() { return s_people.friends; }
const std::vector<FriendChatUserInfo>& Player_Friends::GetRecommended() { return s_people.recommended; }
const std::vector<MSG_RESP_RECENTCONTACT_TEMP>& Player_Friends::GetBlackList() { return s_people.blocked; }
const std::map<i64, FriendApplyUserInfo>& Player_Friends::GetApplicants() { return s_people.applicants; }
const FriendChatUserInfo* Player_Friends::GetFriendChatUserInfo(i64 user) { return entryOf(s_people.friends, user); }
const MSG_RESP_RECENTCONTACT_TEMP* Player_Friends::GetBlackUserInfo(i64 user) {
    return entryOf(s_people.blocked, user);
}

u8 Player_Friends::GetFriendBanner(i64 user) {
    // Looks up with find, since [] would enter each unknown user in the map. Unknown users get
    // banner 0.
    const auto banner = s_people.banners.find(user);
    return banner == s_people.banners.end() ? 0 : banner->second;
}

bool Player_Friends::IsOnline(i64 user) {
    const auto state = s_people.online.find(user);
    // A user whose state was never reported counts as offline.
    return state != s_people.online.end() && state->second;
}
void Player_Friends::_setOnline(i64 user, bool online) { s_people.online[user] = online; }

// ---- requests

bool Player_Friends::Addfriend(int kind, i64 user) {
    if (kind == 0) {
        // The checks stop at the first that refuses, so the player is told one reason only. Other
        // kinds, such as 1 for ending a friendship, skip them all.
        if (Refuse(user == GetUserId(), 34869) || Refuse(GetFriendChatUserInfo(user), 34118) || FriendSizeIsMax())
            return false;
        // A blocked player is unblocked first, so that he isn't asked for friendship while he is
        // still on the black list.
        if (GetBlackUserInfo(user)) RequestAddBlackList(user, false);
    }
    RequestAddfriend(kind, user);
    return true;
}

bool Player_Friends::AddBlackList(i64 user, bool add) {
    if (add) {
        // The limits count only when a player is added; unblocking is requested without a check.
        if (Refuse(GetBlackUserInfo(user), 34705) || Refuse(s_people.blocked.size() >= MostBlocked, 34706))
            return false;
        // Ends the friendship with a request of its own. If its answer comes first, the
        // _removeFriend in Server_RespAddBlackList finds nobody and sends no events.
        if (GetFriendChatUserInfo(user)) RequestAddfriend(1, user);
    }
    RequestAddBlackList(user, add);
    return true;
}

// With 89 friends there is room for one more; from 90 on this refuses.
bool Player_Friends::FriendSizeIsMax() { return Refuse(s_people.friends.size() >= MostFriends, 34119); }

constexpr E_PendingBattle Pending_Friend{15};
static const BattleAnswers s_friendBattle({Pending_Friend}, {1244});

void Player_Friends::PlayerFriend(i64 user, E_ChoosePlayerEntrance entrance, bool revived) {
    constexpr int SecondsToTurnBack = 6;
    Player* player = my<Player>();
    // Once the mode is set below, another tap ends here until Server_RespPlayerFriend puts it back
    // to Pending_None.
    if (player->GetAttackMode() || user == GetUserId()) return;
    player->_prepareAttack(GetChoosePlayer());
    g_BattleType = Battle_Friend;
    InterludeFrame::m_pThis->PlayStart(SecondsToTurnBack, nullptr);
    RequestPlayerFriend(user, revived);
    player->SetAttackMode(Pending_Friend);
    player->SetChoosePlayerEntrance(entrance);
}

void Player_Friends::Server_RespPlayerFriend(MSG_RESP_PLAYERFRIEND* battle) {
    Player* player = my<Player>();
    player->SetAttackMode(Pending_None);
    if (FriendFrame* friends = FriendFrame::m_pThis.Shown()) friends->Close(false);
    FaceOpponent();
    player->_setCurReportId(battle->report);
}

// ---- friends

// Sorts friends who are online first, then those with a heart for the player, then by power or by the last login.
static auto rank(const FriendChatUserInfo& entry) {
    constexpr int Waits = 1;
    Player_Frd* hearts = Player_Frd::m_pThis;
    const bool online = my<Player_Friends>()->IsOnline(entry.user);
    const MSG_RESP_FRIENDSTATUS_TEMP* status = hearts->GetFriendStatus(entry.user);
    // Three different measures share this field: power for online friends, the last login for
    // offline ones, and the user's id if no status is known. The fields before it keep them from
    // being compared with each other.
    const i64 last = online ? entry.power : status ? i64{status->lastSeen} : entry.user;
    // Tuples compare from the left, and greater ones come first: (true, false, false, 10) stands
    // before (false, true, false, 900), and that before (false, false, true, 77). So offline
    // friends without a status stand above those with one, unless the latter have a heart waiting.
    return std::tuple(online, hearts->GetFrdReceiveLoveStatus(entry.user) == Waits, !online && !status, last);
}
// Stable, so friends who rank equal don't change places at each status page.
static void sortFriends() { std::ranges::stable_sort(s_people.friends, std::greater{}, rank); }

// After another login the list comes again: friends who are already known aren't added twice.
void Player_Friends::Server_RespFriendList(MSG_RESP_FRIENDLIST* page) {
    // Entries and banners run in parallel: banners[i] belongs to friends[i]. Friends who aren't on
    // the page stay in the list, and new ones stand at its end until the next status page sorts
    // them.
    const auto friends = page->friends();
    for (size_t i = 0; i < friends.size(); ++i) {
        const FriendChatUserInfo entry = friends[i];
        const auto known = find(s_people.friends, entry.user);
        // Has to be worked out before push_back, which can move the vector and make the iterator
        // useless.
        const bool isNew = known == s_people.friends.end();
        isNew ? s_people.friends.push_back(entry) : void(*known = entry);
        s_people.banners[entry.user] = page->banners[i];
        s_people.applicants.erase(entry.user);  // both have asked each other
        // Only a page with a single friend also takes him off the black list.
        if (friends.size() == 1)
            std::erase_if(s_people.blocked, [&](const auto& user) { return user.user == entry.user; });
        if (page->kind == FriendList_Added && isNew) ShowMsg(34411);
    }
    NC::Notify(FriendsChanged);
}

void Player_Friends::Server_RecommendFriendList(MSG_RESP_FRIENDLIST* page) {
    s_people.recommended.clear();
    for (FriendChatUserInfo entry : page->friends()) s_people.recommended.push_back(entry);
    NC::Notify(FriendsChanged);
}

void Player_Friends::ClearRecommended() { s_people.recommended.clear(); }

void Player_Friends::Server_RespFriendStatus(MSG_RESP_FRIENDSTATUS* page) {
    bool hasChanged = false;
    for (MSG_RESP_FRIENDSTATUS_TEMP status : page->friends()) {
        const bool online = status.online != status.Offline;
        // Must compare before the new state is stored. For a user without an entry, "offline" is
        // no change.
        hasChanged |= IsOnline(status.user) != online;
        s_people.online[status.user] = online;
    }
    // Comes before sortFriends, because rank reads hearts and last logins from Player_Frd.
    Player_Frd::m_pThis->Server_RespFriendStatus(page);
    sortFriends();
    NC::Notify(FriendsChanged);
    // The talks need news only if somebody came or went, while the friends also show other parts
    // of the status.
    if (hasChanged) NC::Notify(TalksChanged, false);
}

void Player_Friends::_removeFriend(i64 user) {
    // If the user wasn't a friend, no event goes out, so callers needn't check first.
    if (!std::erase_if(s_people.friends, [=](const auto& entry) { return entry.user == user; })) return;
    NC::Notify(FriendsChanged);
    NC::Notify(FriendLost);
}

void Player_Friends::Server_RespAddFriendEX(MSG_RESP_ADDFRIENDEX* answer) {
    if (answer->removes) {
        if (answer->status == 0) _removeFriend(answer->user);
        return;
    }
    constexpr u32 LastKnown = 4;
    // The cast also catches negative numbers: -1 becomes 4294967295, which is above 4. Status 4
    // passes without a text of its own, and like 0 to 3 it takes the user off the recommended
    // list.
    if (u32(answer->status) > LastKnown) return;
    ToastFor(answer->status, {{0, 34410}, {1, 34397}, {2, 34400}, {3, 34403}});
    const auto asked = find(s_people.recommended, answer->user);
    if (asked != s_people.recommended.end()) s_people.recommended.erase(asked);
    NC::Notify(FriendsChanged);
}

// ---- applicants

void Player_Friends::Server_RespGetApplyFriendList(MSG_RESP_GETAPPLYFRDLIST* applicants) {
    s_people.applicants.clear();
    // Keyed by user, so a repeated applicant takes one entry, and the last one counts.
    for (FriendApplyUserInfo applicant : applicants->applicants()) s_people.applicants[applicant.user] = applicant;
    NC::Notify(FriendsChanged);
}

void Player_Friends::RemoveApplicant(i64 user) {
    s_people.applicants.erase(user);
    NC::Notify(FriendsChanged);
}

void Player_Friends::Server_RespDealAddFriendEXAuth(MSG_RESP_DEALADDFRIENDEXAUTH* answer) {
    enum { Done = 0, OwnListFull = 3, OtherListFull = 4 };
    // With OtherListFull the applicant isn't removed, as the request can still be accepted once
    // there is room.
    if (answer->result == Done || answer->result == OwnListFull) RemoveApplicant(answer->user);
    ToastFor(answer->result, {{OwnListFull, 34119}, {OtherListFull, 34119}});
    // His row went with the tap, but he can still be accepted later.
    if (answer->result == OtherListFull && !s_people.applicants.contains(answer->user)) RequestGetApplyFriendList();
}

// ---- contacts and blocked players

void Player_Friends::Server_RespRecentContact(MSG_RESP_RECENTCONTACT* contacts) {
    for (MSG_RESP_RECENTCONTACT_TEMP contact : contacts->users()) {
        // Only 1 means online here, while a status page counts everything but Offline.
        s_people.online[contact.user] = contact.online == 1;
        my<Player_Chat>()->_renameChat(contact.user, PlainText(TextOf(contact.name)), contact.power);
    }
    NC::Notify(TalksChanged, false);
}

void Player_Friends::Server_RespGetBlackList(MSG_RESP_RECENTCONTACT* users) {
    for (MSG_RESP_RECENTCONTACT_TEMP user : users->users()) {
        // The list is added to and not replaced, so the same page may come twice without doubling
        // anybody.
        if (!GetBlackUserInfo(user.user)) s_people.blocked.push_back(user);
        my<Player_Chat>()->DelUserChatData(user.user);
    }
    NC::Notify(FriendsChanged);
}

void Player_Friends::Server_RespAddBlackList(MSG_RESP_ADDBLACKLIST* answer) {
    if (answer->result) return;
    if (answer->removes) {
        std::erase_if(s_people.blocked, [=](const auto& user) { return user.user == answer->user; });
    } else {
        MSG_RESP_RECENTCONTACT_TEMP blocked{};
        blocked.user = answer->user;
        blocked.power = answer->power;
        // Copies at most one character less than the array holds. The array was zeroed above, so
        // even a name that is cut off ends with a zero.
        answer->name().copy(blocked.name.data(), blocked.name.size() - 1);
        if (!GetBlackUserInfo(blocked.user)) s_people.blocked.push_back(blocked);
        s_people.applicants.erase(blocked.user);
        std::erase_if(s_people.recommended, [&](const auto& entry) { return entry.user == blocked.user; });
        // A blocked player must vanish from all other lists and from the chat, or he could still
        // be tapped there.
        _removeFriend(blocked.user);
        my<Player_Chat>()->DelUserChatData(blocked.user);
        NC::Notify(TalksChanged, false);
    }
    NC::Notify(FriendsChanged);
}
