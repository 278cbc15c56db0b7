// How heroes grow: what they are fed with, promotions, awakenings and the stars above their last level. All costs stand
// in the tables that the game shows them from.
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "sample/server/Diary.h"
#include "sample/server/Draws.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Operations.h"
#include "sample/server/Opponents.h"
#include "sample/server/Presents.h"
#include "sample/server/Purse.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Message;
using sample::number;
using sample::Row;
using enum sample::E_Kind;

namespace {

enum E_ItemType { LearningItem = 0, SkillItem = 1, HonourItem = 3, MoneyItem = 4, EssenceItem = 61 };
constexpr int HeroCards = 4;

// A skill is harder to learn for great heroes.
int mostSkillExp(const Json::Value& hero) {
    Row levels = sample::table("HeroSkillLevels");
    constexpr const char* Factors[] = {nullptr, "Quality_Blue", "Quality_Purple", "Quality_Orange"};
    const std::vector<Row> rows = sample::rowsOf(levels);
    const char* factor = Factors[std::clamp(number(sample::infoOfHero(hero), "Quality"), 0, 3)];
    return int(number(rows.at(rows.size() - 2), "Exp") * (factor ? levels->DoubleAttribute(factor) : 1));
}

int teaches(Row teacher, const Json::Value& hero) {
    const bool isHimself = number(teacher, "Mark") == number(sample::infoOfHero(hero), "Mark");
    return number(teacher, "Exp") * (isHimself ? 2 : 1);
}

int markOf(int hero) { return number(sample::findRow(sample::table("Hero"), hero), "Mark"); }

Row nextStar(const Json::Value& hero) {
    return sample::findRow(sample::table("TopLevel"), hero["topLevel"].asInt() + 1, "ID");
}

int dungeonStars(Client& client) {
    int sum = 0;
    const Json::Value& campaign = client.player()["campaign"];
    for (const Json::Value& stars : campaign["stars"]) sum += std::max(stars.asInt(), 0);
    return sum;
}

// The costs of stars have numbers of their own for what they name.
std::vector<Goods> costsOf(Row star) {
    std::vector<Goods> costs = sample::goods(star->Attribute("Cost"));
    for (Goods& cost : costs) {
        constexpr std::pair<int, int> Kinds[] = {{9, GoodsKind::Item}, {5, 6}, {6, 8}, {8, 9}};
        const auto* other = std::ranges::find(Kinds, cost.kind, &std::pair<int, int>::first);
        if (other != std::end(Kinds)) cost.kind = other->second;
    }
    return costs;
}

void tell(Client& client, const Json::Value& hero, u32 feeding) {
    client.send(Filled<MSG_RESP_UPGRADE_HEROEXP>(
        {.hero = hero["id"].asUInt(), .exp = hero["exp"].asUInt(), .topExp = hero["topExp"].asInt(), .kind = feeding}));
}

}  // namespace

// ---- feeding. Experience beyond a hero's maximum is lost.

sample::Used sample::usedIn(const Message& request, int count, int first) {
    Used items;
    for (int at = first; at < first + 4 * count; at += 4)
        items.emplace_back(request.get<u16>(at), request.get<u16>(at + 2));
    return items;
}

bool sample::feedHero(Client& client, u32 feeding, int id, const Used& items) {
    if (feeding != HeroExp && feeding != HeroSkillExp && feeding != HeroTopExp) return false;
    Json::Value* hero = findHero(client, id);
    Row info = hero ? infoOfHero(*hero) : nullptr;
    if (!info) return true;
    i64 worth = 0;
    for (const auto& [item, count] : items) {
        Row row = infoOfItem(item);
        if (!row || countOfItem(client, item) < count) continue;
        const bool isCard = row->Parent()->ToElement()->IntAttribute("TypeId") == HeroCards;
        const int type = row->IntAttribute("ItemType", -1), exp = number(row, "Data");
        Row teacher = isCard && feeding == HeroSkillExp ? findRow(table("Hero"), heroOfCard(item)) : nullptr;
        const bool feeds = feeding == HeroSkillExp ? teacher || type == SkillItem : type == LearningItem;
        if (feeds && takeItem(client, item, count)) worth += i64(count) * (teacher ? teaches(teacher, *hero) : exp);
    }
    if (!worth) return true;
    const auto rise = [&](const char* what, int most) {
        const int before = (*hero)[what].asInt();
        (*hero)[what] = int(std::max<i64>(std::min<i64>(before + worth, most), before));
    };
    if (feeding == HeroSkillExp) {
        rise("skillExp", mostSkillExp(*hero));
        client.send(Filled<MSG_RESP_UPGRADE_HEROSKILLEXP>({.hero = u32(id), .exp = (*hero)["skillExp"].asUInt()}));
        return true;
    }
    if (feeding == HeroExp) {
        rise("exp", expOfLevel(number(info, "MaxLvl")));
        did(client, "hero.taught");
    }
    if (Row next = feeding == HeroTopExp ? nextStar(*hero) : nullptr) rise("topExp", number(next, "NeedExp"));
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

ANSWER(1506) {
    const int id = request.get<i32>(8);
    if (!sample::findHero(client, id)) return;
    Json::Value taught = *sample::findHero(client, id);
    std::vector<int> consumed;
    for (u32 i = 0; i < std::min(request.get<u32>(12), 5u); ++i) {
        const int other = request.get<i32>(16 + 4 * i);
        const Json::Value* teacher = other == id ? nullptr : sample::findHero(client, other);
        if (!teacher || !sample::canGiveUp(client, *teacher)) continue;
        taught["skillExp"] = std::min(taught["skillExp"].asInt() + teaches(sample::infoOfHero(*teacher), taught),
                                      std::max(mostSkillExp(taught), taught["skillExp"].asInt()));
        sample::removeHero(client, other);
        consumed.push_back(other);
    }
    *sample::findHero(client, id) = taught;
    Filled<MSG_RESP_UPGRADEHERO> told = skillAnswer(taught);
    for (int one : consumed) told->consumed(u32(one));
    client.send(told);
}

// A hero forgets the skill, and its experience comes back as books.
OPERATION(63) {
    Json::Value* hero = sample::findHero(client, request.get<i32>(sample::Number1));
    if (!hero) return;
    int left = (*hero)["skillExp"].asInt();
    (*hero)["skillExp"] = 0;
    std::map<int, int, std::greater<>> books;  // books by the experience that they bring
    for (Row group : sample::table("KQitem"))
        for (Row item : sample::rowsOf(group, "Item"))
            if (item->IntAttribute("ItemType", -1) == SkillItem && number(item, "Data") > 0)
                books[number(item, "Data")] = number(item, "Id");
    for (const auto& [exp, book] : books) {
        if (left >= exp) award(client, {{GoodsKind::Item, book, left / exp}});
        left %= exp;
    }
    client.send(skillAnswer(*hero));
}

// ---- the next star, at the highest level of the present one

ANSWER(1508) {
    Json::Value* hero = sample::findHero(client, request.get<i32>(8));
    Row info = hero ? sample::infoOfHero(*hero) : nullptr;
    if (!info || !number(info, "NextID") || sample::levelOfHero(*hero) < number(info, "MaxLvl")) return;
    if (amount(client, Honour) < number(info, "NeedHonor") || dungeonStars(client) < number(info, "DungeonStar"))
        return;
    if (!pay(client, Money, number(info, "NeedGold"), true) || !pay(client, Honour, number(info, "NeedHonor"), false))
        return;
    (*hero)["base"] = number(info, "NextID");
    client.send(Filled<MSG_RESP_UPGRADEHEROSTAR>({.hero = (*hero)["id"].asUInt(), .baseId = (*hero)["base"].asUInt()}));
}

// ---- all promotions of a hero in one go. What the request offers has to cover all of them.

static i64 worthOf(const sample::Used& items, int type) {
    i64 worth = 0;
    for (const auto& [item, count] : items)
        if (Row row = sample::infoOfItem(item); row && row->IntAttribute("ItemType", -1) == type)
            worth += i64(number(row, "Data")) * count;
    return worth;
}

static sample::Used offeredItems(const Message& request) {
    return sample::usedIn(request, std::min<int>(request.get<u8>(140), 30), 20);
}

static bool takeAll(Client& client, const sample::Used& items, std::vector<Goods> resources) {
    for (const auto& [item, count] : items) resources.push_back({GoodsKind::Item, item, count});
    return take(client, resources);
}

ANSWER(1570) {
    enum { Done, TooLittleMoney, TooLittleHonour, TooFewItems = 4, TooFewStars = 6, TooLittleExp = 7 };
    Json::Value* hero = sample::findHero(client, request.get<i32>(8));
    Row info = hero ? sample::infoOfHero(*hero) : nullptr, last = info;
    if (!last) return;
    int money = 0, honour = 0, stars = 0;
    for (; number(last, "NextID"); last = sample::findRow(sample::table("Hero"), number(last, "NextID"))) {
        money += number(last, "NeedGold");
        honour += number(last, "NeedHonor");
        stars = number(last, "DungeonStar");
    }
    Row awake = sample::findRow(sample::table("HeroAwake"), number(last, "Id"));
    const int exp = sample::expOfLevel(awake ? number(awake, "LevelNeed") : number(last, "MaxLvl"));
    if (last == info && (*hero)["exp"].asInt() >= exp) return;  // the hero needs no promotion
    const sample::Used items = offeredItems(request);
    const int givenMoney = std::max(request.get<i32>(12), 0), givenHonour = std::max(request.get<i32>(16), 0);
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
        (*hero)["base"] = number(last, "Id");
        (*hero)["exp"] = std::max((*hero)["exp"].asInt(), exp);
    }
    client.send(Filled<MSG_RESP_AUTOHEROUPGRADE>({.exp = (*hero)["exp"].asUInt(),
                                                  .hero = (*hero)["id"].asUInt(),
                                                  .baseId = (*hero)["base"].asUInt(),
                                                  .result = u8(result)}));
}

// ---- awakening. It takes heroes of the same kind, or chips and cards in their place.

ANSWER(1544) {
    const int id = request.get<u8>(8), chips = request.get<u8>(9), card = request.get<u16>(22),
              cards = request.get<u16>(24);
    Json::Value* hero = sample::findHero(client, id);
    Row need = hero ? sample::findRow(sample::table("HeroAwake"), (*hero)["base"].asInt()) : nullptr;
    const auto refuse = [&] { client.send(Filled<MSG_RESP_HERO_AWAKE>({.result = 1, .hero = u8(id)})); };
    if (!need || sample::levelOfHero(*hero) < number(need, "LevelNeed")) return refuse();

    int mark = 0, needed = 0, item = 0, items = 0, kind = 0, essence = 0;
    sscanf(need->Attribute("HeroNeed"), "%d,%d", &mark, &needed);
    sscanf(need->Attribute("ItemNeed"), "%d,%d", &item, &items);
    sscanf(need->Attribute("OtherNeed"), "%d,%d", &kind, &essence);
    std::set<int> helpers;
    for (int i = 0; i < std::min<int>(request.get<u8>(10), 10); ++i) {
        const int helper = request.get<u8>(11 + i);
        const Json::Value* other = helper == id ? nullptr : sample::findHero(client, helper);
        if (!other || markOf((*other)["base"].asInt()) != mark || !sample::canGiveUp(client, *other)) return refuse();
        helpers.insert(helper);
    }
    if (cards && markOf(sample::heroOfCard(card)) != mark) return refuse();
    const int price = chips * number(need, "HeroChipInstead");
    if (int(helpers.size()) + chips + cards < needed || !take(client, {{kind, 0, essence},
                                                                       {GoodsKind::Item, item, items},
                                                                       {GoodsKind::Item, card, cards},
                                                                       {GoodsKind::HeroClips, 0, price}}))
        return refuse();

    // What the hero has learned beyond the needed level comes back.
    Row table = sample::table("HeroAwake");
    const int beyond = (*hero)["exp"].asInt() - sample::expOfLevel(number(need, "LevelNeed")),
              each = number(table, "ExpBackBase");
    (*hero)["base"] = number(need, "NextId");
    (*hero)["exp"] = 0;
    if (beyond > 0 && each > 0)
        award(client, {{GoodsKind::Item, number(table, "ExpBackItem"), (beyond + each - 1) / each}});
    Filled<MSG_RESP_HERO_AWAKE> told({.hero = u8(id)});
    for (int helper : helpers) {
        told->consumed(u8(helper));
        sample::removeHero(client, helper);
    }
    client.send(told);
}

// ---- the stars above a hero's last level

enum E_StarResult : u8 { StarLit, TooLittle, TooLittleLearned, NoMoreStars };

static bool canHaveStars(const Json::Value& hero) {
    constexpr int FirstLevel = 200;
    Row info = sample::infoOfHero(hero);
    return number(info, "Awake") >= 2 && !number(info, "NextID") && sample::levelOfHero(hero) >= FirstLevel;
}

template <u16 Id>
static void answerStar(Client& client, const Json::Value& hero, int result) {
    client.send(Filled<MSG_RESP_HEROTOPLV_UPGRADE, Id>({.hero = hero["id"].asUInt(),
                                                        .topExp = hero["topExp"].asInt(),
                                                        .topLevel = u16(hero["topLevel"].asUInt()),
                                                        .result = u8(result)}));
}

ANSWER(6200) {
    Json::Value* hero = sample::findHero(client, request.get<i32>(8));
    if (!hero) return;
    Row next = canHaveStars(*hero) ? nextStar(*hero) : nullptr;
    const auto refusal = [&] {
        if (!next) return NoMoreStars;
        if ((*hero)["topExp"].asInt() < number(next, "NeedExp")) return TooLittleLearned;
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
ANSWER(6216) {
    constexpr int LastLack = 5;  // in this answer: too little experience
    Json::Value* hero = sample::findHero(client, request.get<i32>(8));
    Row next = hero && canHaveStars(*hero) && (*hero)["topLevel"].asInt() ? nextStar(*hero) : nullptr;
    if (!next) return;
    const int present = number(sample::findRow(sample::table("TopLevel"), (*hero)["topLevel"].asInt(), "ID"), "Lv");
    i64 exp = -(*hero)["topExp"].asInt();
    std::map<int, i64> resources, needed;
    Row last = next;
    for (Row star = next; star; star = star->NextSiblingElement()) {
        last = star;
        exp += number(star, "NeedExp");
        for (const Goods& cost : costsOf(star))
            (cost.kind == GoodsKind::Item ? needed[cost.id] : resources[cost.kind]) += cost.amount;
        if (number(star, "Lv") > present) break;
    }
    const sample::Used items = offeredItems(request);
    const int honour = std::max(request.get<i32>(12), 0), essence = std::max(request.get<i32>(16), 0);
    const auto offered = [&](int item) {
        i64 sum = 0;
        for (const auto& [id, count] : items) sum += id == item ? count : 0;
        return sum;
    };
    const bool isEnough =
        std::ranges::all_of(needed, [&](const auto& one) { return offered(one.first) >= one.second; }) &&
        worthOf(items, EssenceItem) + essence >= resources[GoodsKind::RedEssence] &&
        worthOf(items, HonourItem) + honour >= resources[GoodsKind::Honour];
    if (worthOf(items, LearningItem) < exp) return answerStar<6217>(client, *hero, LastLack);
    // The hero may have risen since the request was sent.
    const bool isMeant = request.get<u16>(142) == number(last, "ID");
    if (!isMeant || !isEnough ||
        !takeAll(client, items, {{GoodsKind::Honour, 0, honour}, {GoodsKind::RedEssence, 0, essence}}))
        return answerStar<6217>(client, *hero, TooLittle);
    (*hero)["topLevel"] = number(last, "ID");
    (*hero)["topExp"] = 0;
    answerStar<6217>(client, *hero, StarLit);
}
