/*
 * Hands out a new number for each battle: one past the larger of two saved counters, or past
 * firstNumber when both are zero.
 */
#include "sample/server/Videos.h"

#include "sample/server/Numbers.h"

int sample::newVideo(Client& client) {
    Json::Value& state = client.server.state;
    const int duels = std::as_const(state)["ladder"]["videos"].asInt();  // older worlds counted them apart
    const int last = std::max(state["reports"].asInt(), duels);
    state["reports"] = (last ? last : firstNumber(client.server)) + 1;
    client.player()["report"] = state["reports"];
    return state["reports"].asInt();
}
