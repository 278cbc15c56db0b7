// Friends of the road, an event: rewards for having certain heroes.
#include "Classes/Net/NetCenter/AcHeroHandler.h"
#include "sample/server/Activities.h"
#include "sample/server/Goals.h"
#include "sample/server/Leftovers.h"
#include "sample/server/Mail.h"
#include "sample/server/Notice.h"

using sample::Client;
using sample::Filled;
using sample::Row;
using sample::Task;

namespace {

constexpr int Heroes = 30;
constexpr const char* List = "heroTasks";

void beginIfNew(Client& client) {
    // The exchange sets the mark and tells whether it was there already, so the tasks begin once
    // in a run. stateOfActivity empties the state for a new run, and the mark goes with it.
    if (!std::exchange(sample::stateOfActivity(client, Heroes)["begun"], true).asBool()) sample::begin(client, List);
}

// A row without a goal asks for 1; the page below uses the same default, and the two must stay
// alike.
Task taskOf(Row row) { return {List, row->Attribute("Id"), row->Attribute("Count"), row->IntAttribute("Goal", 1)}; }

bool hasNews(Client& client) {
    // The hub may ask for news before the page was ever opened, so the tasks have to be begun
    // here, too.
    beginIfNew(client);
    for (Row row : sample::activity(Heroes))
        if (reached(client, taskOf(row)).isClaimable()) return true;
    return false;
}

}  // namespace

// Most players have such heroes already: only who has claimed something in this run is owed the rest. Else a game that
// is left open would earn starlight every hour.
ACTIVITY_LEFTOVERS(30) {
    // Without the mark, beginIfNew has not begun the list in that run, and nothing in it is owed.
    const bool isOlder = !sample::stateOfActivity(client, Heroes)["begun"].asBool();
    if (isOlder || client.player()[List]["taken"].empty()) return;
    for (Row row : sample::activity(Heroes))
        if (reached(client, taskOf(row)).isClaimable()) left += row->Attribute("Rewards");
}
ACTIVITY_NEWS(30) { return hasNews(client); }
ACTIVITY(30) {
    Filled<MSG_RESP_AC_TAG_HERO_INFO> told(
        {.seconds = sample::secondsOfActivity(client, Heroes), .owner = std::stoull(client.user)});
    told->text(sample::translated(client, sample::activity(Heroes)->Attribute("Text")));
    told->activity = Heroes;
    told->state = sample::isOver(client, Heroes);
    // Must stay before the loop: hasNews begins the tasks of a new run, and the loop then reads
    // their progress.
    told->isSeen = !hasNews(client);
    for (Row row : sample::activity(Heroes)) {
        const sample::Reached now = reached(client, taskOf(row));
        // The access is checked: more rows than the message has places raise an exception instead
        // of writing past its end.
        AC_Hero_Task& task = told->tasks.at(told->count++);
        task = {.progress = u16(now.progress),
                .isDone = now.done,
                .isClaimed = now.taken,
                .hero = u16(row->IntAttribute("Hero")),
                .goal = u16(row->IntAttribute("Goal", 1)),
                .id = u8(row->IntAttribute("Id"))};
        task.rewardCount = layGoods(task.rewards, sample::goods(row->Attribute("Rewards")));
    }
    client.send(told);
}

ANSWER(MSG_REQUEST_ACHEROGAIN) {
    enum : u8 { Done, Over, NoRoom = 4, Refused = 9 };
    Row row = sample::findRow(sample::activity(Heroes), request.task);
    if (!row) return;
    beginIfNew(client);
    // Refused is just the starting point here: it means that nothing stands in the way yet, and a
    // successful claim turns it into Done. Room for a letter is asked for first because the reward
    // comes by mail.
    u8 result = sample::isOver(client, Heroes) ? Over : !sample::hasLetterRoom(client) ? NoRoom : Refused;
    // The claim gets no goods, since the letter brings them; passing them here as well would pay
    // twice.
    if (result == Refused && claim(client, taskOf(row), {})) {
        result = Done;
        sample::mailReward(client, Heroes, row->Attribute("Rewards"));
    }
    if (result == Refused) sample::activities().at(Heroes)(client, false);  // the player's screen was out of date
    Filled<MSG_RESP_AC_HERO_GAIN> answer({.result = result, .activity = Heroes, .task = u8(row->IntAttribute("Id"))});
    // Asked after the claim, so the mark goes out with the last reward that was waiting.
    answer->isSeen = !hasNews(client);
    client.send(answer);
}
