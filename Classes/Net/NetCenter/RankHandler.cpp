#include "Classes/Net/NetCenter/RankHandler.h"

#include "Classes/Logic/Game/CmdMgr.h"

using Takers = std::multimap<u32, std::function<void(MSG_RESP_RANKINFO*)>>;

static Takers& takers() {
    static Takers all;
    return all;
}

void RankingFor::_add(int type, std::function<void(MSG_RESP_RANKINFO*)> take) {
    takers().emplace(u32(type), std::move(take));
}

void RequestPlayerRank(int page, int type, u32 selector, u8 world) {
    send<1010, 32>(me(), put<16, u32>(type), put<20, i32>(page), put<24, u32>(selector), put<28, u8>(world));
}

HANDLER(1011, RespPlayerRankInfo, MSG_RESP_RANKINFO) {
    constexpr i32 MostPages = 1'000'000;
    if (m->pageIndex < 0 || m->pageIndex > MostPages) return;
    if (m->ownRank < 0) m->ownRank = 0;
    const auto [first, last] = takers().equal_range(m->type);
    constexpr u32 Retired = 3;
    if (first == last && m->type != Retired) NC::Notify(4222, m);
    for (auto taker = first; taker != last; ++taker) taker->second(m);
}
