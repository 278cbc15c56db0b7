/*
 * Works out from the server's clock when each event runs, keeps what players and the server note
 * during a run, and answers the hub. Times, days, turns and states rest on runOf, which yields the
 * present run or the next one. A state belongs to one run: when the number changes it is emptied,
 * for a player after what is owed has been sent. Events enlist a teller, and perhaps a news check,
 * by id. The hub first gets the outlines of the events; a request for one of them then sends its
 * text and hands over to its teller.
 */
#include "sample/server/Activities.h"

#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/Net/NetCenter/OpTagHandler.h"
#include "sample/server/EventCoins.h"
#include "sample/server/Goods.h"
#include "sample/server/Leftovers.h"
#include "sample/server/Mail.h"
#include "sample/server/Notice.h"
#include "sample/server/Seasons.h"
#include "sample/server/Turns.h"

using sample::Client;
using sample::Filled;
using sample::Row;
using sample::Season;
using sample::Server;

constexpr int Days = 7;
constexpr i64 Hour = 3600;  // not seven equal days, or an event would run at other minutes from week to week

std::map<int, sample::ActivityTeller>& sample::activities() {
    // Made at the first call, because other files enlist their events while static objects are
    // still being set up, in no fixed order among files.
    static std::map<int, ActivityTeller> all;
    return all;
}

std::map<int, sample::ActivityNews>& sample::activityNews() {
    static std::map<int, ActivityNews> all;
    return all;
}

Row sample::activity(int id) { return findRow(table("Activities"), id); }

std::string sample::nameOfActivity(int id) {
    Row row = activity(id);
    return row ? row->Attribute("Name") : "";
}

// Leftovers must be enlisted under just this name, such as "activity30", or neither the tick nor
// stateOfActivity finds them.
static std::string leftoversOf(int id) { return "activity" + std::to_string(id); }

// ---- when they run

namespace {

struct Run {
    i64 number, begin, end, day;  // day: the length of one day
};

// The event's present run, or its next one.
Run runOf(const Server& server, Row event) {
    const int days = sample::number(event, "Days"), from = sample::number(event, "From");
    // With Days, the length is an hour and a day is 3600 / 7 = 514 seconds. An event with From 3
    // and Days 2 thus begins 1542 seconds into the hour and ends at 2570. Without Days it lasts a
    // whole week of real days.
    const i64 length = days ? Hour : Days * Season::RealDay, day = length / Days, lasts = (days ? days : Days) * day;
    i64 number = server.now() / length;
    // From the second in which a run ends, the next one counts, so the end that is returned lies
    // ahead of now.
    if (server.now() >= number * length + from * day + lasts) ++number;
    const i64 begin = number * length + from * day;
    return {number, begin, begin + lasts, day};
}

Json::Value& ofThisRun(const Server& server, Json::Value& state, int id) {
    const i64 run = sample::runOfActivity(server, id);
    // A new state has no run and reads as 0, so it is set up here as well. Events keep their own
    // values beside "run" and must not use that name.
    if (state["run"].asInt64() != run) {
        state = Json::objectValue;
        state["run"] = Json::Int64(run);
    }
    return state;
}

}  // namespace

u32 sample::secondsOfActivity(Client& client, int id) {
    // Between two runs this counts to the end of the next one, not to its beginning.
    return u32(runOf(client.server, activity(id)).end - client.server.now());
}

int sample::dayOfActivity(Client& client, int id) {
    const Run run = runOf(client.server, activity(id));
    // With days of 514 seconds, 518 seconds after the beginning is day 2.
    return int((client.server.now() - run.begin) / run.day) + 1;
}

i64 sample::runOfActivity(const Server& server, int id) { return runOf(server, activity(id)).number; }

static int turnIn(i64 run, Row row) {
    const int turns = sample::number(row, "Turns");
    // Turns count from 1, and 0 means that the event takes none. With two turns, run 7 is turn 2.
    return turns ? int(run % turns) + 1 : 0;
}
// Events that take turns have a name each: "The world tree;The relics' guardians".
static std::string nameIn(i64 run, Row row) {
    std::istringstream names(row->Attribute("Name"));
    std::string name;
    // Reads as many names as the turn says and keeps the last. An event without turns takes the
    // first.
    for (int turn = std::max(turnIn(run, row), 1); turn > 0; --turn) std::getline(names, name, ';');
    return name;
}
int sample::turnOfActivity(const Server& server, int id) { return turnIn(runOfActivity(server, id), activity(id)); }

// Once a run has ended, runOf gives the next, so a beginning that lies ahead means that none is
// on.
bool sample::isOver(Client& client, int id) { return runOf(client.server, activity(id)).begin > client.server.now(); }

Json::Value& sample::stateOfActivity(Client& client, int id) {
    Json::Value& state = client.player()["activities"][std::to_string(id)];
    const bool hasEnded = state.isObject() && state["run"].asInt64() != runOfActivity(client.server, id);
    // What is owed must be sent while the old state still exists. If sendLeft returns false, that
    // state is handed back unchanged and the next call tries again.
    return hasEnded && !sendLeft(client, leftoversOf(id)) ? state : ofThisRun(client.server, state, id);
}

Json::Value& sample::stateOfActivity(Server& server, int id) {
    return ofThisRun(server, server.state["activities"][std::to_string(id)], id);
}

// What a run has left comes when it is over, also to players who don't open its page any more.
TICK(activities) {
    // The names are a copy, so the states may change during the loop. The call is made for its
    // effect alone: it sends what is left of an ended run.
    for (const std::string& id : client.player()["activities"].getMemberNames())
        if (sample::leftovers().contains(leftoversOf(std::stoi(id)))) sample::stateOfActivity(client, std::stoi(id));
}

// ---- messages

static bool hasNews(Client& client, int id) {
    const auto news = sample::activityNews().find(id);
    // An event without a news check is never marked, and between runs the check isn't even called.
    return news != sample::activityNews().end() && !sample::isOver(client, id) && news->second(client);
}

void sample::tellOpTag(Client& client, int id) {
    Filled<MSG_RESP_OP_TAG_INFO> state({.seconds = secondsOfActivity(client, id), .owner = std::stoull(client.user)});
    state->text(translated(client, activity(id)->Attribute("Text")));
    state->activity = u8(id);
    state->state = isOver(client, id);
    state->isSeen = !hasNews(client, id);
    client.send(state);
}

EventPrizes sample::prizesOf(int id) {
    EventPrizes all{};
    for (Row row : activity(id))
        for (const Goods& prize : goods(row->Attribute("Reward"))) all.prizes(prize);
    return all;
}

void sample::mailReward(Client& client, int id, const std::string& rewards) {
    send(client.server, client.user,
         {.title = activity(id)->Attribute("Name"), .body = "Thank you for taking part.", .goods = rewards});
}

ANSWER(6050) {
    constexpr u8 AtOnce = 12;
    constexpr u8 InCalendar = 2;
    Filled<MSG_RESP_AC_INFO> info({.coins = u32(sample::eventCoins(client))});
    info->notice("http://127.0.0.1:" + std::to_string(client.server.port()) +
                 "/notices?language=" + client.player()["language"].asString());
    info->theme = 1;
    info->icon = 2;
    info->title(sample::translated(client, "Lanterns"));
    client.send(info);
    Filled<MSG_RESP_AC_OUTLINE> page;
    for (Row row : sample::table("Activities")) {
        // Looks before adding, so 25 events make pages of 12, 12 and 1, and the page sent last is
        // empty only when the table is.
        if (page->count == AtOnce) {
            client.send(page);
            page = {};
        }
        // Times, turn and name below come from this one run, so they fit together even if the
        // clock moves on.
        const Run run = runOf(client.server, row);
        const int id = row->IntAttribute("Id");
        AC_Outline_Info outline{.type = u8(row->IntAttribute("Type")),
                                .id = u8(id),
                                .isSeen = !hasNews(client, id),
                                .variant = u8(turnIn(run.number, row)),
                                .start = u32(run.begin - 1),
                                .end = u32(run.end),
                                .state = InCalendar};
        // The copy adds no final zero. It leaves the last byte alone, which is zero from the
        // initialisation, so a long name is cut and still ends properly.
        sample::translated(client, nameIn(run.number, row)).copy(outline.name, sizeof outline.name - 1);
        page->outlines(outline);
    }
    page->isLast = true;
    client.send(page);
}

ANSWER(MSG_REQUEST_ACTAG) {
    constexpr u8 WholeText = 3;
    const int id = request.activity;
    const auto teller = sample::activities().find(id);
    // An event without a teller or without a row gets no answer; the text below can't do without
    // the row.
    if (teller == sample::activities().end() || !sample::activity(id)) return;
    Filled<MSG_RESP_AC_CONTENT, 6529> content({.activity = u8(id), .part = WholeText});
    content->text(sample::translated(client, sample::activity(id)->Attribute("Text")));
    client.send(content);
    teller->second(client, request.isBrief);
}
