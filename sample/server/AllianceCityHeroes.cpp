// The heroes of an alliance's city: recruited, posted and promoted by the leader, and helped by everyone.
#include "Classes/Net/NetCenter/DomainHandler.h"
#include "sample/server/AllianceCity.h"
#include "sample/server/Days.h"
#include "sample/server/Presents.h"
#include "sample/server/Purse.h"
#include "sample/server/Role.h"

using sample::Client;
using sample::Filled;
using sample::Row;
using sample::Server;

namespace {

// Keeps the heroes of an alliance's city and lets them grow. A hero stores only his points in exp,
// skill and star; his levels are worked out from the thresholds of Donate.xml whenever they are
// needed. Gifts of players and of members whom nobody plays both end in helpCityHero, which limits
// the growth, while the leader's requests and the hourly run share recruit and post. What a member
// has given is counted in his own heroGifts, apart from the alliance. Changes are announced to the
// alliance as they happen.
constexpr int OfAlliances = 12;  // the race of the heroes that alliances recruit
constexpr int Posted = 5;        // the operation
constexpr i64 Day = 24 * 3600;

Row donations() { return sample::table("Donate")->FirstChildElement("Donate"); }
Row infoOf(const Json::Value& hero) { return sample::findRow(sample::table("Hero"), hero["base"].asInt()); }

// Each group is read from the table once and then kept. The references that are handed out stay
// valid, because a std::map doesn't move its entries when others are added.
const std::vector<int>& thresholds(const char* group) {
    static std::map<std::string, std::vector<int>> groups;
    const auto [all, isNew] = groups.try_emplace(group);
    if (!isNew) return all->second;
    const Row list = sample::table("Donate")->FirstChildElement(group);
    for (Row row : list) all->second.push_back(row->IntAttribute("Exp"));
    return all->second;
}

// Level 1 plus one for each threshold reached, and an exact hit counts: with thresholds 100 and
// 300, 299 points give level 2 and 300 give level 3.
int levelBy(const std::vector<int>& exps, int exp) {
    return 1 + int(std::ranges::count_if(exps, [=](int needed) { return needed <= exp; }));
}

// Heroes with the same mark are forms of one hero.
bool isThere(const Json::Value& city, Row hero) {
    // Compares marks and not ids, because a promotion changes the base: by ids, a promoted hero
    // could be recruited again in his first form.
    return std::ranges::any_of(city["heroes"], [=](const Json::Value& other) {
        return infoOf(other)->IntAttribute("Mark") == hero->IntAttribute("Mark");
    });
}

Row promotionOf(const Json::Value& hero) {
    const int level = sample::levelOfCityHero(hero);
    const Row info = infoOf(hero);
    // Only a hero at the highest level of his form, and with a next form, can be promoted; for the
    // others the answer is null.
    if (level < info->IntAttribute("MaxLvl") || !info->IntAttribute("NextID")) return nullptr;
    return sample::findRow(donations()->FirstChildElement("Advanced"), level, "NeedLvl");
}

void announceHero(Server& server, const Json::Value& alliance, const Json::Value& hero) {
    sample::announce(server, alliance, sample::News_CityHero, sample::leaderOf(alliance),
                     [&](sample::AllianceNews& news) {
                         // The cast compiles only while the entry is exactly 24 bytes and
                         // trivially copyable, so a change of its layout has to be matched here.
                         news.cityHero = std::bit_cast<std::array<u8, 24>>(sample::cityHeroEntry(hero));
                     });
}

// Only first forms with one star are listed; the higher ones are reached by promotion.
const std::vector<int>& recruits() {
    static const std::vector<int> all = [] {
        std::vector<int> found;
        for (Row hero : sample::table("Hero"))
            if (hero->IntAttribute("Race") == OfAlliances && hero->IntAttribute("Star") == 1)
                found.push_back(hero->IntAttribute("Id"));
        return found;
    }();
    return all;
}

bool recruit(Server& server, Json::Value& alliance, int base) {
    Json::Value& city = sample::allianceCity(server, alliance);
    const Row info = sample::findRow(sample::table("Hero"), base);
    // The base has to be checked first: isThere reads the row, which an unknown base doesn't have.
    if (!std::ranges::count(recruits(), base) || isThere(city, info)) return false;
    // Paying is the last step that can fail, so that no refused recruit costs anything.
    if (!sample::spend(alliance, info->IntAttribute("DungeonStar"))) return false;
    Json::Value hero;
    // Ids count from 1, as 0 in a building means that nobody is posted. They stay unique only as
    // long as no hero is removed from the list.
    hero["id"] = int(city["heroes"].size()) + 1;
    hero["base"] = base;
    hero["exp"] = hero["skill"] = hero["star"] = 0;
    announceHero(server, alliance, city["heroes"].append(hero));
    return true;
}

// A hero has one post, and a post one hero: the former one leaves it.
bool post(Server& server, Json::Value& alliance, int id, int hero) {
    Json::Value& city = sample::allianceCity(server, alliance);
    Json::Value* building = sample::findCityBuilding(city, id);
    const auto isAt = [=](const Json::Value& other) { return other["hero"] == hero; };
    if (!building || (*building)["kind"] != sample::CityPost) return false;
    // A hero with a post anywhere is refused and has to be dismissed first. A different hero in
    // this building is simply replaced: his post is stored only here, so he is free at once.
    if (!sample::findCityHero(city, hero) || std::ranges::any_of(city["buildings"], isAt)) return false;
    (*building)["hero"] = hero;
    sample::announceBuilding(server, alliance, *building, Posted);
    return true;
}

void dismiss(Server& server, Json::Value& alliance, int id) {
    Json::Value* building = sample::findCityBuilding(sample::allianceCity(server, alliance), id);
    if (!building || !(*building)["hero"].asInt()) return;
    (*building)["hero"] = 0;
    sample::announceBuilding(server, alliance, *building, Posted);
}

// ---- gifts of members: after some gifts a member has to wait; each day asks for one thing of each quality

struct Gifts {
    int left;
    i32 seconds;  // until the member may give again
};

Gifts giftsOf(Client& client) {
    const Json::Value& gifts = client.player()["heroGifts"];
    const i32 seconds = i32(std::max<i64>(gifts["until"].asInt64() - client.server.now(), 0));
    // The gifts given count only while the wait runs. With Num at 10 and 3 given, 7 are left; once
    // the wait is over it is 10 again, although the old count is still stored.
    return {donations()->IntAttribute("Num") - (seconds ? gifts["given"].asInt() : 0), seconds};
}

void countGift(Client& client) {
    Json::Value& gifts = client.player()["heroGifts"];
    // Has to be asked before "until" is set. The first gift starts the wait and sets the count to
    // 1; later gifts raise the count but don't make the wait longer.
    const bool isFirst = !giftsOf(client).seconds;
    if (isFirst) gifts["until"] = Json::Int64(client.server.now() + donations()->IntAttribute("CD"));
    gifts["given"] = isFirst ? 1 : gifts["given"].asInt() + 1;
}

std::vector<Row> optionsOf(Server& server) {
    std::vector<Row> options;
    const Row cycle = donations()->FirstChildElement("Cycle");
    for (Row quality : cycle) {
        const std::vector<Row> all = sample::rowsOf(quality);
        // The day picks the row, and each quality is shifted by one: on day 100, lists of 7 rows
        // give row 2 for the first quality and row 3 for the second. So all players see the same
        // choice with nothing stored. A quality needs at least one row, as its size is the
        // divisor.
        options.push_back(all[size_t(server.now() / Day + i64(options.size())) % all.size()]);
    }
    return options;
}

void tellOptions(Client& client) {
    Filled<MSG_RESP_GUILD_DONATE_LIST> told;
    for (Row option : optionsOf(client.server)) told->options(u16(option->IntAttribute("ID")));
    client.send(told);
}

void tellGifts(Client& client) {
    const Gifts gifts = giftsOf(client);
    Filled<MSG_RESP_GUILD_DONATE_NUM> told({.left = u16(gifts.left)});
    told->time = u32(gifts.seconds);
    client.send(told);
}

// By luck a gift counts several times.
int drawFactor(Client& client) {
    Json::Value& drawn = client.player()["heroGifts"]["drawn"];
    sample::addTo(drawn);
    // The rarest factor is tested first: a counter of 100 gives 6 and not 3 or 2, and 20 gives 3
    // although 4 divides it too.
    return drawn.asInt() % 25 == 0 ? 6 : drawn.asInt() % 10 == 0 ? 3 : drawn.asInt() % 4 == 0 ? 2 : 1;
}

}  // namespace

// ---- one hero

int sample::levelOfCityHero(const Json::Value& hero) {
    return std::min(levelBy(thresholds("Level"), hero["exp"].asInt()), infoOf(hero)->IntAttribute("MaxLvl"));
}

int sample::skillLevelOfCityHero(const Json::Value& hero) {
    const std::vector<int>& exps = thresholds("SkillLevel");
    // One level per threshold, so the last threshold raises nothing: with 10 of them, level 10 is
    // reached at the ninth.
    return std::min(levelBy(exps, hero["skill"].asInt()), int(exps.size()));
}

Json::Value* sample::findCityHero(Json::Value& city, int id) {
    for (Json::Value& hero : city["heroes"])
        if (hero["id"] == id) return &hero;
    return nullptr;
}

MSG_RESP_GUILD_HERO_INFO_TEMP sample::cityHeroEntry(const Json::Value& hero) {
    return {.exp = hero["exp"].asInt(),
            .skillExp = hero["skill"].asUInt(),
            .star = hero["star"].asInt(),
            .id = u16(hero["id"].asUInt()),
            .baseId = u16(hero["base"].asUInt())};
}

void sample::tellCityHeroes(Client& client, Json::Value& city) {
    Filled<MSG_RESP_GUILD_HERO_INFO> told;
    for (const Json::Value& hero : city["heroes"]) told->heroes(cityHeroEntry(hero));
    client.send(told);
    tellOptions(client);
    tellGifts(client);
}

// ---- growth, which a hero's stars limit

bool sample::helpCityHero(Server& server, Json::Value& alliance, int id, E_CityGift gift, int amount) {
    Json::Value* hero = findCityHero(allianceCity(server, alliance), id);
    if (!hero) return false;
    // False if the points are at their limit already. Otherwise what goes beyond it is lost: 950
    // and a gift of 80 with a limit of 1000 end at 1000.
    const auto grow = [&](const char* what, int most) {
        const int before = (*hero)[what].asInt();
        if (before >= most) return false;
        (*hero)[what] = std::min(before + amount, most);
        announceHero(server, alliance, *hero);
        return true;
    };
    if (gift == GiftOfExp) {
        const int last = infoOf(*hero)->IntAttribute("MaxLvl");
        // Level n needs n - 1 thresholds, so the last one that matters has the index n - 2: for
        // level 10 it is [8]. With a highest level of 1 the first test fails, and the index isn't
        // used.
        return levelOfCityHero(*hero) < last && grow("exp", thresholds("Level")[size_t(last) - 2]);
    }
    if (gift == GiftOfSkill) return grow("skill", thresholds("SkillLevel").end()[-2]);
    const Row promotion = promotionOf(*hero);
    // Stars grow only while a promotion is open, and stop at what it needs until the leader
    // promotes the hero.
    return promotion && grow("star", promotion->IntAttribute("NeedExp"));
}

ANSWER(MSG_REQUEST_GUILDDONATE) {
    enum : u8 { Given = 0, Refused = 1, Over = 9 };
    const int id = request.hero, wanted = request.option;
    const auto gift = sample::E_CityGift(request.kind);
    const auto answer = [&](u8 result, int factor = 1) {
        client.send(Filled<MSG_RESP_GUILD_DONATE>({.result = result, .kind = gift, .factor = u8(factor)}));
        tellGifts(client);
    };
    Json::Value* alliance = sample::allianceOf(client);
    Json::Value* hero = alliance ? sample::findCityHero(sample::allianceCity(client.server, *alliance), id) : nullptr;
    if (!hero || gift > sample::GiftOfStars) return answer(Refused);
    if (giftsOf(client).left < 1) return answer(Over);

    const bool isForStars = gift == sample::GiftOfStars;
    const Row stars = donations()->FirstChildElement("Advanced");
    const std::vector<Row> options = optionsOf(client.server);
    const auto option = std::ranges::find_if(options, [=](Row row) { return row->IntAttribute("ID") == wanted; });
    // For stars the promotion's row names the price; otherwise it is the row of today's options.
    // An option of another day isn't found and gives null.
    const Row chosen = isForStars ? promotionOf(*hero) : option == options.end() ? nullptr : *option;
    if (!chosen) {
        // The client may still show the options of an earlier day, so it gets the present ones
        // along with the refusal.
        tellOptions(client);
        return answer(Refused);
    }
    // What a gift is worth belongs to its whole quality, the parent of the option's row.
    const Row worth = isForStars ? stars : chosen->Parent()->ToElement();
    const std::vector<sample::Goods> price = sample::goods(chosen->Attribute("Demand"));
    if (!std::ranges::all_of(price, [&](const sample::Goods& one) { return sample::has(client, one); }))
        return answer(Refused);
    const int factor = drawFactor(client);
    const char* amount = gift == sample::GiftOfSkill ? "SkillExp" : "LvExp";
    // The hero has to grow before the price is taken: if he can't, the member keeps his goods and
    // the gift isn't counted.
    if (!sample::helpCityHero(client.server, *alliance, id, gift, worth->IntAttribute(amount) * factor))
        return answer(Refused);
    sample::take(client, price);
    countGift(client);
    if (isForStars)
        sample::award(client, sample::goods(stars->Attribute("Reward")));
    else
        sample::change(client, sample::AlliancePoints, worth->IntAttribute("Integral"));
    answer(Given, factor);
}

// The client only counts the time down: it has to hear that the wait is over, and what a new day asks for.
TICK(city_heroes) {
    if (!sample::allianceOf(client)) return;
    Json::Value& gifts = client.player()["heroGifts"];
    // Removing "until" makes this happen once for each wait; otherwise the member would be told on
    // every tick.
    if (gifts["until"].asInt64() && !giftsOf(client).seconds) {
        gifts.removeMember("until");
        tellGifts(client);
    }
    if (sample::hasNewDay(client.server, gifts)) tellOptions(client);
}

ROLE(city_heroes) {
    const Gifts gifts = giftsOf(client);
    role.heroDonation = u16(gifts.left);
    role.heroDonationTime = gifts.seconds;
}

// ---- the leader's orders

ANSWER(MSG_REQUEST_GUILDHEROCHANGE) {
    // This check comes first, because the alliance is used below without a test for null.
    if (!sample::leads(client)) return;
    // Several forms share a mark, so each is tried until recruit accepts one.
    for (Row hero : sample::table("Hero"))
        if (hero->IntAttribute("Mark") == request.mark)
            if (recruit(client.server, *sample::allianceOf(client), hero->IntAttribute("Id"))) return;
}

ANSWER(MSG_REQUEST_GUILDHEROSTAR) {
    if (!sample::leads(client)) return;
    Json::Value& alliance = *sample::allianceOf(client);
    Json::Value* hero = sample::findCityHero(sample::allianceCity(client.server, alliance), request.hero);
    const Row promotion = hero ? promotionOf(*hero) : nullptr;
    // The hero keeps his id, exp and skill, and so his post too; only his form changes, and the
    // stars start again from 0.
    if (!promotion || (*hero)["star"].asInt() < promotion->IntAttribute("NeedExp")) return;
    (*hero)["base"] = infoOf(*hero)->IntAttribute("NextID");
    (*hero)["star"] = 0;
    announceHero(client.server, alliance, *hero);
}

ANSWER(MSG_REQUEST_SETGUILDHEROBASE) {
    const int building = request.building, hero = request.hero;
    if (!sample::leads(client)) return;
    Json::Value& alliance = *sample::allianceOf(client);
    if (hero > 0)
        post(client.server, alliance, building, hero);
    else
        dismiss(client.server, alliance, building);
}

// ---- neighbours help heroes, and leaders whom nobody plays recruit them

HOURLY(city_heroes) {
    constexpr int Reserve = 1500;
    Json::Value& city = sample::allianceCity(server, alliance);
    const int hours = int(server.now() / 3600);
    const int folk = int(sample::folk(server, alliance).size());
    // Each neighbour helps once in 8 hours: in an hour with remainder 3 it is the turn of 3, 11,
    // 19 and so on. The test for heroes also guards the remainder below from a division by zero.
    for (int n = hours % 8; n < folk && city["heroes"].size(); n += 8) {
        const int hero = city["heroes"][Json::ArrayIndex(n) % city["heroes"].size()]["id"].asInt();
        // The first gift that the hero can use is given: exp until his level is full, then stars
        // for an open promotion, then skill.
        for (const sample::E_CityGift gift : {sample::GiftOfExp, sample::GiftOfStars, sample::GiftOfSkill})
            if (sample::helpCityHero(server, alliance, hero, gift, 40)) break;
    }
    if (sample::isPlayed(server, sample::leaderOf(alliance)) || alliance["wealth"].asInt() < Reserve) return;
    // At most one hero is recruited in an hour.
    for (int base : recruits())
        if (recruit(server, alliance, base)) break;
    // Each empty post gets the first hero whom post accepts. It refuses those who are posted
    // already, so the inner loop goes on to the next; a taken post ends it at once.
    for (const Json::Value& building : city["buildings"]) {
        if (building["kind"] != sample::CityPost) continue;
        for (const Json::Value& hero : city["heroes"])
            if (building["hero"].asInt() || post(server, alliance, building["id"].asInt(), hero["id"].asInt())) break;
    }
}
