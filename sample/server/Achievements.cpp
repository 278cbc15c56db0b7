// Achievements: ladders whose levels are claimed one after another, and the chests that all of them fill.
#include "Classes/Net/NetCenter/AchievementHandler.h"
#include "sample/server/Diary.h"
#include "sample/server/Goals.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Row;
using sample::Task;

namespace {

constexpr const char* List = "achievements";  // with {levels: {achievement: claimed}, boxes: opened}
// The row with this KindID holds the chests as its levels. They are opened by number, in openBox,
// and not claimed one after another.
constexpr int Boxes = 63;

// The level that the player works on. After the last level, the last one stays.
struct Rung {
    int achievement, level = 0;
    Row row;
    Task task;
};

Rung rungOf(Client& client, Row achievement) {
    Rung rung{achievement->IntAttribute("KindID"), 0, achievement->FirstChildElement(), {}};
    const int claimed = client.player()[List]["levels"][std::to_string(rung.achievement)].asInt();
    // Climbs one level for each claim while there is a next one. With three levels, two claims
    // lead to the third row at level 2; three claims end there as well, where its task is already
    // taken.
    for (Row next; rung.level < claimed && (next = rung.row->NextSiblingElement()); ++rung.level) rung.row = next;
    const int goal = rung.row->IntAttribute("BuildLevel", rung.row->IntAttribute("Num", 1));
    // Each level is a task of its own, such as "12.2", so having claimed one level doesn't make
    // the next count as taken.
    rung.task = {List, std::to_string(rung.achievement) + "." + std::to_string(rung.level),
                 achievement->Attribute("Count"), goal};
    return rung;
}

template <class F>
void forEach(Client& client, F visit) {
    for (Row row : sample::rowsOf(sample::table("Achievement"), "List")) visit(rungOf(client, row));
}

u32 opened(Client& client) { return client.player()[List]["boxes"].asUInt(); }

sample::Reached stateOf(Client& client, const Rung& rung) {
    // The chests' ladder shows how many levels have been claimed. It is never claimable as a
    // whole.
    if (rung.achievement == Boxes) return {int(sample::done(client, "achievements.claimed")), false, false};
    return reached(client, rung.task);
}

AchievementTask taskEntry(Client& client, const Rung& rung) {
    AchievementTask entry = stateOf(client, rung).as<AchievementTask>(rung.achievement);
    entry.level = u8(rung.level);
    return entry;
}

void tellOne(Client& client, const Rung& rung) {
    client.send(Filled<MSG_RESP_UPDATEACHIEVEMENT>({.task = taskEntry(client, rung), .boxes = opened(client)}));
}

void tellAll(Client& client) {
    Filled<MSG_RESP_ACHIEVEMENTINFO> told;
    forEach(client, [&](const Rung& rung) { told->tasks(taskEntry(client, rung)); });
    told->boxes = opened(client);
    client.send(told);
}

// The rewards of a level, whose RewardType is a place in this list of kinds.
std::vector<Goods> rewardsOf(Row level) {
    // Type 2 with a RewardNum of 500 gives 500 of kind 7. Type 0 means no resource, and a negative
    // type turns into a huge size_t that fails the check below.
    constexpr std::array Resources{0, 10, 7, 8, 3, 4};
    std::vector<Goods> rewards;
    const size_t type = size_t(level->IntAttribute("RewardType"));
    if (type && type < Resources.size()) rewards.push_back({Resources[type], 0, level->IntAttribute("RewardNum")});
    int item = 0, count = 0;
    // The text "205,3" means three of item 205; without both numbers there is no item. A level may
    // bring a resource and an item together.
    if (const char* text = level->Attribute("ItemID"); text && sscanf(text, "%d,%d", &item, &count) == 2)
        rewards.push_back({GoodsKind::Item, item, count});
    return rewards;
}

void openBox(Client& client, Row boxes, int box) {
    // Chests count from 1, and one beyond the last ends at null, as does 0.
    Row level = box > 0 ? boxes->FirstChildElement() : nullptr;
    for (int left = box - 1; level && left > 0; --left) level = level->NextSiblingElement();
    // Taken modulo 32, so the shift stays within the u32 even for chest 0, which the next line
    // turns away. One number holds the marks of 32 chests.
    const u32 bit = 1u << (u32(box - 1) % 32);
    // The test for null must stay first, because the last condition reads the level's row.
    if (!level || opened(client) & bit || sample::done(client, "achievements.claimed") < level->IntAttribute("Num"))
        return;
    client.player()[List]["boxes"] = opened(client) | bit;
    give(client, rewardsOf(level));
}

}  // namespace

ENTER(achievements) { tellAll(client); }

HEARS(achievements) {
    forEach(client, [&](const Rung& rung) {
        // The chests are left out because their progress doesn't come from the rung's task; a
        // claim tells them separately.
        if (rung.achievement != Boxes && hasChanged(client, rung.task)) tellOne(client, rung);
    });
}

ANSWER(MSG_REQUEST_GAINACHIEVEAWARD) {
    const int id = request.achievement, box = request.box;
    Row row = sample::findRow(sample::table("Achievement"), id, "KindID");
    if (!row) return;
    if (id == Boxes) {
        openBox(client, row, box);
        return tellOne(client, rungOf(client, row));
    }
    const Rung rung = rungOf(client, row);
    // The count of claims moves on only when the claim succeeds, and then rungOf finds the next
    // level. Either way the present state is told, which also sets right a page that is out of
    // date.
    if (claim(client, rung.task, rewardsOf(rung.row)))
        client.player()[List]["levels"][std::to_string(id)] = rung.level + 1;
    tellOne(client, rungOf(client, row));
    // The chests' progress is the number of claimed levels, so their rung is told again as well.
    tellOne(client, rungOf(client, sample::findRow(sample::table("Achievement"), Boxes, "KindID")));
}
