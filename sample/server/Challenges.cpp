// Challenges: stages beside the campaign. Each day has others, and each can be won once.
#include <random>

#include "Classes/Logic/Battle/Player_ChallengeDungen.h"
#include "sample/server/Days.h"
#include "sample/server/Fights.h"
#include "sample/server/Presents.h"
#include "sample/server/Revivals.h"
#include "sample/server/Stages.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Row;

namespace {

// player["challenges"]: {day, won: {id: true}}
Json::Value& won(Client& client) { return today(client, "challenges")["won"]; }

// The table's groups take turns.
std::vector<Row> offered(Client& client) {
    // With three groups, day 7 offers the group at index 1, since 7 % 3 is 1.
    const std::vector<Row> groups = sample::rowsOf(sample::table("ChallengeDungen"));
    return sample::rowsOf(groups[size_t(dayOf(client.server)) % groups.size()]);
}

// The blessing belongs to the group, so it is read from the challenge's parent element. A
// challenge counts as won by its mere presence under "won".
void tell(Client& client) {
    Filled<MSG_RESP_CHALLENGE_INFO> told;
    for (Row challenge : offered(client)) {
        const int id = challenge->IntAttribute("ID");
        const int blessing = challenge->Parent()->ToElement()->IntAttribute("Skill1");
        told->dungens({.id = id, .status = won(client).isMember(std::to_string(id)), .buffs = {u16(blessing)}});
    }
    client.send(told);
}

// "hero,least,most,item,count": fragments of a hero, and something else.
std::vector<Goods> rewardsOf(Row challenge) {
    // Fields that the text lacks stay 0. The distribution needs its bounds in order, so an upper
    // bound below the lower one is raised to it: 5 and 0 always give 5 fragments.
    constexpr int Fragments = 11;
    int hero = 0, least = 0, most = 0, item = 0, count = 0;
    sscanf(challenge->Attribute("Reward"), "%d,%d,%d,%d,%d", &hero, &least, &most, &item, &count);
    std::mt19937& random = sample::dice();
    const int found = std::uniform_int_distribution(least, std::max(least, most))(random);
    return {{Fragments, hero, found}, {GoodsKind::Item, item, count}};
}

}  // namespace

ENTER(challenges) { tell(client); }

TICK(challenges) {
    // Only a day that differs from the recorded one makes the server tell the offer again.
    if (client.player()["challenges"]["day"] != dayOf(client.server)) tell(client);
}

// The id is looked up among today's challenges only, and it must not be won yet. The stage after
// the one in OpenDungeID must be open as well.
void sample::fightChallenge(Client& client, int id, bool revives) {
    const std::vector<Row> all = offered(client);
    const auto found = std::ranges::find(all, id, [](Row row) { return row->IntAttribute("ID"); });
    const Row first = stageOf(table("ChallengeDungen")->IntAttribute("OpenDungeID") + 1);
    const bool isOffered = found != all.end() && !won(client).isMember(std::to_string(id)) && isOpen(client, first);
    // reviveAll() runs last, so it isn't tried for a challenge that is refused anyway. A refusal
    // is a stage answer with dungen -1.
    if (!isOffered || (revives && !reviveAll(client))) return client.send(Filled<MSG_RESP_ECTYPEINFO>({.dungen = -1}));
    fightStage(client, "challenge", id, cityOf(stageOf((*found)->IntAttribute("ContactID"))));
}

FIGHT(challenge) {
    // Without stars nothing is marked, and the challenge can be tried again.
    if (!outcome.stars) return;
    Row challenge = nullptr;
    // This searches the whole table and not today's offer, so a fight that ends after the day has
    // changed still finds its row.
    for (Row group : sample::table("ChallengeDungen"))
        if (Row row = sample::findRow(group, outcome.id, "ID")) challenge = row;
    won(client)[std::to_string(outcome.id)] = true;
    teach(client, outcome.heroes, challenge->IntAttribute("Exp"), result);
    // The rewards are drawn once and kept. A second call would roll the dice again, and the report
    // would differ from what was given.
    const std::vector<Goods> rewards = rewardsOf(challenge);
    award(client, rewards);
    for (const Goods& reward : rewards) recordIn(result).rewards(reward);
    tell(client);
}
