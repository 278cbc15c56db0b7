// Conversations with single players, and lines from the time when the player was offline.
#include "Classes/DBC/Find.h"
#include "Classes/Logic/Alliance/ConsortiaNews.h"
#include "Classes/Logic/Friends/FriendEvents.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Net/NetCenter/ChatHandler.h"
#include "Classes/Net/NetCenter/FriendHandler.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Friends/InvitationNotifysFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/Main/MainUIStyleBaseFrame.h"

constexpr size_t Kept = 50;  // lines of a conversation
constexpr u16 NewLineSound = 1050;

// The conversations are held by pointer, so a UserChatData& stays valid while this vector grows or
// is sorted. _append() relies on that: it sorts the list and goes on using its chat.
static UserChats s_chats;
// Names and heads of writers by user id. _deliverAlliance() puts them into lines that came from
// the history without a name.
static std::map<i64, ChatBaseInfo> s_people;
static std::vector<MSG_RESP_CONSORTIA_CHATINFO> s_allianceLines;  // lines that wait until the history has come
static bool s_delivered;                                          // true: the alliance's history has come

const UserChats& Player_Chat::GetUserChats() { return s_chats; }

UserChatData* Player_Chat::GetUserChatList(i64 partner) {
    const auto chat = std::ranges::find(s_chats, partner, [](const auto& chat) { return chat->user; });
    return chat == s_chats.end() ? nullptr : chat->get();
}

// The newest conversation comes first; those with equal times keep their order. The time of a chat
// is in seconds, while the times of its lines are in milliseconds.
void Player_Chat::_sortChats() {
    std::ranges::stable_sort(s_chats, std::greater{}, [](const auto& chat) { return chat->time; });
}

static void forgetAlliance() {
    s_allianceLines.clear();
    s_delivered = false;
}

// Lines of the new session may come before the player's role does.
static const AtLogin s_forgetTalks([] {
    s_chats.clear();
    s_people.clear();
    forgetAlliance();
    UserChatBase::nCurIndex = 0;
    if (auto* hub = InvitationNotifysFrame::m_pThis.existing()) hub->CleanUserCache();
});

// The next alliance has a history of its own.
static const OnConsortiaNews s_out({News_Out}, [](const auto&) { forgetAlliance(); });

// ---- partners

// Without `head` the server is asked for the partner's profile.
UserChatData& Player_Chat::_openChat(i64 partner, const std::string& name, const HeadInfo* head) {
    // A known conversation is returned as it is, and `name` and `head` are then ignored. For a new
    // one a friend's own name replaces `name`, but a given `head` wins over the friend's head. The
    // new entry stands at the end of the list without a time, so the caller has to set the time
    // and sort.
    if (UserChatData* known = GetUserChatList(partner)) return *known;
    UserChatData& chat = *s_chats.emplace_back(std::make_unique<UserChatData>());
    chat.user = partner;
    chat.name = name;
    const FriendChatUserInfo* friendly = my<Player_Friends>()->GetFriendChatUserInfo(partner);
    if (friendly) {
        chat.power = friendly->power;
        chat.head = friendly->head;
        chat.name = PlainText(TextOf(friendly->name));
    }
    if (head) chat.head = *head;
    if (!head && !friendly) RequestSpecialPrivateChatRole({partner});
    return chat;
}

void Player_Chat::AddUserChatData(i64 user) {
    const FriendChatUserInfo* friendly = my<Player_Friends>()->GetFriendChatUserInfo(user);
    // The check for an existing conversation must come before _openChat(), which would return the
    // old one and let the next line overwrite its time.
    if (GetUserChatList(user) || !friendly) return;
    _openChat(user, "", nullptr).time = u32(ServerNow());
    _sortChats();
}

void Player_Chat::AddUserChatData(UserChatData partner) {
    if (GetUserChatList(partner.user)) return;
    partner.time = u32(ServerNow());
    // The profile is requested before the move below, which leaves `partner` without dependable
    // contents.
    if (!partner.head.avatar) RequestSpecialPrivateChatRole({partner.user});
    s_chats.push_back(std::make_unique<UserChatData>(std::move(partner)));
    _sortChats();
}

// This destroys the UserChatData, so pointers from GetUserChatList() and lines held only by this
// conversation end here.
void Player_Chat::DelUserChatData(i64 partner) {
    std::erase_if(s_chats, [=](const auto& chat) { return chat->user == partner; });
    if (auto* hub = InvitationNotifysFrame::m_pThis.existing()) hub->DeleteLastChat(partner);
}

void Player_Chat::_renameChat(i64 partner, const std::string& name, i32 power) {
    UserChatData* chat = GetUserChatList(partner);
    if (!chat) {
        // A conversation made here goes to the end of the list and isn't sorted in; it gets a
        // place by time at the next _sortChats().
        chat = s_chats.emplace_back(std::make_unique<UserChatData>()).get();
        chat->user = partner;
    }
    chat->name = name;
    chat->power = power;
}

// Known partners are updated in place and keep their lines and time, while unknown ones are added
// at the end. Returns the ids in the order of the message, so that the callers can see whether it
// held anybody.
std::vector<i64> Player_Chat::_fillRoles(const MSG_RESP_PRIVATE_CHAT_ROLE& partners) {
    std::vector<i64> users;
    for (ChatRole partner : partners.roles()) {
        UserChatData* chat = GetUserChatList(partner.user);
        if (!chat) chat = s_chats.emplace_back(std::make_unique<UserChatData>()).get();
        chat->user = partner.user;
        chat->name = PlainText(TextOf(partner.name));
        chat->power = 0;
        chat->role = partner.role;
        chat->head = partner.head;
        users.push_back(partner.user);
    }
    return users;
}

// The list isn't sorted here, so new partners stay in the order in which the server named them.
void Player_Chat::Server_RespPrivateChatRole(MSG_RESP_PRIVATE_CHAT_ROLE* partners) {
    const std::vector<i64> users = _fillRoles(*partners);
    if (!users.empty()) RequestFriendStatus(Status_Listed, users);
    NC::Notify(TalksChanged, true);
}

void Player_Chat::Server_RespSpecialPrivateChatRole(MSG_RESP_PRIVATE_CHAT_ROLE* partners) {
    if (!_fillRoles(*partners).empty()) _sortChats();
    NC::Notify(TalksChanged, false);
}

// ---- lines

void Player_Chat::_chatUserChatData(UserChatData& chat) {
    // The size must be checked first, as with fewer lines `end() - Kept` would lie before the
    // beginning. With 53 lines the first 3 go and the newest 50 stay.
    if (chat.lines.size() > Kept) chat.lines.erase(chat.lines.begin(), chat.lines.end() - Kept);
}

void Player_Chat::_append(UserChatData& chat, UserChatLine line, bool tells) {
    chat.time = u32(ServerNow());
    chat.lines.push_back(line);
    _chatUserChatData(chat);
    const i64 partner = chat.user;
    // Must be read before _setOnline() changes it, as the notice further down depends on the state
    // before this line came.
    const bool wasOnline = my<Player_Friends>()->IsOnline(partner);
    // A line from the partner shows that he is online, whatever the last status said.
    if (!line->isMine) my<Player_Friends>()->_setOnline(partner, true);
    ChatFrame::m_pThis->AddNewPrivateChat(&chat, line);
    InvitationNotifysFrame::m_pThis->AppendUserChat(chat, line);
    _sortChats();
    // The list of talks changes in two cases: this is the first line of the conversation, or the
    // partner has just turned from offline to online by writing.
    if (chat.lines.size() == 1 || (!line->isMine && !wasOnline)) NC::Notify(TalksChanged, false);
    if (!tells) return;
    NC::Notify(TipChanged, Tip_Friends, -1);
    NC::Notify(FriendTalksChanged);
    AudioManager::m_pThis->PlayEffect(NewLineSound);
}

// The result points into the line itself, so it is good only as long as that line is kept. Voice
// lines and lines without a hero are passed over, and null means that nothing fits.
const SOCIAL_HEROINFO* Player_Chat::GetPrivateChatHeroInfo(i64 partner, int index) {
    const UserChatData* chat = GetUserChatList(partner);
    if (!chat) return nullptr;
    for (const UserChatLine& line : chat->lines)
        if (line->index == index && !line->isVoice && line->hero.hero) return &line->hero;
    return nullptr;
}

// ---- the alliance's lines wait for its history, and the history waits for the names of the writers

const ChatBaseInfo* Player_Chat::GetChatBaseInfo(i64 user) { return Find(s_people, user); }

// Until the history has come, live lines are held back so that they can be sorted in with it. Of
// those that wait the oldest is dropped when a 51st is added.
void Player_Chat::_toAlliance(const MSG_RESP_CONSORTIA_CHATINFO& line) {
    if (s_delivered) return ChatFrame::m_pThis->RespConsortiaChatInfo(&line);
    s_allianceLines.push_back(line);
    if (s_allianceLines.size() > Kept) s_allianceLines.erase(s_allianceLines.begin());
}

void Player_Chat::_deliverAlliance() {
    // Set before the loop, so that a line which comes from now on goes straight to the frame. The
    // exchange empties the waiting list at the same time, and no line is delivered twice.
    s_delivered = true;
    for (MSG_RESP_CONSORTIA_CHATINFO& line : std::exchange(s_allianceLines, {})) {
        if (ChatFrame::m_pThis->IsDisableUser(line.sender)) continue;
        // Without an entry for the writer the line keeps the name and head it came with, as live
        // lines do.
        if (const ChatBaseInfo* writer = GetChatBaseInfo(line.sender)) {
            line.SetName(writer->name);
            line.avatar = writer->head;
        }
        ChatFrame::m_pThis->RespConsortiaChatInfo(&line);
    }
}

void Player_Chat::Server_RespPlayerChatInfoList(MSG_RESP_PLAYER_CHAT_INFO_LIST* users) {
    constexpr int Last = 2;
    for (ChatRole user : users->users()) s_people[user.user] = {user.head, PlainText(TextOf(user.name))};
    // Earlier pages only fill s_people. Delivery waits for the page numbered Last, when the names
    // asked for have come.
    if (users->page == Last && !s_allianceLines.empty()) _deliverAlliance();
}

void Player_Chat::Server_RespSocialChatOffline(MSG_RESP_SOCIAL_CHAT_OFFLINE* page) {
    page->isPrivate == 1 ? _readPrivateOffline(*page) : _readAllianceOffline(*page);
}

void Player_Chat::_readAllianceOffline(const MSG_RESP_SOCIAL_CHAT_OFFLINE& page) {
    const i32 alliance = GetMainPlayer()->GetConsortiaMySelf()->consortiaId;
    const auto lines = page.lines();
    // Pages are ignored once the history is delivered, or if their first line belongs to another
    // alliance. An empty page passes, so an empty last page can still finish the history.
    if (s_delivered || (!lines.empty() && lines[0].owner != alliance)) return;
    const i64 heard = _firstVoiceTime();  // from this time on the voice messages themselves are there
    for (OfflineLine line : lines) {
        const bool isVoice = line.kind == ChatLine_Voice;
        if (isVoice && heard && line.time >= heard) continue;
        MSG_RESP_CONSORTIA_CHATINFO& kept = s_allianceLines.emplace_back();
        kept.sender = line.sender;
        kept.alliance = i32(line.owner);
        kept.channel = line.channel;
        kept.kind = line.kind;
        kept.time = line.time;
        // A live voice line carries the index of its clip as text. Here there is no clip, and -1
        // stands in its place.
        kept.SetText(isVoice ? "-1" : TextOf(line.text));
    }
    if (page.isLast != 1) return;

    // Puts the history and the live lines that waited into one order by time, which also brings
    // lines with the same time next to each other for the check below.
    std::ranges::stable_sort(s_allianceLines, {}, [](const auto& line) { return line.time; });
    std::vector<MSG_RESP_CONSORTIA_CHATINFO> own;
    std::set<i64> strangers;
    for (const MSG_RESP_CONSORTIA_CHATINFO& line : std::exchange(s_allianceLines, {})) {
        const bool isDouble = !own.empty() && own.back().time == line.time && own.back().sender == line.sender;
        if (isDouble || line.alliance != alliance) continue;
        own.push_back(line);
        // A set, so each writer is asked for once however many lines he wrote. Lines that carry a
        // name need no request.
        if (line.name().empty() && !GetChatBaseInfo(line.sender)) strangers.insert(line.sender);
    }
    // Stored before the request, since the answer calls _deliverAlliance(), which reads this list.
    // Without strangers it is delivered at once, and even an empty history sets s_delivered.
    s_allianceLines = std::move(own);
    if (strangers.empty()) return _deliverAlliance();
    RequestPlayerChatInfoList({strangers.begin(), strangers.end()});
}

void Player_Chat::_readPrivateOffline(const MSG_RESP_SOCIAL_CHAT_OFFLINE& page) {
    // The partner is whichever of the two isn't the user: for user 7, both the pair 7 and 9 and
    // the pair 9 and 7 give 9.
    const i64 partner = page.second == GetUserId() ? page.first : page.second;
    UserChatData& chat = _openChat(partner, "", nullptr);
    chat.offline = Offline_Loaded;
    i64 heard = 0;  // voice messages that came themselves are the newest
    for (const UserChatLine& line : chat.lines)
        if (line->isVoice) heard = line->time;
    for (OfflineLine line : page.lines()) {
        const bool isVoice = line.kind == ChatLine_Voice;
        if (isVoice && heard && line.time > heard) continue;
        // The type must agree with isVoice, because GetVoiceChat() casts to UserVoiceChat on the
        // strength of that flag alone.
        const UserChatLine said = isVoice ? std::make_shared<UserVoiceChat>() : std::make_shared<UserChatBase>();
        said->isVoice = isVoice;
        said->isMine = line.sender == GetUserId();
        said->time = line.time;
        said->kind = line.kind;
        said->head = said->isMine ? my<Player_Profile>()->GetHeadInfo() : chat.head;
        if (!isVoice) said->text = PlainText(TextOf(line.text));
        // For a hero the text is a number, so this has to follow the line that fills the text:
        // "37" asks for hero 37 of the line's owner.
        if (line.kind == ChatLine_Hero) said->hero = _takePrivateHero(line.owner, atoi(said->text.c_str()));
        chat.lines.push_back(said);
    }
    if (page.isLast != 1) return;

    std::ranges::stable_sort(chat.lines, {}, [](const UserChatLine& line) { return line->time; });
    // Lines with the same time count as one. The sort is stable, so the line that was already held
    // stands before its copy from the page and is the one that stays.
    const auto doubles = std::ranges::unique(chat.lines, {}, [](const UserChatLine& line) { return line->time; });
    chat.lines.erase(doubles.begin(), doubles.end());
    // Trimmed only after the doubles are gone, so that they don't push out older lines.
    _chatUserChatData(chat);
    // From milliseconds to seconds: 1700000000123 becomes 1700000000.
    if (!chat.lines.empty()) chat.time = u32(chat.lines.back()->time / 1000);
    NC::Notify(OfflineTalkArrived, partner);
}
