/*
 * Keeps a player's battle reports and letters in his JSON data and answers the client's requests
 * to list, read, open and delete them. Both are stored for a player who is away, too; one who is
 * online gets a new count of unseen ones through tellNew. shown() decides which letters have a
 * place in the mailbox: the others stay stored and move up when opened ones are thrown away. Goods
 * leave a letter only through open(), which marks it so that they are given once. At login old
 * letters go first, then the visible ones get the mark that starts their time.
 */
#include "sample/server/Mail.h"

#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Net/NetCenter/EmailHandler.h"
#include "sample/server/Chats.h"
#include "sample/server/Deeds.h"
#include "sample/server/Equipment.h"
#include "sample/server/Goods.h"
#include "sample/server/Heaps.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Notice.h"
#include "sample/server/Opponents.h"
#include "sample/server/Presents.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Message;
using sample::Server;

// player["mails"]: the last battles against the player, the newest first: [{id, user, power, ownPower, time, money,
//                                                                           crystal, video, result, info, read,
//                                                                           listed: not new any more}]
static Json::Value& mails(Client& client) { return client.player()["mails"]; }

// player["letters"]: the oldest first: [{id, kind, type, title, body, time, goods, address, opened,
//                                       shown: since when it is kept}]
enum E_Kind : u8 { Gift, Link };
static Json::Value& letters(Client& client) { return client.player()["letters"]; }

// A missing "listed" reads as false, so a fresh report counts as new without being marked. Letters
// that still wait for a place in the mailbox are counted as well.
static void tellNew(Client& client) {
    int count = 0;
    for (const Json::Value& mail : mails(client)) count += !mail["listed"].asBool();
    for (const Json::Value& letter : letters(client)) count += !letter["opened"].asBool();
    client.send(Filled<MSG_RESP_NEWEMAILNOTICE>({.count = count}));
}

// A section of a battle's text: the heroes of a side, with what each of them dealt, healed and suffered.
static std::string deedsOf(const std::string& record, bool ofAttackers) {
    // Offsets in the record: 2 * 18 entries of 16 bytes from 24 on, then 36 ids of two bytes from
    // 600 on, then one count for each side at 672 and 673. A shorter record, also an empty one,
    // gives an empty section.
    constexpr size_t First = 24, Room = 18, Size = 16, Ids = First + 2 * Room * Size, Counts = Ids + 4 * Room;
    std::string section;
    if (record.size() < Counts + 2) return section;
    const Message deeds(record);
    const size_t side = ofAttackers ? 0 : Room;
    // The attackers have entries 0 to 17 and the count at 672, the defenders entries 18 to 35 and
    // the count at 673. The cap keeps a bigger count from running into the other side's entries or
    // past the ids.
    for (size_t i = side; i < side + std::min<size_t>(deeds.get<u8>(Counts + !ofAttackers), Room); ++i) {
        const size_t at = First + Size * i;
        if (!section.empty()) section += '#';
        section += std::to_string(deeds.get<u16>(Ids + 2 * i));
        for (size_t number : {0, 4, 8}) section += ',' + std::to_string(deeds.get<u32>(at + number));
        // Three bytes hold the decimal digits of one number: 1, 0, 5 become 105.
        section +=
            ',' + std::to_string(deeds.get<u8>(at + 12) * 100 + deeds.get<u8>(at + 13) * 10 + deeds.get<u8>(at + 14));
    }
    return section;
}

// Works on the stored data of the victim, so he needn't be online. The newest report stands first,
// and the page request and the next id both rely on that order.
void sample::mailBattle(Client& attacker, const std::string& user, const Outcome& outcome, const Message& result) {
    constexpr Json::ArrayIndex Room = 30;
    Json::Value &own = attacker.player(), &victim = attacker.server.player(user);
    Json::Value mail, kept(Json::arrayValue);
    // The newest report is never the one that is dropped, so its id plus one is unused among those
    // kept. The first report gets 1.
    mail["id"] = victim["mails"].empty() ? 1 : victim["mails"][0]["id"].asInt() + 1;
    mail["user"] = attacker.user;
    mail["power"] = battlePower(own);
    mail["ownPower"] = battlePower(victim);
    mail["time"] = Json::Int64(attacker.server.now());
    mail["money"] = outcome.money;
    mail["crystal"] = outcome.crystal;
    mail["video"] = own["report"];
    mail["result"] = result.get<u8>(4);
    // Taken and emptied in one step, so that these deeds can't turn up in the report of a later
    // battle.
    const std::string deeds = std::exchange(lastDeeds(attacker), {});
    // Three parts divided by semicolons: the text of the result, the defenders, the attackers. A
    // part without deeds stays empty, but its semicolon is still written.
    mail["info"] = result.text(32, 511) + ";" + deedsOf(deeds, false) + ";" + deedsOf(deeds, true);
    kept.append(mail);
    // The new report already takes one of the 30 places, so at most 29 older ones follow and the
    // oldest drops out.
    for (const Json::Value& older : victim["mails"])
        if (kept.size() < Room) kept.append(older);
    victim["mails"] = kept;
    if (Client* online = attacker.server.online(user)) tellNew(*online);
}

// Pages count from 0: page 2 holds the reports 16 to 23. A page past the end is answered with the
// total and no entries.
ANSWER(MSG_REQUEST_EMAILINFO) {
    constexpr Json::ArrayIndex PerPage = 8;
    Json::Value& all = mails(client);
    const Json::ArrayIndex page = u8(request.page);
    Filled<MSG_RESP_EMAILINFO> answer({.page = u8(page), .total = u16(all.size())});
    for (Json::ArrayIndex i = page * PerPage; i < std::min((page + 1) * PerPage, all.size()); ++i) {
        Json::Value& mail = all[i];
        // Being sent in a list is enough to take a report out of tellNew's count; "read" is set
        // only when its text is requested.
        mail["listed"] = true;
        BattleMail entry{.secondsAgo = client.server.now() - mail["time"].asInt64(),
                         .user = std::stoll(mail["user"].asString()),
                         .id = mail["id"].asInt(),
                         .money = mail["money"].asInt(),
                         .power = mail["power"].asInt(),
                         .crystal = mail["crystal"].asInt(),
                         .video = mail["video"].asUInt(),
                         .kind = 1,
                         .isRead = mail["read"].asBool(),
                         .result = u8(mail["result"].asUInt()),
                         .ownPower = mail["ownPower"].asUInt(),
                         .head = sample::headOf(client.server, mail["user"].asString())};
        // One byte less than the field, so that the zero after a long name remains.
        sample::nameOf(client.server, mail["user"].asString()).copy(entry.name, sizeof entry.name - 1);
        answer->mails(entry);
    }
    client.send(answer);
}

// The text of a battle is sent only here, not with the list. An unknown id gets no answer.
ANSWER(MSG_REQUEST_READEMAIL) {
    const int id = request.mail;
    for (Json::Value& mail : client.player()["mails"]) {
        if (mail["id"].asInt() != id) continue;
        mail["read"] = true;
        Filled<MSG_RESP_READEMAIL> told({.mail = id});
        told->info(mail["info"].asString());
        client.send(told);
    }
}

// ---- letters

namespace {

// 720 hours, counted from the "shown" mark and not from the sending.
constexpr int HoursKept = 30 * 24;
constexpr size_t MostLinks = 10;

// The letters that fit into the player's mailbox; the others wait.
std::vector<Json::Value*> shown(Client& client, E_Kind kind) {
    // Takes the oldest letters of the kind, as they are stored in that order. The pointers lead
    // into the player's data: once throwAway has replaced the array they are invalid and must be
    // fetched again.
    const size_t most = kind == Gift ? Rules::MostLetters : MostLinks;
    std::vector<Json::Value*> all;
    for (Json::Value& letter : letters(client))
        if (letter["kind"] == kind && all.size() < most) all.push_back(&letter);
    return all;
}

// A letter is kept for a while from the first login on that shows it: the player may have been away, or his mailbox
// full.
i64 keptSince(Client& client, const Json::Value& letter) { return letter.get("shown", client.server.now()).asInt64(); }

// Fills the fields that both kinds of letter records share; tellLetter adds the rest.
template <class Record>
Filled<Record> filled(Client& client, const Json::Value& letter, E_Kind kind) {
    Filled<Record> told;
    told->total = u16(shown(client, kind).size());
    told->title(letter["title"].asString());
    told->body(letter["body"].asString());
    told->time = letter["time"].asUInt();
    told->id = letter["id"].asInt();
    told->isOpened = letter["opened"].asBool();
    // The hours run from the sending, so the wait before the first showing is added: a letter
    // first shown 48 hours after it was sent gets 720 + 48 = 768. One without the mark is treated
    // as if shown now.
    told->hours = u16(HoursKept + (keptSince(client, letter) - letter["time"].asInt64()) / 3600);
    return told;
}

void tellLetter(Client& client, const Json::Value& letter) {
    if (letter["kind"] == Link) {
        const std::string address = letter["address"].asString(), port = std::to_string(client.server.port());
        Filled told = filled<MSG_RESP_LINKEMAILINFO>(client, letter, Link);
        // A path means a page of this server and gets its local address and port in front; a full
        // address is sent as it is.
        told->address((address.starts_with('/') ? "http://127.0.0.1:" + port : "") + address);
        return client.send(told);
    }
    Filled told = filled<MSG_RESP_GOODSEMAILINFO>(client, letter, Gift);
    for (const sample::Goods& one : sample::goods(letter["goods"].asCString())) told->goods(one);
    told->type = u16(letter["type"].asUInt());
    client.send(told);
}

void tellLetters(Client& client, E_Kind kind) {
    for (const Json::Value* letter : shown(client, kind)) tellLetter(client, *letter);
}

// Replaces the whole array, which ends all pointers and references to its letters. With nothing
// left it is an empty array and not null, and the login code tells a new player by null.
template <class F>
void throwAway(Json::Value& letters, F isOver) {
    Json::Value kept(Json::arrayValue);
    for (const Json::Value& letter : letters)
        if (!isOver(letter)) kept.append(letter);
    letters = kept;
}

// Gives the player the goods of a letter, once.
enum E_Result : u32 { Taken, NoHeroPlace = 1, FullRack = 2, Gone = 5 };
// Everything that can refuse comes before the mark and the giving, so a refused letter stays whole
// and can be opened later.
E_Result open(Client& client, Json::Value& letter) {
    if (letter["opened"].asBool()) return Gone;
    const std::vector<sample::Goods> all = sample::goods(letter["goods"].asCString());
    // Summed over the whole letter, since its entries need their places together: one hero and
    // another two need three.
    std::map<int, int> counts;  // by kind
    for (const sample::Goods& goods : all) counts[goods.kind] += goods.amount;
    if (counts[GoodsKind::Hero] && sample::heroPlaces(client) < counts[GoodsKind::Hero]) return NoHeroPlace;
    if (counts[GoodsKind::Equipment] && sample::equipmentRoom(client) < counts[GoodsKind::Equipment]) return FullRack;
    letter["opened"] = true;
    give(client, all);
    return Taken;
}

// The same record serves as the answer to opening and to deleting, so the caller names the message
// id. An empty list is reported as an error.
template <u16 Id>
void tellIds(Client& client, E_Kind kind, const std::vector<i32>& ids) {
    Filled<MSG_RESP_AUTO_EMAILGOODS, Id> answer({.error = ids.empty(), .kind = kind});
    for (i32 id : ids) answer->ids(id);
    client.send(answer);
}

void throwAwayOpened(Client& client, E_Kind kind) {
    // Counted before the deletion, because afterwards waiting letters have already moved up.
    const size_t before = shown(client, kind).size();
    std::vector<i32> gone;
    throwAway(letters(client), [&](const Json::Value& letter) {
        const bool isOver = letter["kind"] == kind && letter["opened"].asBool();
        if (isOver) gone.push_back(letter["id"].asInt());
        return isOver;
    });
    tellIds<1142>(client, kind, gone);
    const std::vector<Json::Value*> now = shown(client, kind);  // others had waited for these places
    // The letters that stayed visible come first, the ones that moved up after them. With 12
    // links, 3 of the visible 10 opened, 9 remain: now[7] and now[8] are new to the client and are
    // sent.
    for (size_t i = before - gone.size(); i < now.size(); ++i) tellLetter(client, *now[i]);
}

}  // namespace

// Opened gifts count too until they are thrown away; links have places of their own and don't.
bool sample::hasLetterRoom(Client& client, int more) {
    const auto isGift = [](const Json::Value& letter) { return letter["kind"] == Gift; };
    return std::ranges::count_if(letters(client), isGift) + more <= Rules::MostLetters;
}

static constexpr size_t InLetter = 10;
// Rounds up: 10 entries need one letter, 11 need two, none need none.
int sample::lettersFor(size_t goods) { return int((goods + InLetter - 1) / InLetter); }

// Takes out what is more than a stack of an item: no bag has room for that at once.
static std::vector<sample::Goods> takeBeyondStacks(std::vector<sample::Goods>& goods) {
    std::vector<sample::Goods> beyond;
    for (sample::Goods& one : goods) {
        const int most = one.kind == GoodsKind::Item ? sample::number(sample::infoOfItem(one.id), "StackNum") : 0;
        // Other kinds than items, and items without a stack size, are not limited.
        if (most < 1 || one.amount <= most) continue;
        beyond.push_back({one.kind, one.id, one.amount - most});
        one.amount = most;
    }
    return beyond;
}

// Calls itself until a letter has at most ten entries, none above a stack. For 250 of an item that
// stacks to 99, the first call sends 99 and passes on 151, which becomes 99 and 52: three letters,
// each with an id of its own.
void sample::send(Server& server, const std::string& user, const Letter& letter) {
    std::vector<Goods> all = sample::goods(letter.goods.c_str());
    const std::vector<Goods> beyond = takeBeyondStacks(all);
    if (all.size() > InLetter || !beyond.empty()) {
        Letter part = letter;
        for (size_t from = 0; from < all.size(); from += InLetter) {
            part.goods = written({&all[from], &all[from] + std::min(InLetter, all.size() - from)});
            send(server, user, part);
        }
        part.goods = written(beyond);
        if (!beyond.empty()) send(server, user, part);
        return;
    }
    Json::Value& player = server.player(user);
    const E_Kind kind = letter.address.empty() ? Gift : Link;
    const auto said = [&](const std::string& text) {
        // The text is stored in the language the player has at this moment. With a type, the body
        // holds numbers for the client's wording and must stay untouched.
        return letter.type ? text : withWords(translated(player["language"].asInt(), text), letter.words);
    };
    Json::Value one;
    // A counter of its own, so that the id of a deleted letter isn't used again.
    one["id"] = player["lastLetter"] = player["lastLetter"].asInt() + 1;
    one["kind"] = kind;
    one["type"] = letter.type;
    one["title"] = said(letter.title);
    one["body"] = said(letter.body);
    one["goods"] = letter.goods;
    one["address"] = letter.address;
    one["time"] = Json::Int64(server.now());
    one["opened"] = false;
    player["letters"].append(one);
    Client* online = server.online(user);
    if (!online) return;
    // The new letter is the last one stored, so it has a place exactly if it is also the last one
    // shown. Otherwise it waits, and only the count is sent.
    if (*shown(*online, kind).back() == one) tellLetter(*online, one);
    tellNew(*online);
}

// A new player is welcomed, and shown where the news are.
ENTER(mail) {
    constexpr int Welcome = 1;
    const std::string news = "/news";
    client.server.pages.try_emplace(
        news,
        "<!doctype html><title>News of the Lantern Road</title><h1>The road is lit again</h1>"
        "<p>Whoever keeps a lamp burning until dawn finds a letter in the morning.</p>");
    // Null only before the first letter; a player who has deleted all of his has an empty array
    // and isn't welcomed again.
    if (letters(client).isNull()) {
        send(client.server, client.user, {.type = Welcome, .goods = "5,44,1;5,21,5;10,0,50"});
        send(client.server, client.user,
             {.title = "News of the road",
              .body = "What the lamplighters tell each other stands on the board by the gate.",
              .address = news});
    }
    const i64 now = client.server.now();
    // Runs before the marking below, so that letters moving up into the freed places get their
    // mark at this same login. A letter without a mark counts from now and therefore can't be
    // over.
    throwAway(letters(client),
              [&](const Json::Value& letter) { return keptSince(client, letter) + HoursKept * 3600 < now; });
    // Waiting letters stay without a mark, and so their time doesn't run.
    for (E_Kind kind : {Gift, Link})
        for (Json::Value* letter : shown(client, kind))
            if (!letter->isMember("shown")) (*letter)["shown"] = Json::Int64(now);
    tellNew(client);
}
RESUME(mail) { tellNew(client); }

ANSWER(1117) { tellLetters(client, Gift); }
ANSWER(1140) { tellLetters(client, Link); }

// Unlike the request for all letters, this one doesn't ask hasRoom for the bag: the player chose
// this letter, and only heroes and equipment can be refused, in open().
ANSWER(MSG_REQUEST_EMAILGOODS) {
    const i32 id = request.mail;
    for (Json::Value& letter : letters(client)) {
        if (letter["id"] != id) continue;
        const E_Result result = open(client, letter);
        client.send(Filled<MSG_RESP_EMAILGOODS>({.result = result, .id = id, .kind = u8(letter["kind"].asUInt())}));
    }
}

ANSWER(MSG_REQUEST_AUTO_EMAILGOODS) {
    const E_Kind kind = request.kind == Link ? Link : Gift;
    std::vector<i32> opened;
    sample::Heaps taken;
    for (Json::Value* letter : shown(client, kind)) {
        const std::vector<Goods> goods = sample::goods((*letter)["goods"].asCString());
        // hasRoom has to come first, because open() already gives the goods. A letter that doesn't
        // fit is passed over, and later ones are still tried.
        if (!sample::hasRoom(client, goods) || open(client, *letter) != Taken) continue;  // nobody was asked
        opened.push_back((*letter)["id"].asInt());
        taken += goods;
    }
    tellIds<1133>(client, kind, opened);
    if (!taken.goods.empty()) show(client, taken.goods);
}

// Deletes all opened letters, or a notice that was read.
ANSWER(MSG_REQUEST_DELETEEMAILINFO) {
    // A notice id other than zero deletes just that notice, and no answer is sent.
    if (const i32 notice = request.notice)
        return throwAway(client.player()["notices"], [=](const Json::Value& each) { return each["id"] == notice; });
    throwAwayOpened(client, request.kind == Link ? Link : Gift);
}

// Opened letters go by themselves before the mailbox is full: events refuse to give into a full one.
TICK(mail) {
    constexpr int Reserve = 10;
    const auto isOpenedGift = [](const Json::Value& letter) {
        return letter["kind"] == Gift && letter["opened"].asBool();
    };
    // Acts when fewer than ten places are free. Without an opened gift there is nothing to gain,
    // and throwAwayOpened would send its empty answer on every tick.
    if (!sample::hasLetterRoom(client, Reserve) && std::ranges::any_of(letters(client), isOpenedGift))
        throwAwayOpened(client, Gift);
}
