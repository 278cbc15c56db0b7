// The long journey, a board game: dice, the places of its ring, and duels in groups of ten, which neighbours fill.
// player["boardGame"]: {season, place: from 1, dice, lucky, dumplings, challenges, rounds, visits: {place: times},
//   bonuses and heroBonuses: {attribute: value}, goods and packs: {id: bought}, score, wins, matches, opponent,
//   today: {day, free, bought}}
// player["boardTeams"]: {side: [[hero, cell], ...]}
//
// player["boardFight"]: {won, opponent, seed, attackers, defenders}
//
// state["boardGame"]: {season, players: [in order of coming]}
#include "Classes/DBC/Find.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Monopoly.h"
#include "Classes/Net/NetCenter/BattleHandler.h"
#include "Classes/Net/NetCenter/MonopolyHandler.h"
#include "sample/referee/Hex.h"
#include "sample/server/Activities.h"
#include "sample/server/Draws.h"
#include "sample/server/Fights.h"
#include "sample/server/Heroes.h"
#include "sample/server/Mail.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Opponents.h"
#include "sample/server/Presents.h"
#include "sample/server/Profiles.h"
#include "sample/server/Purchases.h"
#include "sample/server/Purse.h"
#include "sample/server/Rankings.h"
#include "sample/server/Referee.h"
#include "sample/server/RoomFighters.h"
#include "sample/server/Seasons.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Message;
using sample::Server;

namespace {

enum E_Phase { Running = 1, LastDay };
const sample::Season s_season({{Running, 5}, {LastDay, 1}});

constexpr int Activity = 175, Places = 26;
// Kinds of places, not places: typeOf gives the kind for a place of the ring. The order matters,
// as hasLevels takes the range from Stall to Critical and strengthenBy counts from Attack.
enum E_Place {
    Start = 1,
    Dumplings,
    Stall,
    Attack,
    Health,
    HitDamage,
    Accuracy,
    Critical,
    Hero,
    Challenge,
    Cards,
    Gate,
    Double,
    All
};
// Critical is 8 and Attack is 4, so a place of kind Critical takes index 4, attribute 22.
constexpr int Attributes[] = {8, 13, 24, 20, 22};  // of the places from Attack on
constexpr int HeroAttributes[] = {95, 98, 8, 13};  // by the level of the place with a hero
enum E_Roll : u8 { Free, Die, LuckyDie, TenDice };
// Links the kinds of goods to the names under which the player's state counts them. heldOf and
// change look them up with at, which throws for another kind.
const std::map<int, const char*> Held{{32, "dice"}, {33, "lucky"}, {34, "dumplings"}, {35, "challenges"}};  // by kind

// Gives 0 to sides - 1, so callers that want a face add 1.
int dice(int sides) { return int(sample::dice()() % u32(sides)); }

// ---- the table

const T_MonopolyConfig& rules() {
    static const T_MonopolyConfig all = T_MonopolyConfig::Of(sample::table("Monopoly"));
    return all;
}

// Places count from 1, the table's list from 0.
int typeOf(int place) { return rules().TypeAt(u32(place - 1)); }
// The number of levels that the table lists is the highest one; an unknown kind has 0.
int topLevel(int type) {
    const T_MonopolyGrideType* grid = rules().Type(u16(type));
    return grid ? int(grid->levels.size()) : 0;
}
bool hasLevels(int type) { return type >= Stall && type <= Critical; }
std::vector<Goods> rewardOf(int type, int level = 1) {
    // A kind or level without a row gives no goods rather than an error, just as valueOf gives 0.
    const T_MonopolyGridLv* row = rules().Level(u16(type), u16(level));
    return row ? sample::goods(row->rewards) : std::vector<Goods>();
}
int valueOf(int type, int level) {
    const T_MonopolyGridLv* row = rules().Level(u16(type), u16(level));
    return row ? row->BufferValue : 0;
}

// ---- groups, and their ranks

constexpr int Played = 5;  // places of a group that players take, in order of coming

// Other players come first, then neighbours of all strengths.
std::vector<std::string> membersOf(Server& server, const Json::Value& players, int group) {
    constexpr int Size = 10, Step = 4;
    std::vector<std::string> members;
    // Group 2 takes the players with the indexes 5 to 9. A group that isn't full yet simply has
    // fewer of them.
    for (int i = 0; i < Played; ++i)
        if (const auto at = Json::ArrayIndex((group - 1) * Played + i); at < players.size())
            members.push_back(players[at].asString());
    const std::vector<std::string> folk = sample::neighbours(server);
    // Fills up to ten. The group shifts the start and the step spreads the choice over the list:
    // group 2 with three players, out of 40 neighbours, adds those with the indexes 1, 5, 9, 13,
    // 17, 21 and 25.
    for (int i = 0; int(members.size()) < Size && i < Size && !folk.empty(); ++i)
        members.push_back(folk[size_t(group - 1 + Step * i) % folk.size()]);
    return members;
}

// The group follows from the position in the list: index 7 gives 7 / 5 + 1 = 2. Somebody who isn't
// in the list is put in group 1, so own has to have entered the player before.
int groupOf(const Json::Value& players, const std::string& user) {
    for (Json::ArrayIndex i = 0; i < players.size(); ++i)
        if (players[i] == user) return int(i) / Played + 1;
    return 1;
}

std::vector<sample::Ranked> duellists(Server& server, const Json::Value& game, int group, i64 played) {
    const std::vector<std::string> folk = sample::neighbours(server);
    std::vector<sample::Ranked> all;
    for (const std::string& user : membersOf(server, game["players"], group)) {
        const Json::Value& player = server.player(user);
        const i64 place = std::ranges::find(folk, user) - folk.begin();
        // For a player who is no neighbour, find returns the end, and place equals the size of the
        // list.
        const bool isNeighbour = place < i64(folk.size());
        // A neighbour's score grows evenly with time: the one at index 10 has 15 * 4 = 60 at the
        // end of the play time and 30 halfway through. Players have what they won in their duels.
        all.push_back({.name = player.get("name", "Traveller").asString(),
                       .secondName = "",
                       .user = std::stoll(user),
                       .value = isNeighbour ? i32((5 + place) * 4 * played / s_season.playTime())
                                            : player["boardGame"]["score"].asInt(),
                       .head = sample::headOf(player)});
    }
    // Stable, so with equal scores players stay ahead of neighbours, as membersOf lists them
    // first.
    std::ranges::stable_sort(all, std::greater(), &sample::Ranked::value);
    return all;
}

std::vector<sample::Ranked> travellers(Server& server, i64 season, i64 played) {
    return sample::ranked(server, [=](const sample::Contender& one) {
        const Json::Value& state = one.player["boardGame"];
        // A state left from another season counts as 0 rounds, as it isn't renewed until its
        // player comes back.
        const bool isIn = !one.neighbour && state.isObject() && state["season"].asInt64() == season;
        // A neighbour of 30 has 10 rounds at the end of the play time and 5 at half of it.
        return sample::Score{one.neighbour ? i32(one.neighbour * played / s_season.playTime() / 3)
                             : isIn        ? state["rounds"].asInt()
                                           : 0};
    });
}

void payRank(Server& server, const std::string& user, const std::vector<T_MonopolyRank>& ranks, int rank,
             const std::string& text) {
    // A rank that the list doesn't cover brings no letter.
    if (const T_MonopolyRank* found = T_MonopolyConfig::RankIn(ranks, u32(rank)))
        send(server, user,
             {.title = "The long journey is over",
              .body = text,
              .goods = sample::written(sample::goods(found->rewards)),
              .words = {std::to_string(rank)}});
}

// All at once, before anybody's new journey begins
void payRanks(Server& server, const Json::Value& last) {
    // The whole play time stands in for the time played, so the neighbours are ranked with their
    // final results however late this runs.
    const auto turns = travellers(server, last["season"].asInt64(), s_season.playTime());
    for (const Json::Value& one : last["players"]) {
        const std::string user = one.asString();
        // Read directly and not through own, which would begin a new journey and lose the score to
        // be paid.
        const Json::Value& state = server.player(user)["boardGame"];
        payRank(server, user, rules().turnsRanks, rankOf(turns, user), "On the board you came in as number %s.");
        // Without a score there is no duel to reward, since even a lost one brings points.
        if (state["score"].asInt())
            payRank(server, user, rules().groupRanks,
                    rankOf(duellists(server, last, groupOf(last["players"], user), s_season.playTime()), user),
                    "In your group's duels you came in as number %s.");
    }
}

Json::Value& game(Server& server) {
    Json::Value& last = server.state["boardGame"];
    // The very first call finds no object and has nobody to pay.
    if (last.isObject() && last["season"].asInt64() != s_season.number(server)) {
        // A copy, because payRanks needs the old season's number and players while the stored one
        // already bears the new number.
        const Json::Value ended = last;
        // Set first, because letters may call this function again.
        last["season"] = Json::Int64(s_season.number(server));
        payRanks(server, ended);
        // Emptied only now that the ranks are paid; kept then sets it up for the running season.
        last = Json::objectValue;
    }
    return s_season.kept(server, last);
}

// ---- a player

Json::Value& own(Client& client) {
    // Comes before the player's own state is touched: game pays the ranks of the last season from
    // the players' old states, and kept would have renewed this one.
    Json::Value& players = game(client.server)["players"];
    Json::Value& state = s_season.kept(client.server, client.player()["boardGame"]);
    // A state without a place is new this season. The player is then entered and given the
    // starting stock below, once per season.
    if (!state["place"].isNull()) return state;
    // The position in this list decides the group, so entries may not be reordered or removed
    // during a season.
    players.append(client.user);
    for (const auto& [what, amount] : std::map<const char*, int>{{"place", 1},
                                                                 {"dice", 5},
                                                                 {"lucky", 1},
                                                                 {"dumplings", 40},
                                                                 {"challenges", 3},
                                                                 {"rounds", 0},
                                                                 {"score", 0}})
        state[what] = amount;
    return state;
}
Json::Value& today(Client& client) {
    // Goes through own, so a journey begins here too if the player has none this season.
    Json::Value& day = s_season.keptToday(client.server, own(client)["today"]);
    // Null means that the day has just begun. The dice bought today need no such step, since null
    // reads as 0.
    if (day["free"].isNull()) day["free"] = rules().FreeNum;
    return day;
}
bool isOpen(Client& client) { return s_season.phase(client.server) == Running; }

int heldOf(Client& client, int kind) { return own(client)[Held.at(kind)].asInt(); }
void change(Client& client, int kind, int by) {
    // Keeps the counts within the u16 fields of the messages, which end at 65535. What goes beyond
    // is lost, and a count doesn't fall below 0.
    constexpr int Most = 60'000;
    own(client)[Held.at(kind)] = std::clamp(heldOf(client, kind) + by, 0, Most);
}
// A place that was never visited already counts as level 1, and so does one visited once.
int levelOf(Client& client, int place) { return std::max(own(client)["visits"][std::to_string(place)].asInt(), 1); }

// The places of the ring that have levels.
std::vector<MonopolyLevel> levelEntries(Client& client) {
    std::vector<MonopolyLevel> levels;
    for (int place = 1; place <= Places; ++place)
        if (hasLevels(typeOf(place))) levels.push_back({.grid = u8(place), .level = u8(levelOf(client, place))});
    return levels;
}

void tell(Client& client) {
    Json::Value& state = own(client);
    // On the last day there are no free rolls, which also sets isSeen below.
    const int free = isOpen(client) ? today(client)["free"].asInt() : 0;
    Filled<MSG_RESP_AC_MONOPOLY_INFO> told({.dumplings = heldOf(client, 34),
                                            .dice = u16(heldOf(client, 32)),
                                            .luckyDice = u16(heldOf(client, 33)),
                                            .challenges = u16(heldOf(client, 35)),
                                            .diceBought = u16(today(client)["bought"].asUInt()),
                                            .activity = Activity,
                                            .state = isOpen(client) ? u8(0) : u8(3),
                                            .isSeen = !free,
                                            .rounds = u16(state["rounds"].asUInt()),
                                            .place = u8(state["place"].asUInt()),
                                            .freeRolls = u8(free)});
    told->seconds = u32(s_season.leftWithRest(client.server));
    told->owner = std::stoull(client.user);
    for (const MonopolyLevel& level : levelEntries(client)) told->levels[told->levelCount++] = level;
    // Goods are listed once the state has an entry for them, whereas the packs below are all
    // listed, with 0 for those not bought.
    for (const std::string& id : state["goods"].getMemberNames())
        told->goods[told->goodsCount++] = {.id = u8(std::stoi(id)), .bought = u8(state["goods"][id].asUInt())};
    for (const T_MonopolyGift& pack : rules().gifts)
        told->gifts[told->giftCount++] = {.id = u8(pack.ID),
                                          .bought = u8(state["packs"][std::to_string(pack.ID)].asUInt())};
    client.send(told);
}

// ---- a roll, or ten of them: what the places give is the player's at once

struct Journey {
    void gain(const std::vector<Goods>& goods) {
        for (const Goods& one : goods) gain(one.kind, one.amount);
    }
    // Booked with the player at once and also summed up for the message, so that ten rolls are
    // told as one total per kind.
    void gain(int kind, int amount) {
        change(client, kind, amount);
        items[kind] += amount;
    }
    // list names the place in the player's state where bonuses add up over the whole season; told
    // is the matching map for the message and holds just what this request added.
    void strengthen(const char* list, std::map<int, int>& told, int attribute, int value) {
        Json::Value& kept = own(client)[list][std::to_string(attribute)];
        sample::addTo(kept, value);
        told[attribute] += value;
    }
    // The kind must lie between Attack and Critical, otherwise the index leaves Attributes.
    void strengthenBy(int type, int level) {
        strengthen("bonuses", bonuses, Attributes[type - Attack], valueOf(type, level));
    }
    // The count of visits is the level, so it stops at the highest one: with five levels, the
    // sixth visit leaves it at 5.
    int raise(int place) {
        Json::Value& visits = own(client)["visits"][std::to_string(place)];
        visits = std::min(visits.asInt() + 1, topLevel(typeOf(place)));
        return visits.asInt();
    }

    void reachStart() {
        sample::addTo(own(client)["rounds"]);
        ++rounds;
        gain(rewardOf(Start));
    }
    void walk(int steps) {
        for (; steps > 0; --steps) {
            // After place 26 comes 26 % 26 + 1 = 1.
            place = place % Places + 1;
            // Counts a round when the start is passed, not when the walk ends there, since land
            // does that for the place of kind Start. From 25 with 4 steps the way is 26, 1, 2, 3,
            // and the round is counted at 1.
            if (place == 1 && steps > 1) reachStart();
        }
        land(typeOf(place));
        // Stored after landing, because a gate moves the player on to place 1.
        own(client)["place"] = place;
    }

    void land(int type) {
        if (type == Start) reachStart();
        if (type == Dumplings || type == Challenge) gain(rewardOf(type));
        if (type == Cards) turnCard();
        if (type == Hero) meetHero();
        if (hasLevels(type)) {
            // Raised before the reward is looked up, so the first visit pays level 1 and the
            // second level 2.
            level = raise(place);
            type == Stall ? gain(rewardOf(Stall, level)) : strengthenBy(type, level);
        }
        // Gives the bonuses of the whole ring once more at their present levels, with 1 for places
        // not visited yet. No level rises by it, and stalls are left out because they give goods,
        // not bonuses.
        if (type == All)
            for (int other = 1; other <= Places; ++other)
                if (hasLevels(typeOf(other)) && typeOf(other) != Stall)
                    strengthenBy(typeOf(other), levelOf(client, other));
        // dice(2) is 0 or 1, so half the time nothing is won. Otherwise the face multiplies the
        // reward: a 4 turns 10 into 40.
        if (type == Double && dice(2)) {
            winningFace = 1 + dice(6);
            for (const Goods& one : rewardOf(Double)) gain(one.kind, one.amount * winningFace);
        }
        // Sets the place without walking there, so the round and its reward have to be given here.
        if (type == Gate) {
            place = 1;
            reachStart();
        }
    }

    void turnCard() {
        // The card's number is also the level under which the table lists its reward. Card 1 is
        // the exception and raises a place instead.
        constexpr int Cards[] = {1, 2, 3, 5};
        card = Cards[dice(4)];
        // Qualified, because the local array hides the enumerator of the same name.
        if (card != 1) return gain(rewardOf(E_Place::Cards, card));
        std::vector<int> places;
        for (int other = 1; other <= Places; ++other)
            if (hasLevels(typeOf(other)) && levelOf(client, other) < topLevel(typeOf(other))) places.push_back(other);
        // With the whole ring at its highest levels the card has no effect, and dice must not be
        // called with 0 sides.
        if (places.empty()) return;
        raised = places[size_t(dice(int(places.size())))];
        // raise brings an unvisited place from 0 to 1, a level that levelOf already reports for
        // it. Taking at least 2 makes the card count, and the result is written back as the number
        // of visits.
        raisedLevel = std::max(raise(raised), 2);
        own(client)["visits"][std::to_string(raised)] = raisedLevel;
    }

    void meetHero() {
        // One number from 1 to 4 picks both the attribute and the table's level: a 2 strengthens
        // attribute 98 by the value of level 2.
        heroLevel = 1 + dice(4);
        strengthen("heroBonuses", heroBonuses, HeroAttributes[heroLevel - 1], valueOf(Hero, heroLevel));
    }

    // Stock and rounds are totals, while items and bonuses are what this request brought. With ten
    // dice the sums cover all ten, but face, steps and place belong to the last.
    void tell(E_Roll kind, int face, int steps) {
        Filled<MSG_RESP_MONOPOLY_ROLL> told({.dice = u16(heldOf(client, 32)),
                                             .luckyDice = u16(heldOf(client, 33)),
                                             .challenges = u16(heldOf(client, 35)),
                                             .rounds = u16(own(client)["rounds"].asUInt()),
                                             .kind = kind,
                                             .face = u8(face),
                                             .steps = u8(steps),
                                             .place = u8(place),
                                             .freeRolls = u8(today(client)["free"].asUInt()),
                                             .level = u8(level),
                                             .winningFace = u8(winningFace),
                                             .card = u8(card),
                                             .raised = u8(raised),
                                             .raisedLevel = u8(raisedLevel)});
        told->dumplings = heldOf(client, 34);
        told->rounds10 = u16(rounds);
        told->popUpLevel = u8(heroLevel);
        for (const auto& [attribute, value] : bonuses) told->bonuses({.value = value, .attribute = u16(attribute)});
        for (const auto& [attribute, value] : heroBonuses)
            told->heroBonuses({.value = value, .attribute = u16(attribute)});
        for (const auto& [item, amount] : items) told->items({.amount = amount, .kind = u8(item)});
        // Left at 0 unless a hero was met on the way.
        if (heroLevel) {
            told->hero = u16(rules().Hero[0]);
            told->heroLevel = 20;
        }
        // Ten rolls can raise several places, which the single level above can't express, so the
        // levels of the whole ring go along.
        if (kind == TenDice)
            for (const MonopolyLevel& one : levelEntries(client)) told->levels(one);
        client.send(told);
    }

    // Members are initialised in the order of declaration, so client has to stand before place,
    // which is read through it.
    Client& client;
    int place = own(client)["place"].asInt(), level = 0, winningFace = 0, card = 0, raised = 0, raisedLevel = 0,
        heroLevel = 0, rounds = 0;
    std::map<int, int> items{}, bonuses{}, heroBonuses{};
};

// ---- duels

using Team = std::vector<std::pair<int, int>>;  // heroes and their cells
// The number is also the key under boardTeams and what the client sends for the team.
enum E_Side : u8 { Attackers = 1, Defenders };
constexpr int Guest = 1111;  // a hero whom the event lends

Team teamOf(Server& server, const std::string& user, E_Side side) {
    constexpr int Cells[] = {2, 4, 6, 7, 9, 1};
    const Json::Value& player = server.player(user);
    Team team;
    // Saved heroes that the player no longer has are skipped. The guest is let through, as it
    // isn't among the player's heroes.
    for (const Json::Value& place : player["boardTeams"][std::to_string(side)])
        if (place[0].asInt() == Guest || sample::heroOf(player, place[0].asInt()))
            team.emplace_back(place[0].asInt(), place[1].asInt());
    if (!team.empty()) return team;
    // Without a usable team the strongest heroes step in, and each takes the next cell by the size
    // of the team so far. With three heroes on 2, 4 and 6, an attacking guest stands on 7; with
    // five it stands on 1.
    for (int hero : sample::strongest(player, 5)) team.emplace_back(hero, Cells[team.size()]);
    if (side == Attackers) team.emplace_back(Guest, Cells[team.size()]);
    return team;
}

// The guest keeps up with the player: it has the level of the highest hero, but at least 20.
int lentLevel(const Json::Value& player) {
    int level = 20;
    for (const Json::Value& hero : player["heroes"]) level = std::max(level, sample::levelOfHero(hero));
    return level;
}

std::string recordOf(const Json::Value& player, int hero, int cell) {
    // heroOf is dereferenced without a test, so the hero must belong to the player; teamOf sees to
    // that.
    if (hero != Guest) return sample::battleHero(player, *sample::heroOf(player, hero), cell);
    return sample::monster(rules().Hero[0], Guest, lentLevel(player), 5, cell);
}

// The board's bonuses, in the record for those of looks. It has no fields for true damage and resistance: they
// count as attack and tenacity.
std::string strengthened(std::string record, const Json::Value& game) {
    // Positions of u32 fields that start at byte 48: AccuracyAt is 5 and so lies at 48 + 4 * 5 =
    // 68.
    enum { HpAt, AttackAt, TenacityAt, HitDamageAt, AccuracyAt = 5, CriticalAt };
    Message hero(std::move(record));
    const auto& info = sample::as<T_HeroInfo>(sample::findRow(sample::table("Hero"), hero.get<u16>(6)));
    // The base values are those of level 1, so a hero of level 21 has grown 20 times.
    const int grown = hero.get<u8>(20) - 1;
    const auto add = [&](size_t place, int value) {
        hero.set<u32>(48 + 4 * place, hero.get<u32>(48 + 4 * place) + u32(value));
    };
    const auto addAll = [&](const Json::Value& bonuses) {
        const auto of = [&](int attribute) { return bonuses[std::to_string(attribute)].asInt(); };
        // The percentage is taken of the hero's own value at this level, not of what the record
        // holds. With 500 attack, 10 per level and level 21 that is 700, so a bonus of 10 adds 70;
        // attribute 95 is added as it is.
        add(AttackAt, (info.Attack + grown * info.Attack_Grow) * of(8) / 100 + of(95));
        add(HpAt, (info.HP + grown * info.HP_Grow) * of(13) / 100);
        add(TenacityAt, of(98));
        add(HitDamageAt, of(24));
        add(AccuracyAt, of(20));
        add(CriticalAt, of(22));
    };
    // Somebody without a journey has null here, which reads as 0 for all attributes and changes
    // nothing.
    addAll(game["bonuses"]);
    // Bonuses from the places with a hero count for the guest alone, on top of the common ones.
    if (hero.get<u16>(4) == Guest) addAll(game["heroBonuses"]);
    return hero.bytes();
}

sample::LineUp lineUp(Server& server, const std::string& user, E_Side side) {
    const Json::Value& player = server.player(user);
    sample::LineUp all{.owner = std::stoll(user)};
    for (const auto& [hero, cell] : teamOf(server, user, side))
        all.heroes.push_back(strengthened(recordOf(player, hero, cell), player["boardGame"]));
    return all;
}

void tellTeam(Client& client, E_Side side) {
    // Called first, because it enters the player in the list from which the group is worked out.
    Json::Value& state = own(client);
    const Json::Value& players = game(client.server)["players"];
    const int group = groupOf(players, client.user);
    const auto all = duellists(client.server, game(client.server), group, s_season.played(client.server));
    Filled<MSG_RESP_MONOPOLY_BATTLE_INFO> told({.score = state["score"].asInt(),
                                                .owner = std::stoll(client.user),
                                                .seconds = isOpen(client) ? u32(s_season.phaseLeft(client.server)) : 0,
                                                .group = u32(group),
                                                .wins = u16(state["wins"].asUInt()),
                                                .rank = u8(rankOf(all, client.user)),
                                                .isAttacking = side});
    const auto bonusesOf = [&](const char* list) {
        std::map<int, int> values;
        for (const std::string& attribute : state[list].getMemberNames())
            values[std::stoi(attribute)] = state[list][attribute].asInt();
        return values;
    };
    for (const auto& [attribute, value] : bonusesOf("bonuses"))
        told->bonuses({.value = value, .attribute = u16(attribute)});
    for (const auto& [attribute, value] : bonusesOf("heroBonuses"))
        told->heroBonuses({.value = value, .attribute = u16(attribute)});
    // These records are without the board's bonuses, which the message lists separately above.
    for (const auto& [hero, cell] : teamOf(client.server, client.user, side))
        told->heroes(sample::heroEntry(recordOf(client.player(), hero, cell)));
    client.send(told);
}

// Anything but null means that a duel has begun and isn't settled: a new request to fight repeats
// it, and endFight removes it.
Json::Value& fightOf(Client& client) { return client.player()["boardFight"]; }

// Sends the stored duel and changes nothing in it, so it can be repeated if the client missed it:
// first the seed, then one message for each side.
void beginFight(Client& client) {
    sample::watchDuel(client, "boardGame");
    const Json::Value& fight = fightOf(client);
    const std::string opponent = fight["opponent"].asString();
    client.send(Filled<MSG_RESP_BATTLE_OPERATION>({.seed = fight["seed"].asUInt(), .bridge = sample::SceneBattle}));
    for (bool attacks : {true, false}) {
        Filled<MSG_RESP_MONOPOLY_BATTLE_BEGIN> side({.parts = 2, .part = attacks ? u8(1) : u8(2), .attacks = attacks});
        side->opponent = std::stoll(opponent);
        side->opponentName(client.server.player(opponent).get("name", "Traveller").asString());
        for (const Json::Value& hero : fight[attacks ? "attackers" : "defenders"])
            side->heroes(sample::heroEntry(referee::bytesOf(hero.asString())));
        client.send(side);
    }
}

Message endFight(Client& client, bool gaveUp) {
    enum { Won = 10, Lost = 2, Prize = 20, Consolation = 5 };
    Json::Value& state = own(client);
    // The outcome was fixed when the duel began. Giving up can turn a win into a loss, but not the
    // reverse.
    const bool won = fightOf(client)["won"].asBool() && !gaveUp;
    const int score = won ? Won : Lost, prize = won ? Prize : Consolation;
    // Removed after won has been read. With the record gone, the same duel can't bring points
    // twice.
    client.player().removeMember("boardFight");
    sample::addTo(state["score"], score);
    // won counts as 1 or 0, so a lost duel adds nothing here.
    sample::addTo(state["wins"], won);
    change(client, 34, prize);
    Filled<MSG_RESP_MONOPOLY_BATTLE_RESULT> told({.dumplings = heldOf(client, 34),
                                                  .dumplingsWon = prize,
                                                  .scoreWon = score,
                                                  .held = heldOf(client, 34),
                                                  .won = won});
    told->score = state["score"].asInt();
    // Returned and not sent, because a duel that ends on entering is settled without showing a
    // result.
    return told;
}

// Asks without entering anybody, unlike own, which would begin a journey.
bool isIn(const Json::Value& player) { return player["boardGame"].isObject(); }

}  // namespace

ACTIVITY(175) { tell(client); }
// isIn is asked before today, since today would enter a player who has merely looked at the hub.
ACTIVITY_NEWS(175) { return isOpen(client) && (!isIn(client.player()) || today(client)["free"].asInt() > 0); }
TICK(boardGame) {
    if (isIn(client.player()) && sample::begins(client.player()["boardGame"], [&] { today(client); })) tell(client);
}

// A duel that the player leaves is lost.
ENTER(boardGame) {
    if (!fightOf(client).isNull()) endFight(client, true);
}

static bool receive(Client& client, const Goods& goods) {
    change(client, goods.kind, goods.amount);
    tell(client);
    return true;
}
GOODS(32) { return receive(client, goods); }
GOODS(33) { return receive(client, goods); }
GOODS(34) { return receive(client, goods); }
GOODS(35) { return receive(client, goods); }

// ---- dice

ANSWER(MSG_REQUEST_ACMONOPOLYSHAKEDICE) {
    enum { NoneLeft = 3, Refused };
    constexpr int Sides = 6, AtOnce = 10;
    const E_Roll kind = E_Roll(request.kind);
    const int chosen = request.face;
    const auto refuse = [&](u8 result) { client.send(Filled<MSG_RESP_MONOPOLY_ROLL>({.result = result})); };
    // The face matters for the lucky die alone; for the other kinds whatever the client sent is
    // ignored.
    if (!isOpen(client) || kind > TenDice || (kind == LuckyDie && (chosen < 1 || chosen > Sides)))
        return refuse(Refused);
    Json::Value& free = today(client)["free"];
    // Ten dice cost ten ordinary ones. The lucky die has a stock of its own, kind 33.
    const int needed = kind == TenDice ? AtOnce : 1, payment = kind == LuckyDie ? 33 : 32;
    if ((kind == Free ? free.asInt() : heldOf(client, payment)) < needed) return refuse(NoneLeft);
    // Paid before the first step, so dice won on the way can't pay for this roll. The cast gives
    // both branches the type void, as change has.
    kind == Free ? void(free = free.asInt() - 1) : change(client, payment, -needed);
    Journey journey{client};
    int face = 0, steps = 0;
    for (int i = 0; i < needed; ++i) {
        face = kind == LuckyDie ? chosen : 1 + dice(Sides);
        // One time in six the steps are doubled, so a 4 moves the player 8 places. A lucky die
        // goes exactly as far as chosen.
        steps = kind != LuckyDie && !dice(Sides) ? 2 * face : face;
        journey.walk(steps);
    }
    journey.tell(kind, face, steps);
}

ANSWER(MSG_REQUEST_ACMONOPOLYBUYDICE) {
    enum { Bought, TooPoor = 3, Refused };
    const auto [price, most] = rules().BuyDice;
    const int count = request.count;
    Json::Value& bought = today(client)["bought"];
    u8 result = Bought;
    // The limit covers the whole day: with 8 bought and 10 allowed, a request for 3 is refused
    // entirely. pay comes last, so a refused order costs nothing.
    if (!isOpen(client) || count < 1 || bought.asInt() + count > most)
        result = Refused;
    else if (!pay(client, sample::Credit, count * price, false))
        result = TooPoor;
    if (!result) {
        sample::addTo(bought, count);
        change(client, 32, count);
    }
    Filled<MSG_RESP_MONOPOLY_BUYDICE> told({.bought = u16(bought.asUInt()), .dice = u16(heldOf(client, 32))});
    told->result = result;
    client.send(told);
}

// ---- purchases

enum E_Sale : u8 { Sold, TooPoor = 3, SoldOut, NoRoom };

static void answerSale(Client& client, E_Sale result, bool isPack, int id, const Json::Value& bought) {
    // The count travels in one byte, hence the cut at 255.
    Filled<MSG_RESP_MONOPOLY_EXCHANGE> told(
        {.result = result, .list = isPack, .id = u8(id), .count = u8(std::min(bought.asUInt(), 255u))});
    told->dumplings = heldOf(client, 34);
    client.send(told);
}

ANSWER(MSG_REQUEST_ACMONOPOLYEXCHANGE) {
    constexpr int Most = 999;
    const int count = request.count, id = request.goods;
    const T_WorldTreeShopData* offer = First(rules().shop, &T_WorldTreeShopData::ID, id);
    // An unknown offer or a senseless count gets no answer at all.
    if (!offer || count < 1 || count > Most) return;
    Json::Value& bought = own(client)["goods"][std::to_string(id)];
    const int limit = offer->BuyNum, price = count * offer->Num;
    const auto refuse = [&](E_Sale why) { answerSale(client, why, false, id, bought); };
    // A limit of 0 means none. An order that would go over it is refused as a whole, not cut down.
    if (limit && bought.asInt() + count > limit) return refuse(SoldOut);
    if (heldOf(client, 34) < price) return refuse(TooPoor);
    Goods goods = sample::goods(offer->Reward);
    goods.amount *= count;
    // Delivered before the dumplings are taken, so a lack of room costs nothing.
    if (!deliver(client, {goods})) return refuse(NoRoom);
    change(client, 34, -price);
    bought = std::min(bought.asInt() + count, 255);
    answerSale(client, Sold, false, id, bought);
}

PURCHASE(60) {
    constexpr int Letter = 68;
    const int id = request.part;
    const T_MonopolyGift* pack = First(rules().gifts, &T_MonopolyGift::ID, id);
    if (!pack) return;
    Json::Value& bought = own(client)["packs"][std::to_string(id)];
    const auto refuse = [&](E_Sale why) { answerSale(client, why, true, id, bought); };
    if (pack->BuyNum && bought.asInt() >= pack->BuyNum) return refuse(SoldOut);
    // The goods travel by letter, so room is checked before the diamonds are taken; afterwards it
    // would be too late to refuse.
    if (!sample::hasLetterRoom(client)) return refuse(NoRoom);
    // A pack with a Crystal of 0 skips the payment.
    if (pack->Crystal && !pay(client, sample::Diamonds, pack->Crystal, false)) return refuse(TooPoor);
    bought = std::min(bought.asInt() + 1, 255);
    // The body is the pack's number and not a text.
    send(client.server, client.user,
         {.type = Letter, .body = std::to_string(id), .goods = sample::written(sample::goods(pack->rewards))});
    answerSale(client, Sold, true, id, bought);
}

ANSWER(MSG_REQUEST_ACMONOPOLYHOLYGET) {
    enum { Drawn, TooPoor = 3, NoRoom };
    constexpr int Ten = 10;
    const int draws = request.ten ? Ten : 1, price = rules().PriceOf(draws);
    const auto refuse = [&](u8 why) { client.send(Filled<MSG_RESP_MONOPOLY_HOLY_GET>({.result = why})); };
    if (heldOf(client, 34) < price) return refuse(TooPoor);
    const std::vector<sample::Prize> pool = sample::prizesIn(sample::table("Monopoly")->Attribute("HolySpirit"));
    std::vector<Goods> prizes;
    // Drawn before room is known. If the delivery fails these prizes are dropped, nothing is paid,
    // and the next try draws anew.
    for (int i = 0; i < draws; ++i) prizes.push_back(sample::draw(pool).goods);
    if (!sample::hasLetterRoom(client) || !deliver(client, prizes)) return refuse(NoRoom);
    change(client, 34, -price);
    Filled<MSG_RESP_MONOPOLY_HOLY_GET> told;
    told->dumplings = heldOf(client, 34);
    for (const Goods& prize : prizes) told->rewards(prize);
    client.send(told);
}

// ---- duels

ANSWER(MSG_REQUEST_MONOPOLY_UPDATE_HERO) {
    enum : u8 { Saved, Refused };
    const int side = request.team, count = request.count;
    Json::Value team(Json::arrayValue);
    std::set<int> heroes, cells;
    // The smaller of the two numbers keeps the index inside the message's array, whatever count
    // the client sent.
    for (size_t i = 0; i < std::min<size_t>(request.count, request.heroes.size()); ++i) {
        const int hero = request.heroes[i].id, cell = request.heroes[i].cell;
        // The guest fights for attackers only; other heroes must be the player's own.
        const bool isHis = hero == Guest ? side == Attackers : findHero(client, hero) != nullptr;
        // insert reports false for a hero or cell that was there already. Breaking off leaves the
        // team shorter than count, which refuses it below.
        if (!isHis || cell < 1 || cell > 9 || !heroes.insert(hero).second || !cells.insert(cell).second) break;
        Json::Value& place = team.append(Json::arrayValue);
        place.append(hero);
        place.append(cell);
    }
    const bool isWhole = count && int(team.size()) == count && (side == Attackers || side == Defenders);
    // Saved whole or not at all, so a refused team leaves the earlier one in place.
    if (isWhole) client.player()["boardTeams"][std::to_string(side)] = team;
    client.send(Filled<MSG_RESP_MONOPOLY_UPDATE_HERO>({.result = isWhole ? Saved : Refused}));
}

ANSWER(6555) {
    for (E_Side side : {Attackers, Defenders}) tellTeam(client, side);
}

// Every other opponent is a player, if the group has others. Between them come neighbours, first those of about the
// same strength.
ANSWER(6557) {
    Json::Value& state = own(client);
    const Json::Value& players = game(client.server)["players"];
    std::vector<std::string> others = membersOf(client.server, players, groupOf(players, client.user));
    std::erase(others, client.user);
    const int power = sample::battlePower(client.player());
    const auto isNeighbour = [&](const std::string& user) { return sample::isNeighbour(client.server, user); };
    // Players get -1, less than any difference in power, and so stand first; neighbours follow,
    // the closest in power before the others.
    std::ranges::stable_sort(others, {}, [&](const std::string& user) {
        return isNeighbour(user) ? std::abs(sample::battlePower(client.server.player(user)) - power) : -1;
    });
    if (!isOpen(client) || others.empty()) return client.send(Filled<MSG_RESP_MONOPOLY_MATCH>({.result = 1}));
    const size_t all = others.size(), turn = state["matches"].asUInt();
    // While the group has other players, two turns make one round: one for a player, one for a
    // neighbour. Without them each turn is a round of its own.
    const size_t played = all - size_t(std::ranges::count_if(others, isNeighbour)), round = played ? turn / 2 : turn;
    const bool meetsPlayer = played == all || (played && turn % 2 == 0);
    // With 3 players and 6 neighbours the turns pick the indexes 0, 3, 1, 4, 2, 5, 0, 6 and so on.
    // If others holds players alone, meetsPlayer is true and the division by 0 neighbours isn't
    // reached.
    const std::string user = others[meetsPlayer ? round % played : played + round % (all - played)];
    state["matches"] = u32(turn + 1);
    // Remembered for the request that starts the duel, which names no opponent itself.
    state["opponent"] = user;
    const Json::Value& player = client.server.player(user);
    Filled<MSG_RESP_MONOPOLY_MATCH> told;
    told->opponent = std::stoll(user);
    told->name(player.get("name", "Traveller").asString());
    told->avatar = sample::headOf(player);
    for (const auto& [id, cell] : teamOf(client.server, user, Defenders)) {
        const MSG_BATTLE_HERO_INFO hero = sample::heroEntry(recordOf(player, id, cell));
        told->heroes({.hero = hero.baseId,
                      .talent = hero.talent,
                      .topLevel = hero.topLevel,
                      .level = hero.level,
                      .protectorLevel = hero.protectorLevel});
    }
    client.send(told);
}

ANSWER(6559) {
    enum { Over = 1, NoneLeft = 3, NoOpponent };
    constexpr int State = 75;
    Json::Value& state = own(client);
    const auto refuse = [&](u8 why) { client.send(Filled<MSG_RESP_MONOPOLY_BATTLE_BEGIN>({.result = why})); };
    if (!fightOf(client).isNull()) {  // the answer was lost: the duel begins as before, and costs nothing more
        beginFight(client);
        return tell(client);
    }
    const std::string opponent = state["opponent"].asString();
    if (!isOpen(client)) return refuse(Over);
    if (heldOf(client, 35) < 1) return refuse(NoneLeft);
    if (opponent.empty()) return refuse(NoOpponent);
    const sample::Duel duel{.state = State,
                            .seed = u32(sample::dice()()),
                            .attackers = lineUp(client.server, client.user, Attackers),
                            .defenders = lineUp(client.server, opponent, Defenders)};
    // Charged after the last refusal, so a request that is turned down uses up no challenge.
    change(client, 35, -1);
    Json::Value& fight = fightOf(client);
    // Decided before the client shows anything; what it reports later can settle the duel but not
    // change who won.
    fight["won"] = decide(duel).won;
    fight["opponent"] = opponent;
    fight["seed"] = duel.seed;
    // Both line-ups are kept with their bonuses as they were, so a repeated beginning shows the
    // same duel even if a team has changed meanwhile.
    fight["attackers"] = referee::hexListOf(duel.attackers.heroes);
    fight["defenders"] = referee::hexListOf(duel.defenders.heroes);
    // A match is good for one duel; for the next one the player has to ask for an opponent again.
    state.removeMember("opponent");
    beginFight(client);
}

SHOWN(boardGame) {
    // False leaves the report to others: there is no duel of this game, or the client is watching
    // another one.
    if (fightOf(client).isNull() || !isWatching(client, "boardGame")) return false;
    const Message result = endFight(client, gaveUp);
    client.send(result);
    return true;
}

RANKING(31) { return travellers(client.server, s_season.number(client.server), s_season.played(client.server)); }
RANKING(32) {
    // Called for its effect: it enters the player, who would otherwise be shown group 1 by
    // default.
    own(client);
    // The function needs its scope here, as the local variable has the same name.
    const Json::Value& game = ::game(client.server);
    return duellists(client.server, game, groupOf(game["players"], client.user), s_season.played(client.server));
}
