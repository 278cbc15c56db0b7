// Talents of heroes: drawn for one of them and kept, or drawn over. hero["talent"], hero["talent2"], and of the player
// "drawnTalent": it waits for his decision, "freeTalent": when he draws the next one free of charge.
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroSkin.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/DBC/StaticDB_Talent.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "sample/server/Draws.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Opponents.h"
#include "sample/server/Privileges.h"
#include "sample/server/Purse.h"
#include "sample/server/Role.h"

using sample::as;
using sample::Client;
using sample::Filled;
using sample::number;
using sample::Row;
using enum sample::E_Kind;

namespace {

// Seconds from one free draw to the next, and the reputation that each paid draw brings.
constexpr int FreeAfter = 8 * 3600, Fame = 1;
constexpr const char *Drawn = "drawnTalent", *FreeAt = "freeTalent";

// A talent's row, or that of its next level. Without an id if there is none
template <class T>
const T& find(const char* kind, int id) {
    for (Row row : sample::rowsOf(sample::table("Talent"), kind))
        if (as<T>(row).Id == id) return as<T>(row);
    return as<T>(nullptr);
}

// Rare items bring nothing but the upper half.
int draw(bool isRare) {
    struct Chance {
        int talent;
        double weight;
    };
    std::vector<Chance> pool;
    // Rows without a weight are never drawn. For rare items the last digit of the id must be at
    // least 3: 12 is left out, 13 stays.
    for (Row row : sample::rowsOf(sample::table("Talent"), "List"))
        if (const int id = as<T_TalentInfo>(row).Id; number(row, "Weight") && (!isRare || id % 10 > 2))
            pool.push_back({id, row->DoubleAttribute("Weight")});
    return sample::draw(pool).talent;
}

int priceOfDraw(Client& client) {
    return sample::cheaper(client, Privilege_TalentPrice, number(sample::table("Talent"), "Cash"));
}

int secondsUntilFree(Client& client) {
    // Also 0 for a player who has never drawn free of charge, as a missing date reads as 0.
    return int(std::max<i64>(client.player()[FreeAt].asInt64() - client.server.now(), 0));
}

// The client's mode is cast to this type and sent back from it, so the order of the names must
// stay.
enum E_Draw { Paid, Keep, Free };  // of requests and answers
void answer(Client& client, E_Draw kind, int hero, int talent, bool isRefused = false) {
    Filled<MSG_RESP_REFRESHHEROTALENT2> told(
        {.kind = kind, .hero = u32(hero), .talent = u16(talent), .ignored = isRefused});
    // Read at this point, so a handler that starts a new waiting time must store it before it
    // answers.
    told->freeTime = secondsUntilFree(client);
    client.send(told);
}

// The talent goes out with hero 0, as it belongs to nobody until he keeps it. One that still waits
// is overwritten.
void offer(Client& client, E_Draw kind, int talent) {
    client.player()[Drawn] = talent;
    answer(client, kind, 0, talent);
}

void tellTalents(Client& client, const Json::Value& hero, bool isSilent, bool isRefused) {
    client.send(Filled<MSG_RESP_ACTIVATE_TALENT2>({.hero = hero["id"].asUInt(),
                                                   .talent = u16(sample::talentOf(hero)),
                                                   .other = u16(hero["talent2"].asUInt()),
                                                   .silent = isSilent,
                                                   .result = isRefused}));
}

}  // namespace

// A hero who has no talent of his own yet gets one by his Mark: 9 gives 10 * (9 % 7 + 1) + 1 = 31.
// Marks that are 7 apart share it.
int sample::talentOf(const Json::Value& hero) {
    constexpr int Families = 7;
    return hero.isMember("talent") ? hero["talent"].asInt()
                                   : 10 * (as<T_HeroInfo>(infoOfHero(hero)).Mark % Families + 1) + 1;
}

// The level is that of the talent's first skill, and the higher of both talents counts. A hero
// without a second one asks for talent 0.
int sample::levelOfTalents(const Json::Value& hero) {
    const auto levelOf = [](int talent) {
        const int skill = find<T_TalentInfo>("List", talent).SkillID[0];
        return as<T_SkillInfo>(findRow(table("Skill"), skill)).Lvl;
    };
    return std::max(levelOf(talentOf(hero)), levelOf(hero["talent2"].asInt()));
}

// Only the first talent counts; the second adds nothing until the two are switched.
int sample::powerOfTalent(const Json::Value& hero) { return find<T_TalentInfo>("List", talentOf(hero)).BattlePower; }

// Those with which heroes come don't count here.
POWER(talents) {
    int power = 0;
    // The check is needed because talentOf() has an answer for the other heroes as well.
    for (const Json::Value& hero : player["heroes"])
        if (hero.isMember("talent")) power += sample::powerOfTalent(hero);
    return power;
}

ROLE(talents) {
    // A drawn talent is stored with the player, so his decision can wait until he comes back.
    role.heroTalent = u16(client.player()[Drawn].asUInt());
    role.talentFreeTime = secondsUntilFree(client);
}

// ---- drawing

ANSWER(MSG_REQUEST_REFRESHHEROTALENT) {
    const auto kind = E_Draw(request.mode);
    Json::Value* hero = sample::findHero(client, int(request.hero));
    Json::Value& drawn = client.player()[Drawn];
    const int price = priceOfDraw(client);
    // The payment is itself one of the checks. They stop at the first that fails, so a request for
    // a hero he doesn't have costs nothing.
    const bool isRefused = !hero || (kind == Keep && !drawn.asInt()) || (kind == Free && secondsUntilFree(client)) ||
                           (kind == Paid && !pay(client, Credit, price, false)) || kind > Free;
    if (isRefused) return answer(client, Free, 0, 0, true);
    // Keeping empties the drawn talent, so that it can't be given to a second hero.
    if (kind == Keep) {
        (*hero)["talent"] = std::exchange(drawn, 0);
        return answer(client, Keep, (*hero)["id"].asInt(), (*hero)["talent"].asInt());
    }
    // Counted from now and not from the old date: free draws don't pile up while the player is
    // away.
    if (kind == Free) client.player()[FreeAt] = Json::Int64(client.server.now() + FreeAfter);
    if (kind == Paid) change(client, Reputation, Fame);
    offer(client, kind, draw(false));
}

// The item's Data tells which draw it is: 0 draws from all talents, anything else only from the
// upper half.
USE(66) {
    if (count > 1) return false;  // each draw waits for a decision
    offer(client, Paid, draw(as<T_ItemInfo>(item).Data));
    return true;
}

// Nothing is left to chance here: Data is the talent itself. It waits for a decision like a drawn
// one.
USE(71) {
    if (count > 1) return false;
    offer(client, Paid, as<T_ItemInfo>(item).Data);
    return true;
}

// Many draws in one go, until a talent comes that the player wishes for.
ANSWER(MSG_REQUEST_REFRESHHEROTALENT2_SKIP) {
    constexpr u8 TooLittle = 3;
    const bool byItem = request.paidByItem;
    const int item = request.item, count = request.count, price = priceOfDraw(client);
    std::set<int> wanted;
    for (const int talent : request.talents()) wanted.insert(talent);
    Filled<MSG_RESP_REFRESHHEROTALENT2_SKIP> told({.byItem = byItem});
    told->asked = u16(count);
    // Without an item this is the empty record, whose Data of 0 makes the draws below ordinary
    // ones.
    const T_ItemInfo& info = as<T_ItemInfo>(byItem ? sample::infoOfItem(item) : nullptr);
    // He must be able to pay for all the draws, though only those that are made are charged. The
    // product is taken as i64, as it may not fit an int.
    const bool canPay = byItem ? info.ItemType == 66 && sample::countOfItem(client, item) >= count
                               : amount(client, Credit) >= i64(price) * count;
    // A count of 0 would draw nothing and overwrite the waiting talent with 0.
    if (!canPay || count < 1) {
        told->result = TooLittle;
        return client.send(told);
    }
    // If 50 are asked for and a wished talent comes third, done is 3 and three draws are paid. If
    // none comes, the last draw is the one offered; those before it are lost.
    int done = 0, talent = 0;
    while (done < count && !wanted.contains(talent)) talent = draw(info.Data), ++done;
    byItem ? void(takeItem(client, item, done)) : void(pay(client, Credit, price * done, false));
    if (!byItem) change(client, Reputation, Fame * done);
    client.player()[Drawn] = talent;
    told->done = u16(done);
    told->talent = u16(talent);
    client.send(told);
}

// ---- a level more

ANSWER(MSG_REQUEST_UPGRADEHEROTALENT) {
    enum : u8 { Done, TooLittle = 3 };
    Json::Value* hero = sample::findHero(client, request.hero);
    if (!hero) return;
    const auto answer = [&](u8 result) {
        client.send(Filled<MSG_RESP_HERO_TALENT_LEVEL_UP>(
            {.result = result, .hero = u8((*hero)["id"].asUInt()), .talent = u16(sample::talentOf(*hero))}));
    };
    // The row's Id is the present talent, NextId the one that follows. At the top there is no such
    // row, and the empty record's Id of 0 refuses the request before an item is taken.
    const auto& next = find<T_TalentUpgradeInfo>("LevelUp", sample::talentOf(*hero));
    if (!next.Id || !sample::takeItem(client, next.Item, next.Need)) return answer(TooLittle);
    (*hero)["talent"] = next.NextId;
    answer(Done);
}

// ---- the second talent, which one of the hero's looks opens

static bool ownsSkin(Client& client, const Json::Value& hero) {
    const int mark = as<T_HeroInfo>(sample::infoOfHero(hero)).Mark;
    const Json::Value& owned = client.player()["skins"];
    // The looks lie one level down, in groups. One that is owned only until some date doesn't
    // count, however far off that is.
    for (Row group : sample::table("HeroSkin"))
        for (Row row : group) {
            const T_HeroSkinInfo& skin = as<T_HeroSkinInfo>(row);
            const std::string id = std::to_string(skin.SkinId);
            if (skin.Mark == mark && owned.isMember(id) && !owned[id]["until"].asInt64()) return true;
        }
    return false;
}

ANSWER(MSG_REQUEST_ACTIVETALENTSKILL) {
    enum { OpenSecond, Switch };
    const int mode = request.slot;
    Json::Value* hero = sample::findHero(client, request.hero);
    if (!hero) return;
    // Both are read before either changes, as the switch needs the old values. It also stores a
    // talent that so far only followed from the hero's Mark.
    const int first = sample::talentOf(*hero), second = (*hero)["talent2"].asInt();
    // Opening needs an empty second place and switching a filled one, so a request does one of
    // them at most, and a second talent is drawn only once.
    const bool opens = mode == OpenSecond && !second && ownsSkin(client, *hero), switches = mode == Switch && second;
    if (opens) (*hero)["talent2"] = draw(false);
    if (switches) {
        (*hero)["talent"] = second;
        (*hero)["talent2"] = first;
    }
    tellTalents(client, *hero, switches, !opens && !switches);
}
