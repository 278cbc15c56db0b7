#include "sample/server/ArmsRace.h"

#include "tests/economy/Habits.h"

using sample::Message;

// Plays a run and hits most targets while there are plays, then buys upgrades, and claims the pass's rewards.
HABIT(armsRace) {
    constexpr int Race = 1, Hits = 12;
    const bool runs = sample::ArmsRace(client).plays() > 0 && asks(client, Message(6578, 18).set<u8>(17, Race));
    if (runs) asks(client, Message(6580, 64).set<u16>(16, Hits));
    bool rises = false;
    for (u8 kind = 1; kind <= sample::ArmsRace::Kinds; ++kind)
        rises |= asks(client, Message(6594, 56).set<u8>(16, kind));
    return runs | rises | asks(client, Message(6586, 20).set<u8>(16, sample::ArmsRace::Activity));
}
