// Candles: items that shorten a building's work. Videos do so, too.
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "sample/server/Days.h"
#include "sample/server/Items.h"
#include "sample/server/Role.h"
#include "sample/server/Table.h"

// Brings the end of a running building work nearer, for an item or a watched video. The request
// names a building and an item; the running work is found first, then use() takes the price and
// returns the minutes it is worth. The new end goes into the player's record, and the answer
// carries the seconds that remain. Videos are counted in the day's record, from which videosLeft()
// derives how many may still be watched.
constexpr u16 Video = 0xffff;  // in place of an item

static Json::Value& videosWatched(sample::Client& client) { return today(client)["buildingVideos"]; }
static int videosLeft(sample::Client& client) {
    constexpr int ForBuildings = 6;
    const int aDay = sample::number(sample::findRow(sample::table("AdReward"), ForBuildings, "ID"), "AdsNum");
    return std::max(aDay - videosWatched(client).asInt(), 0);
}

ROLE(candles) { role.buildingAds = u8(videosLeft(client)); }

// Uses an item or a video. Returns the minutes that are saved; 0: it can't be used.
static i64 use(sample::Client& client, u16 item, int count) {
    constexpr u16 FirstCandle = 16, LastCandle = 21;
    constexpr i64 OfAVideo = 30;
    if (item == Video) {
        if (!videosLeft(client)) return 0;
        sample::addTo(videosWatched(client));
        return OfAVideo;
    }
    sample::Row row = sample::findRow(sample::table("KQitem")->FirstChildElement(), item);
    // takeItem() comes last because it spends: a wrong item, a missing row or a count of 0 ends
    // the test before it.
    if (item < FirstCandle || item > LastCandle || !row || !count || !sample::takeItem(client, item, count)) return 0;
    return i64(row->IntAttribute("Data")) * count;
}

ANSWER(MSG_REQUEST_SPEEDBUILDITEM) {
    const int building = request.building, item = request.item, count = request.count;
    sample::Filled<MSG_RESP_SPEEDBUILDING_ITEM> told(
        {.item = u16(item), .count = u16(count), .id = u32(building), .result = 1});
    for (Json::Value& work : client.player()["buildings"]) {
        const i64 now = client.server.now(), left = work["done"].asInt64() - now;
        if (work["id"].asInt() != building || left <= 0) continue;
        // At least one second remains: 600 seconds less the 1800 of a video give 1. If nothing was
        // saved, the end stays as it was.
        const i64 saved = 60 * use(client, u16(item), count), rest = saved ? std::max<i64>(left - saved, 1) : left;
        work["done"] = Json::Int64(now + rest);
        told->seconds = i32(rest);
        told->result = !saved;
        break;
    }
    // Read after the loop, so a video that was just used is already taken off.
    told->videos = u8(videosLeft(client));
    client.send(told);
}
