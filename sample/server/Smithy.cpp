// The errands on the smithy's board: three heroes go on each. The board changes at midnight; heroes who are on their
// way come home first. player()["errands"]: {day, dealt: how many hung there today, board: {slot: {task, heroes,
// ends}}}
#include <random>

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_SmithyTask.h"
#include "Classes/Net/NetCenter/SmithyHandler.h"
#include "sample/server/City.h"
#include "sample/server/Days.h"
#include "sample/server/Diary.h"
#include "sample/server/Equipment.h"
#include "sample/server/Heroes.h"
#include "sample/server/Presents.h"
#include "sample/server/Purse.h"

using sample::as;
using sample::Client;
using sample::Filled;
using sample::Row;
using enum sample::E_Kind;

namespace {

enum E_Change : u8 { CameHome = 0, Renewed = 3, Sent = 4, Collected = 5 };
constexpr int Day = 86400;

const T_SmithyTaskData& taskOf(const Json::Value& errand) {
    return as<T_SmithyTaskData>(sample::findRow(sample::table("SmithyTask"), errand["task"].asInt(), "TaskId"));
}
const StaticDB::SmithySettings& settings() { return as<StaticDB::SmithySettings>(sample::table("SmithyTask")); }

// The state isn't stored but derived from heroes and ends. In the very second of ends the errand
// already counts as done, because the comparison is strict.
E_SmithyTask stateOf(Client& client, const Json::Value& errand) {
    return errand["heroes"].empty()                         ? SmithyTask_New
           : errand["ends"].asInt64() > client.server.now() ? SmithyTask_Running
                                                            : SmithyTask_Done;
}

// Draws an errand that isn't on the board yet
int drawTask(const Json::Value& board) {
    std::mt19937& dice = sample::dice();
    // TaskStar is the index, so it has to stay within 0 to 5. A task with one star is five times
    // as likely as one with five (10 against 2), and 0 stars give no weight.
    constexpr int Rarity[] = {0, 10, 8, 5, 3, 2};  // by stars
    std::vector<int> ids, weights;
    for (Row row : sample::table("SmithyTask")) {
        const auto& task = as<T_SmithyTaskData>(row);
        if (std::ranges::any_of(board, [&](const auto& errand) { return errand["task"] == task.TaskId; })) continue;
        ids.push_back(task.TaskId);
        weights.push_back(Rarity[task.TaskStar]);
    }
    // ids and weights grow in step, so the drawn index fits both. The table has to hold more tasks
    // than the board, or nothing is left to draw from.
    return ids[std::discrete_distribution<size_t>(weights.begin(), weights.end())(dice)];
}

// The last rule whose level is reached wins, so the rules have to be sorted by rising level. Below
// the first one the result is 0, and nothing is dealt.
int errandsADay(Client& client) {
    const int level = sample::highestLevel(client.player(), Base_Smithy);
    int count = 0;
    for (const T_SmithyTaskRule& rule : settings().TaskNum)
        if (level >= rule.level) count = rule.count;
    return count;
}

// Brings the board up to date before handing it out, so even a mere look can remove and deal
// errands.
Json::Value& board(Client& client) {
    Json::Value &errands = client.player()["errands"], &board = errands["board"];
    if (hasNewDay(client.server, errands)) {
        // getMemberNames returns a copy, which is why slots can be removed inside the loop.
        for (const std::string& slot : board.isNull() ? Json::Value::Members{} : board.getMemberNames())
            if (stateOf(client, board[slot]) == SmithyTask_New) board.removeMember(slot);
        // Errands that are under way or not yet collected count towards the new day: with 5 a day
        // and 2 kept, 3 are dealt below.
        errands["dealt"] = board.size();
    }
    // dealt is not the size of the board. A collected errand frees its slot but isn't replaced on
    // the same day, while a smithy that gains a level gets the additional errands at the next
    // call.
    for (int dealt = errands["dealt"].asInt(); dealt < errandsADay(client); errands["dealt"] = ++dealt) {
        int slot = 1;
        while (board.isMember(std::to_string(slot))) ++slot;
        const int task = drawTask(board);
        board[std::to_string(slot)]["task"] = task;
    }
    return board;
}

Json::Value* find(Client& client, int slot) {
    Json::Value& all = board(client);
    const std::string key = std::to_string(slot);
    return all.isMember(key) ? &all[key] : nullptr;
}

BlacksmithShopTaskInfo taskEntry(Client& client, int slot, const Json::Value& errand, E_SmithyTask state) {
    const i64 left = state == SmithyTask_Running ? errand["ends"].asInt64() - client.server.now() : 0;
    BlacksmithShopTaskInfo entry{
        .seconds = u32(left), .task = u16(errand["task"].asUInt()), .slot = u8(slot), .state = state};
    // heroCount is both the next free place and the final count. canGo has let exactly
    // SmithyHero::Needed heroes go.
    for (const Json::Value& hero : errand["heroes"]) entry.heroes.at(entry.heroCount++) = u8(hero.asUInt());
    return entry;
}

// Each slot must still be on the board, for the result of find is used unchecked.
// SmithyTask_Claimed comes from the kind of change, since stateOf doesn't yield it.
void tell(Client& client, E_Change change, const std::vector<int>& slots) {
    Filled<MSG_UPDATE_BLACKSMITHSHOP_TASK_INFO> told({.kind = change});
    for (int slot : slots) {
        const Json::Value& errand = *find(client, slot);
        told->tasks(
            taskEntry(client, slot, errand, change == Collected ? SmithyTask_Claimed : stateOf(client, errand)));
    }
    client.send(told);
}
void refuse(Client& client, E_Change change, u8 why) {
    client.send(Filled<MSG_UPDATE_BLACKSMITHSHOP_TASK_INFO>({.kind = change, .result = why}));
}

// ---- heroes for an errand

bool canGo(Client& client, const T_SmithyTaskData& task, const std::set<int>& heroes) {
    u8 met = 0;
    for (int id : heroes) {
        const Json::Value* hero = sample::findHero(client, id);
        if (!hero) return false;
        const auto& info = as<T_HeroInfo>(sample::infoOfHero(*hero));
        if (info.UnFight) return false;
        // Just running errands bind a hero: one who is home may go again before his last errand is
        // collected.
        for (const Json::Value& errand : board(client))
            if (stateOf(client, errand) == SmithyTask_Running && std::ranges::count(errand["heroes"], Json::Value(id)))
                return false;
        // The terms are bits that add up over the group: one hero may meet several, and nobody has
        // to meet them all alone.
        met |= task.TermsMetBy({info.Star, info.Quality, info.Race, (*hero)["topLevel"].asInt() > 0});
    }
    // A hero who was named twice is in the set once, so the number falls short and the group is
    // refused.
    return heroes.size() == SmithyHero::Needed && met == task.AllTerms();
}

}  // namespace

static void tellAll(Client& client) {
    Filled<MSG_RESP_BLACKSMITHSHOP_TASK_INFO> told;
    const Json::Value& all = board(client);
    for (const std::string& slot : all.getMemberNames())
        told->tasks(taskEntry(client, std::stoi(slot), all[slot], stateOf(client, all[slot])));
    // Until midnight by the server's clock: 80000 seconds into the day, 6400 are left. At midnight
    // itself it is a whole day, not 0.
    told->renewal = u32(Day - client.server.now() % Day);
    client.send(told);
}

ENTER(smithy) {
    if (errandsADay(client)) tellAll(client);
}
ANSWER(6327) { tellAll(client); }

TICK(smithy) {
    Json::Value& errands = client.player()["errands"];
    std::vector<int> back;
    if (errands.isNull() || errands["board"].isNull()) return;
    for (const std::string& slot : errands["board"].getMemberNames()) {
        Json::Value& errand = errands["board"][slot];
        // The mark is set in the same step as it is read, so a homecoming is told once. The
        // exchange runs just for finished errands, because && stops at the others.
        if (stateOf(client, errand) == SmithyTask_Done && !std::exchange(errand["told"], true).asBool())
            back.push_back(std::stoi(slot));
    }
    if (!back.empty()) tell(client, CameHome, back);
}

ANSWER(MSG_REQUEST_SMITHYTASKIMPLEMENT) {
    constexpr u8 NotFit = 3;
    std::vector<int> sent;
    for (const BlacksmithshopTaskImplementInfo& task : request.tasks()) {
        const auto chosen = std::span(task.heroes).first(std::min<size_t>(task.heroCount, task.heroes.size()));
        const std::set<int> heroes(chosen.begin(), chosen.end());
        Json::Value* errand = find(client, task.slot);
        // An errand that doesn't fit is passed over and the rest of the request still counts.
        // Heroes are entered at once, so canGo sees them as busy when a later entry names them
        // again.
        if (!errand || !taskOf(*errand).TaskId || stateOf(client, *errand) != SmithyTask_New) continue;
        if (!canGo(client, taskOf(*errand), heroes)) continue;
        for (int hero : heroes) (*errand)["heroes"].append(hero);
        (*errand)["ends"] = Json::Int64(client.server.now() + taskOf(*errand).TaskTime);
        sent.push_back(task.slot);
    }
    if (sent.empty()) return refuse(client, Sent, NotFit);
    tell(client, Sent, sent);
    did(client, "errand.begun", int(sent.size()));
}

ANSWER(MSG_REQUEST_SMITHYALLTASKREWARDS) {
    constexpr u8 NoRoom = 3;
    std::set<int> slots;
    int pieces = 0;
    for (const int slot : request.slots()) {
        const Json::Value* errand = find(client, slot);
        // The insertion stands last, so that a slot is noted if its errand is done, and a slot
        // named twice is counted once.
        if (!errand || stateOf(client, *errand) != SmithyTask_Done || !slots.insert(slot).second) continue;
        for (const TypeResInfoBig& reward : taskOf(*errand).TaskReward)
            if (reward.kind == GoodsKind::Equipment) pieces += reward.amount;
    }
    // Pieces of all the errands are added up before anything is given: either all the equipment
    // finds room or nothing is collected.
    if (slots.empty() || pieces > sample::equipmentRoom(client)) return refuse(client, Collected, NoRoom);
    // This has to come before the loop that removes the errands, since tell looks each slot up on
    // the board.
    tell(client, Collected, {slots.begin(), slots.end()});
    for (int slot : slots) {
        award(client, sample::goods(taskOf(*find(client, slot)).TaskReward));
        board(client).removeMember(std::to_string(slot));
    }
    did(client, "errand.done", int(slots.size()));
}

ANSWER(6326) {
    enum : u8 { NoCredit = 1, NothingToRenew = 2 };
    std::vector<int> renewed;
    const Json::Value all = board(client);
    for (const std::string& slot : all.getMemberNames())
        if (stateOf(client, all[slot]) == SmithyTask_New) renewed.push_back(std::stoi(slot));
    if (renewed.empty()) return refuse(client, Renewed, NothingToRenew);
    if (!pay(client, Credit, settings().TaskRefresh, false)) return refuse(client, Renewed, NoCredit);
    for (int slot : renewed) {
        // The former task is still on the board during the draw, so the new one differs from it
        // and from the tasks in the other slots. dealt stays as it is: a renewal isn't a further
        // errand.
        const int task = drawTask(board(client));
        (*find(client, slot))["task"] = task;
    }
    tell(client, Renewed, renewed);
}
