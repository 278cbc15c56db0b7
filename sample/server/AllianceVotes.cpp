// Votes in an alliance: members elect a leader when theirs stays away.
#include <random>

#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "sample/server/Alliance.h"
#include "sample/server/Chats.h"
#include "sample/server/Notice.h"
#include "sample/server/Pages.h"

using sample::Filled;
using sample::Text;

namespace {

constexpr i64 Hour = 3600, Day = 24 * Hour, Patience = 7 * Day;
constexpr auto VoteOpens = sample::E_News(12);

// `votes` maps each voter to the one he chose, so this counts values, not keys. The key alone
// tells who has voted.
int votesFor(const Json::Value& vote, const std::string& user) {
    return int(std::ranges::count_if(vote["votes"], [&](const Json::Value& chosen) { return chosen == user; }));
}

// Members who joined after the vote had begun only look on.
bool mayVote(const Json::Value& alliance, const std::string& user) {
    // Somebody who joined in the very second the vote began may still vote. A member without a
    // joining time counts as having been there from the start.
    return alliance["members"][user]["joined"].asInt64() <= alliance["vote"]["began"].asInt64();
}

// Candidates with the most votes come first; among equals, those who gave more.
std::vector<std::string> candidatesOf(const Json::Value& alliance) {
    std::vector<std::string> all = alliance["members"].getMemberNames();
    std::ranges::stable_sort(all, std::greater(), [&](const std::string& user) {
        // Pairs are compared from the left: 3 votes with a donation of 10 come before 2 votes with
        // 500.
        return std::pair(votesFor(alliance["vote"], user), alliance["members"][user]["donation"].asInt());
    });
    return all;
}

}  // namespace

ALLIANCE(votes) {
    enum : u8 { NoVote, Votes, LooksOn };
    if (alliance.isMember("vote")) record.voteOpen = mayVote(alliance, client.user) ? Votes : LooksOn;
}

// The record alone says whether members vote.
static void tellMembers(sample::Server& server, const Json::Value& alliance) {
    for (sample::Client* member : sample::membersOnline(server, alliance)) sample::tellAlliance(*member);
}

// Members whom nobody plays come by, but for those who are gone for good.
static bool isAway(sample::Server& server, const Json::Value& alliance, const std::string& user) {
    // Two different signs of absence: a lasting mark for members whom nobody plays, seven days
    // unseen for players. Somebody online is present however old his `seen` is.
    const Json::Value& member = alliance["members"][user];
    if (!sample::isPlayed(server, user)) return member["away"].asBool();
    return !server.online(user) && server.now() - member["seen"].asInt64() >= Patience;
}

// Members whom nobody plays vote for these alone: they are many, and would take an alliance away from its players.
static std::vector<std::string> heirsOf(sample::Server& server, const Json::Value& alliance) {
    const bool isPlayers = sample::isPlayed(server, sample::leaderOf(alliance));
    std::vector<std::string> all = candidatesOf(alliance);
    std::erase_if(all, [&](const std::string& user) {
        return isAway(server, alliance, user) || (isPlayers && !sample::isPlayed(server, user));
    });
    return all;
}

HOURLY(votes) {
    const i64 now = server.now();
    const bool isOpen = alliance.isMember("vote");
    const std::vector<std::string> heirs = heirsOf(server, alliance);
    // A vote needs both an absent leader and somebody to follow him. If either is missing, an open
    // vote is dropped without a result, and members hear of it only if there was one.
    if (!isAway(server, alliance, sample::leaderOf(alliance)) || heirs.empty()) {
        alliance.removeMember("vote");
        return isOpen ? tellMembers(server, alliance) : void();
    }
    // This access creates the entry, which is why isOpen was read further up.
    Json::Value& vote = alliance["vote"];
    if (!isOpen) {
        vote["began"] = Json::Int64(now);
        // Ends on a full hour: now = 10000 gives (2 + 24) * 3600 = 93600. A vote thus lasts
        // between 23 and 24 hours.
        vote["ends"] = Json::Int64((now / Hour + 24) * Hour);
        tellMembers(server, alliance);
        return sample::announce(server, alliance, VoteOpens, sample::leaderOf(alliance));
    }
    if (now >= vote["ends"].asInt64()) {
        // If even the first candidate has no votes, nobody has any, and the first heir is taken.
        // The candidates include absent members, so the one with the most votes need not be an
        // heir.
        const std::string first = candidatesOf(alliance).front(),
                          elected = votesFor(vote, first) ? first : heirs.front();
        // Without these two lines, isAway() could still hold for the new leader, and the next hour
        // would start a vote against him.
        alliance["members"][elected]["seen"] = Json::Int64(now);
        alliance["members"][elected].removeMember("away");
        if (server.online(elected))  // others are written to: when they are back, somebody else may lead it
            sample::notify(server, elected, sample::Notice_Elected, alliance["name"].asString());
        return sample::lead(server, alliance, elected, sample::Log_Elected);
    }
    std::mt19937 dice = sample::diceOf(alliance, 3);
    // In each hour about one in twelve of those who haven't voted does so, for one of the first
    // five heirs at most. These are sorted by votes, so whoever is ahead tends to gain more.
    for (const auto& [user, member] : sample::folk(server, alliance))
        if (mayVote(alliance, user) && !vote["votes"].isMember(user) && dice() % 12 == 0)
            vote["votes"][user] = heirs[dice() % std::min<size_t>(heirs.size(), 5)];
}

ANSWER(MSG_REQUEST_CONSORTIAVOTEINFO) {
    const Json::Value* alliance = sample::allianceOf(client);
    const i32 page = request.page;
    Filled<MSG_RESP_CONSORTIAVOTEINFO> answer;
    answer->pageIndex = page;
    // Without a vote the answer still goes out, with the page and no entries.
    if (!alliance || !alliance->isMember("vote")) return client.send(answer);
    const Json::Value& vote = (*alliance)["vote"];
    const std::vector<std::string> candidates = candidatesOf(*alliance);
    for (const std::string& user : sample::pageOf(candidates, page)) {
        const Json::Value& member = (*alliance)["members"][user];
        answer->entries({.name = Text{member["name"].asString()},
                         .userId = std::stoll(user),
                         .donation = member["donation"].asInt(),
                         .head = headOf(client.server, user),
                         .votes = i16(votesFor(vote, user)),
                         .post = u8(member["post"].asUInt())});
    }
    answer->totalCount = i32(candidates.size());
    // The vote stays open until the next hourly run after its end, so the difference can be
    // negative and is held at 0.
    answer->remainingSeconds = i32(std::max<i64>(vote["ends"].asInt64() - client.server.now(), 0));
    answer->hasVoted = vote["votes"].isMember(client.user);
    client.send(answer);
}

ANSWER(MSG_REQUEST_CONSORTIAVOTE) {
    const std::string chosen = std::to_string(request.member);
    Json::Value* alliance = sample::allianceOf(client);
    // The chosen one must be a member, and a voter has one vote that he can't change. Whatever
    // fails here is passed over in silence: the answer below is the same.
    if (alliance && alliance->isMember("vote") && (*alliance)["members"].isMember(chosen) &&
        mayVote(*alliance, client.user) && !(*alliance)["vote"]["votes"].isMember(client.user))
        (*alliance)["vote"]["votes"][client.user] = chosen;
    client.send(Filled<MSG_RESP_CONSORTIAVOTE>());
}
