/*
 * Fills the game with alliances of people whom nobody plays and keeps them busy. foundAlliances
 * writes twelve of them into the JSON state, led by neighbours and filled up with invented
 * members; two hourly steps then renew visits and donations and send new applicants to alliances
 * that players lead. An invented member is just an entry with "like", the neighbour he resembles,
 * until settle copies that neighbour's city for him. server.state["folk"] counts the invented
 * people and yields the next user number and name, so it must not go back.
 */
#include "sample/server/AllianceFolk.h"

#include <random>

#include "sample/server/Alliance.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Opponents.h"

using sample::Server;

namespace {

struct Founding {
    const char* name;
    const char* notice;
    int banner, joinPower, level, folk;  // folk: members beside the neighbours who lead it
    bool approves, isLeaderAway = false;
};
// The weakest first: each is led by three neighbours.
constexpr Founding Foundings[] = {
    {"Open Door", "Everyone is welcome. Say hello, and take your time.", 1, 0, 0, 5, false},
    {"Hearth & Home", "We help each other build. Check in once a day, please.", 2, 0, 0, 9, false, true},
    {"Night Market", "Trade by lantern light. Talk to a deputy first.", 3, 0, 1, 11, true},
    {"Tall Ships", "", 1, 400, 0, 17, false},
    {"Beekeepers", "Busy, calm, and never alone.", 2, 800, 1, 8, false},
    {"Hill Patrol", "We watch the northern hills. Donate when you can.", 3, 1200, 1, 12, false},
    {"Quiet Oaks", "No haste, no noise.", 1, 2000, 2, 14, true},
    {"Ferrymen", "We row together or not at all.", 2, 3000, 1, 10, false},
    {"Copper Crown", "Boss every evening. Bring your best team.", 3, 4000, 2, 15, true},
    {"Last Lantern", "The light stays on.", 4, 5000, 2, 12, false},
    {"Winter Court", "Ranked, and proud of it.", 5, 7000, 3, 16, true},
    {"Old Guard", "We were here before the walls.", 6, 9000, 4, 18, true},
};
// An invented person's user number is FirstFolk plus his place in the count: the 147 whom the
// table asks for get 9101 to 9247, and later applicants go on from there.
constexpr int Leaders = 3, FirstFolk = 9101;
constexpr i64 Hour = 3600, Day = 24 * Hour;

// The trade changes after 19 first names: 0 is Ash Miller, 18 Sorrel Miller, 20 Birch Cooper.
// Names repeat after 19 * 12 = 228 people.
std::string nameOfFolk(int n) {
    constexpr const char* Names[] = {"Ash",   "Birch", "Clover", "Dewey", "Ember",  "Flint", "Gale",
                                     "Hazel", "Iris",  "June",   "Kes",   "Linden", "Marsh", "Nettle",
                                     "Oriel", "Poppy", "Quill",  "Rush",  "Sorrel"};
    constexpr const char* Trades[] = {"Miller", "Cooper", "Chandler", "Weaver", "Fletcher", "Potter",
                                      "Sawyer", "Baker",  "Tanner",   "Mason",  "Dyer",     "Thatcher"};
    return std::string(Names[n % std::size(Names)]) + " " + Trades[n / std::size(Names) % std::size(Trades)];
}

// Donations and last visits, which differ between old and new members.
Json::Value member(const std::string& name, const Json::Value& city, E_ConsortiaPost post, i64 now,
                   std::mt19937& dice) {
    constexpr int Avatars[] = {11, 21, 31, 41};
    Json::Value member;
    member["name"] = name;
    member["power"] = sample::battlePower(city);
    member["avatar"] = Avatars[dice() % std::size(Avatars)];
    member["post"] = post;
    member["donation"] = int(dice() % 40) * 50;
    member["joined"] = Json::Int64(now - i64(dice() % 90) * Day);
    member["seen"] = Json::Int64(now - i64(dice() % (3 * Day)));
    return member;
}

// A member who has no city of his own yet looks like one of the neighbours.
const std::string& likeness(const std::vector<std::string>& neighbours, int alliance, int n) {
    // Alliance 2 with n = 4 gets place 2 * 3 + 4 % 3 = 7. Past the end the last neighbour stands
    // in. The list must not be empty, since size() - 1 would wrap round.
    return neighbours[std::min<size_t>(alliance * Leaders + n % Leaders, neighbours.size() - 1)];
}

}  // namespace

void sample::foundAlliances(Server& server, Json::Value& alliances) {
    // With a fixed seed, one draw more in member() changes the faces and donations of everybody
    // after it.
    std::mt19937 dice(7);
    const std::vector<std::string> people = neighbours(server);
    int folk = 0;
    for (int i = 0; i < int(std::size(Foundings)); ++i) {
        const Founding& founding = Foundings[i];
        Json::Value& alliance = alliances[std::to_string(i + 1)];
        alliance["id"] = i + 1;
        alliance["name"] = founding.name;
        alliance["notice"] = founding.notice;
        alliance["banner"] = founding.banner;
        alliance["joinPower"] = founding.joinPower;
        alliance["approves"] = founding.approves;
        alliance["level"] = founding.level;
        alliance["wealth"] = 2000 * (i + 1);
        alliance["erasers"] = 3 * i;
        alliance["hour"] = Json::Int64(server.now() / Hour - 8);  // the members have been busy since then
        for (int n = 0; n < Leaders; ++n) {
            // This relies on neighbours listed from weak to strong: alliance 0 takes places 2, 1
            // and 0 as leader, deputy and member. Twelve alliances need 36 neighbours, or likeness
            // returns the last one more than once.
            const std::string& user = likeness(people, i, Leaders - 1 - n);  // the strongest leads
            Json::Value& player = server.player(user);
            player["alliance"] = i + 1;
            const E_ConsortiaPost post = n == 0 ? Post_Leader : n == 1 ? Post_Deputy : Post_Member;
            alliance["members"][user] = member(player["name"].asString(), player, post, server.now(), dice);
            alliance["members"][user]["avatar"] = player["avatar"];
        }
        if (founding.isLeaderAway) {
            // leaderOf needs the posts written above. Nine days is longer than the three that
            // member() allows, and "away" keeps the hourly visits from renewing the time.
            Json::Value& leader = alliance["members"][leaderOf(alliance)];
            leader["seen"] = Json::Int64(server.now() - 9 * Day);
            leader["away"] = true;
        }
        for (int n = 0; n < founding.folk; ++n, ++folk) {
            const std::string& like = likeness(people, i, n);
            Json::Value& one = alliance["members"][std::to_string(FirstFolk + folk)] =
                member(nameOfFolk(folk), server.player(like), Post_Member, server.now(), dice);
            one["like"] = like;
        }
    }
    server.state["folk"] = folk;
}

// A user who has a city gets it back unchanged. A member without one gets a copy of the city of
// his "like", under his own user number.
Json::Value* sample::settle(Server& server, const std::string& user) {
    if (server.state["players"].isMember(user)) return &server.player(user);
    const Json::Value* alliance = allianceOf(server, user);
    if (!alliance) return nullptr;
    const Json::Value& member = (*alliance)["members"][user];
    const Json::Value city = server.player(member["like"].asString());
    Json::Value& player = server.player(user) = city;
    // The copied city still bears the neighbour's name, face and alliance, and the alliance may be
    // another one, as applicants can resemble any neighbour.
    player["name"] = member["name"];
    player["avatar"] = member["avatar"];
    player["alliance"] = (*alliance)["id"];
    return &player;
}

// Unlike settle, this makes no city. The pointer leads into the live state and is good only as
// long as the entry is.
const Json::Value* sample::findPerson(Server& server, const std::string& user) {
    if (server.state["players"].isMember(user)) return &server.player(user);
    const Json::Value* alliance = allianceOf(server, user);
    return alliance ? &(*alliance)["members"][user] : nullptr;
}

// Members come by in the course of the day, and some leave a gift.
HOURLY(members) {
    std::mt19937 dice = sample::diceOf(alliance, 1);
    for (const auto& [user, member] : sample::folk(server, alliance)) {
        // Of the 24 numbers, 0 to 7 mean a visit unless he is away, and 0 and 1 also a gift of 10
        // to 50. A visit lies less than an hour back, which the member list shows as present.
        const u32 does = dice() % 24;
        if (does < 8 && !(*member)["away"].asBool()) (*member)["seen"] = Json::Int64(server.now() - i64(dice() % Hour));
        if (does < 2) sample::donate(server, alliance, user, 10 * int(1 + dice() % 5));
    }
}

// Word of a player's alliance gets around. The last places are left to people who play.
HOURLY(applicants) {
    constexpr Json::ArrayIndex Most = 5;
    constexpr int ForPlayers = 5;
    // With a limit of 30, 24 members let one more in (24 + 5 < 30), but 25 don't.
    const bool hasRoom = int(alliance["members"].size()) + ForPlayers < sample::memberLimit(alliance);
    if (!sample::isPlayed(server, sample::leaderOf(alliance)) || !hasRoom || alliance["applicants"].size() >= Most)
        return;
    const std::vector<std::string> people = sample::neighbours(server);
    const int folk = server.state["folk"].asInt();
    std::mt19937 dice(u32(folk * 31 + server.now() / Hour));
    const std::string &like = people[dice() % people.size()], user = std::to_string(FirstFolk + folk);
    Json::Value one = member(nameOfFolk(folk), server.player(like), sample::Post_Member, server.now(), dice);
    // Counted before the test of his power: whoever is too weak uses up a number and a name, and
    // as the count is part of the seed, the next draw differs even within the hour.
    server.state["folk"] = folk + 1;
    if (one["power"].asInt() < alliance["joinPower"].asInt()) return;
    one["like"] = like;
    one["when"] = Json::Int64(server.now());
    alliance["applicants"][user] = one;
    // admit takes an invented person from the applicants, so he must stand there first even where
    // no approval is needed.
    if (!alliance["approves"].asBool()) sample::admit(server, alliance, user);
}
