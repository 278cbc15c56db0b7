/*
 * Collects invitations to rooms, night watches, battles for two and alliances, and remembers whose
 * invitations are refused for a while. An arriving invitation either updates one that is already
 * there or is added, announced by the event of its list and told to the player. Nothing leaves by
 * itself: entries go through the Remove methods or ClearTimeOutInvitationNotifys, which has to be
 * called from time to time. Refusals are kept in a file for each account, which
 * InitRefuseAcceptPersonInvite reads once the user's id is known.
 */
#include "Classes/Logic/Friends/Player_Invitations.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Alliance/ConsortiaInvitation.h"
#include "Classes/Logic/Battle/OpposingSide.h"
#include "Classes/Logic/Friends/FriendEvents.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_File.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/FriendHandler.h"
#include "Classes/Net/NetCenter/InvitationHandler.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "battle/BattleMode.h"
#include "battle/IBaseProcessor.h"
#include "engine/Files.h"
#include "json/json.h"

template Player_Invitations* my();

constexpr u32 GoodFor = 180, RefusedFor = 900;  // seconds

static struct {
    std::vector<MSG_RESP_ROOM_INVITATION> rooms;
    std::vector<MSG_RESP_TEAM_DEFEND_INVITATION> defences;
    std::vector<MSG_RESP_MPVE_INVATION> battles;
    std::map<i64, T_MsgRespConsortiainvite> alliances;
    i64 answered = 0;            // the player whose alliance invitation is being accepted
    std::map<i64, u32> refused;  // refused players, and the time of the refusal
} s_invitations;
// Empties the refusals as well; InitRefuseAcceptPersonInvite brings them back from the file.
static const AtLogin s_forgetInvitations([] { s_invitations = {}; });

// Two clocks are in use: invitations run out by the device's time, refusals by the server's. A
// time from one must not be compared with the other.
static u32 deviceTime() { return u32(time(nullptr)); }
static u32 serverTime() { return u32(ServerNow()); }

const std::vector<MSG_RESP_ROOM_INVITATION>& Player_Invitations::GetRoomInvitations() { return s_invitations.rooms; }
const std::vector<MSG_RESP_TEAM_DEFEND_INVITATION>& Player_Invitations::GetTeamDefendInvitations() {
    return s_invitations.defences;
}
const std::vector<MSG_RESP_MPVE_INVATION>& Player_Invitations::GetMultiPveInvitations() {
    return s_invitations.battles;
}
const std::map<i64, T_MsgRespConsortiainvite>& Player_Invitations::GetConsortiaInvitations() {
    return s_invitations.alliances;
}
int Player_Invitations::GetInvitationNum() {
    const auto& all = s_invitations;
    // Invitations whose time is over still count until ClearTimeOutInvitationNotifys has removed
    // them.
    return int(all.rooms.size() + all.defences.size() + all.battles.size() + all.alliances.size());
}

// ---- removing invitations; each list has an event

template <class List, class Match>
static void remove(List& list, const NC::Event<>& event, Match matches) {
    // std::erase_if takes vectors and maps alike and returns how many entries went, so the event
    // is sent only if the list really changed. For the map of alliances the match gets a pair of
    // inviter and invitation.
    if (std::erase_if(list, matches)) NC::Notify(event);
}
template <class List>
static void removeRoom(List& list, const NC::Event<>& event, int room) {
    remove(list, event, [=](const auto& entry) { return entry.room == room; });
}

void Player_Invitations::RemoveRoomInvitationById(int room) {
    removeRoom(s_invitations.rooms, RoomInvitationsChanged, room);
}
void Player_Invitations::RemoveTeamDefendInvitationById(int room) {
    removeRoom(s_invitations.defences, DefenceInvitationsChanged, room);
}
void Player_Invitations::RemoveMultiPveInvitationById(int room) {
    removeRoom(s_invitations.battles, BattleInvitationsChanged, room);
}
void Player_Invitations::RemoveConsortiaInvitationByObjUserId(i64 user) {
    remove(s_invitations.alliances, AllianceInvitationsChanged, [=](const auto& entry) { return entry.first == user; });
}

// Has to be set before the request to join is sent, since RespDealConsortiaInvite takes the
// inviter from here and not from the answer.
void Player_Invitations::SetAnsweredConsortiaInvitation(i64 inviter) { s_invitations.answered = inviter; }
void Player_Invitations::RemoveAnsweredConsortiaInvitation() {
    // The exchange sets the inviter back to 0, so a later join without an invitation can't remove
    // an entry by an old id.
    RemoveConsortiaInvitationByObjUserId(std::exchange(s_invitations.answered, 0));
}

void Player_Invitations::ClearTimeOutInvitationNotifys() {
    // An invitation that came at 1000 expires at 1180: at 1180 it is still kept, at 1181 it goes.
    // The time is taken once, so all lists are judged by the same moment.
    const auto isOver = [now = deviceTime()](const auto& entry) { return entry.expires < now; };
    remove(s_invitations.rooms, RoomInvitationsChanged, isOver);
    remove(s_invitations.defences, DefenceInvitationsChanged, isOver);
    // Battles for two are left out, because they get no time limit on arrival; they stay until
    // RemoveMultiPveInvitationById.
    remove(s_invitations.alliances, AllianceInvitationsChanged,
           [&](const auto& entry) { return isOver(entry.second); });
}

// ---- arriving

// Texts that say to what players are invited.
enum E_Invited : int {
    Invited_ToPurse = 2862,
    Invited_ToTeamDungeon = 34593,
    Invited_ToNightWatch = 34594,
    Invited_ToAlliance = 36000,
    Invited_ToBattleForTwo = 40020,
    Invited_ToRealm = 195001
};

static bool isFighting() {
    const auto processor = BattleMode::Of(GameLogic::m_pThis->GetState()).processor;
    // Game states with a processor of their own say themselves whether the fight is over; for the
    // others the general battle flag decides.
    return processor ? !processor()->IsEnd() : IsBattleRunning();
}

// Only the city has a sign for invitations, so a toast tells players elsewhere, but doesn't disturb their battles.
static void tell(const std::string& inviter, E_Invited to) {
    constexpr int Invites = 931187;
    // Only the toast is dropped; by now the invitation is in its list, and the event was sent.
    if (GameLogic::m_pThis->GetState() == State_Loading || isFighting()) return;
    MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(Invites), {PlainText(inviter), GetTextInfo(to)}));
}

// A repeated invitation only extends the first one.
template <class Invitation>
static void receive(std::vector<Invitation>& list, Invitation invitation, const NC::Event<>& event, E_Invited to) {
    // Set before the search, as both the extended and the new entry need it. The invitation is a
    // copy, so the message itself isn't changed.
    invitation.expires = deviceTime() + GoodFor;
    const auto known = std::ranges::find_if(list, [&](const auto& entry) { return entry.room == invitation.room; });
    if (known != list.end()) {
        // Rooms are compared, not inviters: if a second player invites to the same room, the entry
        // keeps the first one's name and gets three more minutes, without an event or a toast.
        known->expires = invitation.expires;
    } else if (!my<Player_Invitations>()->IsRefused(invitation.user)) {
        list.push_back(invitation);
        NC::Notify(event);
        tell(invitation.name(), to);
    }
}

void Player_Invitations::Server_RespTeamDungeonInvitetation(MSG_RESP_ROOM_INVITATION* invitation) {
    // Every kind of room but these two is announced as a team dungeon.
    const E_Invited to = invitation->kind == Room_InfinityRealm      ? Invited_ToRealm
                         : invitation->kind == Room_GroupConsumption ? Invited_ToPurse
                                                                     : Invited_ToTeamDungeon;
    receive(s_invitations.rooms, *invitation, RoomInvitationsChanged, to);
}
void Player_Invitations::Server_RespTeamDefendInvitation(MSG_RESP_TEAM_DEFEND_INVITATION* invitation) {
    receive(s_invitations.defences, *invitation, DefenceInvitationsChanged, Invited_ToNightWatch);
}

void Player_Invitations::Server_MultiPve_RespInvation(MSG_RESP_MPVE_INVATION* invitation) {
    for (MSG_RESP_MPVE_INVATION& known : s_invitations.battles) {
        // An entry concerns this invitation if it has the same room or the same inviter, and the
        // first such entry decides. With room 5 from player 7 in the list, another invitation to
        // room 5 changes nothing, while room 6 from player 7 turns the entry into room 6.
        if (known.room != invitation->room && known.user != invitation->user) continue;
        if (known.room == invitation->room) return;
        known.room = invitation->room;
        // The inviter is already in the list, so the views are updated but no second toast is
        // shown.
        return NC::Notify(BattleInvitationsChanged);
    }
    s_invitations.battles.push_back(*invitation);
    NC::Notify(BattleInvitationsChanged);
    tell(invitation->name(), Invited_ToBattleForTwo);
}

void Player_Invitations::Server_RespConsortiaInviteNofity(MSG_RESP_CONSORTIAINVITE* invitation) {
    const u32 expires = deviceTime() + GoodFor;
    const auto known = s_invitations.alliances.find(invitation->user);
    if (known != s_invitations.alliances.end()) {
        // There is one entry for each inviter. A repeated invitation only moves its end, and the
        // stored message stays the first one.
        known->second.expires = expires;
    } else if (!IsRefused(invitation->user)) {
        s_invitations.alliances[invitation->user] = {expires, *invitation};
        NC::Notify(AllianceInvitationsChanged);
        tell(invitation->name(), Invited_ToAlliance);
    }
}

RESP(2616, TeamDungeonInvitetation, Player_Invitations);
RESP(2717, TeamDefendInvitation, Player_Invitations);
// Names its method in full, since this one doesn't begin with Server_Resp like the others.
RESP_TO(4123, MultiPve_RespInvation, Player_Invitations, Server_MultiPve_RespInvation);
RESP(2244, ConsortiaInviteNofity, Player_Invitations);
HANDLER(2301, RespDealConsortiaInvite, MSG_RESP_DEALCONSORTIAINVITE) {
    ToastFor(int(m->result), {{0, 36036}, {1, 36037}, {2, 36032}, {3, 36164}, {4, Phrase::CantBeDone}});
    // After any other result the invitation stays, so the player can try again until it runs out.
    if (!m->result) my<Player_Invitations>()->RemoveAnsweredConsortiaInvitation();
}

// ---- answering and inviting

void RequestDealConsortiaInvite(int refuses, int key) {
    send(MSG_REQUEST_DEALCONSORTIAINVITE{.refuses = refuses, .alliance = key});
}

void RequestTeamDungeonInvitePlayer(E_RoomKind kind) {
    send(MSG_REQUEST_TEAMDUNGEONINVITEPLAYER{.kind = kind}, unanswered);
}

void Player_Invitations::InviteTeamDefend(i64 user) {
    // The power is read from the frame at the moment of inviting, so it has to be set there
    // before.
    RequestInviteTeamDefend(user, i32(TeamDefendFrame::m_pThis->GetPower()));
}
void Player_Invitations::InviteTeamDungeon(i64 user, int room) { RequestInviteTeamDungeon(user, u16(room)); }

// ---- players whose invitations are ignored for a while

bool Player_Invitations::IsRefused(i64 user) {
    const auto refusal = s_invitations.refused.find(user);
    // A refusal at 10000 counts up to and including 10900. Later the entry stays in the map but
    // has no effect.
    return refusal != s_invitations.refused.end() && serverTime() <= refusal->second + RefusedFor;
}

void Player_Invitations::SetRefuseChatList(i64 user) {
    // Refusing the same player again starts the quarter of an hour anew. It is saved at once, so
    // that it outlasts a restart of the game.
    s_invitations.refused[user] = serverTime();
    SaveRefuseAcceptPersonInvite();
}

// The id is that of the player himself, not of a refused one, so accounts on one device keep
// separate lists: 42 gives 42_refuse.tp.
static std::string fileOf(i64 user) { return GetWritablePath() + std::to_string(user) + "_refuse.tp"; }

void Player_Invitations::InitRefuseAcceptPersonInvite() {
    // Cleared before reading: without a usable file nobody is refused, and nobody is left over
    // from another account.
    s_invitations.refused.clear();
    const auto text = engine::Files::instance()->read(fileOf(GetUserId()));
    Json::Value saved;
    // The order matters, because a JSON value may be asked for "List" only after it has proved to
    // be an object.
    if (!text || !CreateJsonValue(*text, saved) || !saved.isObject() || !saved["List"].isArray()) return;
    // Ids are saved as text, which keeps all 64 bits exact. An entry of the wrong form is skipped
    // without losing the others.
    for (const Json::Value& entry : saved["List"])
        if (entry.isObject() && entry["UserID"].isString() && entry["LastTime"].isInt())
            s_invitations.refused[strtoll(entry["UserID"].asCString(), nullptr, 10)] = u32(entry["LastTime"].asInt());
    // Their invitations may have come before.
    const auto isRefused = [this](const auto& invitation) { return IsRefused(invitation.user); };
    // Comes after the loop, since IsRefused looks in the map that was just filled.
    remove(s_invitations.rooms, RoomInvitationsChanged, isRefused);
    remove(s_invitations.defences, DefenceInvitationsChanged, isRefused);
    remove(s_invitations.alliances, AllianceInvitationsChanged, [this](auto& entry) { return IsRefused(entry.first); });
}

// Saves only refusals that still count.
void Player_Invitations::SaveRefuseAcceptPersonInvite() {
    // Without a valid id there is no account to name the file after.
    if (GetUserId() <= 0) return;
    Json::Value saved(Json::objectValue);
    for (auto [user, time] : s_invitations.refused) {
        // Refusals that have run out are dropped here, as the file is written anew each time. If
        // none are left, "List" isn't created, and the next reading stops at its check for an
        // array.
        if (!IsRefused(user) || user == GetUserId()) continue;
        Json::Value& entry = saved["List"].append(Json::objectValue);
        entry["UserID"] = std::to_string(user);
        // Saved as a signed number because the reading accepts only isInt. Larger times survive
        // the trip: 3000000000 is written as -1294967296 and cast back to 3000000000.
        entry["LastTime"] = i32(time);
    }
    Json::StreamWriterBuilder compact;
    compact["indentation"] = "";
    engine::Files::instance()->write(fileOf(GetUserId()), Json::writeString(compact, saved));
}
