// The five camps: their protectors and stars. player["camps"]: {camp: {protector: level, stars: level, lit: [0 to 6]}}
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Net/NetCenter/OtherCityHandler.h"
#include "Classes/Net/NetCenter/ProtectorHandler.h"
#include "sample/server/City.h"
#include "sample/server/Diary.h"
#include "sample/server/Goods.h"
#include "sample/server/HeroBonuses.h"
#include "sample/server/Heroes.h"
#include "sample/server/Purse.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Row;

namespace {

constexpr int Camps = 5, Stars = 7;
// The position is the star's number, as stored in "lit", and also the index into record.skin and
// the hero's bonus. Reordering the names would change what stored stars count for.
constexpr const char* Attributes[Stars] = {"HP", "Attack", "Tenacity", "Hit_DMG", "Dodge", "Roquet", "Crit"};

// Adds an empty entry if the camp has none, so the number should be checked before it comes here.
Json::Value& campOf(Client& client, int camp) { return client.player()["camps"][std::to_string(camp)]; }
bool hasHall(Client& client) { return sample::highestLevel(client.player(), Base_HeroCamp) > 0; }

// Places count from 1: for 3 the loop steps twice. Place 0 gives the first row too, so callers
// with a level of 0 must not ask. Past the end, or without a parent, the result is null.
Row nth(Row parent, int place) {
    Row row = parent ? parent->FirstChildElement() : nullptr;
    while (row && --place > 0) row = row->NextSiblingElement();
    return row;
}

// A level is the position of a child row under the camp's row, not an attribute, so the order of
// rows in the table matters.
Row levelOf(const char* table, int camp, int level) {
    return nth(sample::findRow(sample::table(table), camp, "TypeId"), level);
}

bool isLit(const Json::Value& camp, int star) { return std::ranges::count(camp["lit"], Json::Value(star)); }

CampStars starsOf(const Json::Value& camp) {
    CampStars stars{.level = u8(camp["stars"].asUInt())};
    for (int star = 0; star < Stars; ++star) stars.lit[size_t(star)] = isLit(camp, star);
    return stars;
}

// Reputation makes up for merit.
bool payCamp(Client& client, std::vector<Goods> costs, bool withCredit) {
    // A merit cost that the player cannot meet is converted whole, not just the shortfall: if he
    // has 60 of 100, the full 100 becomes reputation and his 60 stay. The list is a copy, so the
    // caller's costs don't change.
    for (Goods& cost : costs)
        if (cost.kind == GoodsKind::Merit && !has(client, cost))
            cost = {GoodsKind::Reputation, 1, Rules::InReputation(cost.amount)};
    return pay(client, costs, withCredit);
}

}  // namespace

ENTER(heroes_camps) {
    Filled<MSG_RESP_PROTECTORS_INFO> told;
    for (int camp = 1; camp <= Camps; ++camp) {
        // Camps are numbered from 1, the message's arrays from 0.
        told->stars[size_t(camp - 1)] = starsOf(campOf(client, camp));
        told->protectors[size_t(camp - 1)] = u16(campOf(client, camp)["protector"].asUInt());
    }
    client.send(told);
}

void sample::sendCamps(Client& client, const Json::Value& owner) {
    using Told = MSG_RESP_CHOOSE_PROTECTORS_INFO;
    Filled<Told> told;
    for (int camp = 1; camp <= Camps; ++camp) {
        // The owner is const, so a camp he lacks reads as null and is told as zeros without being
        // added to him.
        const Json::Value& held = owner["camps"][std::to_string(camp)];
        // The message has a Stars type of its own; std::bit_cast needs equal sizes, and the fields
        // must stay in the same order in both.
        told->stars[size_t(camp - 1)] = std::bit_cast<Told::Stars>(starsOf(held));
        told->protectors[size_t(camp - 1)] = u16(held["protector"].asUInt());
    }
    told->nobility = u8(owner["nobility"][0].asUInt());
    client.send(told);
}

// A star that is lit counts as those of the next level do.
void sample::addCampStars(MSG_BATTLE_HERO_INFO& record, const Json::Value& player, const Json::Value& hero) {
    const int id = number(infoOfHero(hero), "Race");
    const Json::Value& camp = player["camps"][std::to_string(id)];
    const int level = camp["stars"].asInt();
    // At star level 2 with only star 0 lit, HP comes from row 3 and the other six attributes from
    // row 2. At the last level next is null and all come from now.
    Row now = level ? levelOf("CampStar", id, level) : nullptr, next = levelOf("CampStar", id, level + 1);
    for (int star = 0; star < Stars; ++star)
        record.skin[size_t(star)] += u32(number(next && isLit(camp, star) ? next : now, Attributes[star]));
}

void sample::addProtector(HeroBonus& bonus, const Json::Value& player, const Json::Value& hero) {
    const int id = number(infoOfHero(hero), "Race"), level = player["camps"][std::to_string(id)]["protector"].asInt();
    const Row row = level ? levelOf("Camp", id, level) : nullptr;
    // Attributes is indexed by the bonus's own size, which must therefore not exceed Stars.
    for (size_t i = 0; i < bonus.size(); ++i) bonus[i] += u32(number(row, Attributes[i]));
}

ANSWER(4202) {
    // All camps wake together, so the protector of camp 1 stands for the rest, and a repeated
    // request is refused.
    const bool canWake = hasHall(client) && !campOf(client, 1)["protector"].asInt();
    if (canWake)
        for (int camp = 1; camp <= Camps; ++camp) campOf(client, camp)["protector"] = 1;
    client.send(Filled<MSG_RESP_PROTECTOR_ACTIVATE>({.result = !canWake}));
    if (canWake) did(client, "camp.woken");
}

ANSWER(MSG_REQUEST_PROTECTORUPGRADE) {
    // The clamp serves this lookup alone, to keep campOf from adding an entry for a number out of
    // range; levelOf gets the number as sent.
    const int camp = request.camp, level = campOf(client, std::clamp(camp, 1, Camps))["protector"].asInt();
    Row now = level ? levelOf("Camp", camp, level) : nullptr;
    // The price stands in the row of the present level: rising from 3 to 4 costs the Resources of
    // row 3. Payment comes last, once a next level is known to exist.
    const bool canRise =
        now && now->NextSiblingElement() && payCamp(client, sample::goods(now->Attribute("Resources")), request.paid);
    if (canRise) campOf(client, camp)["protector"] = level + 1;
    client.send(Filled<MSG_RESP_PROTECTOR_UPGRADE>({.camp = u8(camp), .result = !canRise}));
    if (canRise) did(client, "camp.raised");
}

// The seventh star begins the next level.
ANSWER(MSG_REQUEST_CAMPSTARACTIVATE) {
    const int id = request.camp, star = request.star;
    const auto refuse = [&] { client.send(Filled<MSG_RESP_CAMP_STAR_ACTIVATE>({.result = 1, .camp = u8(id)})); };
    if (id < 1 || id > Camps || star >= Stars) return refuse();
    Json::Value& camp = campOf(client, id);
    // Stars are bought from the row of the level being worked towards; after the last level there
    // is none and the request is refused.
    Row next = levelOf("CampStar", id, camp["stars"].asInt() + 1);
    const char* text = next ? next->Attribute(Attributes[star]) : nullptr;
    // The costs follow the first '#' of the attribute. An attribute without one cannot be bought.
    const char* costs = text ? strchr(text, '#') : nullptr;
    const bool isHigh = camp["protector"].asInt() >= sample::table("CampStar")->IntAttribute("OPStar");
    // payCamp must stay last, so that no refusal for another reason follows a payment.
    if (!costs || !isHigh || isLit(camp, star) || !payCamp(client, sample::goods(costs + 1), request.paid))
        return refuse();
    camp["lit"].append(star);
    // isLit has kept out duplicates, so a size of Stars means each star is lit. Raising the level
    // and emptying the list leaves addCampStars with the same sums, since the row that was next is
    // now the present one.
    if (camp["lit"].size() == Stars) {
        sample::addTo(camp["stars"]);
        camp["lit"] = Json::Value(Json::arrayValue);
    }
    client.send(Filled<MSG_RESP_CAMP_STAR_ACTIVATE>({.camp = u8(id), .stars = starsOf(camp)}));
    did(client, "star.lit");
}
