// Lists of alliances and of their members, ten to a page.
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "sample/server/Alliance.h"
#include "sample/server/AllianceCity.h"
#include "sample/server/AllianceResults.h"
#include "sample/server/Chats.h"
#include "sample/server/Operations.h"
#include "sample/server/Opponents.h"
#include "sample/server/Pages.h"
#include "sample/server/Profiles.h"
#include "sample/server/Rankings.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Text;

namespace {

using Alliances = std::vector<const Json::Value*>;

// The strongest come first. The list holds pointers into the server's state, so it must be used
// before an alliance is removed.
Alliances currentByPower(Client& client) {
    std::vector<std::pair<i64, const Json::Value*>> order;
    for (Json::Value& alliance : sample::alliances(client.server)) {
        sample::finishWorks(client.server, alliance);  // a larger hall has more places
        // The power is worked out once per alliance and negated, so that an ascending sort begins
        // with the strongest; equal ones keep their stored order.
        order.emplace_back(-sample::powerOf(alliance), &alliance);
    }
    std::ranges::stable_sort(order, {}, [](const auto& one) { return one.first; });
    Alliances all;
    for (const auto& [power, alliance] : order) all.push_back(alliance);
    return all;
}

// Alliances by a part of their name, or by their number.
Alliances search(Client& client, const std::string& text) {
    Alliances found = currentByPower(client);
    std::erase_if(found, [&](const Json::Value* alliance) {
        // Letter case doesn't count. An empty text is part of every name, so it finds all
        // alliances.
        const bool isPart =
            sample::lower((*alliance)["name"].asString()).find(sample::lower(text)) != std::string::npos;
        // A number must match as a whole: 1 finds alliance 1 but not 12, unless the name has a 1
        // in it.
        return !isPart && std::to_string((*alliance)["id"].asInt()) != text;
    });
    return found;
}

// Alliances for a player who looks for one: first those that the player is strong enough for, then the others; both
// begin with the strongest. Full alliances don't look for anybody.
Alliances recommended(Client& client) {
    const int power = sample::battlePower(client.player());
    Alliances all = currentByPower(client);
    std::erase_if(all, [](const Json::Value* alliance) { return sample::isFull(*alliance); });
    // A stable partition keeps the order by power in both parts. For a player of 1000, alliances
    // that ask for 4000, 800, 1200 and 400 become 800, 400, 4000, 1200.
    std::ranges::stable_partition(all, [=](const auto* alliance) { return (*alliance)["joinPower"].asInt() <= power; });
    return all;
}

// Pairs an entry with its key, the user number, which the entry itself doesn't hold. The entry
// isn't copied, so the alliance must not change while the list is in use.
struct Member {
    std::string user;
    const Json::Value* entry;
};
// Members of an alliance: the leader and the deputies come first, then those who gave most.
std::vector<Member> membersOf(const Json::Value& alliance) {
    std::vector<Member> all;
    const Json::Value& members = alliance["members"];
    for (auto member = members.begin(); member != members.end(); ++member) all.push_back({member.name(), &*member});
    // Smaller keys come first. Post 0 counts as the largest number and so falls behind the leader
    // and the deputies; the donation is negated, so 900 stands before 300.
    std::ranges::stable_sort(all, {}, [](const Member& member) {
        const int post = (*member.entry)["post"].asInt();
        return std::pair(post ? post : INT32_MAX, -(*member.entry)["donation"].asInt());
    });
    return all;
}

}  // namespace

ANSWER(MSG_REQUEST_RANKCONSORTIA) {
    constexpr u32 Search = 3;
    const u32 kind = request.kind;
    const i32 page = request.page;
    const Alliances all = kind == Search ? search(client, request.name()) : currentByPower(client);
    // totalCount is the number of alliances found, not of those on this page.
    Filled<MSG_RESP_RANKCONSORTIA> list({.listKind = i32(kind), .pageIndex = page, .totalCount = i32(all.size())});
    Filled<MSG_RESP_RANKCONSORTIA_EX> battles({.listKind = u8(kind)});
    // Both messages are filled in one loop, so they hold the same alliances in the same order.
    for (const Json::Value* alliance : sample::pageOf(all, page)) {
        list->entries(sample::allianceEntry(client.server, *alliance));
        battles->entries({.consortiaId = (*alliance)["id"].asInt(), .lastBattle = sample::resultsEntry(*alliance)});
    }
    client.send(battles);
    client.send(list);
}

ANSWER(MSG_REQUEST_CONSORTIARECOMMEND) {
    constexpr size_t Shown = 5;
    const Alliances all = recommended(client);
    // Full alliances are already gone from this count. Those that ask for too much power are still
    // in it, behind the others.
    Filled<MSG_RESP_CONSORTIA_RECOMMEND> answer({.totalCount = u32(all.size()), .pageIndex = u32(request.page)});
    for (const Json::Value* alliance : sample::pageOf(all, request.page, Shown))
        answer->entries({.consortiaId = (*alliance)["id"].asInt(),
                         .joinPower = (*alliance)["joinPower"].asUInt(),
                         .name = Text{(*alliance)["name"].asString()},
                         .memberCount = u8((*alliance)["members"].size()),
                         .memberMax = u8(sample::memberLimit(*alliance)),
                         .bannerId = u8((*alliance)["banner"].asUInt()),
                         .highlightBg = alliance->isMember("advert"),
                         .needAudit = (*alliance)["approves"].asBool()});
    client.send(answer);
}

// A player without an alliance hears of one after a while.
OPERATION(22) {
    constexpr u8 HasAlready = 1;
    const Alliances all = recommended(client);
    if (sample::allianceOf(client)) return client.send(Filled<MSG_RESP_GUILD_RECOMMEND>({.result = HasAlready}));
    // No alliance has a free place, so nothing is sent.
    if (all.empty()) return;
    Filled<MSG_RESP_GUILD_RECOMMEND> answer;
    // The first is the strongest that he may join or, if he is too weak for all, the strongest of
    // the rest. strtoll gives 0 for text without a number, where std::stoll would throw.
    answer->leader = strtoll(sample::leaderOf(*all.front()).c_str(), nullptr, 10);
    answer->alliance = sample::allianceEntry(client.server, *all.front());
    answer->lastBattle = sample::resultsEntry(*all.front());
    client.send(answer);
}

ANSWER(MSG_REQUEST_CONSORTIAINFO) {
    const Json::Value* alliance = sample::findAlliance(client.server, request.alliance);
    // This is the same number as Gone in the answer to a request to join.
    if (!alliance) return client.send(Filled<MSG_RESP_JOINCONSORTIA2>({.result = 2}));  // the alliance is no more
    client.send(Filled<MSG_RESP_CONSORTIA_INFO>(
        {.alliance = sample::allianceEntry(client.server, *alliance), .lastBattle = sample::resultsEntry(*alliance)}));
}

ANSWER(MSG_REQUEST_CONSORTIAPROCLAIM) {
    const i32 id = request.alliance;
    const Json::Value* alliance = sample::findAlliance(client.server, id);
    if (!alliance) return;
    Filled<MSG_RESP_CONSORTIAPROCLAIM> answer({.consortiaId = id});
    answer->leaderUserId = strtoll(sample::leaderOf(*alliance).c_str(), nullptr, 10);
    answer->notice((*alliance)["notice"].asString());
    client.send(answer);
}

ANSWER(MSG_REQUEST_CONSORTIAMEMBER) {
    constexpr i64 Hour = 3600;
    constexpr u8 Offline = 255;
    const i32 page = request.page, id = request.alliance;
    const Json::Value* alliance = sample::findAlliance(client.server, id);
    Filled<MSG_RESP_CONSORTIAMEMBER> answer;
    answer->pageIndex = page;
    answer->consortiaId = id;
    answer->purpose = request.purpose;
    // The page, number and purpose are filled in before this, so even an empty answer can be
    // matched to its question.
    if (!alliance) return client.send(answer);
    const std::vector<Member> all = membersOf(*alliance);
    answer->totalCount = i32(all.size());
    for (const auto& [user, entry] : sample::pageOf(all, page)) {
        const bool isPlayed = sample::isPlayed(client.server, user);
        const i64 login = (*entry)["seen"].asInt64();
        // For somebody who is played, the later of two times counts: the one in the alliance's
        // entry and the one in his own record.
        const i64 seen = isPlayed ? std::max(login, client.server.player(user)["seen"].asInt64()) : login;
        const i64 hours = (client.server.now() - seen) / Hour;
        // A player is present while he is connected, the others if they were seen within the hour:
        // 3000 seconds make 0 hours, but 5400 make 1 and mean absent.
        const bool isHere = isPlayed ? client.server.online(user) != nullptr : !hours;
        // The time offline is one byte: 9 days are 216 hours, but 11 days would be 264 and become
        // 255. The clamp also turns a time in the future into 0.
        answer->entries({.name = Text{(*entry)["name"].asString()},
                         .power = (*entry)["power"].asInt(),
                         .donation = (*entry)["donation"].asInt(),
                         .userId = std::stoll(user),
                         .offlineTime = u8(std::clamp<i64>(hours, 0, 255)),
                         .onlineState = isHere ? u8(0) : Offline,
                         .post = u8((*entry)["post"].asUInt()),
                         .head = sample::headOf(client.server, user)});
    }
    client.send(answer);
}

void sample::tellMembers(Client& client, const Json::Value* alliance) {
    Filled<MSG_RESP_CONSORTIA_MEMBERUSERID> answer;
    // Without an alliance the message still goes out, with an empty list.
    if (alliance)
        for (const std::string& user : (*alliance)["members"].getMemberNames()) answer->users(std::stoll(user));
    client.send(answer);
}

ENTER(allies) { sample::tellMembers(client, sample::allianceOf(client)); }
ANSWER(MSG_REQUEST_CONSORTIAALLMEMBERID) {
    sample::tellMembers(client, sample::findAlliance(client.server, i32(request.alliance)));
}

// The alliance's log, the newest first.
RANKING(24) {
    std::vector<sample::Ranked> all;
    const Json::Value* alliance = sample::allianceOf(client);
    if (!alliance) return all;
    const Json::Value& log = (*alliance)["log"];
    // i is unsigned, so it is tested before it steps down: 3 entries give 2, 1, 0, and an empty
    // log ends at once.
    for (Json::ArrayIndex i = log.size(); i-- > 0;)
        all.push_back({.name = log[i]["name"].asString(),
                       .secondName = log[i]["other"].asString(),
                       .value = log[i]["when"].asInt(),
                       .secondValue = log[i]["kind"].asInt()});
    return all;
}
