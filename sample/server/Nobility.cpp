// Nobility: the daily gift and the pack of each rank, and the talents that heroes get from it.
#include "sample/server/Nobility.h"

#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/Net/NetCenter/ResourceHandler.h"
#include "sample/server/Days.h"
#include "sample/server/Goods.h"
#include "sample/server/HeroBonuses.h"
#include "sample/server/Opponents.h"
#include "sample/server/Presents.h"
#include "sample/server/Purse.h"
#include "sample/server/Role.h"

using sample::Client;
using sample::Filled;
using sample::number;

// Walks the table from its first row and gives null past the last one. The loop over the ranks in
// the upgrade request ends on that null.
static sample::Row rowOf(int rank) {  // from 0
    sample::Row row = sample::table("Rank")->FirstChildElement();
    while (row && rank-- > 0) row = row->NextSiblingElement();
    return row;
}

// The rank is not stored but worked out from the battle power at each call, so it falls when the
// power falls. The climb stops at the first next rank that has no positive Might or asks for too
// much: with Mights of 0, 100 and 500, a power of 300 gives rank 1. The Might of row 0 is not
// tested, so the lowest result is 0.
static int rankOf(Client& client) {
    const int power = sample::battlePower(client.player());
    int rank = 0;
    while (number(rowOf(rank + 1), "Might") > 0 && number(rowOf(rank + 1), "Might") <= power) ++rank;
    return rank;
}

sample::Row sample::nobilityOf(Client& client) { return rowOf(rankOf(client)); }

// Goes through the rows of all ranks, also those above the player's own, and keeps the talents
// whose level he has reached. A later row overwrites the value of an earlier one of the same type,
// so values in the table must be totals, not increments.
std::map<int, int> sample::talentsOfNobility(const Json::Value& player, E_NobilityType nobility) {
    const char* attribute = nobility == Nobility_GuildWar ? "WarAdd" : "Add";
    std::map<int, int> talents;
    for (Row rank : table("Rank")) {
        // An entry reads "level,type,value", and entries are parted by '#'. sscanf stops after the
        // third number, so a price behind it does no harm; an entry with fewer than three numbers
        // is skipped.
        std::istringstream all(rank->Attribute(attribute) ? rank->Attribute(attribute) : "");
        for (std::string talent; std::getline(all, talent, '#');)
            if (int level, type, value; sscanf(talent.c_str(), "%d,%d,%d", &level, &type, &value) == 3)
                if (level <= player["nobility"][int(nobility)].asInt()) talents[type] = value;
    }
    return talents;
}

// Types above TalentsOfNobility are left out before PlaceOfNobility turns the type into an index
// of the bonus.
HeroBonus sample::bonusOfNobility(const Json::Value& player, E_NobilityType nobility) {
    HeroBonus bonus{};
    for (const auto& [type, value] : talentsOfNobility(player, nobility))
        if (type <= Rules::TalentsOfNobility) bonus[size_t(Rules::PlaceOfNobility(type))] = u32(value);
    return bonus;
}

// Adds to what the bonus already holds. The last parameter has no name because each hero gets the
// same, and only the ordinary talents count here, not those for the wars.
void sample::addNobility(HeroBonus& bonus, const Json::Value& player, const Json::Value&) {
    const HeroBonus talents = bonusOfNobility(player, Nobility_Ordinary);
    for (size_t i = 0; i < bonus.size(); ++i) bonus[i] += talents[i];
}

// ---- every day

static bool isTaken(Client& client) { return sample::today(client)["nobility"].asBool(); }

// The gift follows the rank at the moment of the claim. A second claim on the same day gives
// nothing but gets the same answer, and isTaken reads the same "nobility" entry of the day for the
// role.
ANSWER(1037) {
    const sample::Row row = sample::nobilityOf(client);
    if (sample::firstToday(client, "nobility"))
        for (const auto& [kind, attribute] :
             {std::pair(GoodsKind::Credit, "Cash"), {GoodsKind::Honour, "Honor"}, {GoodsKind::HeroClips, "Shard"}})
            if (const int amount = number(row, attribute)) sample::give(client, {kind, 0, amount});
    client.send(Filled<MSG_RESP_GAINNOBILITYAWARD>({.state = 1}));
}

// ---- packs: a bit for each, from the second on

static std::array<u64, 2> bought(Client& client) {
    std::array<u64, 2> masks{};
    for (const Json::Value& rank : client.player()["nobilityPacks"]) {
        // Rank 0 sets bit 1 of the first mask and rank 62 its bit 63; rank 63 makes bit 64, which
        // is bit 0 of the second mask.
        const int bit = rank.asInt() + 1;
        masks[bit >= 64] |= u64{1} << bit % 64;
    }
    return masks;
}

ANSWER(MSG_REQUEST_BUYNOBILITYGIFT) {
    enum { Fine, Refused };
    // The request counts packs from 1 and the table from 0. A gift number of 0 gives rank -1,
    // which must not reach rowOf, because that would return the first row.
    const int rank = request.gift - 1;
    const sample::Row row = rank < 0 ? nullptr : rowOf(rank);
    Json::Value& packs = client.player()["nobilityPacks"];
    const bool isOffered = row && row->Attribute("GiftPackage") && rank <= rankOf(client) &&
                           std::ranges::find(packs, Json::Value(rank)) == packs.end();
    const std::vector<sample::Goods> gifts = sample::goods(isOffered ? row->Attribute("GiftPackage") : nullptr);
    // The order matters: pay comes last, so a pack that is not offered, was bought before or
    // cannot be awarded costs nothing.
    if (!isOffered || !canAward(client, gifts) || !sample::pay(client, sample::Credit, number(row, "Price"), false))
        return client.send(Filled<MSG_RESP_BUYNOBILITYGIFT>({.result = Refused}));
    // Noted before the masks are made, so that the answer already shows the new pack.
    packs.append(rank);
    award(client, gifts);
    const std::array<u64, 2> masks = bought(client);
    client.send(Filled<MSG_RESP_BUYNOBILITYGIFT>({.first = i64(masks[0]), .second = i64(masks[1])}));
}

// ---- talents, for battles at home and for the wars

ANSWER(MSG_REQUEST_NOBILITYUPGRADE) {
    enum { Fine, RankTooLow, TooLittle };
    // Any ladder number other than 0 means the talents for the wars, so the index stays within the
    // two that are kept.
    const int wanted = request.level, ladder = request.ladder ? 1 : 0;
    Json::Value& level = client.player()["nobility"][ladder];
    const auto refuse = [&](u8 why) {
        client.send(Filled<MSG_RESP_NOBILITYUPGRADE>({.result = why, .ladder = u8(ladder)}));
    };
    std::vector<sample::Goods> prices;
    int reached = level.asInt();
    // Collects the prices of all levels between the present one and the wanted one. From level 2
    // to 4 the player pays for 3 and 4 together, and one level of a rank above his own refuses the
    // whole request before anything is taken.
    for (int rank = 0; const sample::Row row = rowOf(rank); ++rank) {
        std::istringstream talents(row->Attribute(ladder ? "WarAdd" : "Add") ? row->Attribute(ladder ? "WarAdd" : "Add")
                                                                             : "");
        for (std::string talent; std::getline(talents, talent, '#');) {
            const int number = atoi(talent.c_str());
            if (number <= level.asInt() || number > wanted) continue;
            if (rank > rankOf(client)) return refuse(RankTooLow);
            reached = number;
            // The price stands behind the ';'. Without one, find gives npos, min makes it the last
            // index, and the substring after that is empty, so the level is free.
            for (const sample::Goods& price :
                 sample::goods(talent.substr(std::min(talent.find(';'), talent.size() - 1) + 1).c_str()))
                prices.push_back(price);
        }
    }
    // reached differs from wanted if the table has no such level or if the player already stands
    // higher, so a level never goes down here. take runs only after this test.
    if (reached != wanted || !sample::take(client, prices)) return refuse(TooLittle);
    level = wanted;
    client.send(Filled<MSG_RESP_NOBILITYUPGRADE>({.level = u8(wanted), .ladder = u8(ladder)}));
    sample::tellPower(client);
}

ROLE(nobility) {
    const std::array<u64, 2> masks = bought(client);
    const Json::Value& levels = client.player()["nobility"];
    role.nobilityAward = isTaken(client);
    // Ranks count from 0 in this file but from 1 in the role. Talent levels that were never raised
    // are null and read as 0.
    role.reputationNobility = u8(rankOf(client) + 1);
    role.nobilityGifts = masks[0];
    role.nobilityGifts2 = masks[1];
    role.nobilityLevel = u8(levels[0].asUInt());
    role.guildWarNobilityLevel = u8(levels[1].asUInt());
}
