// The fates of heroes: every hero whom the player has ever had counts on his map. Points, levels and costs stand in the
// game's tables.
// player["fates"]: {mark: level}, player["fateRewards"]: {map: how many were taken}
#include "Classes/DBC/FateTables.h"
#include "Classes/DBC/Find.h"
#include "Classes/DBC/OldGoodsKind.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Hero/FateWorth.h"
#include "Classes/Net/NetCenter/HeroFateHandler.h"
#include "sample/server/Diary.h"
#include "sample/server/Draws.h"
#include "sample/server/Goods.h"
#include "sample/server/HeroBonuses.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Opponents.h"
#include "sample/server/SoulArms.h"

using sample::as;
using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Row;

namespace {

// The tables are read at the first call and shared by all players from then on.
const FateTables& fates() {
    static const FateTables all = [] {
        FateTables fates;
        fates.read(sample::table("HeroFate"));
        return fates;
    }();
    return all;
}

// Gives 0 for a mark without a fate, so such a hero adds to no real map.
int mapOf(int mark) {
    const T_HeroFateInfo* fate = fates().hero(u16(mark));
    return fate ? fate->Map : 0;
}

int markOf(const Json::Value& hero) { return as<T_HeroInfo>(sample::infoOfHero(hero)).Mark; }

// A mark can belong to several rows of the Hero table. The first in table order stands for all,
// and 0 means none has it.
int firstForm(int mark) {
    for (Row row : sample::table("Hero"))
        if (const auto& hero = as<T_HeroInfo>(row); hero.Mark == mark) return hero.Id;
    return 0;
}

const std::vector<T_HeroFateLvInfo>& levelsOf(int mark) {
    // A reference is returned, so the empty result has to outlive the call.
    static const std::vector<T_HeroFateLvInfo> None;
    const T_HeroFateInfo* fate = fates().hero(u16(mark));
    const auto* levels = fate ? Find(fates().levels, fate->Type) : nullptr;
    return levels ? *levels : None;
}

// ---- points

int pointsOf(Client& client, const Json::Value& hero) {
    static const FateWorth worth = [] {
        FateWorth worth;
        worth.read(sample::table("FateCalculate"));
        return worth;
    }();
    const auto& info = as<T_HeroInfo>(sample::infoOfHero(hero));
    const auto pointsFor = [&info](HFCalcType type, int level) { return worth.of(info, type, level); };
    const Json::Value& arms = sample::armsOf(client.player(), hero);
    const SoulArmsSkillInfo* skill = sample::workingSkill(arms);
    // Level and base points don't add up: the higher counts. With 40 for his level and 100 for his
    // base, a hero gets 100 here, and the other parts are added to that.
    return std::max(pointsFor(HFCalc_Level, sample::levelOfHero(hero)), pointsFor(HFCalc_Base, 1)) +
           pointsFor(HFCalc_Skill, sample::skillLevelOf(hero)) +
           pointsFor(HFCalc_Inscription, hero["inscription"].asInt()) +
           pointsFor(HFCalc_Talent, sample::levelOfTalents(hero)) + pointsFor(HFCalc_SoulArms, arms["level"].asInt()) +
           (skill ? pointsFor(HFCalc_SoulRefinement, u8(sample::qualityOfAttributes(arms))) +
                        pointsFor(HFCalc_SoulSkill, skill->Lvl)
                  : 0);
}

// The hero who earns the most points among all forms of one mark. Who has left still counts, as he was in the end.
struct Best {
    // The hero's base id, his points and his own number. An id of 0 stands for one who has left.
    int hero, points, id;  // id: of the hero who earned them
};
std::map<int, Best> bestHeroes(Client& client) {
    std::map<int, Best> best;
    for (const Json::Value& hero : client.player()["heroes"]) {
        const int mark = markOf(hero), points = pointsOf(client, hero);
        if (!fates().hero(u16(mark))) continue;
        // Starts below zero so that a hero with 0 points still takes the place. With equal points
        // the later one in the list wins.
        Best& most = best.try_emplace(mark, Best{0, -1, 0}).first->second;
        if (points >= most.points) most = {hero["base"].asInt(), points, hero["id"].asInt()};
    }
    const Json::Value& kept = client.player()["fateHeroes"];
    for (const std::string& mark : kept.getMemberNames()) {
        Best former{kept[mark][0].asInt(), kept[mark][1].asInt(), kept[mark][2].asInt()};
        // A number can be in use again by another hero, so the mark has to agree before the kept
        // hero counts as present.
        const Json::Value* hero = sample::heroOf(client.player(), former.id);
        if (!hero || markOf(*hero) != std::stoi(mark)) former.id = 0;  // he has left, and others get his number
        Best& most = best.try_emplace(std::stoi(mark), former).first->second;
        // Only one who has left can win by his old points. Kept at 500 and gone, he beats a
        // present 450; if he is still here and fell to 450 himself, 450 counts.
        if (former.points > most.points && !former.id) most = former;
    }
    return best;
}

// Adds up the best hero of each mark on the map, so a second hero of the same mark brings nothing
// more.
int pointsOfMap(Client& client, int map) {
    int sum = 0;
    for (const auto& [mark, best] : bestHeroes(client)) sum += mapOf(mark) == map ? best.points : 0;
    return sum;
}

// ---- telling

SingleHeroFateInfo fateEntry(Client& client, int mark, const Best& best) {
    return {.map = u8(mapOf(mark)),
            .level = u8(client.player()["fates"][std::to_string(mark)].asUInt()),
            .hero = u16(best.hero),
            .fate = u16(best.points)};
}

void tell(Client& client, int mark, const Best& best) {
    Filled<MSG_RESP_HEROFATE_UPDATE> told;
    told->fate = fateEntry(client, mark, best);
    client.send(told);
}

// The last digest for each user, held in memory only. Entering sets it, and the tick compares with
// it.
std::map<std::string, size_t> s_seen;

// Keeps who counts for a mark, and tells whether that is news.
bool keep(Client& client, int mark, const Best& best) {
    // The order is hero, points, id, and bestHeroes reads the places 0, 1 and 2 in the same order.
    Json::Value now(Json::arrayValue);
    now.append(best.hero);
    now.append(best.points);
    now.append(best.id);
    return std::exchange(client.player()["fateHeroes"][std::to_string(mark)], now) != now;
}

// A cheap sign of change, so that the tick needn't work out all points each time. Whatever earns
// points must go into it: a field left out would change without the player being told.
size_t digest(Client& client) {
    const Json::Value& heroes = client.player()["heroes"];
    size_t sum = heroes.size() + sample::digestOfArms(client);
    for (const Json::Value& hero : heroes)
        for (const char* what : {"base", "exp", "skillExp", "inscription", "talent", "talent2"})
            sum = sum * 31 + hero[what].asUInt();
    return sum;
}

}  // namespace

POWER(fates) {
    int power = 0;
    for (const std::string& mark : player["fates"].getMemberNames())
        for (const T_HeroFateLvInfo& level : levelsOf(std::stoi(mark)))
            if (level.Lv == player["fates"][mark].asInt()) power += level.GS;
    return power;
}

// The places of a hero's bonus, and last the levels of his skill.
static std::array<u32, 8> valuesOfFate(const Json::Value& player, const Json::Value& hero) {
    const int mark = markOf(hero);
    const int held = player["fates"][std::to_string(mark)].asInt();
    std::array<u32, 8> values{};
    // Type counts places from 1. At level 2, rows of Type 3 with Data 10 for level 1 and 15 for
    // level 2 give values[2] = 25.
    for (const T_HeroFateLvInfo& level : levelsOf(mark))
        if (level.Lv <= held && level.Type >= 1 && level.Type <= values.size())
            values[level.Type - 1] += u32(level.Data);
    return values;
}

// The loop ends with the bonus's own size, which must not go beyond the 8 values. The last value
// is read by skillLevelsOfFate.
void sample::addFate(HeroBonus& bonus, const Json::Value& player, const Json::Value& hero) {
    const std::array<u32, 8> values = valuesOfFate(player, hero);
    for (size_t i = 0; i < bonus.size(); ++i) bonus[i] += values[i];
}

int sample::skillLevelsOfFate(const Json::Value& player, const Json::Value& hero) {
    return int(valuesOfFate(player, hero).back());
}

ENTER(heroes_fates) {
    Filled<MSG_RESP_HEROFATE_INFO> message({.pages = 1, .page = 1});
    for (const auto& [mark, best] : bestHeroes(client)) {
        message->fates(fateEntry(client, mark, best));
        // Stored without telling it apart, since the message has it already. This also records
        // heroes for the day they leave.
        keep(client, mark, best);
    }
    const Json::Value& taken = client.player()["fateRewards"];
    for (const std::string& map : taken.getMemberNames())
        message->rewards({.map = u8(std::stoi(map)), .reward = u8(taken[map].asInt() - 1)});
    client.send(message);
    // Without this the first tick after entering would search all heroes again.
    s_seen[client.user] = digest(client);
}

// Heroes change in many ways. This looks for changes, and tells the fates that follow from them.
TICK(fates) {
    const size_t now = digest(client);
    // The new digest is stored even when it differs, so one change leads to one search. After that
    // keep picks out the marks that really changed.
    if (std::exchange(s_seen[client.user], now) == now) return;
    for (const auto& [mark, best] : bestHeroes(client))
        if (keep(client, mark, best)) tell(client, mark, best);
}

// ---- activating and raising

static std::vector<Goods> costsOf(const T_HeroFateLvInfo& level) {
    // The place in this array is the kind in the fate tables, the value is the kind for pay: 5
    // becomes 6, and 6 becomes 8. Kinds after OldGoodsKind_Item are left out.
    constexpr int Kinds[] = {0, 1, 2, 3, 4, 6, 8, 7, 9, GoodsKind::Item};  // as goods number them
    std::vector<Goods> costs;
    for (const TypeResInfoBig& cost : level.costs)
        if (cost.kind <= OldGoodsKind_Item) costs.push_back({Kinds[cost.kind], cost.id, cost.amount});
    return costs;
}

ANSWER(MSG_REQUEST_HEROFATEUPGRADE) {
    enum { Raised, Refused };
    const int hero = request.hero, byItems = request.byItems, byCards = request.byCards;
    const int mark = as<T_HeroInfo>(sample::findRow(sample::table("Hero"), hero)).Mark;
    const auto best = bestHeroes(client);
    // Needs a hero of this mark, present or gone. Without one, or without a fate for the mark, the
    // request is refused.
    const T_HeroFateInfo* fate = best.contains(mark) ? fates().hero(u16(mark)) : nullptr;
    Filled<MSG_RESP_HEROFATE_UPGRADE> answer({.result = Refused});
    answer->hero = u16(hero);
    if (!fate) return client.send(answer);
    // A reference into the player's data. A fate never raised is null and reads as level 0.
    Json::Value& kept = client.player()["fates"][std::to_string(mark)];
    const int level = kept.asInt();
    // The row of the level held has the price of the next one. If there is no such row, the raise
    // asks for nothing.
    if (const T_HeroFateLvInfo* info = fates().level(fate->Type, size_t(level))) {
        std::vector<Goods> costs = costsOf(*info);
        // Heroes are paid for with items or cards in any mixture that adds up to HeroNO. For 3
        // heroes, with perHero at 5, one by items and two by cards cost 5 items and 2 cards.
        costs.push_back({GoodsKind::Item, fate->ItemNeed.item, byItems * fate->ItemNeed.perHero});
        costs.push_back({GoodsKind::Item, sample::cardOf(firstForm(mark)), byCards});
        const bool canRise = fates().level(fate->Type, size_t(level) + 1) &&
                             pointsOfMap(client, fate->Map) >= info->Fate && byItems + byCards == info->HeroNO;
        // Conditions come before pay, so a refused raise takes nothing.
        if (!canRise || !pay(client, costs, request.paid)) return client.send(answer);
    }
    kept = level + 1;
    tell(client, mark, best.at(mark));
    answer->result = Raised;
    answer->level = u8(level + 1);
    client.send(answer);
    did(client, "fate.raised");
}

// ---- a reward for each chapter, in their order

ANSWER(MSG_REQUEST_HEROFATEMAPREWARD) {
    enum { Taken, NotYet, BagFull = 3 };
    const int map = request.map;
    Row row = sample::findRow(sample::table("MapFate"), map, "ID");
    const auto refuse = [&](u8 why) { client.send(Filled<MSG_RESP_HEROFATE_MAP_REWARD>({.result = why})); };
    if (!row) return;
    Json::Value& all = client.player()["fateRewards"];
    const std::string place = std::to_string(map);
    int heroes = 0;
    // Counts marks on the map, not heroes: two forms of one mark are one.
    for (const auto& [mark, best] : bestHeroes(client)) heroes += mapOf(mark) == map;
    const std::vector<T_HFMapChapterInfo>& chapters = as<T_HeroFateMapInfo>(row).chapters;
    // The number taken is also the index of the next chapter, so rewards can't be skipped or taken
    // twice.
    const size_t next = all.get(place, 0).asUInt();
    if (next >= chapters.size() || heroes < chapters[next].needed) return refuse(NotYet);
    const auto [item, count] = chapters[next].item;
    if (sample::roomForItem(client, item) < count) return refuse(BagFull);
    all[place] = int(next) + 1;
    sample::giveItem(client, item, count);
    Filled<MSG_RESP_HEROFATE_UPDATE> update({.kind = 1});
    update->rewardMap = u8(map);
    // The index of the chapter just taken, counted from 0 as in the message on entering.
    update->reward = u8(next);
    client.send(update);
    Filled<MSG_RESP_HEROFATE_MAP_REWARD> answer;
    answer->item = item;
    answer->count = count;
    client.send(answer);
}
