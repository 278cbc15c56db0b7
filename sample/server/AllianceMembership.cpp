// Founding an alliance, joining one, leading it and leaving it.
#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/InvitationHandler.h"
#include "sample/server/Alliance.h"
#include "sample/server/AllianceFolk.h"
#include "sample/server/AllianceResults.h"
#include "sample/server/Chats.h"
#include "sample/server/City.h"
#include "sample/server/Days.h"
#include "sample/server/Leftovers.h"
#include "sample/server/Mail.h"
#include "sample/server/Opponents.h"
#include "sample/server/Profiles.h"
#include "sample/server/Purse.h"
#include "sample/server/Role.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Server;
using sample::Text;

namespace {

constexpr i64 Hour = 3600;

// Refusals to found an alliance, by the client's numbers.
enum E_Refusal : u32 { NameTaken = 1, NameRefused, HasAlliance, NoticeTooLong, TooWeak, TooDear };
void refuse(Client& client, E_Refusal why) { client.send(Filled<MSG_RESP_CREATECONSORTIA>({.result = why})); }

// Several answers have the same shape under different message numbers, so the number is a template
// argument. 0 is success; what another result means depends on Id.
template <u16 Id>
void tellResult(Client& client, u32 result = 0) {
    client.send(Filled<MSG_RESP_CONSORTIA_RESULT, Id>({.result = result}));
}

// True for the leader and the deputies; others are told that they may not do this.
bool mayManage(Client& client) {
    // The refusal is sent from here, so a caller just returns. After true, callers use
    // allianceOf(client) without a test for null, so manages() has to imply an alliance.
    if (sample::manages(client)) return true;
    tellResult<2211>(client, 1);
    return false;
}

// dismiss sets allianceWait an hour ahead. If it is missing it reads as 0, which gives no wait.
i64 secondsToWait(Client& client) {
    return std::max<i64>(client.player()["allianceWait"].asInt64() - client.server.now(), 0);
}

// A snapshot of the player as he is now, for applications and for member entries. The head is
// stored as the bits of a u32, which tellApplicants turns back into a HeadInfo, so the two must
// keep the same size.
Json::Value personOf(Server& server, const std::string& user) {
    const Json::Value& player = server.player(user);
    Json::Value person;
    person["name"] = player.get("name", "Traveller");
    person["power"] = sample::battlePower(player);
    person["avatar"] = std::bit_cast<u32>(sample::headOf(player));
    return person;
}

// Case doesn't count: "hearth & home" is taken once "Hearth & Home" exists. An alliance also finds
// its own name here, which renaming has to allow for.
bool isFree(Server& server, const std::string& name) {
    return std::ranges::none_of(sample::alliances(server), [&](const Json::Value& alliance) {
        return sample::lower(alliance["name"].asString()) == sample::lower(name);
    });
}

bool isName(Client& client, const std::string& name) {
    const sample::E_Name problem = sample::checkName(client.server, client.user, name);
    return problem != sample::Name_Empty && problem != sample::Name_Odd;  // a player may be called so
}

// First the group of banners, then the id within it, so that an id is looked for among banners
// alone. Callers must test the row, as an unknown id gives none.
sample::Row bannerOf(int id) {
    constexpr int Banners = 3;
    return sample::findRow(sample::findRow(sample::table("Corps"), Banners, "KindID"), id, "ID");
}

// A player can wait at several alliances. As admit calls this, a loop that admits applicants needs
// a copy of their names.
void withdrawApplications(Server& server, const std::string& user) {
    for (Json::Value& alliance : server.state["alliances"]) alliance["applicants"].removeMember(user);
}

void tellSettings(Client& client, const Json::Value& alliance) {
    sample::announce(client, sample::News_Settings, [&](sample::AllianceNews& news) {
        news.notice(alliance["notice"].asString());
        news.needAudit = alliance["approves"].asBool();
    });
}

// Sends a letter to a player, who may be away.
void write(Server& server, const std::string& user, const Json::Value& alliance, const char* news,
           const std::string& by = "") {
    // Those whom nobody plays get no letters. The alliance's name fills the title and the first %s
    // of the text, and "by" the second, if there is one.
    if (!sample::isPlayed(server, user)) return;
    sample::send(server, user, {.title = "%s", .body = news, .words = {alliance["name"].asString(), by}});
}

// Whoever is there hears of it at once.
void writeToAbsent(Server& server, const std::string& user, const Json::Value& alliance, const char* news) {
    if (!server.online(user)) write(server, user, alliance, news);
}

// A number never comes again: wars, forts and chats may still know the alliance that had it.
int newNumber(Server& server) {
    Json::Value& last = server.state["lastAlliance"];
    // The first alliances are founded without setting lastAlliance, so the numbers in use are
    // looked at too. After the twelve this gives 13; if 13 is dissolved, lastAlliance still holds
    // it, and the next is 14.
    for (const Json::Value& alliance : sample::alliances(server)) last = std::max(last.asInt(), alliance["id"].asInt());
    sample::addTo(last);
    return last.asInt();
}

// ---- applications

void tellApplicants(Client& client, int page) {
    constexpr int PageSize = 10;
    const Json::Value& applicants = (*sample::allianceOf(client))["applicants"];
    Filled<MSG_RESP_CONSORTIAAUTHUSER> answer;
    answer->pageIndex = page;
    answer->totalCount = i32(applicants.size());
    int place = 0;
    // The members of a JSON object have no index, so place counts them: page 1 holds places 10 to
    // 19. A page out of range gets no entries but still the total.
    for (auto applicant = applicants.begin(); applicant != applicants.end(); ++applicant, ++place)
        if (page >= 0 && place / PageSize == page)
            answer->entries({.name = Text{(*applicant)["name"].asString()},
                             .userId = std::stoll(applicant.name()),
                             .power = (*applicant)["power"].asInt(),
                             .head = std::bit_cast<HeadInfo>((*applicant)["avatar"].asUInt())});
    client.send(answer);
}

// Asking again replaces the earlier application and its time, so a player stands in the list once.
void apply(Client& client, Json::Value& alliance) {
    Json::Value& application = alliance["applicants"][client.user] = personOf(client.server, client.user);
    application["when"] = Json::Int64(client.server.now());
    for (Client* member : sample::membersOnline(client.server, alliance))
        if (sample::manages(*member)) tellApplicants(*member, 0);
}

// Leaders who never answer don't keep the player from asking others.
int applicationsOf(Client& client) {
    // After a day an application no longer counts towards the limit, though it stays in the list
    // and can still be accepted.
    constexpr i64 Patience = 24 * Hour;
    // Where he hasn't asked, "when" reads as 0, which is far more than a day ago and isn't
    // counted. The reference must stay const, because [] on a mutable value would add an empty
    // application.
    return int(std::ranges::count_if(sample::alliances(client.server), [&](const Json::Value& alliance) {
        return client.server.now() - alliance["applicants"][client.user]["when"].asInt64() < Patience;
    }));
}

void answerApplication(Client& client, u32 result) {
    Filled<MSG_RESP_JOINCONSORTIA2> told({.result = result});
    told->cooldown = i32(secondsToWait(client));
    client.send(told);
}

void welcome(Client& client, Json::Value& alliance) {
    sample::admit(client.server, alliance, client.user);
    client.send(Filled<MSG_RESP_JOINCONSORTIA2>());
}

}  // namespace

// Deeds that are allowed once a day or a week, also in another alliance.
constexpr const char* OfTheDay[] = {"bargain", "checkIn", "given", "tasks", "week", "welfare"};

// Brings back what dismiss has saved in allianceDay. Without it, leaving and joining again would
// allow a second check-in or bargain on the same day. A deed that wasn't saved is copied as null,
// which reads as not done.
static void resumeDay(Server& server, const std::string& user, Json::Value& member) {
    const Json::Value& day = server.player(user)["allianceDay"];
    for (const char* deeds : OfTheDay) member[deeds] = day[deeds];
    member["boss"]["full"] = day["boss"];  // attempts against the boss that are left
}

// Callers check the free place, the waiting time and any other alliance beforehand, as nothing
// here does. A player's entry is drawn up afresh; an invented person exists just as an
// application, which becomes his entry and keeps its "like" for settle.
void sample::admit(Server& server, Json::Value& alliance, const std::string& user) {
    const bool isPlayer = server.state["players"].isMember(user);
    Json::Value& applications = alliance["applicants"];
    // A copy, because withdrawApplications below deletes the application that it may come from.
    Json::Value member = isPlayer ? personOf(server, user) : applications[user];
    member.removeMember("when");
    member["post"] = Post_Member;
    member["donation"] = 0;
    member["joined"] = member["seen"] = Json::Int64(server.now());
    if (isPlayer) resumeDay(server, user, member);
    alliance["members"][user] = member;
    if (isPlayer)
        server.player(user)["alliance"] = alliance["id"];  // before the news, which hold what he now belongs to
    withdrawApplications(server, user);
    writeLog(server, alliance, Log_Joined, member["name"].asString());
    announce(server, alliance, News_Joined, user);
    for (Client* each : membersOnline(server, alliance)) {
        tellAlliance(*each);  // the alliance is stronger now
        tellMembers(*each, &alliance);
    }
    if (Client* newcomer = server.online(user)) greetings().at("welfare")(*newcomer);
}

// The order of steps matters: the log and the news go out while the entry exists, the day's deeds
// move to the player, then the entry goes, and with the last one the alliance. The player's own
// fields are cleared at the end. Callers check who may do this.
void sample::dismiss(Server& server, Json::Value& alliance, const std::string& user, E_LogEntry kind,
                     const std::string& by) {
    const std::string name = alliance["members"][user]["name"].asString();
    if (kind == Log_Removed)
        writeLog(server, alliance, kind, name, by);
    else
        writeLog(server, alliance, kind, name);
    announce(server, alliance, News_Left, user);
    if (server.state["players"].isMember(user)) {
        server.with(user, [](Client& client) {
            for (const char* what : {"allianceBoss", "allianceGoals", "allianceTasks", "welfare"})
                sendLeft(client, what);
        });
        // Saved before the entry is removed, for resumeDay to put back in the next alliance. Of
        // the boss, just the attempts are kept.
        Json::Value &day = server.player(user)["allianceDay"], &member = alliance["members"][user];
        for (const char* deeds : OfTheDay) day[deeds] = member[deeds];
        day["boss"] = member["boss"]["full"];
    }
    alliance["members"].removeMember(user);
    for (Client* each : membersOnline(server, alliance)) tellAlliance(*each);
    // The last member takes the alliance with him. Applicants are written to first, since the
    // letter needs its name, and id is a copy because the original goes too. After this block the
    // reference no longer refers to an alliance.
    if (alliance["members"].empty()) {
        const std::string id = alliance["id"].asString();
        for (const std::string& applicant : alliance["applicants"].getMemberNames())
            write(server, applicant, alliance, "%s is no more. Others will take you in: have a look!");
        server.state["allianceChats"].removeMember(id);
        server.state["alliances"].removeMember(id);
    }
    if (!server.state["players"].isMember(user)) return;
    // Whoever removes another is still a member, so the alliance exists here. A caller who passes
    // Log_Removed must keep to that.
    if (kind == Log_Removed)
        write(server, user, alliance, "Your alliance %s goes on without you. %s has removed you.", by);
    // 0 means no alliance. The wealth he has earned is lost, and the hour's wait holds for those
    // who were removed as well as for those who left.
    server.player(user)["alliance"] = 0;
    server.player(user)["allianceWealth"] = 0;
    server.player(user).removeMember("blessings");
    server.player(user)["allianceWait"] = Json::Int64(server.now() + Hour);
    if (Client* client = server.online(user)) tellAlliance(*client);
}

void sample::lead(Server& server, Json::Value& alliance, const std::string& user, E_LogEntry kind) {
    const std::string before = leaderOf(alliance);
    Json::Value &members = alliance["members"], &leader = members[user];
    // The old leader may be gone already, and [] would bring him back as an empty entry. He steps
    // down before the new one is named, so if both are the same person he still ends up as leader.
    if (members.isMember(before)) members[before]["post"] = Post_Member;
    leader["post"] = Post_Leader;
    writeLog(server, alliance, kind, leader["name"].asString());
    announce(server, alliance, News_Leader, before, [&](AllianceNews& news) {
        news.newLeader = std::stoll(user);
        news.leaderName(leader["name"].asString());
        news.leaderHead = headOf(server, user);
    });
    if (before != user) {
        write(server, user, alliance, "From now on you lead %s.");  // the news change his post without a word
        if (kind == Log_Elected)
            writeToAbsent(server, before, alliance, "The members of %s have elected another leader.");
    }
    // Any change of leader ends a vote that is under way.
    alliance.removeMember("vote");
    for (Client* member : membersOnline(server, alliance)) tellAlliance(*member);
}

ANSWER(MSG_REQUEST_CREATECONSORTIA) {
    const std::string name = request.name(), notice = request.notice();
    const auto banner = bannerOf(request.banner);
    // Nothing is paid until all the tests are passed. The 3 for waiting is the number that a
    // request to join uses too.
    if (sample::allianceOf(client)) return refuse(client, HasAlliance);
    if (secondsToWait(client)) return answerApplication(client, 3);
    if (!isName(client, name) || !banner) return refuse(client, NameRefused);
    if (!isFree(client.server, name)) return refuse(client, NameTaken);
    const int price = sample::table("Corps")->IntAttribute("CreateMoney"), credit = banner->IntAttribute("Cash");
    // Credit makes up for missing money: at a price of 1000 with 700 at hand, it must cover the
    // cost of 300 as well as the banner.
    const int missing = std::max(price - amount(client, sample::Money), 0);
    if (amount(client, sample::Credit) < Prices::OfResources(missing) + credit) return refuse(client, TooDear);
    // The results of both payments are ignored, so the test above has to cover them together;
    // tested singly, the first could use up the credit for the second.
    pay(client, sample::Money, price, true);
    pay(client, sample::Credit, credit, false);

    constexpr i64 AlreadyKnown = 3;  // hours that have passed already, so that the first applicants come at once
    Json::Value& all = sample::alliances(client.server);
    const int id = newNumber(client.server);
    Json::Value& alliance = all[std::to_string(id)];
    alliance["id"] = id;
    alliance["name"] = name;
    alliance["notice"] = notice;
    alliance["banner"] = request.banner;
    // Without its top bit the value can't turn negative when it is read with asInt().
    alliance["joinPower"] = request.joinPower & INT32_MAX;
    alliance["approves"] = request.needAudit == 1;
    alliance["level"] = alliance["wealth"] = alliance["erasers"] = 0;
    alliance["hour"] = Json::Int64(client.server.now() / Hour - AlreadyKnown);
    // Written out here because admit would enter him as an ordinary member.
    Json::Value& founder = alliance["members"][client.user] = personOf(client.server, client.user);
    founder["post"] = sample::Post_Leader;
    founder["donation"] = 0;
    founder["joined"] = founder["seen"] = Json::Int64(client.server.now());
    resumeDay(client.server, client.user, founder);
    client.player()["alliance"] = id;
    withdrawApplications(client.server, client.user);
    Filled<MSG_RESP_CREATECONSORTIA> answer;
    answer->consortiaId = u32(id);
    answer->name(name);
    answer->notice(notice);
    answer->joinPower = alliance["joinPower"].asUInt();
    answer->bannerId = request.banner;
    answer->rank = all.size();
    answer->needAudit = alliance["approves"].asBool();
    client.send(answer);
    sample::tellAlliance(client);
    sample::greetings().at("welfare")(client);
}

ANSWER(MSG_REQUEST_JOINCONSORTIA) {
    enum : u32 { Full = 1, Gone, MustWait, Asked, AskedEnough };
    constexpr int MostApplications = 5;
    const auto answer = [&](u32 result) { answerApplication(client, result); };
    Json::Value* alliance = sample::findAlliance(client.server, request.alliance);
    if (sample::allianceOf(client)) return refuse(client, HasAlliance);
    if (secondsToWait(client)) return answer(MustWait);
    if (!alliance) return answer(Gone);
    if (sample::isFull(*alliance)) return answer(Full);
    if (sample::battlePower(client.player()) < (*alliance)["joinPower"].asInt()) return refuse(client, TooWeak);
    // An open alliance takes him at once, so the limit on applications concerns just those that
    // want to decide.
    if (!(*alliance)["approves"].asBool()) return welcome(client, *alliance);
    // With five recent applications, even a repeated request to one of the five is refused.
    if (applicationsOf(client) >= MostApplications) return answer(AskedEnough);
    apply(client, *alliance);
    answer(Asked);
}

// The player joins the strongest alliance that takes anybody of this power at once.
ANSWER(2379) {
    enum : u32 { Joined = 0, NoneHasRoom, MustWait, HasAlready };
    const auto answer = [&](u32 result) { tellResult<2380>(client, result); };
    if (sample::allianceOf(client)) return answer(HasAlready);
    if (secondsToWait(client)) return answer(MustWait);
    const int power = sample::battlePower(client.player());
    Json::Value* best = nullptr;
    for (Json::Value& alliance : sample::alliances(client.server)) {
        // Alliances that want to approve their members are left out, since joining here is
        // immediate.
        const bool takesHim =
            !alliance["approves"].asBool() && !sample::isFull(alliance) && alliance["joinPower"].asInt() <= power;
        if (takesHim && (!best || sample::powerOf(alliance) > sample::powerOf(*best))) best = &alliance;
    }
    if (!best) return answer(NoneHasRoom);
    sample::admit(client.server, *best, client.user);
    answer(Joined);
}

// A member leaves, or a leader removes one.
ANSWER(MSG_REQUEST_CONSORTIADELMEMBER) {
    enum : u32 { Done = 0, NoMember, MustHandOver, OnlyLeaders };
    const std::string user = std::to_string(request.member);
    Json::Value* alliance = sample::allianceOf(client);
    const auto answer = [&](u32 result) { tellResult<2215>(client, result); };
    if (!alliance || !(*alliance)["members"].isMember(user)) return answer(NoMember);
    const bool isOwn = user == client.user;
    // A leader can leave only as the last member, and dismiss then dissolves the alliance.
    // Otherwise he must hand over first, or the others would have no leader.
    if (isOwn && sample::leads(client) && (*alliance)["members"].size() > 1) return answer(MustHandOver);
    const bool isOrdinary = (*alliance)["members"][user]["post"] == sample::Post_Member;
    const bool votes = alliance->isMember("vote");  // which a deputy could win by removing the others
    // Whoever gets this far may remove himself. A leader may remove anybody, a deputy just
    // ordinary members, and nobody while a vote is open.
    if (!isOwn && !sample::leads(client) && !(sample::manages(client) && isOrdinary && !votes))
        return answer(OnlyLeaders);
    answer(Done);
    // A copy, for if he leaves himself, dismiss deletes the entry that holds the name.
    const std::string name = sample::memberOf(client)["name"].asString();
    sample::dismiss(client.server, *alliance, user, isOwn ? sample::Log_Left : sample::Log_Removed, name);
}

// ---- posts

ANSWER(MSG_REQUEST_CONSORTIAGIVEN) {
    const std::string user = std::to_string(request.member);
    Json::Value* alliance = sample::allianceOf(client);
    if (!sample::leads(client)) return tellResult<2215>(client, 4);
    if (!(*alliance)["members"].isMember(user)) return tellResult<2215>(client, 1);
    if (user != client.user) sample::lead(client.server, *alliance, user);
}

ANSWER(MSG_REQUEST_CONSORTIASETJOB) {
    enum : u32 { Done = 0, EnoughDeputies };
    constexpr int MostDeputies = 3;
    const std::string user = std::to_string(request.member);
    Json::Value* alliance = sample::allianceOf(client);
    if (!sample::leads(client)) return tellResult<2215>(client, 4);
    Json::Value& members = (*alliance)["members"];
    // The leader can't change his own post here, which would leave the alliance without one.
    if (!members.isMember(user) || user == client.user) return;
    const auto isDeputy = [](const Json::Value& member) { return member["post"] == sample::Post_Deputy; };
    // Any other number counts as an ordinary member, so a request can't name a second leader.
    const bool becomesDeputy = request.post == sample::Post_Deputy;
    // Nothing changes if he already is what was asked, so an existing deputy doesn't run into the
    // limit below.
    if (isDeputy(members[user]) == becomesDeputy) return;
    if (becomesDeputy && std::ranges::count_if(members, isDeputy) >= MostDeputies)
        return tellResult<2220>(client, EnoughDeputies);
    const E_ConsortiaPost post = becomesDeputy ? sample::Post_Deputy : sample::Post_Member;
    members[user]["post"] = post;
    sample::writeLog(client.server, *alliance, becomesDeputy ? sample::Log_Deputy : sample::Log_NoDeputy,
                     members[user]["name"].asString());
    tellResult<2220>(client, Done);
    sample::announce(client.server, *alliance, sample::News_Post, user,
                     [&](sample::AllianceNews& news) { news.post = post; });
}

// ---- settings

ANSWER(MSG_REQUEST_EDITCONSORTIA) {
    if (!mayManage(client)) return;
    Json::Value& alliance = *sample::allianceOf(client);
    const auto banner = bannerOf(request.banner), before = bannerOf(alliance["banner"].asInt());
    // A price is due when a free or unknown banner gives way to another. From one that costs 0 to
    // one that costs 100 he pays 100; from there to one that costs 200 he pays nothing.
    const bool isPriced = banner && banner != before && (!before || before->IntAttribute("Cash") <= 0);
    if (!banner || !pay(client, sample::Credit, isPriced ? banner->IntAttribute("Cash") : 0, false))
        return tellResult<2211>(client, 2);
    alliance["joinPower"] = request.joinPower & INT32_MAX;
    alliance["banner"] = request.banner;
    alliance["notice"] = request.notice();
    alliance["approves"] = request.needAudit == 1;
    tellSettings(client, alliance);
    tellResult<2211>(client);
}

ANSWER(MSG_REQUEST_EDITCONSORTIANAME) {
    enum : u32 { Done = 0, Taken = 1, TooFewErasers = 3, Refused = 4 };
    if (!mayManage(client)) return;
    const auto answer = [&](u32 result) { tellResult<2308>(client, result); };
    const std::string name = request.name();
    Json::Value& alliance = *sample::allianceOf(client);
    if (!isName(client, name)) return answer(Refused);
    const std::string before = alliance["name"].asString();
    // isFree would find the alliance's own name, so a mere change of case, such as "old guard" to
    // "Old Guard", skips it. The unchanged name is no respelling and counts as taken, so no
    // erasers are spent on it.
    const bool isRespelt = name != before && sample::lower(name) == sample::lower(before);
    if (!isRespelt && !isFree(client.server, name)) return answer(Taken);
    if (alliance["erasers"].asInt() < Rules::ErasersForName) return answer(TooFewErasers);
    alliance["erasers"] = alliance["erasers"].asInt() - Rules::ErasersForName;
    alliance["name"] = name;
    sample::announce(client, sample::News_Name, [&](sample::AllianceNews& news) {
        news.name(name);
        news.eraseStock = alliance["erasers"].asUInt();
    });
    answer(Done);
}

// ---- applications

ANSWER(MSG_REQUEST_CONSORTIAAUTHUSER) {
    if (sample::manages(client)) return tellApplicants(client, request.page);
    Filled<MSG_RESP_CONSORTIAAUTHUSER> nobody;
    nobody->pageIndex = request.page;
    client.send(nobody);
}

ANSWER(MSG_REQUEST_DEALCONSORTIAAUTHUSER) {
    enum : u32 { Done = 0, Full, HasAlready };
    if (!mayManage(client)) return;
    Json::Value& alliance = *sample::allianceOf(client);
    const std::string user = std::to_string(request.user);
    const bool accepts = request.accept == 1;
    const auto answer = [&](u32 result, u32 count = 0) {
        Filled<MSG_RESP_DEALCONSORTIAAUTHUSER> told({.result = result});
        told->decision = accepts;
        told->count = count;
        client.send(told);
    };
    // A copy of the names, as admitting and refusing both delete applications during the loop.
    // User 0 stands for all of them.
    const std::vector<std::string> all = alliance["applicants"].getMemberNames();
    // Joining elsewhere deletes his application, so the list that a leader looks at can be out of
    // date.
    if (user != "0" && !alliance["applicants"].isMember(user)) return answer(HasAlready);
    u32 count = 0;
    for (const std::string& applicant : user == "0" ? all : std::vector{user}) {
        if (!accepts) {
            alliance["applicants"].removeMember(applicant);
            write(client.server, applicant, alliance, "%s won't take you in. Others will: have a look!");
            continue;
        }
        // Those for whom there is no place keep their applications.
        if (sample::isFull(alliance)) break;
        sample::admit(client.server, alliance, applicant);
        if (Client* newcomer = client.server.online(applicant)) tellResult<2301>(*newcomer);  // a welcome
        writeToAbsent(client.server, applicant, alliance, "%s has taken you in. Welcome!");
        ++count;
    }
    // Full means that nobody got in: 3 applicants for 2 places give Done with a count of 2.
    // Refusals and an empty list give Done with 0.
    answer(accepts && !count && !all.empty() ? Full : Done, count);
}

// Leaders whom nobody plays think about an application for a while, and accept it.
TICK(applications) {
    constexpr i64 Thought = 20;
    if (client.player()["alliance"].asInt()) return;
    for (Json::Value& alliance : client.server.state["alliances"]) {
        // Tested before the entry is read, because [] would create one.
        if (!alliance["applicants"].isMember(client.user)) continue;
        if (client.server.now() - alliance["applicants"][client.user]["when"].asInt64() < Thought) continue;
        // A player who leads decides for himself, and at a full alliance the application stands
        // until a later tick.
        if (sample::isPlayed(client.server, sample::leaderOf(alliance)) || sample::isFull(alliance)) continue;
        sample::admit(client.server, alliance, client.user);
        // The admission has withdrawn his other applications, so the search ends here.
        return tellResult<2301>(client);
    }
}

// ---- invitations

ANSWER(MSG_REQUEST_CONSORTIAINVITEPLAYER) {
    enum : u8 { Sent = 0, HasAlliance = 2, NoHall, NotHere, TooSoon, NoAlliance };
    constexpr i64 Patience = 60;
    const std::string user = std::to_string(request.user);
    const auto answer = [&](u8 result) { client.send(Filled<MSG_RESP_CONSORTIAINVITEPLAYER>({.result = result})); };
    Json::Value* alliance = sample::allianceOf(client);
    if (!alliance) return answer(NoAlliance);
    if (sample::allianceOf(client.server, user)) return answer(HasAlliance);
    Client* invited = client.server.online(user);
    if (!invited) return answer(NotHere);
    if (!sample::highestLevel(invited->player(), Base_AllianceHall)) return answer(NoHall);
    // A new entry has a time that reads as 0 and so passes the test. It is more than a clock:
    // without it, the request that accepts an invitation is refused.
    Json::Value& when = (*alliance)["invited"][user];
    if (client.server.now() - when.asInt64() < Patience) return answer(TooSoon);
    when = Json::Int64(client.server.now());
    // The time is noted and the answer is Sent, as for an invitation that arrives, so the inviter
    // doesn't learn that he is blocked.
    if (sample::blocks(client.server, user, client.user)) return answer(Sent);
    Filled<MSG_RESP_CONSORTIAINVITE> invitation({.user = std::stoll(client.user), .key = (*alliance)["id"].asInt()});
    invitation->name(client.player().get("name", "Traveller").asString());
    invitation->alliance = sample::allianceEntry(client.server, *alliance);
    invitation->lastBattle = sample::resultsEntry(*alliance);
    invited->send(invitation);
    answer(Sent);
}

ANSWER(MSG_REQUEST_DEALCONSORTIAINVITE) {
    enum : u32 { Joined = 0, Full, HasAlready, MustWait, Over };
    const auto answer = [&](u32 result) { tellResult<2301>(client, result); };
    Json::Value* alliance = sample::findAlliance(client.server, request.alliance);
    const bool accepts = !request.refuses;
    // An invitation takes the place of approval and of the test of joinPower, so there must be an
    // entry for him.
    if (!alliance || !(*alliance)["invited"].isMember(client.user)) return answer(Over);
    // These tests come before the entry is removed, so he can use the same invitation again once
    // he has waited or a place is free.
    if (accepts && sample::allianceOf(client)) return answer(HasAlready);
    if (accepts && secondsToWait(client)) return answer(MustWait);
    if (accepts && sample::isFull(*alliance)) return answer(Full);
    (*alliance)["invited"].removeMember(client.user);
    if (!accepts) return;
    sample::admit(client.server, *alliance, client.user);
    answer(Joined);
}

// ---- the daily check-in

static bool hasCheckedIn(Client& client) { return sample::memberOf(client)["checkIn"] == dayOf(client.server); }

// The alliance is tested first, because hasCheckedIn reads his entry there.
ROLE(checkIn) { role.consortiaCheckIn = sample::allianceOf(client) && hasCheckedIn(client); }

ANSWER(2309) {
    enum : u32 { Done = 0, Already = 3 };
    constexpr int CheckIn = 6, ForAlliance = 1;
    Json::Value* alliance = sample::allianceOf(client);
    Filled<MSG_RESP_CONSORTIACHECKIN> answer;
    if (!alliance || hasCheckedIn(client)) {
        answer->result = Already;
        return client.send(answer);
    }
    // The day's number is stored rather than a flag, so it lapses by itself on the next day.
    sample::memberOf(client)["checkIn"] = dayOf(client.server);
    const auto group = sample::findRow(sample::table("Corps"), CheckIn, "KindID");
    // Each row for the check-in lists pairs of kind and amount. A pair of 1 and 50 adds 50 to the
    // alliance's wealth; with another kind the 50 go to the player's own.
    for (auto row : group)
        for (const auto& [kind, amount] : sample::pairsOf(row, "Sign"))
            if (kind == ForAlliance)
                sample::addTo((*alliance)["wealth"], amount);
            else
                change(client, sample::AllianceWealth, amount);
    answer->wealth = u32(amount(client, sample::AllianceWealth));
    client.send(answer);
    sample::announce(client, sample::News_Treasury);
}
