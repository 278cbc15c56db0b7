/*
 * Takes what players and neighbours say, stores it and brings it to those who may hear it. Public
 * lines are numbered in say(), and each player's "heard" number tells tellNew() where to go on.
 * Alliance lines go at once to the members online, and whispers to both partners, with a list for
 * a player who is away. These stored lines are built by lineOf() and cut to the latest by
 * keepLast(). The answer to MSG_REQUEST_SOCIAL_CHAT checks a line and picks its path, while voices
 * are passed on without being stored.
 */
#include "sample/server/Chats.h"

#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Net/NetCenter/ChatHandler.h"
#include "sample/referee/Hex.h"
#include "sample/server/Alliance.h"
#include "sample/server/AllianceFolk.h"
#include "sample/server/Days.h"
#include "sample/server/Goods.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Notice.h"
#include "sample/server/Opponents.h"
#include "sample/server/PowerWar.h"
#include "sample/server/Profiles.h"
#include "sample/server/Role.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Message;
using sample::Server;
using namespace sample;

namespace {

// The limit holds for each list by itself: a channel, an alliance, a talk, or the lines that wait
// for one player.
constexpr Json::ArrayIndex Kept = 50;

void keepLast(Json::Value& lines, const Json::Value& line) {
    lines.append(line);
    if (lines.size() <= Kept) return;
    Json::Value newest(Json::arrayValue);
    // The newest lines are copied into a fresh array: of 51 lines, those from index 1 on stay.
    // Public lines carry their own number, so their changed index does no harm.
    for (Json::ArrayIndex i = lines.size() - Kept; i < lines.size(); ++i) newest.append(lines[i]);
    lines = newest;
}

// ---- heroes shown off

using CardBytes = std::array<char, sizeof(SOCIAL_HEROINFO)>;

std::string cardOf(Server& server, const std::string& user, const std::string& id) {
    const Json::Value& player = server.player(user);
    const Json::Value* hero = heroOf(player, atoi(id.c_str()));
    // The card is stored byte for byte, written as hex so that it fits into a JSON string. If the
    // player has no such hero, the card is all zeros. A change of the struct's layout would change
    // the meaning of stored cards.
    const auto bytes = std::bit_cast<CardBytes>(hero ? heroCard(player, *hero) : SOCIAL_HEROINFO{});
    return referee::hexOf({bytes.data(), bytes.size()});
}

// A line keeps the hero whom it shows: later another one may have his number. Lines of older worlds have only that.
Json::Value lineOf(Server& server, const std::string& user, const std::string& text, E_Line kind, i64 time) {
    Json::Value line;
    line["user"] = user;
    line["time"] = Json::Int64(time);
    line["kind"] = kind;
    line["text"] = text;
    // The text of a hero's line is the number of that hero, which is how the card is found here.
    if (kind == ChatLine_Hero) line["hero"] = cardOf(server, user, text);
    return line;
}

SOCIAL_HEROINFO shownHero(Server& server, const Json::Value& line) {
    // The card starts as zeros and copy() writes no more than its size, so a shorter stored text
    // leaves the rest zero and a longer one is cut.
    CardBytes card{};
    referee::bytesOf(line.isMember("hero") ? line["hero"].asString()
                                           : cardOf(server, line["user"].asString(), line["text"].asString()))
        .copy(card.data(), card.size());
    return std::bit_cast<SOCIAL_HEROINFO>(card);
}

// Neighbours speak the language of whoever listens.
std::string heardBy(Server& server, const std::string& listener, const Json::Value& line) {
    const std::string text = line["text"].asString();
    // What a real player wrote is passed on word for word.
    if (isPlayed(server, line["user"].asString())) return text;
    return translated(std::as_const(server.state)["players"][listener]["language"].asInt(), text);
}

// ---- public channels: state["chats"][channel] is {count, lines: [{number, user, time, kind, value, text, hero}]}

Json::Value& chatOf(Server& server, int channel) { return server.state["chats"][std::to_string(channel)]; }

// Each side of the power war has a channel of its own.
bool mayHear(Client& client, int channel) {
    // Channels up to Chat_PowerWar itself are heard by everybody. Above it the distance is the
    // side: Chat_PowerWar + 2 is only for players of side 2. Negative channels are refused.
    const int side = channel - Chat_PowerWar;
    return channel >= 0 && (side <= 0 || side == sideInPowerWar(client.server, client.user));
}

std::string textFor(Client& client, const Json::Value& line, i64 gift) {
    // A gift's line has no words of its own; its text is the mark that tells whether this listener
    // can still open it. It depends on the moment, so it is made at sending and not stored.
    return line["kind"].asInt() == ChatLine_SnatchGift ? giftMark(client, gift)
                                                       : heardBy(client.server, client.user, line);
}

MSG_RESP_GETWORLDCHAT_TEMP lineEntry(Client& client, const Json::Value& line) {
    const std::string user = line["user"].asString();
    return {.sender = std::stoll(user),
            .time = line["time"].asUInt(),
            .kind = E_Line(line["kind"].asUInt()),
            .value = line["value"].asUInt(),
            .name = Text{nameOf(client.server, user)},
            .text = Text{textFor(client, line, line["value"].asInt64())},
            .head = headOf(client.server, user)};
}

// The lines that the player hasn't heard yet, the oldest page first; in each page the newest line.
void tellNew(Client& client, int channel) {
    constexpr size_t PerPage = 5, First = 20;
    // Opening a channel that nobody has used creates its empty record.
    const Json::Value& chat = chatOf(client.server, channel);
    Json::Value& heard = client.player()["heard"][std::to_string(channel)];
    const u32 count = chat["count"].asUInt();
    // A first visit begins 20 lines back: at a count of 120 that is number 100. With only 7 lines
    // the smaller number is subtracted, or the unsigned result would wrap around.
    const u32 from = heard.isNull() ? count - std::min<u32>(count, First) : heard.asUInt();
    // The test for null matters in an empty channel. There the count is 0, which null also reads
    // as, but the entry must still be written: say() sends new lines only to players who have it.
    if (heard.isNull() || heard.asUInt() != count) heard = count;
    std::vector<const Json::Value*> fresh;
    // Lines of blocked users are passed over for good, since the number above already counts them
    // as heard.
    for (const Json::Value& line : chat["lines"])
        if (line["number"].asUInt() >= from && !blocks(client.server, client.user, line["user"].asString()))
            fresh.push_back(&line);
    // Twelve fresh lines go out as pages of 5, 5 and 2.
    for (size_t first = 0; first < fresh.size(); first += PerPage) {
        const size_t end = std::min(first + PerPage, fresh.size());
        Filled<MSG_RESP_GETWORLDCHAT_HEROINFO> heroes;
        heroes->channel = u8(channel);
        for (size_t i = first; i < end; ++i) {
            const Json::Value& line = *fresh[i];
            if (line["kind"].asUInt() != ChatLine_Hero) continue;
            SOCIAL_HEROINFO card = shownHero(client.server, line);
            // The card and its line share this number, which say() puts into the value, so the two
            // can be matched. The cards are sent before the page that refers to them.
            card.index = line["value"].asInt();
            heroes->heroes(card);
        }
        if (heroes->count) client.send(heroes);
        Filled<MSG_RESP_GETWORLDCHAT> lines({.channel = channel});
        // The index is lowered right after the comparison, so the loop runs from end - 1 down to
        // first and also stops correctly when first is 0.
        for (size_t i = end; i-- > first;) lines->lines(lineEntry(client, *fresh[i]));
        client.send(lines);
    }
}

// ---- conversations: state["talks"]["9001:1001"] is [{user, time, kind, text, hero}]

std::string talkOf(const std::string& a, const std::string& b) { return std::min(a, b) + ":" + std::max(a, b); }

// The same message goes to the listener and back to the speaker. The wording follows the
// receiver's language in both cases.
Message privateLine(Server& server, const std::string& to, const Json::Value& line) {
    const std::string from = line["user"].asString();
    Filled<MSG_REQUEST_SOCIAL_CHAT> told({.sender = std::stoll(from),
                                          .receiver = std::stoll(to),
                                          .alliance = -1,
                                          .channel = Chat_Private,
                                          .kind = E_Line(line["kind"].asUInt())});
    told->name(nameOf(server, from));
    told->text(heardBy(server, to, line));
    told->time = line["time"].asInt64();
    told->avatar = headOf(server, from);
    return told;
}

ChatRole roleEntry(Server& server, const std::string& user) {
    return {.user = std::stoll(user), .head = headOf(server, user), .name = Text{nameOf(server, user)}};
}

Message shownHero(Server& server, bool isPrivate, const std::string& owner, const Json::Value& line) {
    // In a private talk the owner is the one who receives the line, in an alliance the one who
    // shows the hero. The index is the hero's number from the text.
    Filled<MSG_RESP_SOCIAL_CHAT_HEROINFO> card({.index = u16(atoi(line["text"].asCString())), .isPrivate = isPrivate});
    card->owner = std::stoll(owner);
    card->hero = shownHero(server, line);
    return card;
}

void hear(Client& client, const Json::Value& line) {
    // The card goes ahead of the line that shows it.
    if (line["kind"].asInt() == ChatLine_Hero) client.send(shownHero(client.server, true, client.user, line));
    client.send(privateLine(client.server, client.user, line));
}

}  // namespace

i64 sample::nowInMilliseconds(Server& server) {
    static i64 last;
    // Each result is greater than the one before, even if the clock stands still: two calls in
    // second 5 give 5000 and 5001. Alliance gifts use the number as their id, so it must not
    // repeat.
    return last = std::max(last + 1, server.now() * 1000);
}

std::string sample::nameOf(Server& server, const std::string& user) {
    const Json::Value* person = findPerson(server, user);
    const std::string name = person ? (*person)["name"].asString() : "Somebody";
    return name.empty() ? "Traveller" : name;
}

HeadInfo sample::headOf(Server& server, const std::string& user) {
    constexpr u16 Avatars[] = {11, 21, 31, 41};
    const Json::Value* person = findPerson(server, user);
    const HeadInfo chosen = person ? headOf(*person) : HeadInfo{};
    // Only those whom nobody plays get a face made up for them; a player without a chosen one
    // keeps the empty head.
    if (chosen != HeadInfo{} || isPlayed(server, user)) return chosen;
    // The face follows from the number and stays the same: 9002 % 4 is 2, which gives 31.
    return {.avatar = Avatars[strtoull(user.c_str(), nullptr, 10) % std::size(Avatars)]};
}

bool sample::blocks(Server& server, const std::string& user, const std::string& other) {
    // The direction counts: this asks whether user has blocked other. The constant view adds no
    // record for somebody unknown.
    return std::as_const(server.state)["players"][user]["blocked"].isMember(other);
}

void sample::say(Server& server, E_Chat channel, const std::string& user, const std::string& text, E_Line kind,
                 u32 value) {
    Json::Value& chat = chatOf(server, channel);
    Json::Value line = lineOf(server, user, text, kind, server.now());
    // The count is of lines ever said, not of lines kept. It goes on rising when old ones are
    // dropped, and so "heard" stays comparable with it.
    line["number"] = chat["count"].asUInt();
    line["value"] = kind == ChatLine_Hero ? chat["count"].asUInt() : value;
    chat["count"] = chat["count"].asUInt() + 1;
    keepLast(chat["lines"], line);
    // Only listeners who have opened the channel since they entered are served at once; the others
    // get its last lines when they ask.
    for (Client* listener : server.players())
        if (listener->player()["heard"].isMember(std::to_string(channel)) && mayHear(*listener, channel))
            tellNew(*listener, channel);
}

void sample::sayToAlliance(Server& server, const Json::Value& alliance, const std::string& user,
                           const std::string& text, E_Line kind, i64 time) {
    // A time is given only for gifts, whose id it is. Other lines get a fresh number.
    const Json::Value line = lineOf(server, user, text, kind, time ? time : nowInMilliseconds(server));
    const std::string id = alliance["id"].asString();
    keepLast(server.state["allianceChats"][id], line);
    Filled<MSG_RESP_CONSORTIA_CHATINFO> told(
        {.sender = std::stoll(user), .alliance = alliance["id"].asInt(), .channel = Chat_Alliance});
    told->name(nameOf(server, user));
    told->kind = kind;
    told->avatar = headOf(server, user);
    told->time = line["time"].asInt64();
    // The speaker is among the members and gets his own line this way. The text is set for each
    // one, because its language can differ.
    for (Client* member : membersOnline(server, alliance)) {
        if (blocks(server, member->user, user)) continue;
        if (kind == ChatLine_Hero) member->send(shownHero(server, false, user, line));
        told->text(heardBy(server, member->user, line));
        member->send(told);
    }
}

void sample::whisper(Server& server, const std::string& from, const std::string& to, const std::string& text,
                     E_Line kind) {
    const Json::Value line = lineOf(server, from, text, kind, nowInMilliseconds(server));
    if (blocks(server, to, from)) {  // the speaker isn't told
        // The speaker sees his line as usual, but it is neither stored nor delivered, and the
        // partner lists stay unchanged.
        if (Client* speaker = server.online(from)) speaker->send(privateLine(server, to, line));
        return;
    }
    keepLast(server.state["talks"][talkOf(from, to)], line);
    // Both sides remember the time of the last line; the list of partners is sorted by it.
    server.player(from)["partners"][to] = server.player(to)["partners"][from] = line["time"];
    // Remembers since when a player has been waiting for a word from somebody whom nobody plays.
    if (isPlayed(server, from) && !isPlayed(server, to))
        server.player(from)["unanswered"][to] = Json::Int64(server.now());
    if (Client* speaker = server.online(from)) speaker->send(privateLine(server, to, line));
    // Someone who is online hears the line now. For a player who is away it is set aside until his
    // tick, and for a neighbour the stored talk is enough.
    if (Client* listener = server.online(to))
        hear(*listener, line);
    else if (isPlayed(server, to))
        keepLast(server.player(to)["unheard"], line);
}

// ---- saying something

static void refuse(Client& client, u8 reason) {
    Filled<MSG_RESP_WORLDCHAT> told({.channel = Chat_World});
    told->reason = reason;
    client.send(told);
}

static void invite(Client& client) {
    Json::Value* alliance = allianceOf(client);
    // spend() comes last, so the alliance pays only if the player belongs to it and manages it.
    if (!alliance || !manages(client) || !spend(*alliance, table("Corps")->IntAttribute("InviteMoney"))) return;
    // An invitation travels in the form of a chat line: the banner takes the sender's place and
    // the power needed to join the receiver's.
    Filled<MSG_REQUEST_SOCIAL_CHAT> card({.sender = (*alliance)["banner"].asInt(),
                                          .receiver = (*alliance)["joinPower"].asInt(),
                                          .alliance = (*alliance)["id"].asInt(),
                                          .channel = Chat_Invitation});
    card->name((*alliance)["name"].asString());
    for (Client* listener : client.server.players()) listener->send(card);
}

// The game lets its player wait between two lines that everybody reads; a changed one doesn't. Lines that a slow
// connection has held back come together.
static bool isFlooding(Client& client, int channel) {
    constexpr i64 Minute = 60;
    constexpr int Most = 20;
    const i64 now = client.server.now();
    // A player with 20 lines from the last minute among those kept is refused the next one. The
    // distance is taken without its sign, so a line dated well ahead of the clock doesn't count
    // either.
    return std::ranges::count_if(chatOf(client.server, channel)["lines"], [&](const Json::Value& line) {
               return line["user"] == client.user && std::abs(now - line["time"].asInt64()) < Minute;
           }) >= Most;
}

std::map<int, sample::RoomChat>& sample::roomChats() {
    // The map is made at the first call, so other code can register a room while the program is
    // still starting, whatever the order of the files.
    static std::map<int, RoomChat> rooms;
    return rooms;
}

ANSWER(MSG_REQUEST_SOCIAL_CHAT) {
    enum : u8 { NoHorn = 1, TooFast };
    const u8 channel = request.channel;
    const E_Line kind = request.kind;
    const std::string text = request.text();
    // Invitations and gifts are dealt with before the checks on text, as they need none.
    if (channel == Chat_Invitation) return invite(client);
    if (kind == ChatLine_SnatchGift) return leaveGift(client, E_Chat(channel));
    const bool isWritten = kind == ChatLine_Text || kind == ChatLine_Emoji || kind == ChatLine_Hero;
    // For a hero's line the text must be the number of a hero whom the player has, since the card
    // is made from it.
    if (!isWritten || text.empty() || (kind == ChatLine_Hero && !heroOf(client.player(), atoi(text.c_str())))) return;
    if (channel == Chat_Private) {
        const std::string to = std::to_string(request.receiver);
        // Nobody whispers to himself, and settle() must accept the partner first.
        if (to != client.user && settle(client.server, to)) whisper(client.server, client.user, to, text, kind);
        return;
    }
    if (channel == Chat_Alliance) {
        if (Json::Value* alliance = allianceOf(client))
            sayToAlliance(client.server, *alliance, client.user, text, kind);
        return;
    }
    // Rooms come before the public channels and have no flood check or price here; their own
    // function decides.
    if (const auto room = roomChats().find(channel); room != roomChats().end()) return room->second(client, request);
    const bool isPublic = channel == Chat_World || channel == Chat_Society || channel == Chat_Lan;
    // Apart from the three public channels, only those above Chat_PowerWar remain, and only for
    // the player's own side.
    if (!isPublic && (channel <= Chat_PowerWar || !mayHear(client, channel))) return;
    // This stands before the horn is taken, so a line refused for haste costs nothing. Only the
    // world's channel asks for a horn.
    if (isFlooding(client, channel)) return refuse(client, TooFast);
    if (channel == Chat_World && !takeItem(client, ItemId_Horn, 1)) return refuse(client, NoHorn);
    say(client.server, E_Chat(channel), client.user, text, kind);
}

// ---- listening

ENTER(chats) { client.player().removeMember("heard"); }

// Lines that friends wrote while the player was away
TICK(unheard) {
    Json::Value unheard;
    // While toldPower is negative the lines stay where they are. Then they are taken out of the
    // record in one step, so they are heard once.
    if (client.toldPower < 0 || !client.player().removeMember("unheard", &unheard)) return;
    for (const Json::Value& line : unheard) hear(client, line);
}

// A few horns for each day. They come once the player has a bag.
ENTER(items_horns) {
    constexpr int HornsADay = 5;
    if (firstToday(client, "horns")) giveItem(client, ItemId_Horn, HornsADay);
}

ANSWER(MSG_REQUEST_GETWORLDCHAT) {
    // A refused channel gets no answer, and no "heard" entry either, so say() won't send its
    // lines.
    if (mayHear(client, request.channel)) tellNew(client, request.channel);
}

ANSWER(MSG_REQUEST_GETSELECTCHAT) {
    // Each channel has a bit: 5 asks for the world and the LAN, but not for the society.
    if (request.channels & 1) tellNew(client, Chat_World);
    if (request.channels & 2) tellNew(client, Chat_Society);
    if (request.channels & 4) tellNew(client, Chat_Lan);
}

// The player's last partners in talks
ANSWER(1150) {
    std::vector<std::pair<i64, std::string>> partners;
    const Json::Value& all = client.player()["partners"];
    // The time is negated so that the plain sort puts the latest partner first. Equal times are
    // ordered by user.
    for (const std::string& user : all.getMemberNames()) partners.emplace_back(-all[user].asInt64(), user);
    std::ranges::sort(partners);
    Filled<MSG_RESP_PRIVATE_CHAT_ROLE, 1151> told;
    // A blocked partner is only hidden: his entry stays, and he is back in the list once he is no
    // longer blocked.
    for (const auto& [time, user] : partners)
        if (!blocks(client.server, client.user, user)) told->roles(roleEntry(client.server, user));
    client.send(told);
}

// This removes only the player's own entry. The talk itself stays, and so does the entry on the
// partner's side.
ANSWER(MSG_REQUEST_DELPRIVATECHATROLE) { client.player()["partners"].removeMember(std::to_string(request.partner)); }

ANSWER(MSG_REQUEST_SPECIALPRIVATECHATROLE) {
    Filled<MSG_RESP_PRIVATE_CHAT_ROLE, 1154> told;
    // Users whom settle() doesn't accept are left out, so the answer may be shorter than the
    // request.
    for (i64 id : request.users())
        if (const std::string user = std::to_string(id); settle(client.server, user))
            told->roles(roleEntry(client.server, user));
    client.send(told);
}

ANSWER(MSG_REQUEST_PLAYERCHATINFOLIST) {
    Filled<MSG_RESP_PLAYER_CHAT_INFO_LIST> told;
    told->page = request.page;
    for (i64 user : request.users()) told->users(roleEntry(client.server, std::to_string(user)));
    client.send(told);
}

// The lines that were said while the player was away, six a page
ANSWER(MSG_REQUEST_SOCIALCHATOFFLINE) {
    constexpr Json::ArrayIndex PerPage = 6;
    const bool isPrivate = request.channel == Chat_Private;
    // Lines are not marked as read here, so a later request gets the same ones again.
    if (request.isRead) return;  // the player has read these lines
    const std::string partner = std::to_string(request.partner);
    const Json::Value* alliance = isPrivate ? nullptr : allianceOf(client);
    if (!isPrivate && !alliance) return;
    const Json::Value& state = client.server.state;  // asking for a talk doesn't begin one
    const Json::Value& lines =
        isPrivate ? state["talks"][talkOf(client.user, partner)] : state["allianceChats"][(*alliance)["id"].asString()];
    Json::ArrayIndex from = 0;
    // The body runs at least once, so a talk without lines still gets one empty page, marked as
    // the last. Thirteen lines make pages of 6, 6 and 1.
    do {
        Filled<MSG_RESP_SOCIAL_CHAT_OFFLINE> page;
        for (const Json::ArrayIndex end = std::min(from + PerPage, lines.size()); from < end; ++from) {
            const Json::Value& line = lines[from];
            const std::string user = line["user"].asString();
            const E_Line kind = E_Line(line["kind"].asUInt());
            // The receiver of a line is whichever of the two didn't say it.
            const std::string to = user == client.user ? partner : client.user;
            if (kind == ChatLine_Hero) client.send(shownHero(client.server, isPrivate, isPrivate ? to : user, line));
            // The owner is the receiver in a talk and the alliance's number otherwise. An
            // alliance's gift is found by the time of its line, so that is what textFor() gets.
            page->lines({.sender = std::stoll(user),
                         .owner = isPrivate ? std::stoll(to) : (*alliance)["id"].asInt64(),
                         .time = line["time"].asInt64(),
                         .channel = isPrivate ? Chat_Private : Chat_Alliance,
                         .kind = kind,
                         .text = Text{textFor(client, line, line["time"].asInt64())}});
        }
        if (isPrivate) {
            page->first = std::stoll(client.user);
            page->second = std::stoll(partner);
        }
        page->isLast = from >= lines.size();
        page->isPrivate = isPrivate;
        client.send(page);
    } while (from < lines.size());
}

// ---- voices, which the server hands on piece by piece

ANSWER(MSG_REQUEST_VOICECHAT) {
    Filled piece = spokenBy(client, request);
    const E_VoiceChannel channel = piece->channel;
    const std::string to = std::to_string(piece->target);
    // A private piece is passed on only if the listener is online at this moment and hasn't
    // blocked the speaker. It isn't kept for later.
    if (channel == Voice_Private && !blocks(client.server, to, client.user))
        if (Client* listener = client.server.online(to)) listener->send(piece);
    const Json::Value* alliance = channel == Voice_Alliance ? allianceOf(client) : nullptr;
    if (!alliance) return;
    // Unlike a written line, a voice isn't sent back to the one who speaks.
    for (Client* member : membersOnline(client.server, *alliance))
        if (member != &client && !blocks(client.server, member->user, client.user)) member->send(piece);
}
