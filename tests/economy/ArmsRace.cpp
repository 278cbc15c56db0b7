#include "sample/server/ArmsRace.h"
#include "Classes/Net/NetCenter/MiniGameHandler.h"

#include "tests/economy/Habits.h"

using sample::Filled;
using sample::Message;

// Plays a run and hits most targets while there are plays, then buys upgrades, and claims the pass's rewards.
HABIT(armsRace) {
    constexpr int Race = 1, Hits = 12;
    const bool runs =
        sample::ArmsRace(client).plays() > 0 && asks(client, Filled<MSG_REQUEST_MINIGAMEARMSRACEBEGIN>({.race = Race}));
    if (runs) asks(client, Filled<MSG_REQUEST_MINIGAMEARMSRACEEND>({.hits = Hits}));
    bool rises = false;
    for (u8 kind = 1; kind <= sample::ArmsRace::Kinds; ++kind)
        rises |= asks(client, Filled<MSG_REQUEST_MINIGAMEARMSRACEUPGRADE>({.chip = u8(kind)}));
    return runs | rises |
           asks(client, Filled<MSG_REQUEST_MINIGAMECOMMONBPREWARD>({.activity = u8(sample::ArmsRace::Activity)}));
}
