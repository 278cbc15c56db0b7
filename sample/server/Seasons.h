// The clock of modes with seasons. A row beside a mode's answers says how its days and phases pass here, so that a
// player sees a whole season within an hour, and a test in a moment:
//   static const sample::Season s_season({{Fights, 5}, {Rewards, 1}, {Rest, 1}});
//   if (s_season.phase(client.server) != Fights) return;
//   Json::Value& score = s_season.kept(client.server, client.player()["boss"]);
// So that not all modes rest at once, some begin their hour later:
//   static const sample::Season s_season({{Open, 10}, {Closed, 2}}, 0, 1200);
#pragma once
#include "sample/server/Server.h"

namespace sample {

class Season {
  public:
    struct Phase {
        int id;    // by the client's number
        int days;  // of the mode
    };
    static constexpr i64 RealDay = 86400;

    // secondsOfDay: RealDay for modes that players visit day after day; 0: a length with which the season takes an hour
    // begins: seconds after the hour
    explicit Season(std::vector<Phase> phases, i64 secondsOfDay = 0, i64 begins = 0);

    // ---- now. The first season began with the server's time, so all players share them.
    i64 number(const Server& server) const { return _now(server) / m_length; }
    int phase(const Server& server) const;             // the phase's id
    int day(const Server& server) const;               // of the season, from 0
    i64 phaseLeft(const Server& server) const;         // seconds
    i64 until(const Server& server, int phase) const;  // seconds until this phase begins; 0: it is on
    i64 left(const Server& server) const { return m_length - _now(server) % m_length; }
    i64 endOf(i64 number) const { return (number + 1) * m_length + m_begins - 1; }  // the season's last second
    // For clients that take the last 86,400 seconds for a day of rest, which is the last phase here.
    i64 leftWithRest(const Server& server) const;

    // ---- for modes that are played in the first phase only: its length, and how much of it is over, in seconds
    i64 playTime() const { return m_phases.front().days * m_day; }
    i64 played(const Server& server) const { return std::min(_now(server) % m_length, playTime()); }

    // ---- state for a season, or for one of its days: empty when the next begins
    // ranked: what a ranking reads of it (see recordOf)
    Json::Value& kept(const Server& server, Json::Value& state, std::initializer_list<const char*> ranked = {}) const;
    // The same for a player's record. What is left in it comes by letter, if LEFTOVERS(name) says what.
    Json::Value& kept(Client& client, Json::Value& state, const std::string& name,
                      std::initializer_list<const char*> ranked = {}) const;
    Json::Value& keptToday(const Server& server, Json::Value& state) const;

  private:
    i64 _now(const Server& server) const { return server.now() - m_begins; }
    std::pair<const Phase*, i64> _phase(const Server& server) const;  // with the seconds that are left of the phase
    std::vector<Phase> m_phases;
    i64 m_day, m_length = 0, m_begins;
};

// A player's record begins anew with each season, but places in the last ones may still be paid, to him and to others
// whom he beat there: what a ranking reads of a record is kept for the last seasons in which he took part.
void beginRecord(Json::Value& record, i64 season, std::initializer_list<const char*> ranked);
const Json::Value& recordOf(const Json::Value& record, i64 season);  // null: he took no part

// A season's number as players count, from the first that took place at this server. first: where the server keeps
// that.
i64 countedFrom(Json::Value& first, i64 season);

// True if a season or a day has begun since the player was told. state: {season, today: {day}}; renew brings it up to
// date.
//   TICK(boss) { if (begins(client.player()["boss"], [&] { todays(client); })) tell(client); }
bool begins(Json::Value& state, const std::function<void()>& renew);

}  // namespace sample
