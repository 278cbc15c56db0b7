// Rewards for whoever has certain heroes.
#include "sample/server/Activities.h"
#include "sample/server/Goals.h"
#include "sample/server/Mail.h"

using sample::Client;
using sample::Message;
using sample::Row;
using sample::Task;

namespace {

// Turns each row of the activity into a task counted under one list, and shows, checks or claims
// it through that task. The panel lists progress row by row, while a claim answers with a result
// and mails the reward when it succeeds. Both end up asking hasNews for the flag that says nothing
// is left to claim.
constexpr int Heroes = 30;
constexpr const char* List = "heroTasks";

void beginIfNew(Client& client) {
    // The exchange sets the flag and hands back its old value; a missing one reads as false, so
    // begin runs on the first call only.
    if (!std::exchange(sample::stateOfActivity(client, Heroes)["begun"], true).asBool()) sample::begin(client, List);
}

Task taskOf(Row row) { return {List, row->Attribute("Id"), row->Attribute("Count"), row->IntAttribute("Goal", 1)}; }

bool hasNews(Client& client) {
    beginIfNew(client);
    for (Row row : sample::activity(Heroes))
        if (reached(client, taskOf(row)).isClaimable()) return true;
    return false;
}

}  // namespace

ACTIVITY_NEWS(30) { return hasNews(client); }
ACTIVITY(30) {
    Message message = sample::eventMessage(client, 6062, 716, Heroes);
    // hasNews comes before the rows are read because it also begins the list for a new player.
    message.text(144, 255, sample::activity(Heroes)->Attribute("Text")).set<u8>(403, !hasNews(client));
    u8 count = 0;
    for (Row row : sample::activity(Heroes)) {
        const sample::Reached now = reached(client, taskOf(row));
        // Each row takes 52 bytes from 404 on: the third starts at 508, with its hero at 512 and
        // its rewards at 516.
        const size_t at = 404 + 52 * size_t(count++);
        message.set<u16>(at, u16(now.progress)).set<u8>(at + 2, now.done).set<u8>(at + 3, now.taken);
        message.set<u16>(at + 4, u16(row->IntAttribute("Hero"))).set<u16>(at + 6, u16(row->IntAttribute("Goal", 1)));
        message.set<u8>(at + 48, u8(row->IntAttribute("Id")));
        message.set<u8>(at + 49, sample::putRewards(message, at + 8, row->Attribute("Rewards")));
    }
    client.send(message.set<u8>(400, Heroes).set<u8>(401, sample::isOver(client, Heroes)).set<u8>(402, count));
}

ANSWER(6071) {
    enum : u8 { Done, Over, NoRoom = 4, Refused = 9 };
    Row row = sample::findRow(sample::activity(Heroes), request.get<u8>(17));
    if (!row) return;
    // Refused is provisional here: it means neither obstacle applies, and only then is the claim
    // tried. So no claim is made without room for the letter.
    u8 result = sample::isOver(client, Heroes) ? Over : !sample::hasLetterRoom(client) ? NoRoom : Refused;
    if (result == Refused && claim(client, taskOf(row), {})) {
        result = Done;
        sample::mailReward(client, Heroes, row->Attribute("Rewards"));
    }
    if (result == Refused) sample::activities().at(Heroes)(client, request);  // he saw an old state: an answer was lost
    Message answer(6072, 193);
    answer.set<u8>(4, result).set<u8>(5, Heroes).set<u8>(6, u8(row->IntAttribute("Id")));
    // Asked after the claim, so the flag already reflects it.
    client.send(answer.set<u8>(192, !hasNews(client)));
}
