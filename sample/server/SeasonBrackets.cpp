// The brackets of the season tournament: their players, their matches, and the bets on them.
#include "Classes/Net/NetCenter/SeasonBattleHandler.h"
#include "sample/referee/Hex.h"
#include "sample/server/Goods.h"
#include "sample/server/Mail.h"
#include "sample/server/Notice.h"
#include "sample/server/Operations.h"
#include "sample/server/Purse.h"
#include "sample/server/SeasonTournament.h"

using namespace sample;
using namespace sample::tournament;

// A bracket is made when somebody first looks at it, and bracket() then plays the rounds that the
// season's phase has reached since the last look. Players come from the candidates of the session,
// from the group results for the finals, or are robots. Dice are seeded from the season and the
// bracket, and teams are stored when the first round starts, so the cached brackets can be rebuilt
// after a restart. The messages, fight reports and bets below all read their matches through
// bracket().
constexpr size_t FirstMatch[] = {0, 8, 12, 14, Matches};  // of each round
constexpr int LastRound = 4;

// State and map are the same for all matches, so what differs between two fights is the teams,
// their owners and the seed.
bool tournament::wins(const Team& attackers, const Team& defenders, i64 attacker, i64 defender, u32 seed) {
    constexpr int State = 68, Map = 48;
    return decide({.state = State,
                   .map = Map,
                   .seed = seed,
                   .attackers = {.owner = attacker, .heroes = attackers},
                   .defenders = {.owner = defender, .heroes = defenders}})
        .won;
}

// ---- the players in a bracket

static u32 seedOf(Server& server, const Where& where) {
    // Session and division have room for 8 values each, the group for 256; larger ones would run
    // into their neighbours. Season 3, session 1, division 2, group 5 gives ((3 * 8 + 1) * 8 + 2)
    // * 256 + 5 = 51717. The number is also the key of the stored teams in keepTeams, so another
    // formula would no longer find them.
    return u32(((number(server) * 8 + where.session) * 8 + where.division) * 256 + where.group);
}

// No two robots of a bracket have the same name.
static std::string robotName(Server& server, const Where& where, size_t place) {
    constexpr size_t FirstName = 949330, Names = 16;
    // The dice start anew on each call and give the same first number for the whole bracket, so
    // only the place makes the difference. If that number leaves 5 when divided by 16, place 0 is
    // called 949335 and place 14 is called 949333.
    std::mt19937 dice(seedOf(server, where));
    return std::to_string(FirstName + (dice() + place) % Names);
}

// The seed holds the bracket and the place, so the same robot comes out each time. This depends on
// the order in which the dice are used: level, head, then the heroes. Levels run from 12 to 35,
// and the user is negative, -1 for place 0.
static Entrant robot(Server& server, const Where& where, size_t place) {
    constexpr int Heroes = 3, Weakest = 12, Range = 24, PowerOfLevel = 900;
    constexpr int Families[] = {13, 23, 33, 43, 53, 63, 73}, Cells[] = {2, 5, 8};
    constexpr u16 Heads[] = {11, 21, 31, 41};  // avatars that everybody may use
    std::mt19937 dice(seedOf(server, where) * u32(Places) + u32(place));
    const int level = Weakest + int(dice() % Range);
    Entrant entrant{.user = -i64(place) - 1,
                    .name = robotName(server, where, place),
                    .head = {.avatar = Heads[dice() % std::size(Heads)]},
                    .power = u32(PowerOfLevel * level)};
    int id = 0;
    for (auto& team : entrant.teams)
        for (int cell : std::span(Cells).first(Heroes)) {
            // The number runs on through all teams, so no two heroes of a robot share an id.
            ++id;
            team.push_back(
                monster(Families[(dice() + size_t(id)) % std::size(Families)], id, level, 1 + level / 10, cell));
        }
    return entrant;
}

// The four best of each group reach the finals, where players of one group meet late.
static std::array<Entrant, Places> finalists(Server& server, const Where& where) {
    std::array<Entrant, Places> all;
    for (size_t i = 0; i < Places; ++i) {
        // Ranks count from 0, the best. Each four places get ranks 0, 3, 2, 1, and the group moves
        // on by one from place to place and once more after four: place 0 is the winner of group
        // 1, its opponent in place 1 the fourth of group 2.
        const size_t rank = i / 2 % 2 ? 2 - i % 2 : i % 2 * 3;  // the first meets a fourth, the second a third
        const int group = int((i / 4 + i % 4) % RealGroups) + 1;
        const Bracket& from = bracket(server, {where.session, where.division, group});
        // This makes and plays the group's bracket if nobody has looked at it yet. Its matches
        // must all be due by now, or best() would have no real order to give.
        all[i] = from.players[from.best()[rank]];
        if (!all[i].isRobot()) continue;
        // Robots of different groups can share a number or a name, so they get new ones from their
        // place in the finals. Their teams stay as they were.
        all[i].user = -i64(i) - 1;
        all[i].name = robotName(server, where, i);
    }
    return all;
}

// All groups are drawn from one list: points of a battle that ends late would put somebody into two of them, or none.
static std::map<int, std::vector<Candidate>> s_lists;  // of this season, by session

static std::array<Entrant, Places> entrants(Server& server, const Where& where) {
    if (where.group == Finals) return finalists(server, where);
    std::array<Entrant, Places> all;
    std::vector<std::string> users;
    // Other divisions and higher groups get no users and are filled with robots.
    if (where.division == 1 && where.group <= RealGroups) {
        const auto [list, isFirst] = s_lists.try_emplace(where.session);
        if (isFirst) list->second = candidates(server, where.session);
        const std::vector<Candidate>& best = list->second;
        for (size_t i = 0; i < best.size() && users.size() < Places; ++i)  // the strongest meet late
            if ((i + i / RealGroups) % RealGroups == size_t(where.group) - 1) users.push_back(best[i].user);
    }
    std::mt19937 dice(seedOf(server, where));
    std::ranges::shuffle(users, dice);
    for (size_t i = 0; i < Places; ++i)
        all[i] = i < users.size() ? entrantOf(server, users[i]) : robot(server, where, i);
    return all;
}

// Teams may be changed until the first round. From then on they are kept, so that a server that starts anew fights the
// same matches once more. Robots are made again.
static void keepTeams(Server& server, const Where& where, std::array<Entrant, Places>& players) {
    Json::Value& kept = server.state["tournament"]["brackets"][std::to_string(season.number(server))]
                                    [std::to_string(seedOf(server, where))];
    // The first call stores one entry for each place. A robot's entry stays null, so that the
    // index in the list is still the place.
    if (kept.isNull())
        for (const Entrant& one : players) {
            Json::Value& entry = kept.append(Json::Value());
            if (one.isRobot()) continue;
            entry["user"] = std::to_string(one.user);
            for (const Team& team : one.teams) entry["teams"].append(referee::hexListOf(team));
        }
    for (size_t i = 0; i < Places; ++i) {
        const Json::Value& entry = kept[Json::ArrayIndex(i)];
        // After a restart the candidates may be others than before. A place that was stored as a
        // robot's must be a robot's again, or the matches would end differently.
        if (entry.isNull() && !players[i].isRobot()) players[i] = robot(server, where, i);
        if (entry.isNull()) continue;
        // The name and the rest are read afresh, but the teams are replaced by the stored ones, so
        // later changes do not count.
        players[i] = entrantOf(server, entry["user"].asString());
        for (size_t round = 0; round < Rounds; ++round)
            players[i].teams[round] = referee::bytesOfList(entry["teams"][Json::ArrayIndex(round)]);
    }
}

// ---- the matches

static void play(Bracket& all, size_t index, std::mt19937& dice) {
    Match& match = all.matches[index];
    size_t won[2]{};
    while (won[0] < 2 && won[1] < 2) {
        const size_t round = match.rounds.size();
        const bool isTurned = round == 1 || (round == 2 && dice() % 2);
        const size_t attacker = isTurned ? match.second : match.first, defender = isTurned ? match.first : match.second;
        const u32 seed = u32(dice());
        const Entrant &one = all.players[attacker], &other = all.players[defender];
        const size_t winner =
            wins(one.teams[round], other.teams[round], one.user, other.user, seed) ? attacker : defender;
        match.rounds.push_back({seed, attacker, defender, winner});
        // The comparison serves as the index: 0 counts for the first player, 1 for the second.
        ++won[winner == match.second];
    }
    match.winner = won[0] == 2 ? match.first : match.second;
}

static int roundsUntilNow(const Server& server, const Where& where) {
    const int phase = season.phase(server), before = where.group == Finals ? FirstOfFinals : FirstOfGroups;
    // The opening phase of a bracket already counts as one round, so two phases later it is 3.
    // Earlier phases give 0, and late ones stay at 4.
    return std::clamp(phase - before + 1, 0, LastRound);
}

// The reference stays good until a call comes for another season or server, which empties the
// cache. Nested calls for the group brackets only add to the map, and that does not move its
// entries.
const Bracket& tournament::bracket(Server& server, const Where& where) {
    struct Kept {
        Bracket all;
        int rounds = 0;
    };
    static std::map<Where, Kept> s_brackets;
    static std::pair<const Server*, i64> s_season;
    if (const std::pair<const Server*, i64> now{&server, season.number(server)}; std::exchange(s_season, now) != now) {
        s_brackets.clear();
        s_lists.clear();
    }
    const auto [found, isNew] = s_brackets.try_emplace(where);
    Kept& kept = found->second;
    if (isNew) {
        const auto players = entrants(server, where);  // first, because this may look at other brackets
        kept.all.players = players;
    }
    const int last = roundsUntilNow(server, where);
    for (Entrant& one : kept.all.players)
        if (!kept.rounds && !one.isRobot()) one = entrantOf(server, std::to_string(one.user));
    // The count of rounds starts at 0 again after a restart, so this also brings back the stored
    // teams before the matches are repeated.
    if (!kept.rounds && last) keepTeams(server, where, kept.all.players);
    for (; kept.rounds < last; ++kept.rounds)
        for (size_t i = FirstMatch[kept.rounds]; i < FirstMatch[kept.rounds + 1]; ++i) {
            Match& match = kept.all.matches[i];
            // The two matches whose winners meet here. Match 9 is the second of its round and
            // takes the winners of matches 2 and 3; in the first round, match 3 simply has places
            // 6 and 7.
            const size_t before = kept.rounds ? FirstMatch[kept.rounds - 1] + 2 * (i - FirstMatch[kept.rounds]) : 0;
            match.first = kept.rounds ? kept.all.matches[before].winner : 2 * i;
            match.second = kept.rounds ? kept.all.matches[before + 1].winner : 2 * i + 1;
            // Each match has its own dice, so its result does not depend on how many numbers other
            // matches have drawn.
            std::mt19937 dice(seedOf(server, where) * 16 + u32(i));
            play(kept.all, i, dice);
        }
    return kept.all;
}

// Places from best to worst, once all matches are played. After the winner come the losers from
// the last match backwards: the loser of the final, then those of matches 13 and 12, and so on.
// Everybody but the winner loses exactly once, so nobody is listed twice.
std::vector<size_t> Bracket::best() const {
    std::vector<size_t> all{matches.back().winner};
    for (size_t i = Matches; i-- > 0;)
        all.push_back(matches[i].winner == matches[i].first ? matches[i].second : matches[i].first);
    return all;
}

// ---- messages about brackets

MsgPVPPlayer tournament::playerEntry(Client& client, const Entrant& entrant, size_t position) {
    MsgPVPPlayer entry{.power = entrant.power,
                       .head = entrant.head,
                       .kind = entrant.isRobot()                         ? MsgPVPPlayer::Robot
                               : entrant.user == std::stoll(client.user) ? MsgPVPPlayer::User
                                                                         : MsgPVPPlayer::Other,
                       .position = u8(position),
                       .isKnown = true};
    // One byte is left for the closing zero, so longer names are cut.
    entrant.name.copy(entry.name, sizeof entry.name - 1);
    return entry;
}

// Packs a round into one number: two bits for the round, four for the match, eight for the group,
// two for the division, and the session above them. Session 1, division 2, group 3, match 4, round
// 1 gives 98513, and 98514 with the added one. OPERATION(5) takes it apart and must be changed
// along with it.
static i32 reportOf(const Where& where, size_t match, size_t round) {
    return i32((((where.session * 4 + where.division) * 256 + where.group) * 16 + int(match)) * 4 + int(round) + 1);
}

static void tellBracket(Client& client, const Where& where) {
    const Bracket& all = bracket(client.server, where);
    Filled<MSG_RESP_PVP_GROUP_INFO> told(
        {.division = u8(where.division), .group = u8(where.group), .kind = where.group == Finals});
    for (size_t i = 0; i < Matches; ++i) {
        const Match& match = all.matches[i];
        if (match.rounds.empty()) continue;
        MsgPVPReport& report = told->matches[i];
        for (size_t round = 0; round < match.rounds.size(); ++round) {
            report.reports.at(round) = u32(reportOf(where, i, round));
            // Places count from 1 in the message, from 0 in the bracket.
            report.winners.at(round) = u8(match.rounds[round].winner + 1);
        }
        report.sideA = u8(match.first + 1);
        report.sideB = u8(match.second + 1);
        report.winner = u8(match.winner + 1);
        report.opener = u8(match.rounds.back().attacker + 1);
    }
    for (size_t i = 0; i < Places; ++i) told->players[i] = playerEntry(client, all.players[i], i + 1);
    told->session = u8(where.session);
    client.send(told);
}

// True once a bracket may be looked at. The first look settles its players, so it must not come too early.
static bool isThere(const Server& server, const Where& where) {
    const int phase = season.phase(server);
    if (!findRow(table("WorldKing"), where.session, "PlayID")) return false;
    if (where.division < 1 || where.division > Divisions) return false;
    // The finals are drawn from the results of the groups, so they must wait for their own, later
    // phase.
    if (where.group == Finals) return phase >= FinalLineUps;
    return where.group >= 1 && where.group <= Groups && phase >= GroupLineUps;
}

ANSWER(MSG_REQUEST_PVP_PLAYER_LINE_UP) {
    const i64 user = request.user;
    const Where where{request.session, request.division, request.group};
    const size_t position = request.position;
    // Without a usable place, the request is taken as a question about the user by his number.
    const bool isPlace = request.isPlace && position >= 1 && position <= Places && where.session;
    const bool isKnown =
        isPlace ? isThere(client.server, where) : client.server.state["players"].isMember(std::to_string(user));
    if (!isKnown) return client.send(Filled<MSG_RESP_PVP_PLAYER_LINE_UP>({.result = 1}));
    const Entrant entrant =
        isPlace ? bracket(client.server, where).players[position - 1] : entrantOf(client.server, std::to_string(user));
    Filled<MSG_RESP_PVP_PLAYER_LINE_UP> told(
        {.user = user, .division = u8(where.division), .group = u8(where.group), .position = u8(position)});
    for (size_t team = 0; team < Rounds; ++team) {
        told->hasTeam[team] = !entrant.teams[team].empty();
        for (size_t i = 0; i < entrant.teams[team].size(); ++i) {
            const MSG_BATTLE_HERO_INFO hero = heroEntry(entrant.teams[team][i]);
            told->teams[team].at(i) = {
                .baseId = hero.baseId, .talent = hero.talent, .topLevel = hero.topLevel, .level = hero.level};
        }
    }
    client.send(told);
}

// A round is told by both its sides, to be fought once more with its seed.
OPERATION(5) {
    const i32 id = numbers[0] - 1;
    const Where where{id >> 16, id >> 14 & 3, id >> 6 & 255};
    const size_t index = size_t(id >> 2 & 15), number = size_t(id & 3);
    const auto refuse = [&] { client.send(Filled<MSG_RESP_PVP_BATTLE_REPORT>({.result = 1})); };
    // The number comes from the client, so each part is checked before use: four bits can name a
    // match beyond the last one, and isThere must agree before bracket() settles any players.
    if (id < 0 || index >= Matches || !isThere(client.server, where)) return refuse();
    const Bracket& all = bracket(client.server, where);
    if (number >= all.matches[index].rounds.size()) return refuse();
    const Match::Round& round = all.matches[index].rounds[number];
    // The defender's side goes first and the attacker's second, marked as the last.
    for (bool attacks : {false, true}) {
        const Entrant& side = all.players[attacks ? round.attacker : round.defender];
        Filled<MSG_RESP_PVP_BATTLE_REPORT> report({.attackersWon = round.winner == round.attacker,
                                                   .attacks = attacks,
                                                   .isLast = attacks,
                                                   .avatar = side.head});
        report->seed = round.seed;
        report->user = side.user;
        report->name(side.name);
        for (const std::string& hero : side.teams[number]) report->heroes(heroEntry(hero));
        client.send(report);
    }
}

// ---- bets on the finals of the first session

static Row bagOf(int number) {
    // The bags are the rows of the groups with TypeID 4 in the first session. Null if none has
    // this number.
    for (Row group : findRow(table("WorldKing"), 1, "PlayID"))
        if (sample::number(group, "TypeID") == 4)
            for (Row row : group)
                if (sample::number(row, "Only") == number) return row;
    return nullptr;
}
std::string tournament::prizeOfBag(int number) {
    Row row = bagOf(number);
    return row ? row->Attribute("Reward") : "";
}

static bool bet(Client& client, int division, int position, int bag) {
    Row row = bagOf(bag);
    Json::Value& bets = tournament::own(client)["bets"];
    // This is a copy, so a refused bet leaves the stored ones as they were.
    Json::Value own = bets.get(std::to_string(division), Json::objectValue);
    const int before = own["position"].asInt();
    // A player may bet on one position in each division and use each bag once: after bag 1 on
    // position 5, bag 2 on 5 is taken, but on 6 it is refused. The payment comes last, when
    // nothing else can refuse the bet.
    if (!row || position < 1 || position > int(Places) || (before && before != position) ||
        std::ranges::count(own["bags"], Json::Value(bag)) || !pay(client, Credit, sample::number(row, "Type"), false))
        return false;
    own["position"] = position;
    own["bags"].append(bag);
    bets[std::to_string(division)] = own;
    return true;
}

static void tellBets(Client& client, int kind, int division) {
    constexpr u32 Stake = 20, Crowd = 60;
    const Bracket& finals = bracket(client.server, {1, division, Finals});
    const Json::Value& own = tournament::own(client)["bets"];
    // Somebody without bets reads from an empty value, so that looking does not create an entry.
    const Json::Value& bets =
        own.isMember(std::to_string(division)) ? own[std::to_string(division)] : Json::Value::nullSingleton();
    // The other bets are made up from a fixed seed, so they are the same at each look. A position
    // gets 0 to 59 of them, and the player's own bags are added.
    std::mt19937 dice(seedOf(client.server, {1, division, 0}));
    Filled<MSG_RESP_PVP_GUESS_INFO> told(
        {.division = u8(division), .position = u8(bets["position"].asUInt()), .kind = u8(kind)});
    for (size_t i = 0; i < Places; ++i) {
        const bool isOwn = bets["position"].asUInt() == i + 1, isOver = !finals.matches.back().rounds.empty();
        const u32 count = u32(dice() % Crowd) + (isOwn ? bets["bags"].size() : 0);
        told->players[i] = playerEntry(client, finals.players[i], i + 1);
        told->players[i].power = count;
        told->players[i].isMarked = isOver && finals.matches.back().winner == i;
        told->bets += count;
    }
    // Made-up bets count 20 each, the player's own bags their price. With 400 made-up bets and
    // bags for 50 and 100, the pool is 8000 + 150 = 8150.
    told->pool = Stake * (told->bets - bets["bags"].size());
    for (Json::ArrayIndex i = 0; i < bets["bags"].size(); ++i) {
        told->bags.at(i) = u8(bets["bags"][i].asUInt());
        told->pool += u32(sample::number(bagOf(told->bags.at(i)), "Type"));
    }
    client.send(told);
}

ANSWER(MSG_REQUEST_PVPGROUPINFO) {
    enum Result : u8 { Done, Refused, MailboxFull = 6 };
    const int kind = request.kind, group = request.group, phase = season.phase(client.server);
    // The requested group counts only for a look at a group. For a bet, the same field carries the
    // position that the player bets on.
    const Where where{request.session, request.division, kind == PvpGroup_Group ? group : int(Finals)};
    if (!isThere(client.server, where)) return;
    if (kind <= PvpGroup_Finals) return tellBracket(client, where);
    if (kind == PvpGroup_Bet) {  // a won bet is paid by letter
        if (phase != Bets) client.send(notice(client, Notice_BetsClosed));
        // The order matters, because bet() takes the payment: the phase and the room for a letter
        // must be settled before it. Done is 0, so a bet that was taken goes on to tellBets, which
        // shows it.
        const Result result = phase != Bets                                     ? Refused
                              : !hasLetterRoom(client)                          ? MailboxFull
                              : bet(client, where.division, group, request.bag) ? Done
                                                                                : Refused;
        if (result) return client.send(Filled<MSG_RESP_PVP_GUESS_INFO>({.result = result}));
    }
    tellBets(client, kind, where.division);
}
