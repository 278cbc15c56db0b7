// How heroes grow: what they are fed with, promotions, awakenings and the stars above their last level. All costs stand
// in the tables that the game shows them from.
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_TopLevel.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "sample/server/Diary.h"
#include "sample/server/Draws.h"
#include "sample/server/HeroBonuses.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Operations.h"
#include "sample/server/Opponents.h"
#include "sample/server/Presents.h"
#include "sample/server/Purse.h"

using sample::as;
using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::number;
using sample::Row;
using enum sample::E_Kind;

namespace {

// The numbers are compared with an item's ItemType, while HeroCards below is compared with its
// kind, a different field.
enum E_ItemType { LearningItem = 0, SkillItem = 1, HonourItem = 3, MoneyItem = 4, EssenceItem = 61 };
constexpr int HeroCards = 4;

// Without an id if there is no such row
const T_HeroInfo& infoOf(int hero) { return as<T_HeroInfo>(sample::findRow(sample::table("Hero"), hero)); }
const T_HeroInfo& infoOf(const Json::Value& hero) { return as<T_HeroInfo>(sample::infoOfHero(hero)); }
const T_HeroAwakeInfo& awakening(int hero) {
    return as<T_HeroAwakeInfo>(sample::findRow(sample::table("HeroAwake"), hero));
}
const TopLevelInfo& starOf(int id) { return as<TopLevelInfo>(sample::findRow(sample::table("TopLevel"), id, "ID")); }

// A skill is harder to learn for great heroes.
int mostSkillExp(const Json::Value& hero) {
    Row levels = sample::table("HeroSkillLevels");
    constexpr const char* Factors[] = {nullptr, "Quality_Blue", "Quality_Purple", "Quality_Orange"};
    // The cap comes from the last row but one, so the table needs at least two rows; at() throws
    // otherwise. Quality 0 has no factor and counts as 1. With Exp 1000 and a factor of 1.5 the
    // cap is 1500.
    const std::vector<Row> rows = sample::rowsOf(levels);
    const char* factor = Factors[std::clamp<int>(infoOf(hero).Quality, 0, 3)];
    return int(number(rows.at(rows.size() - 2), "Exp") * (factor ? levels->DoubleAttribute(factor) : 1));
}

int teaches(const T_HeroInfo& teacher, const Json::Value& hero) {
    // A teacher with the same Mark is worth double: 300 becomes 600.
    return teacher.Exp * (teacher.Mark == infoOf(hero).Mark ? 2 : 1);
}

template <class F>
void eachStar(const Json::Value& hero, F visit) {
    // Stars add up: a hero with topLevel 3 gets the rows 1, 2 and 3, not just the third.
    for (Row row : sample::table("TopLevel"))
        if (const auto& star = as<TopLevelInfo>(row); star.ID <= hero["topLevel"].asInt()) visit(star);
}

// Above the highest star the result has no ID, and callers have to test that before they use its
// costs.
const TopLevelInfo& nextStar(const Json::Value& hero) { return starOf(hero["topLevel"].asInt() + 1); }

int dungeonStars(Client& client) {
    int sum = 0;
    const Json::Value& campaign = client.player()["campaign"];
    // Negative entries count as 0, so 3, -1 and 2 make 5.
    for (const Json::Value& stars : campaign["stars"]) sum += std::max(stars.asInt(), 0);
    return sum;
}

// The costs of stars have numbers of their own for what they name.
std::vector<Goods> costsOf(const TopLevelInfo& star) {
    // Each kind is translated once, and kinds that aren't listed stay as they are. An 8 becomes 9
    // and must not be looked up again, since 9 in the table means an item.
    constexpr std::pair<int, int> Kinds[] = {{9, GoodsKind::Item}, {5, 6}, {6, 8}, {8, 9}};
    std::vector<Goods> costs;
    for (const auto& [kind, id, amount] : star.Cost) {
        const auto* other = std::ranges::find(Kinds, kind, &std::pair<int, int>::first);
        costs.push_back({other == std::end(Kinds) ? kind : other->second, id, amount});
    }
    return costs;
}

void tell(Client& client, const Json::Value& hero, u32 feeding) {
    client.send(Filled<MSG_RESP_UPGRADE_HEROEXP>(
        {.hero = hero["id"].asUInt(), .exp = hero["exp"].asUInt(), .topExp = hero["topExp"].asInt(), .kind = feeding}));
}

}  // namespace

POWER(peaks) {
    int power = 0;
    for (const Json::Value& hero : player["heroes"])
        eachStar(hero, [&](const TopLevelInfo& star) { power += star.GS; });
    return power;
}

void sample::addPeak(HeroBonus& bonus, const Json::Value&, const Json::Value& hero) {
    eachStar(hero, [&](const TopLevelInfo& star) {
        // The order has to be that of the slots in HeroBonus, as values are added by position. The
        // list must not be shorter than the bonus.
        const i32 values[] = {star.HP, star.Attack, star.Tenacity, star.Hit_DMG, star.Dodge, star.Roquet, star.Crit};
        for (size_t i = 0; i < bonus.size(); ++i) bonus[i] += u32(values[i]);
    });
}

// ---- feeding. Experience beyond a hero's maximum is lost.

sample::Used sample::usedIn(const RecordList<ItemInfo>& items) {
    Used used;
    // An item that is listed twice stays two entries; whoever needs a total has to add them up.
    for (const auto [item, count] : items) used.emplace_back(item, count);
    return used;
}

bool sample::feedHero(Client& client, u32 feeding, int id, const Used& items) {
    // False means only that this kind of feeding isn't handled here. A missing hero or useless
    // items still return true, without an answer to the client.
    if (feeding != HeroExp && feeding != HeroSkillExp && feeding != HeroTopExp) return false;
    Json::Value* hero = findHero(client, id);
    if (!hero || !infoOf(*hero).Id) return true;
    i64 worth = 0;
    for (const auto& [item, count] : items) {
        const T_ItemInfo& info = as<T_ItemInfo>(infoOfItem(item));
        // Entries are judged one by one: an unknown item or one he has too few of is skipped, and
        // the rest still feed the hero.
        if (!info.Id || countOfItem(client, item) < count) continue;
        // A hero card counts as the hero it stands for, but only for skill experience. Otherwise
        // hero 0 is looked up, which yields no Id, so the item must be food of the right type. Two
        // cards of a hero worth 300 with the same Mark bring 2 * 600 = 1200.
        const T_HeroInfo& teacher = infoOf(info.kind == HeroCards && feeding == HeroSkillExp ? heroOfCard(item) : 0);
        const int food = feeding == HeroSkillExp ? SkillItem : LearningItem;
        if ((teacher.Id || info.ItemType == food) && takeItem(client, item, count))
            worth += i64(count) * (teacher.Id ? teaches(teacher, *hero) : info.Data);
    }
    if (!worth) return true;
    const auto rise = [&](const char* what, int most) {
        // The sum is limited by the maximum but never falls below what the hero had: 950 + 100
        // with a maximum of 1000 gives 1000, while a hero who already has 1200 keeps 1200.
        const int before = (*hero)[what].asInt();
        (*hero)[what] = int(std::max<i64>(std::min<i64>(before + worth, most), before));
    };
    if (feeding == HeroSkillExp) {
        rise("skillExp", mostSkillExp(*hero));
        client.send(Filled<MSG_RESP_UPGRADE_HEROSKILLEXP>({.hero = u32(id), .exp = (*hero)["skillExp"].asUInt()}));
        did(client, "hero.taught");
        return true;
    }
    if (feeding == HeroExp) {
        // The limit is the highest level of the present row, so a promotion has to come before the
        // hero can learn more.
        rise("exp", expOfLevel(infoOf(*hero).MaxLvl));
        did(client, "hero.taught");
    }
    // At most the experience for one star can be stored, which is why lighting it may set topExp
    // back to 0.
    if (feeding == HeroTopExp && nextStar(*hero).ID) rise("topExp", int(nextStar(*hero).NeedExp));
    tell(client, *hero, feeding);
    return true;
}

// ---- teaching, which uses up the heroes who teach

static Filled<MSG_RESP_UPGRADEHERO> skillAnswer(const Json::Value& hero) {
    Filled<MSG_RESP_UPGRADEHERO> told({.baseId = u16(hero["base"].asUInt()),
                                       .topExp = hero["topExp"].asInt(),
                                       .topLevel = u16(hero["topLevel"].asUInt()),
                                       .hero = u8(hero["id"].asUInt())});
    told->exp = hero["exp"].asUInt();
    told->skillExp = hero["skillExp"].asUInt();
    return told;
}

ANSWER(MSG_REQUEST_UPGRADEHERO) {
    const int id = int(request.hero);
    if (!sample::findHero(client, id)) return;
    // The work is done on a copy, because removing teachers changes the stored heroes and a
    // pointer to this one might not survive that. It is looked up again to be written back.
    Json::Value taught = *sample::findHero(client, id);
    std::vector<int> consumed;
    for (const u32 one : request.heroes()) {
        const int other = int(one);
        // A hero can't teach himself. An id that is listed twice is no longer found the second
        // time, so it counts once.
        const Json::Value* teacher = other == id ? nullptr : sample::findHero(client, other);
        if (!teacher || !sample::canGiveUp(client, *teacher)) continue;
        // The inner maximum keeps a hero who is already above the cap from losing experience. With
        // a cap of 1000, 900 and a teacher worth 200 give 1000.
        taught["skillExp"] = std::min(taught["skillExp"].asInt() + teaches(infoOf(*teacher), taught),
                                      std::max(mostSkillExp(taught), taught["skillExp"].asInt()));
        // Only now may the teacher go, since his worth was read from his stored entry just above.
        sample::removeHero(client, other);
        consumed.push_back(other);
    }
    *sample::findHero(client, id) = taught;
    Filled<MSG_RESP_UPGRADEHERO> told = skillAnswer(taught);
    for (int one : consumed) told->consumed(u32(one));
    client.send(told);
    if (!consumed.empty()) did(client, "hero.taught");
}

// A hero forgets the skill, and its experience comes back as books.
OPERATION(63) {
    Json::Value* hero = sample::findHero(client, numbers[0]);
    if (!hero) return;
    int left = (*hero)["skillExp"].asInt();
    (*hero)["skillExp"] = 0;
    // Largest first, so that few books are given. If two books bring the same experience, the one
    // found last is used. Only a positive Data gets in, as it is divided by below.
    std::map<int, int, std::greater<>> books;  // books by the experience that they bring
    for (Row group : sample::table("KQitem"))
        for (Row item : sample::rowsOf(group, "Item"))
            if (const auto& info = as<T_ItemInfo>(item); info.ItemType == SkillItem && info.Data > 0)
                books[info.Data] = info.Id;
    for (const auto& [exp, book] : books) {
        // With books of 1000 and 100, an experience of 2350 gives two and three of them, and the
        // remaining 50 are lost.
        if (left >= exp) award(client, {{GoodsKind::Item, book, left / exp}});
        left %= exp;
    }
    client.send(skillAnswer(*hero));
}

// ---- the next star, at the highest level of the present one

ANSWER(MSG_REQUEST_UPGRADEHEROSTAR) {
    Json::Value* hero = sample::findHero(client, request.hero);
    if (!hero) return;
    const T_HeroInfo& info = infoOf(*hero);
    // A row without NextID is the end of the promotions. Whatever is lacking here or below, the
    // request ends without an answer.
    if (!info.NextID || sample::levelOfHero(*hero) < info.MaxLvl) return;
    // Honour is compared before money is paid, so that a lack of it can't leave the player with
    // the gold gone and no promotion.
    if (amount(client, Honour) < info.NeedHonor || dungeonStars(client) < info.DungeonStar) return;
    if (!pay(client, Money, info.NeedGold, true) || !pay(client, Honour, info.NeedHonor, false)) return;
    (*hero)["base"] = u16(info.NextID);
    client.send(Filled<MSG_RESP_UPGRADEHEROSTAR>({.hero = (*hero)["id"].asUInt(), .baseId = (*hero)["base"].asUInt()}));
}

// ---- all promotions of a hero in one go. What the request offers has to cover all of them.

static i64 worthOf(const sample::Used& items, int type) {
    i64 worth = 0;
    for (const auto& [item, count] : items)
        if (const auto& info = as<T_ItemInfo>(sample::infoOfItem(item)); info.ItemType == type)
            worth += i64(info.Data) * count;
    return worth;
}

static bool takeAll(Client& client, const sample::Used& items, std::vector<Goods> resources) {
    // Items and resources go into one call, so that a single result decides about all of them.
    for (const auto& [item, count] : items) resources.push_back({GoodsKind::Item, item, count});
    return take(client, resources);
}

ANSWER(MSG_REQUEST_AUTOHEROUPGRADE) {
    enum { Done, TooLittleMoney, TooLittleHonour, TooFewItems = 4, TooFewStars = 6, TooLittleExp = 7 };
    Json::Value* hero = sample::findHero(client, int(request.hero));
    if (!hero) return;
    const T_HeroInfo *info = &infoOf(*hero), *last = info;
    int money = 0, honour = 0, stars = 0;
    // Follows the promotions to the last row and adds the cost of each row that is left behind.
    // For A (100 gold), B (200 gold) and C without a successor, money is 300 and last is C. The
    // dungeon stars aren't added: the requirement of the last promotion, B's, is the one that
    // stays.
    for (; last->NextID; last = &infoOf(u16(last->NextID))) {
        money += last->NeedGold;
        honour += last->NeedHonor;
        stars = last->DungeonStar;
    }
    const T_HeroAwakeInfo& awake = awakening(last->Id);
    // If the last row can awaken, the hero rises just to the level needed for that, otherwise to
    // the row's highest.
    const int exp = sample::expOfLevel(awake.Id ? awake.LevelNeed : last->MaxLvl);
    if (last == info && (*hero)["exp"].asInt() >= exp) return;  // the hero needs no promotion
    const sample::Used items = sample::usedIn(request.items());
    // A negative offer counts as none, so it can't be taken as a negative cost.
    const int givenMoney = std::max(int(request.money), 0), givenHonour = std::max(int(request.honour), 0);
    // Taking is the last step, after all comparisons, so the other refusals cost nothing. The full
    // offer is then taken, not just the needed part: items worth 200 and 100 money cover a need of
    // 300.
    const auto refusal = [&] {
        if (dungeonStars(client) < stars) return TooFewStars;
        if (worthOf(items, LearningItem) + (*hero)["exp"].asInt() < exp) return TooLittleExp;
        if (worthOf(items, MoneyItem) + givenMoney < money) return TooLittleMoney;
        if (worthOf(items, HonourItem) + givenHonour < honour) return TooLittleHonour;
        return takeAll(client, items, {{GoodsKind::Money, 0, givenMoney}, {GoodsKind::Honour, 0, givenHonour}})
                   ? Done
                   : TooFewItems;
    };
    const int result = refusal();
    if (result == Done) {
        (*hero)["base"] = last->Id;
        (*hero)["exp"] = std::max((*hero)["exp"].asInt(), exp);
    }
    client.send(Filled<MSG_RESP_AUTOHEROUPGRADE>({.exp = (*hero)["exp"].asUInt(),
                                                  .hero = (*hero)["id"].asUInt(),
                                                  .baseId = (*hero)["base"].asUInt(),
                                                  .result = u8(result)}));
    if (result == Done) did(client, "hero.taught");
}

// ---- awakening. It takes heroes of the same kind, or chips and cards in their place.

ANSWER(MSG_REQUEST_HERO_AWAKE) {
    const int id = request.hero, chips = request.clips, card = request.card, cards = request.cards;
    Json::Value* hero = sample::findHero(client, id);
    // For a missing hero row 0 is looked up. It has no Id, and the test for that below has to stay
    // in front of the use of *hero.
    const T_HeroAwakeInfo& need = awakening(hero ? (*hero)["base"].asInt() : 0);
    const auto refuse = [&] { client.send(Filled<MSG_RESP_HERO_AWAKE>({.result = 1, .hero = u8(id)})); };
    if (!need.Id || sample::levelOfHero(*hero) < need.LevelNeed) return refuse();

    const int mark = need.HeroNeed.id;
    // A set, so that a helper named twice counts once towards the need and is removed once.
    std::set<int> helpers;
    for (size_t i = 0; i < std::min<size_t>(request.heroCount, request.heroes.size()); ++i) {
        const int helper = request.heroes[i];
        const Json::Value* other = helper == id ? nullptr : sample::findHero(client, helper);
        // A single unsuitable helper refuses the whole request; in teaching, such heroes are just
        // passed over.
        if (!other || infoOf(*other).Mark != mark || !sample::canGiveUp(client, *other)) return refuse();
        helpers.insert(helper);
    }
    if (cards && infoOf(sample::heroOfCard(card)).Mark != mark) return refuse();
    // Heroes, chips and cards each fill one place: a need of 5 is met by 2 heroes, 2 chips and 1
    // card. A chip costs HeroChipInstead clips, so at 30 those two cost 60. take() is tried last,
    // when nothing else can refuse.
    if (int(helpers.size()) + chips + cards < need.HeroNeed.count ||
        !take(client, {{need.OtherNeed.kind, 0, int(need.OtherNeed.amount)},
                       {GoodsKind::Item, need.ItemNeed.id, need.ItemNeed.count},
                       {GoodsKind::Item, card, cards},
                       {GoodsKind::HeroClips, 0, chips * int(need.HeroChipInstead)}}))
        return refuse();

    // What the hero has learned beyond the needed level comes back.
    const auto& [book, each] = as<StaticDB::HeroAwakeSettings>(sample::table("HeroAwake"));
    // This has to be read before the experience is set to 0.
    const int beyond = (*hero)["exp"].asInt() - sample::expOfLevel(need.LevelNeed);
    (*hero)["base"] = need.NextId;
    (*hero)["exp"] = 0;
    // Rounded up in the player's favour: 250 beyond the level with books of 100 gives (250 + 99) /
    // 100 = 3. Without a positive worth of a book there is nothing to divide by, and none is
    // given.
    if (beyond > 0 && each > 0) award(client, {{GoodsKind::Item, book, (beyond + each - 1) / each}});
    Filled<MSG_RESP_HERO_AWAKE> told({.hero = u8(id)});
    for (int helper : helpers) {
        told->consumed(u8(helper));
        // The helpers go last, as removing them may move the stored heroes and the pointer to the
        // awakened one isn't used after this.
        sample::removeHero(client, helper);
    }
    client.send(told);
}

// ---- the stars above a hero's last level

enum E_StarResult : u8 { StarLit, TooLittle, TooLittleLearned, NoMoreStars };

static bool canHaveStars(const Json::Value& hero) {
    constexpr int FirstLevel = 200;
    // All three have to hold: awakened to stage 2 or more, no promotion left, and level 200.
    return infoOf(hero).Awake >= 2 && !infoOf(hero).NextID && sample::levelOfHero(hero) >= FirstLevel;
}

// Both star requests are answered with the same fields; only the message number differs.
template <u16 Id>
static void answerStar(Client& client, const Json::Value& hero, int result) {
    client.send(Filled<MSG_RESP_HEROTOPLV_UPGRADE, Id>({.hero = hero["id"].asUInt(),
                                                        .topExp = hero["topExp"].asInt(),
                                                        .topLevel = u16(hero["topLevel"].asUInt()),
                                                        .result = u8(result)}));
}

ANSWER(MSG_REQUEST_HEROTOPLVUPGRADE) {
    Json::Value* hero = sample::findHero(client, request.hero);
    if (!hero) return;
    const TopLevelInfo& next = nextStar(*hero);
    // The payment is tried last, so a hero who can't have the star or hasn't learned enough loses
    // nothing.
    const auto refusal = [&] {
        if (!next.ID || !canHaveStars(*hero)) return NoMoreStars;
        if ((*hero)["topExp"].asUInt() < next.NeedExp) return TooLittleLearned;
        const bool isFirst = !(*hero)["topLevel"].asInt();  // the first star is free
        return isFirst || take(client, costsOf(next)) ? StarLit : TooLittle;
    };
    const E_StarResult result = refusal();
    if (result == StarLit) {
        sample::addTo((*hero)["topLevel"]);
        (*hero)["topExp"] = 0;
    }
    answerStar<6201>(client, *hero, result);
}

// The hero gains all levels up to the first of the next star.
ANSWER(MSG_REQUEST_HEROTOPLV_AUTOUPGRADE) {
    constexpr int LastLack = 5;  // in this answer: too little experience
    Json::Value* hero = sample::findHero(client, int(request.hero));
    // A hero without any star counts as 0 and gets no answer: the first one has to be lit by the
    // single request.
    const int now = hero && canHaveStars(*hero) ? (*hero)["topLevel"].asInt() : 0;
    if (!now || !starOf(now + 1).ID) return;
    // What the hero has already learned is set against the need: with 40 stored and two stars of
    // 100 each, 160 remain to be fed.
    i64 exp = -(*hero)["topExp"].asInt();
    std::map<int, i64> resources, needed;
    int last = now;
    // Goes on until the star reached has a higher Lv than the present one, or the table ends. If
    // the rows 5, 6 and 7 have Lv 1, 1 and 2, a hero at 5 ends at 7. The costs of each star
    // entered are added, not those of the present one.
    while (starOf(last + 1).ID && starOf(last).Lv <= starOf(now).Lv) {
        const TopLevelInfo& star = starOf(++last);
        exp += star.NeedExp;
        for (const Goods& cost : costsOf(star))
            (cost.kind == GoodsKind::Item ? needed[cost.id] : resources[cost.kind]) += cost.amount;
    }
    const sample::Used items = sample::usedIn(request.items());
    const int honour = std::max(int(request.honour), 0), essence = std::max(int(request.essence), 0);
    // Adds up repeated entries, so a need may be met by several entries of the same item.
    const auto offered = [&](int item) {
        i64 sum = 0;
        for (const auto& [id, count] : items) sum += id == item ? count : 0;
        return sum;
    };
    // Named items have to be offered themselves, while essence and honour may come as items, as
    // plain amounts or as both together.
    const bool isEnough =
        std::ranges::all_of(needed, [&](const auto& one) { return offered(one.first) >= one.second; }) &&
        worthOf(items, EssenceItem) + essence >= resources[GoodsKind::RedEssence] &&
        worthOf(items, HonourItem) + honour >= resources[GoodsKind::Honour];
    if (worthOf(items, LearningItem) < exp) return answerStar<6217>(client, *hero, LastLack);
    // The hero may have risen since the request was sent.
    const bool isMeant = request.lastRow == last;
    // Here too the taking comes last, so a request that is outdated or too small costs nothing.
    if (!isMeant || !isEnough ||
        !takeAll(client, items, {{GoodsKind::Honour, 0, honour}, {GoodsKind::RedEssence, 0, essence}}))
        return answerStar<6217>(client, *hero, TooLittle);
    (*hero)["topLevel"] = last;
    (*hero)["topExp"] = 0;
    answerStar<6217>(client, *hero, StarLit);
}
