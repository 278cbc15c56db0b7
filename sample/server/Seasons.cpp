/*
 * Derives season, phase and day from the server's time by division and remainder, so the clock
 * itself stores nothing. The constructor fixes the lengths of a day and a season, and _phase finds
 * the place within them. The kept functions compare the number in a mode's record with the current
 * one and start the record afresh when they differ. beginRecord then carries the ranked values
 * over, and recordOf finds them there.
 */
#include "sample/server/Seasons.h"

#include "sample/server/Leftovers.h"

using sample::Season;

Season::Season(std::vector<Phase> phases, i64 secondsOfDay, i64 begins)
    : m_phases(std::move(phases)), m_begins(begins) {
    constexpr i64 Hour = 3600;
    i64 days = 0;
    for (const Phase& phase : m_phases) days += phase.days;
    // Whole seconds: phases of 5, 1 and 1 days give 3600 / 7 = 514 a day and a season of 3598, so
    // bounds must come from m_length, not from the hour.
    m_day = secondsOfDay ? secondsOfDay : Hour / days;
    m_length = days * m_day;
}

std::pair<const Season::Phase*, i64> Season::_phase(const Server& server) const {
    i64 end = 0;
    const i64 now = _now(server) % m_length;
    for (const Phase& phase : m_phases)
        if ((end += phase.days * m_day) > now) return {&phase, end - now};
    return {&m_phases.back(), 0};
}

int Season::phase(const Server& server) const { return _phase(server).first->id; }
i64 Season::phaseLeft(const Server& server) const { return _phase(server).second; }

i64 Season::until(const Server& server, int phase) const {
    auto [now, seconds] = _phase(server);
    if (now->id == phase) return 0;
    const auto next = [this](const Phase* one) { return one == &m_phases.back() ? &m_phases.front() : one + 1; };
    // Goes round past the end of the list: with 100 seconds left of the first of those phases, the
    // third is 100 + 514 away. The id must be in the list, or the loop finds no end.
    for (now = next(now); now->id != phase; now = next(now)) seconds += now->days * m_day;
    return seconds;
}

int Season::day(const Server& server) const { return int(_now(server) % m_length / m_day); }

i64 Season::leftWithRest(const Server& server) const {
    const i64 rest = m_phases.back().days * m_day, left = this->left(server);
    // With a rest of 514 seconds, 1000 left become 486 + 86400, so the client reckons 486 until
    // the rest.
    return left > rest ? left - rest + RealDay : left;
}

i64 sample::countedFrom(Json::Value& first, i64 season) {
    if (first.isNull()) first = Json::Int64(season);
    return std::max<i64>(season - first.asInt64(), 0) + 1;
}

static Json::Value& since(Json::Value& state, const char* what, i64 number) {
    if (state.isNull() || state[what].asInt64() != number) state = Json::objectValue;
    state[what] = Json::Int64(number);
    return state;
}

Json::Value& Season::kept(const Server& server, Json::Value& state, std::initializer_list<const char*> ranked) const {
    if (state.isNull() || state["season"].asInt64() != number(server)) beginRecord(state, number(server), ranked);
    return state;
}
Json::Value& Season::kept(Client& client, Json::Value& state, const std::string& name,
                          std::initializer_list<const char*> ranked) const {
    const bool isOver = state.isObject() && state["season"].asInt64() != number(client.server);
    // While sendLeft returns false the old record stays, and the next call tries again.
    return isOver && !sendLeft(client, name) ? state : kept(client.server, state, ranked);
}
Json::Value& Season::keptToday(const Server& server, Json::Value& state) const {
    // Days count on across seasons, so the first day of a season differs from the first of the one
    // before.
    return since(state, "day", _now(server) / m_day);
}

void sample::beginRecord(Json::Value& record, i64 season, std::initializer_list<const char*> ranked) {
    constexpr Json::ArrayIndex Kept = 48;  // two days of seasons that take an hour
    Json::Value past(Json::arrayValue), last;
    for (const char* what : ranked)
        if (record.isMember(what)) last[what] = record[what];
    if (!last.isNull()) {
        last["season"] = record["season"];
        past.append(last);
    }
    // The newest come first, so the limit drops the oldest.
    for (const Json::Value& one : std::as_const(record)["past"])
        if (past.size() < Kept) past.append(one);
    record = Json::objectValue;
    record["season"] = Json::Int64(season);
    if (!past.empty()) record["past"] = past;
}

const Json::Value& sample::recordOf(const Json::Value& record, i64 season) {
    if (!record.isObject() || record["season"] == Json::Int64(season)) return record;
    for (const Json::Value& one : record["past"])
        if (one["season"] == Json::Int64(season)) return one;
    return Json::Value::nullSingleton();
}

bool sample::begins(Json::Value& state, const std::function<void()>& renew) {
    // Copies, because renew changes the state in place.
    const Json::Value season = state["season"], day = state["today"]["day"];
    renew();
    return state["season"] != season || state["today"]["day"] != day;
}
