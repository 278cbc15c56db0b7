// Who looks for an alliance, and who looks into one: lists come ten to a page.
#include "sample/server/Alliance.h"
#include "sample/server/AllianceResults.h"
#include "sample/server/Operations.h"
#include "sample/server/Opponents.h"
#include "sample/server/Profiles.h"
#include "sample/server/Rankings.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Message;

namespace {

constexpr size_t PageSize = 10;
using Alliances = std::vector<const Json::Value*>;

template <class Each>
std::span<const Each> pageOf(const std::vector<Each>& all, i64 page, size_t size = PageSize) {
    const size_t from = page < 0 ? all.size() : std::min<size_t>(size_t(page) * size, all.size());
    return std::span(all).subspan(from, std::min(size, all.size() - from));
}

Alliances byPower(Client& client) {
    std::vector<std::pair<i64, const Json::Value*>> order;
    for (const Json::Value& alliance : sample::alliances(client.server))
        order.emplace_back(-sample::powerOf(alliance), &alliance);
    std::ranges::stable_sort(order, {}, [](const auto& one) { return one.first; });
    Alliances all;
    for (const auto& [power, alliance] : order) all.push_back(alliance);
    return all;
}

// By a part of the name, or by the number.
Alliances search(Client& client, const std::string& text) {
    Alliances found = byPower(client);
    std::erase_if(found, [&](const Json::Value* alliance) {
        const bool isPart =
            sample::lower((*alliance)["name"].asString()).find(sample::lower(text)) != std::string::npos;
        return !isPart && std::to_string((*alliance)["id"].asInt()) != text;
    });
    return found;
}

// First those that take him, the strongest of them at the top; then what he may grow into. Full ones don't look for
// anybody.
Alliances recommended(Client& client) {
    const int power = sample::battlePower(client.player());
    Alliances all = byPower(client);
    std::erase_if(all, [](const Json::Value* alliance) { return sample::isFull(*alliance); });
    std::ranges::stable_partition(all, [=](const auto* alliance) { return (*alliance)["joinPower"].asInt() <= power; });
    return all;
}

struct Member {
    std::string user;
    const Json::Value* entry;
};
// Who leads it comes first, then who gave most.
std::vector<Member> membersOf(const Json::Value& alliance) {
    std::vector<Member> all;
    const Json::Value& members = alliance["members"];
    for (auto member = members.begin(); member != members.end(); ++member) all.push_back({member.name(), &*member});
    std::ranges::stable_sort(all, {}, [](const Member& member) {
        const int post = (*member.entry)["post"].asInt();
        return std::pair(post ? post : INT32_MAX, -(*member.entry)["donation"].asInt());
    });
    return all;
}

}  // namespace

ANSWER(2241) {
    constexpr u32 Search = 3;
    const u32 kind = request.get<u32>(16);
    const i32 page = request.get<i32>(20);
    const Alliances all = kind == Search ? search(client, request.text(24, 31)) : byPower(client);
    Message list(2242, 992), battles(2312, 464);
    size_t count = 0;
    for (const Json::Value* alliance : pageOf(all, page)) {
        sample::describe(client.server, *alliance, list, 32 + 96 * count);
        battles.set<i32>(24 + 44 * count, (*alliance)["id"].asInt());
        sample::writeResults(*alliance, battles, 28 + 44 * count++);
    }
    client.send(battles.set<u8>(4, u8(kind)).set<u8>(5, u8(count)));
    list.set<u32>(16, kind).set<i32>(20, page).set<i32>(24, i32(all.size())).set<i32>(28, i32(count));
    client.send(list);
}

ANSWER(2377) {
    constexpr size_t Shown = 5;
    const Alliances all = recommended(client);
    Message answer(2378, 512);
    u8 count = 0;
    for (const Json::Value* alliance : pageOf(all, request.get<i32>(16), Shown)) {
        const size_t at = 32 + 96 * count++;
        answer.set<i32>(at, (*alliance)["id"].asInt()).set<u32>(at + 4, (*alliance)["joinPower"].asUInt());
        answer.text(at + 24, 31, (*alliance)["name"].asString()).set<u8>(at + 89, u8((*alliance)["members"].size()));
        answer.set<u8>(at + 90, u8(sample::memberLimit(*alliance)))
            .set<u8>(at + 91, u8((*alliance)["banner"].asUInt()));
        answer.set<u8>(at + 92, alliance->isMember("advert")).set<u8>(at + 93, (*alliance)["approves"].asBool());
    }
    client.send(answer.set<u32>(16, u32(all.size())).set<u32>(20, request.get<u32>(16)).set<u8>(24, count));
}

// Whoever has none yet hears of one after a while.
OPERATION(22) {
    constexpr u8 HasAlready = 1;
    const Alliances all = recommended(client);
    Message answer(2382, 160);
    if (sample::allianceOf(client)) return client.send(answer.set<u8>(4, HasAlready));
    if (all.empty()) return;
    answer.set<i64>(16, strtoll(sample::leaderOf(*all.front()).c_str(), nullptr, 10));
    sample::describe(client.server, *all.front(), answer, 24);
    sample::writeResults(*all.front(), answer, 120);
    client.send(answer);
}

ANSWER(2374) {
    const Json::Value* alliance = sample::findAlliance(client.server, request.get<i32>(16));
    if (!alliance) return client.send(Message(2229, 20).set<u32>(4, 2));  // it is no more
    Message answer(2375, 408);
    sample::describe(client.server, *alliance, answer, 272);
    sample::writeResults(*alliance, answer, 368);
    client.send(answer);
}

ANSWER(2202) {
    const i32 id = request.get<i32>(16);
    const Json::Value* alliance = sample::findAlliance(client.server, id);
    if (!alliance) return;
    const i64 leader = strtoll(sample::leaderOf(*alliance).c_str(), nullptr, 10);
    client.send(
        Message(2203, 312).set<i32>(4, id).set<i64>(16, leader).text(56, 255, (*alliance)["notice"].asString()));
}

ANSWER(2208) {
    constexpr i64 Hour = 3600;
    constexpr u8 Offline = 255;
    const i32 page = request.get<i32>(16), id = request.get<i32>(20);
    const Json::Value* alliance = sample::findAlliance(client.server, id);
    Message answer(2209, 672);
    answer.set<i32>(16, page).set<i32>(20, id).set<u16>(30, request.get<u16>(26));
    if (!alliance) return client.send(answer);
    const std::vector<Member> all = membersOf(*alliance);
    size_t count = 0;
    for (const auto& [user, entry] : pageOf(all, page)) {
        const size_t at = 32 + 64 * count++;
        const i64 hours = (client.server.now() - (*entry)["seen"].asInt64()) / Hour;
        const bool isHere = sample::isPlayed(client.server, user) ? client.server.online(user) != nullptr : !hours;
        answer.text(at, 31, (*entry)["name"].asString()).set<i32>(at + 32, (*entry)["power"].asInt());
        answer.set<i32>(at + 36, (*entry)["donation"].asInt()).set<i64>(at + 40, std::stoll(user));
        answer.set<u8>(at + 53, u8(std::clamp<i64>(hours, 0, 255))).set<u8>(at + 54, isHere ? 0 : Offline);
        answer.set<u8>(at + 55, u8((*entry)["post"].asUInt())).set<u32>(at + 56, (*entry)["avatar"].asUInt());
    }
    client.send(answer.set<i32>(4, i32(all.size())).set<i32>(24, i32(count)));
}

void sample::tellMembers(Client& client, const Json::Value* alliance) {
    constexpr size_t Most = 126;
    Message answer(2323, 1024);
    size_t count = 0;
    if (alliance)
        for (const std::string& user : (*alliance)["members"].getMemberNames())
            if (count < Most) answer.set<i64>(16 + 8 * count++, std::stoll(user));
    client.send(answer.set<i32>(4, i32(count)));
}

ENTER(allies) { sample::tellMembers(client, sample::allianceOf(client)); }
ANSWER(2322) { sample::tellMembers(client, sample::findAlliance(client.server, i32(request.get<i64>(8)))); }

// The alliance's log, the newest first.
RANKING(24) {
    std::vector<sample::Ranked> all;
    const Json::Value* alliance = sample::allianceOf(client);
    if (!alliance) return all;
    const Json::Value& log = (*alliance)["log"];
    for (Json::ArrayIndex i = log.size(); i-- > 0;)
        all.push_back({.name = log[i]["name"].asString(),
                       .secondName = log[i]["other"].asString(),
                       .value = log[i]["when"].asInt(),
                       .secondValue = log[i]["kind"].asInt()});
    return all;
}
