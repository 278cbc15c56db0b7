/*
 * Credits the whole periods since the stored moment at each call, and keeps the remainder of an
 * unfinished one for the next.
 */
#include "sample/server/Attempts.h"

Json::Value& sample::regrown(Json::Value& state, int enough, i64 seconds, i64 now) {
    if (state["since"].isNull()) state["left"] = enough;
    const i64 gained = (now - state["since"].asInt64()) / seconds;
    const int before = state["left"].asInt(), left = int(std::min<i64>(before + gained, std::max(enough, before)));
    state["since"] = Json::Int64(left >= enough ? now : state["since"].asInt64() + gained * seconds);
    return state["left"] = left;
}
