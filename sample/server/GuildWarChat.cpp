// The chat in a war's world, the marks of alliances, and the reports of battles.
#include "Classes/Net/NetCenter/GVGReportHandler.h"
#include "Classes/Net/NetCenter/GuildWarHandler.h"
#include "sample/server/Alliance.h"
#include "sample/server/Chats.h"
#include "sample/server/GuildWarNews.h"
#include "sample/server/Referee.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Text;
using namespace sample::war;

// ---- lines

static bool hears(Client& client, const Line& line) {
    // Blocking is asked first, so a blocked player's line is hidden on any channel, even from
    // members of his own alliance.
    if (sample::blocks(client.server, client.user, line.user)) return false;
    // The channels not named here are open to whoever may hear the speaker. The alliance kept in
    // the line is the one from when it was written, so a player who changes alliance hears the old
    // lines of his new one.
    if (line.channel != ToAlliance && line.channel != News && line.channel != OwnSide) return true;
    if (line.alliance == ownAlliance(client)) return true;
    const Json::Value *own = sample::allianceOf(client), *other = sample::findAlliance(client.server, line.alliance);
    // Lines to an alliance and news end here as unheard. Only OwnSide reaches further, to
    // alliances of the same camp, and both alliances must still be found.
    return line.channel == OwnSide && own && other && campOf(*own) == campOf(*other);
}

// Sends lines of a channel, five to a message, the newest first.
static void tellLines(Client& client, E_Channel channel, const std::vector<const Line*>& lines) {
    constexpr size_t Room = 5;
    // The first round runs even without lines, so the client always gets a closing message with
    // isLast. Twelve lines make messages of 5, 5 and 2, and the third is the last because 10 + 5
    // >= 12.
    for (size_t from = 0; from == 0 || from < lines.size(); from += Room) {
        const size_t count = std::min(Room, lines.size() - from);
        Filled<MSG_RESP_GVG_GETCHAT> part({.channel = channel, .isLast = from + Room >= lines.size()});
        for (size_t i = 0; i < count; ++i) {
            // Each message is turned round on its own: of twelve lines the first message holds
            // numbers 4 down to 0, the second 9 down to 5, the third 11 and 10.
            const Line& line = *lines[from + count - 1 - i];
            // A line without a user gets the number 0 and an empty head, because std::stoll throws
            // on an empty string. Other users must therefore be decimal numbers.
            part->lines({.user = line.user.empty() ? 0 : std::stoll(line.user),
                         .time = u32(line.time),
                         .kind = line.kind,
                         .type = line.type,
                         .name = Text{line.name},
                         .text = Text{line.text},
                         .head = line.user.empty() ? HeadInfo{} : sample::headOf(client.server, line.user)});
        }
        client.send(part);
    }
}

// Picks what this client may hear before cutting the list, so `most` counts lines he really gets
// and not those hidden from him.
static void tellLast(Client& client, const World& world, E_Channel channel, size_t most) {
    std::vector<const Line*> lines;
    for (const Line& line : world.lines)
        if (line.channel == channel && hears(client, line)) lines.push_back(&line);
    // The list runs from the oldest to the newest, so the surplus goes from the front. Without the
    // test, a short list would put the end of the range before its beginning.
    if (lines.size() > most) lines.erase(lines.begin(), lines.end() - std::ptrdiff_t(most));
    tellLines(client, channel, lines);
}

// Keeps the line for those who ask later and tells it at once to the visitors who may hear it. The
// line is taken by value because its time may be filled in here.
void sample::war::say(Server& server, World& world, Line line) {
    constexpr size_t Most = 1000;
    if (!line.time) line.time = world.at;
    if (world.lines.size() >= Most) world.lines.erase(world.lines.begin());
    world.lines.push_back(line);
    for (Client* client : visitorsOf(server, world))
        if (hears(*client, line)) tellLines(*client, line.channel, {&line});
}

// The news and all chats share one list: a changed game must not push out what others have yet to read.
static bool isFlooding(const Client& client, const World& world) {
    constexpr i64 Minute = 60;
    constexpr int Most = 30;
    // Counts the player's lines on all chat channels together; a line exactly 60 seconds old no
    // longer counts. With 30 in the last minute the next one is refused. This relies on chat lines
    // bearing the server's time.
    return std::ranges::count_if(world.lines, [&](const Line& line) {
               return line.user == client.user && line.channel != News && line.time > client.server.now() - Minute;
           }) >= Most;
}

ANSWER(MSG_REQUEST_GVGDOCHAT) {
    World* world = running(client.server);
    const auto channel = E_Channel(request.channel);
    const std::string text = request.text();
    // The world is tested first because the later conditions use it. The channel is a bare number
    // from the client, so values beyond OwnSide are turned away here. A refused line gets no
    // answer.
    if (!world || !world->visitors.contains(client.user) || text.empty() || channel == News || channel > OwnSide ||
        isFlooding(client, *world))
        return;
    say(client.server, *world,
        {.channel = channel,
         .alliance = ownAlliance(client),
         .kind = request.kind,
         .user = client.user,
         .name = sample::nameOf(client.server, client.user),
         .text = text,
         .time = client.server.now()});  // the war's own time moves in steps, and a line is heard once
}

// Clients ask for new lines every few seconds. They are told at once anyway, so little is ever missed.
ANSWER(MSG_REQUEST_GVGCHATDATA) {
    constexpr size_t History = 50, Missed = 5;
    const World* world = present(client.server);
    const auto channel = E_Channel(request.channel);
    if (!world || channel > OwnSide) return;
    // Recent is answered from two other channels: up to five lines each of the alliance's chat and
    // the news, sent as two separate lists that each have their own end.
    if (channel != Recent) return tellLast(client, *world, channel, History);
    for (E_Channel each : {ToAlliance, News}) tellLast(client, *world, each, Missed);
}

// ---- marks

template <class Record>
static void tellMarks(Client& client, const World& world) {
    // The whole list is sent each time, even when it is empty; otherwise a client would not learn
    // that the last mark is gone.
    Filled<Record> told;
    if (const auto marks = world.marks.find(ownAlliance(client)); marks != world.marks.end())
        for (const auto& [lot, text] : marks->second) told->labels({.lot = lot, .text = Text{text}});
    client.send(told);
}

void sample::war::tellMarks(Client& client, const World& world, bool isNews) {
    // Both messages carry the same marks and differ only in type. The leading :: is needed to
    // reach the template above, since this function hides its name within the namespace.
    isNews ? ::tellMarks<MSG_RESP_GVG_SYNC_LABEL>(client, world) : ::tellMarks<MSG_RESP_GVG_LABEL_INFO>(client, world);
}

// Answers 0 when done, 1 when there is no war, the player has no post or the plot is off the map,
// and 2 when the alliance has no mark left to set.
ANSWER(MSG_REQUEST_GVGSETLABEL) {
    World* world = running(client.server);
    const int lot = request.lot, most = sample::number(sample::table("City"), "GuildMark");
    const bool removes = request.removes;
    const auto answer = [&](u8 result) {
        client.send(Filled<MSG_RESP_GVG_SET_LABEL>({.result = result, .isSet = !removes}));
    };
    if (!world || !postOf(client) || !gridOf(world->kind).has(lot)) return answer(1);
    auto& marks = world->marks[ownAlliance(client)];
    // Removing a mark that isn't there also counts as done. The limit stops only new plots, so an
    // alliance with all its marks in use can still change the text of one.
    if (removes)
        marks.erase(lot);
    else if (int(marks.size()) >= most && !marks.contains(lot))
        return answer(2);
    else
        marks[lot] = request.text();
    answer(0);
    // Members who look at the world get the full list anew, after the player has had his answer.
    for (Client* member : visitorsOf(client.server, *world, ownAlliance(client))) tellMarks(*member, *world, true);
}

// ---- battles

static std::vector<const Battle*> battlesOf(Client& client, const World& world, bool ofAlliance) {
    // The pointers lead into world.battles, so they hold only while that list stays unchanged. Its
    // order is kept, and callers cut from the front to keep the latest.
    std::vector<const Battle*> all;
    for (const Battle& battle : world.battles) {
        const auto concerns = [&](const Half& half) {
            // Guards and players without an alliance both have 0 here. Without the first test,
            // such a player would be shown every battle against guards.
            return ofAlliance ? half.alliance && half.alliance == ownAlliance(client) : half.user == client.user;
        };
        // Encounters that came to no battle are listed only for the player himself.
        if (ofAlliance && battle.reason) continue;
        if (concerns(battle.attacker) || concerns(battle.defender)) all.push_back(&battle);
    }
    return all;
}

ANSWER(4334) {
    constexpr size_t Most = 10;
    const World* world = present(client.server);
    Filled<MSG_RESP_GVG_REPORTID> answer;
    // List 0 holds the player's own battles, list 1 those of his alliance, each cut to the last
    // ten. Without a war the loop is skipped and the answer still goes out.
    for (size_t list = 0; world && list < 2; ++list) {
        std::vector<const Battle*> battles = battlesOf(client, *world, list == 1);
        if (battles.size() > Most) battles.erase(battles.begin(), battles.end() - Most);
        for (size_t i = 0; i < battles.size(); ++i)
            list ? answer->alliance(i, battles[i]->id) : answer->own(i, battles[i]->id);
        answer->counts[list] = u8(battles.size());
    }
    client.send(answer);
}

static std::string allianceName(Client& client, int id) {
    const Json::Value* alliance = id ? sample::findAlliance(client.server, id) : nullptr;
    return alliance ? (*alliance)["name"].asString() : "";
}

static GVGReportSide sideEntry(Client& client, const Half& half) {
    GVGReportSide side{
        .name = Text{half.name}, .alliance = Text{allianceName(client, half.alliance)}, .kind = half.user.empty()};
    // Stops at the room in the record. Strengths are read by the same index, so a half needs at
    // least as many strengths as heroes.
    for (size_t i = 0; i < std::min(half.heroes.size(), side.heroes.size()); ++i) {
        const MSG_BATTLE_HERO_INFO hero = sample::heroEntry(half.heroes[i]);
        side.heroes[side.count++] = {.baseId = hero.baseId, .level = hero.level, .strength = u8(half.strengths[i])};
    }
    return side;
}

static GVGBattleReport ownEntry(Client& client, const World& world, const Battle& battle) {
    // The level is the last two digits of the city's number, at least 1, and is that of today, not
    // of the battle's time. Without a reason the result is 0 if the attacker won and 1 if he lost.
    return {.id = battle.id,
            .age = i32(client.server.now() - battle.time),
            .lot = battle.lot,
            .hp = battle.hp,
            .level = u8(std::max(cityOf(world, battle.lot) % 100, 1)),
            .result = battle.reason ? battle.reason : u8(!battle.isWon),
            .hasDefended = battle.defender.user == client.user,
            .attacker = sideEntry(client, battle.attacker),
            .defender = sideEntry(client, battle.defender)};
}

// A report for all members: of two alliances the winner comes first; against guards the player's own.
static GVGGuildBattleReport sharedEntry(Client& client, const Battle& battle) {
    const int own = ownAlliance(client), winner = (battle.isWon ? battle.attacker : battle.defender).alliance;
    const int other = battle.attacker.alliance == own ? battle.defender.alliance : battle.attacker.alliance;
    const bool isLost = winner != own;
    // If alliance 7 loses to 9, the winner 9 comes first and 7 second; if 7 wins, 7 comes first.
    // If 7 loses to guards, `other` is 0 and 7 stays first.
    const int first = other && isLost ? other : own, second = other && isLost ? own : other;
    const auto banner = [&](int id) {
        const Json::Value* alliance = id ? sample::findAlliance(client.server, id) : nullptr;
        return alliance ? u8((*alliance)["banner"].asUInt()) : u8(0);
    };
    return {.first = Text{allianceName(client, first)},
            .second = Text{allianceName(client, second)},
            .age = i32(client.server.now() - battle.time),
            .lot = battle.lot,
            .isLost = isLost,
            .opponent = !other,
            .firstBanner = banner(first),
            .secondBanner = banner(second)};
}

template <class Record, size_t Room>
static void tellPages(Client& client, const std::vector<const Battle*>& battles, const auto& entryOf) {
    // As with chat lines, an empty list still yields one last page. Thirty reports make pages of
    // 12, 12 and 6 for the alliance, or ten pages of 3 for the player.
    for (size_t from = 0; from == 0 || from < battles.size(); from += Room) {
        Filled<Record> page({.isLast = from + Room >= battles.size()});
        for (size_t i = from; i < std::min(from + Room, battles.size()); ++i) page->reports(entryOf(*battles[i]));
        client.send(page);
    }
}

// Sends the reports that are kept, the oldest first.
void sample::war::tellReports(Client& client, int list) {
    constexpr size_t Kept = 30;
    const World* world = present(client.server);
    // Without a war the list is empty, so the function below that uses *world is never called.
    std::vector<const Battle*> battles = world ? battlesOf(client, *world, list == 1) : std::vector<const Battle*>{};
    if (battles.size() > Kept) battles.erase(battles.begin(), battles.end() - Kept);
    if (list)
        tellPages<MSG_RESP_GVG_GUILDREPORT, 12>(client, battles,
                                                [&](const Battle& battle) { return sharedEntry(client, battle); });
    else
        tellPages<MSG_RESP_GVG_REPORT, 3>(client, battles,
                                          [&](const Battle& battle) { return ownEntry(client, *world, battle); });
}

// ---- replays of battles, with the heroes in the referee's form

static GVGHero heroEntry(const std::string& bytes, const std::set<int>& fallen) {
    const MSG_BATTLE_HERO_INFO hero = sample::heroEntry(bytes);
    // The fallen are looked up by the hero's id, not his place. std::bit_cast compiles only if
    // `skin` is exactly as large as seven i32, so a change to either record shows at once.
    return {.place = u8(hero.place),
            .isDead = fallen.contains(hero.id),
            .strength = 100,
            .id = hero.id,
            .baseId = hero.baseId,
            .talent = hero.talent,
            .topLevel = hero.topLevel,
            .fateLevel = hero.fateLevel,
            .campStarLevel = hero.campStarLevel,
            .superPetGrade = hero.superPetGrade,
            .level = hero.level,
            .skillLevel = hero.skillLevel,
            .protectorLevel = hero.protectorLevel,
            .inscriptionLevel = hero.inscriptionLevel,
            .petSkillLevel = hero.petSkillLevel,
            .petLevel = hero.petLevel,
            .petTalent = hero.petTalent,
            .pet = hero.pet,
            .soulArms = hero.soulArms,
            .runes = hero.runes,
            .superPetAttributes = hero.superPetAttributes,
            .add = std::bit_cast<std::array<i32, 7>>(hero.skin),
            .petAdd = hero.petAdd};
}

ANSWER(MSG_REQUEST_GVGBATTLEREPORTINFO) {
    const World* world = present(client.server);
    if (!world) return;
    // Only the player's own battles are searched. An unknown id, or an encounter that came to no
    // battle, gets no answer.
    for (const Battle* battle : battlesOf(client, *world, false)) {
        if (battle->id != request.report || battle->reason) continue;
        const bool defends = battle->defender.user == client.user;
        const std::string& opponent = (defends ? battle->attacker : battle->defender).user;
        // The replay goes out in two messages, the attacker's heroes first and the defender's
        // last. Both repeat the seed, the opponent and the player's role; an opponent without a
        // user, such as guards, is sent as 0.
        for (const Half* half : {&battle->attacker, &battle->defender}) {
            Filled<MSG_RESP_GVG_BATTLE_REPORT_INFO> part({.seed = battle->seed});
            part->opponent = opponent.empty() ? 0 : std::stoll(opponent);
            part->userDefends = defends;
            part->attacks = half == &battle->attacker;
            part->isLast = half == &battle->defender;
            for (const std::string& hero : half->heroes) part->heroes(heroEntry(hero, half->fallen));
            client.send(part);
        }
    }
}
