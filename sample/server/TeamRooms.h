// Rooms for teams of four, where players meet before they fight side by side. Neighbours fill the queue and come when
// they are invited. A mode says in messages of its own what happens there, and what they fight:
//   struct Dungeons : sample::TeamRooms { ... };
//   static Dungeons s_rooms;
//   TICK(teamDungeon) { s_rooms.tick(client); }
//
// server.state[name]: {last: room id, rooms: {id: {id, stage, master: "" when the queue made it, opened, begins, begun,
// members: [{user, place, team: [heroes]}], coming: [{user, when}], asked: {user: when} for players, told: the battle,
// missed: {user: true} for players who were away when it began, won, paid: {user: true}, next: the room where they meet
// again, ended, removed: {user: true}}}, queue: {user: {stage, team, since, goes: without a full team, told}}}
// player[name]: {left: usual entries, since, elite: {day, used}, claimed: first victories, told, stage: won last,
// asked, askedTo: room}
#pragma once
#include "sample/server/Goods.h"
#include "sample/server/Referee.h"
#include "sample/server/Table.h"

union MSG_REQUEST_SOCIAL_CHAT;
union MSG_RESP_VOICECHATEX;

namespace sample {

class TeamRooms {
  public:
    enum Refusal { Fine, IsBusy, IsWeak, HasNoTeam, HasNoEntries, IsClosed, IsGone };
    struct Mode {
        const char *name, *table;
        const char *usual, *elite;                    // attributes of the table: how many entries
        u16 entries, left, moved, ready, invitation;  // ids of the messages
        u8 isDefence;
    };
    static constexpr size_t Places = 4;

    explicit TeamRooms(const Mode& mode);
    virtual ~TeamRooms() = default;
    void tick(Client& client);
    void enterGame(Client& client);  // at login the player is in no room
    bool resume(Client& client);

    // ---- the players' requests
    Refusal check(Client& client, int stage, const Json::Value& team);
    Refusal create(Client& client, int stage, const Json::Value& team);
    int roomAgain(Client& client);  // the next room of a player who has just fought beside this one; 0: none
    Refusal queue(Client& client, int stage, const Json::Value& team);
    void unqueue(Client& client);
    void goAtOnce(Client& client, bool wants);
    static TeamRooms& of(bool isDefence);
    void leave(Client& client);
    void quit(Client& client);  // is answered even if the player was in no room
    bool kick(Client& client, const std::string& user);
    void ready(Client& client);
    void move(Client& client, int place);  // does nothing if the place is taken
    void tellBattle(Client& client);
    void invite(Client& client, const std::string& user);  // "": the player's alliance
    Refusal agree(Client& client, int room, const Json::Value& team);
    bool finish(Client& client);  // false: the player has fought none of these battles
    // Heroes who bring the better rewards of elite stages
    static std::array<u16, 3> marksOfDay(const Server& server, bool isDefence);
    bool bring(Client& client, bool elite, int count);  // more entries
    void say(Client& client, const MSG_REQUEST_SOCIAL_CHAT& line);
    void speak(Client& client, const MSG_RESP_VOICECHATEX& piece);  // of a voice

    int entries(Client& client, bool elite);
    u32 claimed(Client& client) { return client.player()[m_mode.name]["claimed"].asUInt(); }
    Json::Value* roomOf(Server& server, const std::string& user);  // null: the player is in no room

  protected:
    virtual void tellQueue(Client& client, int waiting, int marked) = 0;
    virtual void tellEntered(Client& client, const Json::Value& room) = 0;
    virtual void tellCame(Client& client, const Json::Value& room, const Json::Value& member) = 0;
    virtual Json::Value teamOf(Server& server, const std::string& neighbour) = 0;
    virtual std::vector<Message> battleOf(Server& server, const Json::Value& room) = 0;  // the seed first
    virtual size_t markedIn(Client& client,
                            const Json::Value& room) = 0;  // how many of the day's heroes are in the player's team
    virtual int mapOf(const Json::Value& room) = 0;
    virtual void begin(Client& client) = 0;

    Row stageOf(int stage) const;
    Row groupOf(int stage) const;
    std::vector<int> placesOf(const Json::Value& room) const;
    bool isElite(int stage) const { return number(groupOf(stage), "Elite") == 1; }
    std::vector<Client*> playersIn(Server& server, const Json::Value& room) const;
    void tellAll(Server& server, const Json::Value& room, const std::function<void(Client&)>& tell);

  private:
    Json::Value& state(Server& server) const { return server.state[m_mode.name]; }
    Json::Value& open(Server& server, int stage, const std::string& master);
    void add(Server& server, Json::Value& room, const std::string& user, const Json::Value& team);
    void remove(Server& server, Json::Value& room, const std::string& user, int reason);
    bool isOpen(Server& server, const std::string& room) const;
    static void leaveAll(Client& client);
    void fill(Server& server, Json::Value& room);
    void begin(Server& server, Json::Value& room);
    void serveQueue(Client& client);
    void tellEntries(Client& client, bool elite);
    void tellLeft(Client& client, const std::string& user, int reason) const;
    void tellInvitation(Client& client, const std::string& from, const Json::Value& room) const;
    struct Prize {
        Message result;
        std::vector<Goods> goods{};
    };
    Prize prizeOf(Client& client, Json::Value& room, bool won);
    void judge(Json::Value& room);
    void mailPrize(Client& client, Json::Value& room);
    bool isDoubleTime(i64 time) const;
    void countDown(Server& server, Json::Value& room);
    void ask(Client& client);
    std::string neighbourFor(Server& server, const Json::Value& room, const std::string& user) const;  // as strong

    const Mode m_mode;
    std::map<std::string, std::shared_ptr<Siege>> m_battles;  // by the messages that began them
    std::set<std::string> m_missing;                          // members who were away when their room had news
    std::map<std::string, Message> m_late;                    // results for who was away when his room closed
};

}  // namespace sample
