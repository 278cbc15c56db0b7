// The referee says who wins a battle that the client only shows, by the game's own rules: a process fights it without
// a display. The client shows the same battle when it gets the same line-ups and the same seed.
//
//   Duel duel{.state = 75, .seed = dice()(), .attackers = lineUp(client), .defenders = rival};
//   const Verdict verdict = decide(duel);
//   if (verdict.won) ...
//   next.attackers.health = verdict.attackers;  // in the next round the survivors have what is left of them
#pragma once
#include "Classes/Logic/Hero/HeroRecords.h"
#include "sample/server/Server.h"

namespace sample {

struct Health {
    int left, most;
};
using Healths = std::map<int, Health>;  // by hero

struct LineUp {
    i64 owner = -1;
    std::vector<std::string> heroes{};          // as messages bring them: battleHero() and monster()
    Healths health{};                           // of heroes who have fought before; without any left a hero stays away
    std::vector<int> spells{};                  // rows of Magic.xml that are cast as the battle begins
    int bonus = 0;                              // on all seven attributes, per ten thousand
    int power = 0;                              // these two in the arena alone: the player's, whose nobility counts
    std::vector<std::pair<int, int>> places{};  // and where its attackers begin
};

struct Duel {
    int state;    // the game's state in which the client shows it: the kind of battle, and how long it lasts
    int map = 8;  // on which the client shows the battle
    u32 seed = 0;
    LineUp attackers{}, defenders{};
};

struct Verdict {
    bool won = false;                  // the attackers have beaten everybody
    int frames = 0;                    // 30 a second; 0: it couldn't be fought
    Healths attackers{}, defenders{};  // of everybody who took part
    std::string deeds{};               // in the arena alone: what each hero did, as the client sends it of other duels
};
Verdict decide(const Duel& duel);

// A hero in 92 bytes, as the messages of most modes have him. Places go from 0 to 9.
std::string battleHero(const Json::Value& player, const Json::Value& hero, int place);
std::string monster(int base, int id, int level, int skillLevel, int place);
MSG_BATTLE_HERO_INFO heroEntry(const std::string& hero);  // of such bytes
// In their order, from the first place on: 0, or 1 in the guild war and the infinity realm.
LineUp lineUp(const Json::Value& player, i64 owner, const std::vector<int>& heroes, int firstPlace = 0);

// A fight for a city or a dungeon. The referee hears who attacks whom from the client's own messages, and fights in
// step with it: nothing that the client says of the result counts.
class Siege;
std::shared_ptr<Siege> openSiege(Client& client);  // in the answer that begins the fight
void follow(Siege& siege, const Message& batch);   // what the player did
void storm(Siege& siege);                          // without a player: all attack at once
Json::Value lossesOf(Siege& siege);                // the losses, as sample/referee/Battles.h lists them; null: none
// A battle in which monsters come for the player's city, or for a copy that he has laid out: {building: [x, y, hero
// ...]}
void defend(Siege& siege, const Json::Value& layout);
void hearAnswer(Client& client, const std::shared_ptr<Siege>& siege);  // all that the present request brings him
Json::Value assaultOn(Siege& siege);                                   // how it stands

// A battle in which nobody does anything once it has begun, as these messages tell it to its players. It is fought at
// once; courseOf() waits for its end.
std::shared_ptr<Siege> watch(int map, const std::string& messages);
struct Course {
    bool won = false, stands = false;  // the attackers have won; some of the defenders' buildings are left
    int frames = 0;                    // 30 a second; 0: it couldn't be fought
};
Course courseOf(Siege& siege);

// A battle for two, which the server's clock drives. What is told to the players is told here, too.
std::shared_ptr<Siege> openRound(const std::string& messages);
void tellRound(Siege& siege, const std::string& messages);
struct Progress {
    int frame = 0;
    bool won = false;
    std::map<int, int> fighters{};  // hit points of the fighters who stand, by hero
};
Progress advance(Siege& siege, int frame);

// The referee's process, which takes a line and answers with a line.
class Referee {
  public:
    static void load();  // ahead of the first one, which would wait for it
    Referee();
    ~Referee();
    Referee(const Referee&) = delete;
    Referee& operator=(const Referee&) = delete;
    void waitAtMost(int seconds);  // a referee that hangs must not stop the server
    void tell(const Json::Value& line);
    Json::Value ask(const Json::Value& line);  // null: the process has gone

  private:
    int m_socket = -1;
};

}  // namespace sample
