// Talents of heroes: drawn for one of them and kept, or drawn over. hero["talent"], hero["talent2"], and of the player
// "drawnTalent": it waits for his decision, "freeTalent": when he draws the next one free of charge.
#include "sample/server/Draws.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Purse.h"
#include "sample/server/Role.h"

using sample::Client;
using sample::Filled;
using sample::number;
using sample::Row;
using enum sample::E_Kind;

namespace {

constexpr int FreeAfter = 8 * 3600, Fame = 1;
constexpr const char *Drawn = "drawnTalent", *FreeAt = "freeTalent";

Row talentRow(int id) {
    for (Row row : sample::rowsOf(sample::table("Talent"), "List"))
        if (number(row, "Id") == id) return row;
    return nullptr;
}

// Rare items bring nothing but the upper half.
int draw(bool isRare) {
    struct Chance {
        int talent;
        double weight;
    };
    std::vector<Chance> pool;
    for (Row row : sample::rowsOf(sample::table("Talent"), "List"))
        if (number(row, "Weight") && (!isRare || number(row, "Id") % 10 > 2))
            pool.push_back({number(row, "Id"), row->DoubleAttribute("Weight")});
    return sample::draw(pool).talent;
}

int secondsUntilFree(Client& client) {
    return int(std::max<i64>(client.player()[FreeAt].asInt64() - client.server.now(), 0));
}

enum E_Draw { Paid, Keep, Free };  // of requests and answers
void answer(Client& client, E_Draw kind, int hero, int talent, bool isRefused = false) {
    Filled<MSG_RESP_REFRESHHEROTALENT2> told(
        {.kind = kind, .hero = u32(hero), .talent = u16(talent), .ignored = isRefused});
    told->freeTime = secondsUntilFree(client);
    client.send(told);
}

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

int sample::talentOf(const Json::Value& hero) {
    constexpr int Families = 7;
    return hero.isMember("talent") ? hero["talent"].asInt()
                                   : 10 * (number(infoOfHero(hero), "Mark") % Families + 1) + 1;
}

int sample::levelOfTalents(const Json::Value& hero) {
    const auto levelOf = [](int talent) {
        Row row = talentRow(talent);
        return row ? number(findRow(table("Skill"), number(row, "SkillID")), "Lvl") : 0;
    };
    return std::max(levelOf(talentOf(hero)), levelOf(hero["talent2"].asInt()));
}

ROLE(talents) {
    role.heroTalent = u16(client.player()[Drawn].asUInt());
    role.talentFreeTime = secondsUntilFree(client);
}

// ---- drawing

ANSWER(1520) {
    const auto kind = E_Draw(request.get<u32>(8));
    Json::Value* hero = sample::findHero(client, request.get<i32>(12));
    Json::Value& drawn = client.player()[Drawn];
    const int price = number(sample::table("Talent"), "Cash");
    const bool isRefused = !hero || (kind == Keep && !drawn.asInt()) || (kind == Free && secondsUntilFree(client)) ||
                           (kind == Paid && !pay(client, Credit, price, false)) || kind > Free;
    if (isRefused) return answer(client, Free, 0, 0, true);
    if (kind == Keep) {
        (*hero)["talent"] = std::exchange(drawn, 0);
        return answer(client, Keep, (*hero)["id"].asInt(), (*hero)["talent"].asInt());
    }
    if (kind == Free) client.player()[FreeAt] = Json::Int64(client.server.now() + FreeAfter);
    if (kind == Paid) change(client, Reputation, Fame);
    offer(client, kind, draw(false));
}

USE(66) {
    if (count > 1) return false;  // each draw waits for a decision
    offer(client, Paid, draw(number(item, "Data")));
    return true;
}

USE(71) {
    if (count > 1) return false;
    offer(client, Paid, number(item, "Data"));
    return true;
}

// Many draws in one go, until a talent comes that the player wishes for.
ANSWER(1572) {
    constexpr u8 TooLittle = 3;
    const bool byItem = request.get<u32>(8);
    const int item = request.get<u16>(16), count = request.get<u16>(18),
              price = number(sample::table("Talent"), "Cash");
    std::set<int> wanted;
    for (int i = 0; i < std::min<int>(request.get<u8>(220), 100); ++i) wanted.insert(request.get<u16>(20 + 2 * i));
    Filled<MSG_RESP_REFRESHHEROTALENT2_SKIP> told({.byItem = byItem});
    told->asked = u16(count);
    Row info = byItem ? sample::infoOfItem(item) : nullptr;
    const bool canPay = byItem ? number(info, "ItemType") == 66 && sample::countOfItem(client, item) >= count
                               : amount(client, Credit) >= i64(price) * count;
    if (!canPay || count < 1) {
        told->result = TooLittle;
        return client.send(told);
    }
    int done = 0, talent = 0;
    while (done < count && !wanted.contains(talent)) talent = draw(number(info, "Data")), ++done;
    byItem ? void(takeItem(client, item, done)) : void(pay(client, Credit, price * done, false));
    if (!byItem) change(client, Reputation, Fame * done);
    client.player()[Drawn] = talent;
    told->done = u16(done);
    told->talent = u16(talent);
    client.send(told);
}

// ---- a level more

ANSWER(1542) {
    enum : u8 { Done, TooLittle = 3 };
    Json::Value* hero = sample::findHero(client, request.get<u8>(8));
    if (!hero) return;
    const int talent = sample::talentOf(*hero);
    const auto answer = [&](u8 result) {
        client.send(Filled<MSG_RESP_HERO_TALENT_LEVEL_UP>(
            {.result = result, .hero = u8((*hero)["id"].asUInt()), .talent = u16(sample::talentOf(*hero))}));
    };
    for (Row row : sample::rowsOf(sample::table("Talent"), "LevelUp")) {
        if (number(row, "Id") != talent || !sample::takeItem(client, number(row, "Item"), number(row, "Need")))
            continue;
        (*hero)["talent"] = number(row, "NextId");
        return answer(Done);
    }
    answer(TooLittle);
}

// ---- the second talent, which one of the hero's looks opens

static bool ownsSkin(Client& client, const Json::Value& hero) {
    const int mark = number(sample::infoOfHero(hero), "Mark");
    const Json::Value& owned = client.player()["skins"];
    for (Row group : sample::table("HeroSkin"))
        for (Row skin : group) {
            const std::string id = skin->Attribute("SkinId");
            if (number(skin, "Mark") == mark && owned.isMember(id) && !owned[id]["until"].asInt64()) return true;
        }
    return false;
}

ANSWER(1557) {
    enum { OpenSecond, Switch };
    const int mode = request.get<u8>(12);
    Json::Value* hero = sample::findHero(client, request.get<i32>(8));
    if (!hero) return;
    const int first = sample::talentOf(*hero), second = (*hero)["talent2"].asInt();
    const bool opens = mode == OpenSecond && !second && ownsSkin(client, *hero), switches = mode == Switch && second;
    if (opens) (*hero)["talent2"] = draw(false);
    if (switches) {
        (*hero)["talent"] = second;
        (*hero)["talent2"] = first;
    }
    tellTalents(client, *hero, switches, !opens && !switches);
}
