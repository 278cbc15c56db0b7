/*
 * Decides duels of up to three rounds in advance and then plays them back. beginRounds stores the
 * seeds and results in the player's record and sends the opening, which beginAgain can repeat
 * until a round has been shown. showRound moves "next" on with each report, and either starts
 * another round or hands the results to the caller's finish. The opening messages are held in
 * memory, not in the player's record.
 */
#include "sample/server/Rounds.h"

#include "Classes/Net/NetCenter/BattleHandler.h"
#include "Classes/Net/NetCenter/Best3Handler.h"
#include "sample/server/Diary.h"

using sample::Client;
using sample::Filled;
using sample::Message;

// The messages that began the last duel, by user and mode
static std::map<std::pair<std::string, std::string>, std::vector<Message>> s_beginnings;

Json::Value& sample::duelOf(Client& client, const std::string& mode) { return client.player()[mode + "Duel"]; }

static Message seedOf(const Json::Value& duel) {  // the next round's seed
    return Filled<MSG_RESP_BATTLE_OPERATION>(
        {.seed = duel["seeds"][duel["next"].asInt()].asUInt(), .bridge = sample::SceneBattle});
}

static void tellBeginning(Client& client, const std::string& mode) {
    // showRound refuses a duel that isn't being watched, so a repeated opening has to register it
    // again.
    watchDuel(client, mode);
    for (const Message& message : s_beginnings[{client.user, mode}]) client.send(message);
}

void sample::beginRounds(Client& client, const std::string& mode, const std::string& opponent, const Wins& wins,
                         const std::vector<Message>& teams) {
    Json::Value& duel = duelOf(client, mode) = Json::objectValue;
    duel["opponent"] = opponent;
    duel["next"] = 0;
    int won = 0, lost = 0;
    while (won < 2 && lost < 2) {
        const u32 seed = dice()();
        // The round is decided with the same seed that the client gets later. Rounds count from 0,
        // and the loop ends after two or three of them.
        const bool hasWon = wins(size_t(won + lost), seed);
        duel["seeds"].append(seed);
        duel["won"].append(hasWon);
        ++(hasWon ? won : lost);
    }
    std::vector<Message>& beginning = s_beginnings[{client.user, mode}] = {seedOf(duel)};
    beginning.insert(beginning.end(), teams.begin(), teams.end());
    tellBeginning(client, mode);
}

bool sample::beginAgain(Client& client, const std::string& mode, const std::string& opponent) {
    const Json::Value& duel = duelOf(client, mode);
    if (duel.isNull() || duel["next"].asInt() || duel["opponent"] != opponent) return false;
    tellBeginning(client, mode);
    return true;
}

static void tellRound(Client& client, const Json::Value& duel, bool isSeason) {
    // "next" has already moved on: with 1, the result is that of round 0, and the client is told
    // 2, as it counts from 1.
    const int next = duel["next"].asInt();
    client.send(seedOf(duel));
    client.send(Filled<MSG_RESP_BEST3_BATTLE_ROUND>(
        {.won = duel["won"][next - 1].asBool(), .next = u8(next + 1), .isSeason = isSeason}));
}

bool sample::showRound(Client& client, const std::string& mode, bool gaveUp, bool isSeason, Finish finish) {
    Json::Value& duel = duelOf(client, mode);
    if (duel.isNull() || !isWatching(client, mode)) return false;
    const int shown = duel["next"].asInt() + 1;
    duel["next"] = shown;
    // A copy, so that giving up doesn't change the stored results.
    Json::Value rounds = duel["won"];
    if (gaveUp) {
        // Keeps the rounds seen to their end and adds lost ones until there are two. Giving up in
        // the second round of won, lost, won leaves won, lost, lost. No more than three come out,
        // which roundsWon relies on.
        rounds.resize(Json::ArrayIndex(shown - 1));
        while (std::ranges::count(rounds, Json::Value(false)) < 2) rounds.append(false);
    }
    if (!gaveUp && shown < int(rounds.size())) {
        tellRound(client, duel, isSeason);
        return true;
    }
    if (std::ranges::count(rounds, Json::Value(true)) >= 2) did(client, "duel.won");
    finish(client, rounds);
    return true;
}

std::array<u8, 3> sample::roundsWon(const Json::Value& won) {
    std::array<u8, 3> rounds{};
    for (Json::ArrayIndex i = 0; i < won.size(); ++i) rounds.at(i) = won[i].asBool();
    return rounds;
}
