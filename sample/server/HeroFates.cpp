// The fates of heroes: every hero whom the player has ever had counts on his map. Points, levels and costs stand in the
// game's tables.
// player["fates"]: {mark: level}, player["fateRewards"]: {map: how many were taken}
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Net/NetCenter/HeroFateHandler.h"
#include "sample/server/Diary.h"
#include "sample/server/Draws.h"
#include "sample/server/Goods.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Opponents.h"
#include "sample/server/SoulArms.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::number;
using sample::Row;

namespace {

int markOf(const Json::Value& hero) { return number(sample::infoOfHero(hero), "Mark"); }

// A hero's row, which stands in the element that has the levels of the hero's fate.
Row fateOf(int mark) {
    static const std::map<int, Row> all = [] {
        std::map<int, Row> all;
        for (Row fate : sample::table("HeroFate"))
            for (Row hero : sample::rowsOf(fate, "Hero")) all.try_emplace(number(hero, "HeroMark"), hero);
        return all;
    }();
    const auto found = all.find(mark);
    return found == all.end() ? nullptr : found->second;
}

Row levelOf(Row fate, int level) {
    for (Row row : sample::rowsOf(fate->Parent()->ToElement(), "Lv"))
        if (number(row, "Lv") == level) return row;
    return nullptr;
}

int firstForm(int mark) {
    for (Row hero : sample::table("Hero"))
        if (number(hero, "Mark") == mark) return number(hero, "Id");
    return 0;
}

// ---- points

int worth(Row hero, const char* rule, int level) {
    static const std::map<std::pair<std::string, int>, Row> rules = [] {
        std::map<std::pair<std::string, int>, Row> all;
        for (Row row : sample::table("FateCalculate")) all.try_emplace({row->Name(), number(row, "Lv")}, row);
        return all;
    }();
    const auto row = rules.find({rule, level});
    if (row == rules.end()) return 0;
    return Rules::FatePoints(number(row->second, "FateValue"), sample::numbersOf(row->second, "QualityFactor"),
                             number(hero, "Quality"), number(hero, "Awake"));
}

int pointsOf(Client& client, const Json::Value& hero) {
    Row info = sample::infoOfHero(hero);
    const Json::Value& arms = sample::armsOf(client.player(), hero);
    const int refinement = arms["skill"].asInt() ? worth(info, "SoulRefLv", u8(sample::qualityOfAttributes(arms))) : 0;
    return std::max(worth(info, "HeroLv", sample::levelOfHero(hero)), worth(info, "BaseFate", 1)) +
           worth(info, "SkillLv", sample::skillLevelOf(hero)) + worth(info, "InscripLv", hero["inscription"].asInt()) +
           worth(info, "TalentLv", sample::levelOfTalents(hero)) + worth(info, "SoularmsLv", arms["level"].asInt()) +
           refinement + worth(info, "SoulSkillLv", sample::number(sample::workingSkill(arms), "Lvl"));
}

// The hero who earns the most points among all forms of one mark. Who has left still counts, as he was in the end.
struct Best {
    int hero, points;
};
std::map<int, Best> bestHeroes(Client& client) {
    std::map<int, Best> best;
    for (const Json::Value& hero : client.player()["heroes"]) {
        const int mark = markOf(hero), points = pointsOf(client, hero);
        if (!fateOf(mark)) continue;
        Best& most = best.try_emplace(mark, Best{0, -1}).first->second;
        if (points >= most.points) most = {hero["base"].asInt(), points};
    }
    const Json::Value& kept = client.player()["fateHeroes"];
    for (const std::string& mark : kept.getMemberNames())
        best.try_emplace(std::stoi(mark), Best{kept[mark][0].asInt(), kept[mark][1].asInt()});
    return best;
}

int pointsOfMap(Client& client, int map) {
    int sum = 0;
    for (const auto& [mark, best] : bestHeroes(client)) sum += number(fateOf(mark), "Map") == map ? best.points : 0;
    return sum;
}

// ---- telling

SingleHeroFateInfo fateEntry(Client& client, int mark, const Best& best) {
    return {.map = u8(number(fateOf(mark), "Map")),
            .level = u8(client.player()["fates"][std::to_string(mark)].asUInt()),
            .hero = u16(best.hero),
            .fate = u16(best.points)};
}

void tell(Client& client, int mark, const Best& best) {
    Filled<MSG_RESP_HEROFATE_UPDATE> told;
    told->fate = fateEntry(client, mark, best);
    client.send(told);
}

std::map<std::string, size_t> s_seen;

// Keeps who counts for a mark, and tells whether that is news.
bool keep(Client& client, int mark, const Best& best) {
    Json::Value now(Json::arrayValue);
    now.append(best.hero);
    now.append(best.points);
    return std::exchange(client.player()["fateHeroes"][std::to_string(mark)], now) != now;
}

size_t digest(Client& client) {
    const Json::Value& heroes = client.player()["heroes"];
    size_t sum = heroes.size() + sample::digestOfArms(client);
    for (const Json::Value& hero : heroes)
        for (const char* what : {"base", "exp", "skillExp", "inscription", "talent", "talent2"})
            sum = sum * 31 + hero[what].asUInt();
    return sum;
}

}  // namespace

ENTER(heroes_fates) {
    Filled<MSG_RESP_HEROFATE_INFO> message({.pages = 1, .page = 1});
    for (const auto& [mark, best] : bestHeroes(client)) {
        message->fates(fateEntry(client, mark, best));
        keep(client, mark, best);
    }
    const Json::Value& taken = client.player()["fateRewards"];
    for (const std::string& map : taken.getMemberNames())
        message->rewards({.map = u8(std::stoi(map)), .reward = u8(taken[map].asInt() - 1)});
    client.send(message);
    s_seen[client.user] = digest(client);
}

// Heroes change in many ways. This looks for changes, and tells the fates that follow from them.
TICK(fates) {
    const size_t now = digest(client);
    if (std::exchange(s_seen[client.user], now) == now) return;
    for (const auto& [mark, best] : bestHeroes(client))
        if (keep(client, mark, best)) tell(client, mark, best);
}

// ---- activating and raising

static std::vector<Goods> costsOf(Row level) {
    constexpr int Item = 9;
    constexpr int Kinds[] = {0, 1, 2, 3, 4, 6, 8, 7, 9, GoodsKind::Item};  // as goods number them
    std::vector<Goods> costs;
    for (const char* name : {"NeedOne", "NeedTwo"})
        for (Goods cost : sample::goods(level->Attribute(name)))
            if (cost.kind >= 0 && cost.kind <= Item) costs.push_back({Kinds[cost.kind], cost.id, cost.amount});
    return costs;
}

ANSWER(3623) {
    enum { Raised, Refused };
    const int hero = request.get<u16>(8), byItems = request.get<u8>(11), byCards = request.get<u8>(12);
    const int mark = number(sample::findRow(sample::table("Hero"), hero), "Mark");
    const auto best = bestHeroes(client);
    Row fate = best.contains(mark) ? fateOf(mark) : nullptr;
    Filled<MSG_RESP_HEROFATE_UPGRADE> answer({.result = Refused});
    answer->hero = u16(hero);
    if (!fate) return client.send(answer);
    Json::Value& kept = client.player()["fates"][std::to_string(mark)];
    const int level = kept.asInt();
    Row row = levelOf(fate, level);
    if (level && row) {
        int item = 0, each = 0;
        sscanf(fate->Attribute("ItemNeed"), "%d,%d", &item, &each);
        std::vector<Goods> costs = costsOf(row);
        costs.push_back({GoodsKind::Item, item, byItems * each});
        costs.push_back({GoodsKind::Item, sample::cardOf(firstForm(mark)), byCards});
        const bool canRise = levelOf(fate, level + 1) && level < number(fate->Parent()->ToElement(), "Maxlv") &&
                             pointsOfMap(client, number(fate, "Map")) >= number(row, "Fate") &&
                             byItems + byCards == number(row, "HeroNO");
        if (!canRise || !pay(client, costs, request.get<u8>(13))) return client.send(answer);
    }
    kept = level + 1;
    tell(client, mark, best.at(mark));
    answer->result = Raised;
    answer->level = u8(level + 1);
    client.send(answer);
    did(client, "fate.raised");
}

// ---- a reward for each chapter, in their order

ANSWER(3626) {
    enum { Taken, NotYet, BagFull = 3 };
    const int map = request.get<u8>(8);
    Row row = sample::findRow(sample::table("MapFate"), map, "ID");
    const auto refuse = [&](u8 why) { client.send(Filled<MSG_RESP_HEROFATE_MAP_REWARD>({.result = why})); };
    if (!row) return;
    Json::Value& all = client.player()["fateRewards"];
    const std::string place = std::to_string(map);
    int heroes = 0;
    for (const auto& [mark, best] : bestHeroes(client)) heroes += number(fateOf(mark), "Map") == map;
    const std::vector<int> needs = sample::numbersOf(row, "NeedNo"), gifts = sample::numbersOf(row, "GiveItem");
    const size_t next = all.get(place, 0).asUInt();
    if (next >= needs.size() || heroes < needs[next]) return refuse(NotYet);
    const int item = gifts.at(2 * next), count = gifts.at(2 * next + 1);
    if (sample::roomForItem(client, item) < count) return refuse(BagFull);
    all[place] = int(next) + 1;
    sample::giveItem(client, item, count);
    Filled<MSG_RESP_HEROFATE_UPDATE> update({.kind = 1});
    update->rewardMap = u8(map);
    update->reward = u8(next);
    client.send(update);
    Filled<MSG_RESP_HEROFATE_MAP_REWARD> answer;
    answer->item = u16(item);
    answer->count = u16(count);
    client.send(answer);
}
