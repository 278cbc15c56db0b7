#include "sample/server/Videos.h"

int sample::newVideo(Client& client) {
    Json::Value& state = client.server.state;
    const int duels = std::as_const(state)["ladder"]["videos"].asInt();  // older worlds counted them apart
    state["reports"] = std::max(state["reports"].asInt(), duels) + 1;
    client.player()["report"] = state["reports"];
    return state["reports"].asInt();
}
