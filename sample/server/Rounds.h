// Duels in rounds: two won rounds win the duel. The referee fights them all beforehand, and the client hears of one
// after the other as it shows them.
#pragma once
#include "sample/server/Fights.h"

namespace sample {

// The mode's duel: {opponent, seeds, won: [of each round], next: the round that is shown}
Json::Value& duelOf(Client& client, const std::string& mode);
using Wins = std::function<bool(size_t round, u32 seed)>;
void beginRounds(Client& client, const std::string& mode, const std::string& opponent, const Wins& wins,
                 const std::vector<Message>& teams);
// Tells a duel's beginning again, as the answer may have been lost. False: there is no such duel.
bool beginAgain(Client& client, const std::string& mode, const std::string& opponent);

// A round that the player hasn't seen to its end is lost. False: there is no such duel.
using Finish = void (*)(Client& client, const Json::Value& won);
bool showRound(Client& client, const std::string& mode, bool gaveUp, bool isSeason, Finish finish);
std::array<u8, 3> roundsWon(const Json::Value& won);  // 1 for each round that was won, as results tell it

}  // namespace sample
