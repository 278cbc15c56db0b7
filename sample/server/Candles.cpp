// Items that shorten a building's work.
#include "sample/server/Items.h"
#include "sample/server/Table.h"

ANSWER(1340) {
    constexpr u16 FirstCandle = 16, LastCandle = 21;
    const int building = request.get<i32>(8), item = request.get<u16>(12), count = request.get<u16>(14);
    sample::Message answer(1341, 18);
    answer.set<u16>(4, u16(item)).set<u16>(6, u16(count)).set<i32>(8, building).set<u8>(16, 1);
    for (Json::Value& work : client.player()["buildings"]) {
        const i64 now = client.server.now(), left = work["done"].asInt64() - now;
        if (work["id"].asInt() != building || left <= 0) continue;
        sample::Row row = sample::findRow(sample::table("KQitem")->FirstChildElement(), item);
        if (item < FirstCandle || item > LastCandle || !row || !count || !sample::takeItem(client, item, count)) break;
        const i64 saved = i64(row->IntAttribute("Data")) * 60 * count;
        work["done"] = Json::Int64(now + std::max<i64>(left - saved, 1));
        answer.set<i32>(12, i32(std::max<i64>(left - saved, 1))).set<u8>(16, 0);
        break;
    }
    client.send(answer);
}
