#include "sample/server/Rankings.h"

std::map<u32, sample::Ranking>& sample::rankings() {
    static std::map<u32, Ranking> all;
    return all;
}

std::map<u32, u32 (*)(sample::Client& client)>& sample::rankingTotals() {
    static std::map<u32, u32 (*)(Client & client)> all;
    return all;
}

ANSWER(1010) {
    constexpr size_t PageSize = 10, First = 24, Size = 96;
    const u32 kind = request.get<u32>(16);
    const auto ranking = sample::rankings().find(kind);
    if (ranking == sample::rankings().end()) return;
    const std::vector<sample::Ranked> all = ranking->second(client, request);
    const i64 user = strtoll(client.user.c_str(), nullptr, 10);
    size_t page = size_t(std::max(request.get<i32>(20), 0));
    const size_t own = size_t(std::ranges::find(all, user, &sample::Ranked::user) - all.begin());
    if (request.get<i32>(20) < 0 && own < all.size()) page = own / PageSize;
    sample::Message answer(1011, 1008);
    u8 count = 0;
    for (size_t i = page * PageSize; i < all.size() && count < PageSize; ++i) {
        const size_t at = First + Size * count++;
        const sample::Ranked& one = all[i];
        answer.text(at, 31, one.name).text(at + 32, 31, one.secondName).set<i64>(at + 64, one.user);
        answer.set<i32>(at + 72, one.thirdValue)
            .set<i32>(at + 76, one.value)
            .set<i64>(at + 80, one.secondValue)
            .set<u32>(at + 88, one.head);
        answer.set<u8>(at + 92, one.flag);
    }
    answer.set<u32>(4, kind).set<i64>(8, user).set<i32>(16, i32(page)).set<i32>(20, i32(all.size()));
    if (own < all.size()) answer.set<i32>(984, i32(own + 1));
    const auto total = sample::rankingTotals().find(kind);
    if (total != sample::rankingTotals().end()) answer.set<u32>(992, total->second(client));
    client.send(answer.set<u8>(1002, count));
}
