// Members of an alliance help each other's eggs to hatch. Each of them helps an egg once, and spares its owner a part
// of the wait. A player's egg is kept in his nest, with {helpers: [users]} once he has asked for help; the eggs of
// members whom nobody plays are kept in their entries.
#include "Classes/Net/NetCenter/PetHandler.h"
#include "sample/server/Alliance.h"
#include "sample/server/Pets.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Server;
using sample::Text;

namespace {

// Lets members of an alliance shorten the hatching of each other's eggs. The list "helpers" does
// two things: its presence marks an egg for which help was asked, and its entries keep anyone from
// helping twice. Requests and the hourly run both give help through help(), which finds the egg by
// eggOf, adds the helper and, for a player's egg, moves the end times in the nest. Message 3418
// asks for help and 3424 lists the eggs that wait for it.
constexpr int Kinds = 3, PercentEach = 5;

// The attribute is a list with commas, and kinds count from 1: with "5,8,10", kind 2 needs 8. Kind
// 0 reads no part and gives 0.
int neededHelps(int kind) {
    std::istringstream text(sample::table("Pet")->Attribute("Helps"));
    std::string part;
    while (kind-- > 0) std::getline(text, part, ',');
    return atoi(part.c_str());
}

// The first egg whose end is still to come is the one that hatches, so the eggs in a nest have to
// stay in the order of their ends.
int hatching(Server& server, const std::string& user) {  // the place of the hatching egg in his nest; -1: none
    const Json::Value& nest = server.player(user)["nest"];
    for (Json::ArrayIndex i = 0; i < nest.size(); ++i)
        if (nest[i]["ends"].asInt64() > server.now()) return int(i);
    return -1;
}

// The egg that a member has asked help for; null: none
Json::Value* eggOf(Server& server, Json::Value& alliance, const std::string& user) {
    // This lookup adds an entry for a user who isn't there yet, so callers pass only names that
    // are known to be members.
    Json::Value* egg = &alliance["members"][user]["egg"];
    if (sample::isPlayed(server, user)) {
        const int place = hatching(server, user);
        if (place < 0) return nullptr;
        egg = &server.player(user)["nest"][Json::ArrayIndex(place)];
    }
    return egg->isMember("helpers") ? egg : nullptr;
}

// The egg that hatches is done sooner, and the eggs that wait behind it begin sooner.
void hasten(Server& server, const std::string& user) {
    const int place = hatching(server, user);
    if (place < 0) return;
    Json::Value& nest = server.player(user)["nest"];
    const Json::Value egg = nest[Json::ArrayIndex(place)];
    // A helper saves 5% of the egg's whole time, but not more than is left: of 3600 seconds it is
    // 180, and with 100 left it is 100, which ends the hatching now.
    const i64 saved = std::min(egg["seconds"].asInt64() * PercentEach / 100, egg["ends"].asInt64() - server.now());
    // All later eggs move by the same amount, so the times between them stay as they were.
    for (auto i = Json::ArrayIndex(place); i < nest.size(); ++i)
        nest[i]["ends"] = Json::Int64(nest[i]["ends"].asInt64() - saved);
}

// A member asks the others for help with an egg.
Filled<MSG_RESP_PET_EGG_PUBLISH_SPEEDHELP> newsOf(const std::string& user, const std::string& name, int kind) {
    // User names have to be decimal numbers, as std::stoll throws on others.
    Filled<MSG_RESP_PET_EGG_PUBLISH_SPEEDHELP> news({.user = std::stoll(user), .owner = std::stoll(user)});
    news->kind = u8(kind);
    news->name(name);
    return news;
}

bool isDone(const Json::Value& egg) { return int(egg["helpers"].size()) >= neededHelps(egg["kind"].asInt()); }

bool help(Server& server, Json::Value& alliance, const std::string& helper, const std::string& user) {
    Json::Value* egg = helper == user ? nullptr : eggOf(server, alliance, user);
    // Nothing changes if the egg is the helper's own, if no help was asked for, if it has all its
    // helps, or if he has helped it before.
    if (!egg || isDone(*egg) || std::ranges::count((*egg)["helpers"], Json::Value(helper))) return false;
    (*egg)["helpers"].append(helper);
    const u8 helps = u8((*egg)["helpers"].size());
    // Eggs of members whom nobody plays have no end time to move, so the helper's name is all that
    // is kept.
    if (!sample::isPlayed(server, user)) return true;
    hasten(server, user);
    if (Client* owner = server.online(user)) {
        owner->send(Filled<MSG_RESP_PET_EGG_HELPSPEED>({.helps = helps}));
        sample::tellNest(*owner);
    }
    return true;
}

void askForHelp(Server& server, const Json::Value& alliance, const std::string& user, const std::string& name,
                int kind) {
    for (Client* member : sample::membersOnline(server, alliance)) member->send(newsOf(user, name, kind));
}

}  // namespace

// Members whom this server plays hatch eggs as well, and help.
HOURLY(eggs) {
    constexpr int Rarely = 6;
    constexpr i64 Hour = 3600;
    const bool isNow = alliance["hour"].asInt64() == server.now() / Hour;  // no news of hours that were caught up with
    std::mt19937 dice = sample::diceOf(alliance, 9);
    const std::vector<std::string> members = alliance["members"].getMemberNames();
    for (auto& [user, member] : folk(server, alliance)) {
        Json::Value& egg = (*member)["egg"];
        // Without an egg there is a chance of one in six each hour to ask for help with a new one.
        // An egg that is there goes by the same chance, whether it has all its helps or not.
        if (egg.isNull() && dice() % Rarely == 0) {
            egg["kind"] = int(dice() % Kinds) + 1;
            egg["helpers"] = Json::Value(Json::arrayValue);
            if (isNow) askForHelp(server, alliance, user, (*member)["name"].asString(), egg["kind"].asInt());
        } else if (!egg.isNull() && dice() % Rarely == 0) {
            egg = Json::Value();
        }
        // Tries members at random and ignores the answer: help() itself sorts out those who can't
        // be helped.
        for (const std::string& other : members)
            if (dice() % Rarely == 0) help(server, alliance, user, other);
    }
}

ANSWER(3418) {
    enum { NothingHatches = 1, AskedAlready };
    Json::Value* alliance = sample::allianceOf(client);
    if (!alliance) return;
    const int place = hatching(client.server, client.user);
    Filled news = newsOf(client.user, client.player().get("name", "Traveller").asString(), 0);
    const auto refuse = [&](u8 why) {
        news->result = why;
        client.send(news);
    };
    if (place < 0) return refuse(NothingHatches);
    Json::Value& egg = client.player()["nest"][Json::ArrayIndex(place)];
    // An empty list counts as asked too, so an egg can be published only once, even if nobody has
    // helped yet.
    if (egg.isMember("helpers")) return refuse(AskedAlready);
    egg["helpers"] = Json::Value(Json::arrayValue);
    askForHelp(client.server, *alliance, client.user, client.player().get("name", "Traveller").asString(),
               egg["kind"].asInt());
}

ANSWER(MSG_REQUEST_PETEGGSPEEDHELP) {
    constexpr i64 Everybody = -1;
    Json::Value* alliance = sample::allianceOf(client);
    if (!alliance) return;
    // Read as a signed number, because -1 stands for all members.
    const i64 whom = i32(request.member);
    std::vector<std::string> users{std::to_string(whom)};
    if (whom == Everybody) users = (*alliance)["members"].getMemberNames();
    Filled<MSG_RESP_PET_EGG_SELFHELPSPEED> answer;
    for (const std::string& user : users) {
        // When the answer is full, the other eggs get no help either, so that none is given
        // without being told; another request can go on with them.
        if (answer->count == answer->eggs.size() || !(*alliance)["members"].isMember(user)) continue;
        if (!help(client.server, *alliance, client.user, user)) continue;
        // Looked up again, because the help may have ended the hatching. Then there is no egg to
        // be found, and it is told as finished with 0 helps.
        const Json::Value* egg = eggOf(client.server, *alliance, user);
        answer->eggs[answer->count++] = {.owner = std::stoll(user),
                                         .finished = !egg || isDone(*egg),
                                         .helps = egg ? u8((*egg)["helpers"].size()) : u8(0)};
    }
    client.send(answer);
}

ANSWER(3424) {
    Json::Value* alliance = sample::allianceOf(client);
    Filled<MSG_RESP_PET_EGG_SPEEDHELPINFO> page;
    for (const std::string& user : alliance ? (*alliance)["members"].getMemberNames() : std::vector<std::string>()) {
        const Json::Value* egg = eggOf(client.server, *alliance, user);
        // Eggs with all their helps are left out, except the player's own.
        if (!egg || (isDone(*egg) && user != client.user)) continue;
        // A full page is sent only when another egg needs room, so the page marked as last always
        // follows, even if it is empty.
        if (page->count == page->eggs.size()) {
            client.send(page);
            page = {};
        }
        page->eggs[page->count++] = {.owner = std::stoll(user),
                                     .kind = u8((*egg)["kind"].asUInt()),
                                     .helps = u8((*egg)["helpers"].size()),
                                     .helped = std::ranges::count((*egg)["helpers"], Json::Value(client.user)) > 0,
                                     .name = Text{(*alliance)["members"][user]["name"].asString()}};
    }
    page->last = true;
    client.send(page);
}
