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

union REQUEST_BATTLE_OPERATION;

namespace sample {

struct Health {
    int left, most;
};
using Healths = std::map<int, Health>;  // by hero

struct LineUp {
    i64 owner = -1;
    std::vector<std::string> heroes{};  // as battleHero() and monster() make them
    Healths health{};                   // of heroes who have fought before; a hero without hit points stays away
    std::vector<int> spells{};          // rows of Magic.xml that are cast at the start
    int bonus = 0;                      // on all seven attributes, per ten thousand
    int power = 0;                      // only in the arena: the player's power, for his nobility
    std::vector<std::pair<int, int>> places{};  // only in the arena: where the attackers begin
};

struct Duel {
    int state;    // the client's game state, which stands for the kind of battle and its length
    int map = 8;  // on which the client shows the battle
    u32 seed = 0;
    LineUp attackers{}, defenders{};
};

struct Verdict {
    bool won = false;                  // the attackers have beaten everybody
    int frames = 0;                    // 30 a second; 0: the battle couldn't be fought
    Healths attackers{}, defenders{};  // hit points of all who took part
    std::string deeds{};               // each hero's deeds, as the client sends them for other battles
};
Verdict decide(const Duel& duel);

// What a mode's own messages tell beside the sum of a hero's bonuses. The game adds what that gives him by itself, so
// the sum lacks it. Levels are those of his fate, protector and peak.
enum E_Told { Told_Sum, Told_Levels, Told_LevelsAndArms };

// A hero in 92 bytes, as the messages of most modes have him. Places go from 0 to 9.
std::string battleHero(const Json::Value& player, const Json::Value& hero, int place, E_Told told = Told_Sum);
std::string monster(int base, int id, int level, int skillLevel, int place);
MSG_BATTLE_HERO_INFO heroEntry(const std::string& hero);         // from these 92 bytes
EctypeSoulArms armsWithSkill(const MSG_BATTLE_HERO_INFO& hero);  // and no more: the sum has the rest
// The heroes in their order. firstPlace: 0, or 1 in the War of Alliances and the infinity realm.
LineUp lineUp(const Json::Value& player, i64 owner, const std::vector<int>& heroes, int firstPlace = 0);

// A fight for a city or a dungeon. The referee hears who attacks whom from the client's own messages, and fights in
// step with it: nothing that the client says of the result counts.
class Siege;
std::shared_ptr<Siege> openSiege(Client& client);                  // call it in the answer that begins the fight
void takeAlong(Siege& siege, const std::vector<int>& heroes);      // in place of all who could be sent
void follow(Siege& siege, const REQUEST_BATTLE_OPERATION& batch);  // the player's moves
void storm(Siege& siege);                                          // without a player: all attack at once
Json::Value lossesOf(Siege& siege);  // the losses, as sample/referee/Battles.h lists them; null: none
// A battle in which monsters come for the player's city, or for a copy that he has laid out: {building: [x, y, hero
// ...]}
void defend(Siege& siege, const Json::Value& layout);
void hearAnswer(Client& client, const std::shared_ptr<Siege>& siege);  // the present answer's messages for the player
Json::Value assaultOn(Siege& siege);                                   // the state of the defence

// A battle in which players only watch, from the messages that tell them of it. The referee fights it at
// once; courseOf() waits for its end.
std::shared_ptr<Siege> watch(int map, const std::string& messages);
struct Course {
    bool won = false, stands = false;  // the attackers have won; some of the defenders' buildings are left
    int frames = 0;                    // 30 a second; 0: the battle couldn't be fought
};
Course courseOf(Siege& siege);

// A round of a battle for two, which the server's clock drives. The referee gets the same messages as the players.
std::shared_ptr<Siege> openRound(const std::string& messages);
void tellRound(Siege& siege, const std::string& messages);
struct Progress {
    int frame = 0;
    bool won = false;
    std::map<int, int> fighters{};  // hit points of the fighters who stand, by hero
};
Progress advance(Siege& siege, int frame);

// Seconds in which storm() has to end, because a player waits to enter his city. Tests have more on a busy machine.
inline int g_longestStorm = 5;

// For tests, which compare what the referee tells of a battle with what the player has seen.
inline std::function<void(const Json::Value& verdict)> g_onVerdict;

// The referee's process, which takes a line and answers with a line.
class Referee {
  public:
    static void load();  // loads the game early, so that the first battle needn't wait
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
