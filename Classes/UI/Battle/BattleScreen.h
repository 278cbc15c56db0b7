// What the screens over battles have in common. Their layouts name the parts alike.
#pragma once
#include "engine/Ref.h"

enum E_Game_State : u32;
class D_Canvas;
class D_Control;
class D_ListBox;
class D_Paths;
class GameObject;
class Hero;
class INode;
struct T_MagicInfo;

namespace BattleScreen {

constexpr const char* Phase = "CanvasCenter.CanvasTime.LabelTip";
constexpr const char* UsualClock = "CanvasCenter.CanvasTime";
constexpr const char* EndButton = "CanvasCenter.BtnEndBattle";
constexpr const char* ProtectorPanel = "CanvasProtector";
constexpr int Preparing = 1501, Fighting = 1502, End = 1504;  // texts
constexpr float PrepareTime = 30, FightTime = 180;

// How a mode writes the time that is left.
struct ClockStyle {
    bool isCut = false;       // a second counts once it is full; else seconds are rounded
    bool goesOn = false;      // the clock goes on beside the last seconds' large numbers; else they take its place
    bool isPadded = false;    // 3m00s; else 3m 0s
    const char* last = "%d";  // a large number
    float growth = 0.6f;      // the seconds in which it grows
};
constexpr ClockStyle FullSeconds{.isCut = true, .goesOn = true};

std::string ClockText(float seconds, const ClockStyle& style = {});
// Shows the clock; the last seconds come in large numbers, if the layout has any, each with a beat.
void ShowClock(D_Paths& screen, float seconds, const std::string& clock = UsualClock, const ClockStyle& style = {});
void HideBigClock(D_Paths& screen, const std::string& clock = UsualClock);

// ---- the player's heroes, and their protector
Hero* FighterOf(int id);  // a hero of the player, or lent to him for this battle
void ShowHp(D_Canvas& fighter, int most, int hp, int shield);
// in the running battle. of: the game state whose protectors the server allows or not; 0: the present one
void ShowProtector(D_Paths& screen, const std::vector<Hero*>& heroes, const std::string& panel = ProtectorPanel,
                   E_Game_State of = {});
// of a team that may fight later
void ShowProtectorOf(D_Paths& screen, const std::vector<Hero*>& heroes, const std::string& panel = ProtectorPanel);
void ShowProtectorEnergy(D_Paths& screen, int energy, const std::string& panel = ProtectorPanel);
void PlayProtectorSkill(D_Paths& screen, const std::string& panel = ProtectorPanel);

// ---- sending
bool IsDefended(int* x, int* y);  // nobody can land around the opponent's buildings; tells the player so
// Places a unit on the map. False: the unit has no picture.
bool Place(INode* node, GameObject* object, int x, int y, int layer, int speed);
bool SendHero(Hero& hero, int x, int y);  // together with the hero's pet
bool SendSoldier(int kind, int x, int y);

// Casts a spell that comes with the battle, not from a hero.
void CastFromNowhere(engine::Ptr<INode>& caster, const T_MagicInfo& magic, u16 skill, int camp, int level);

// Stamps the stars that were just won, of three; `now` 0 hides them all.
void StampStars(D_Paths& screen, int before, int now);

// ---- bosses
struct Boss {
    int object, hero;
};
void ShowBosses(D_Paths& screen, const std::vector<Boss>& bosses, int places);
void UpdateBosses(D_Paths& screen, const std::vector<Boss>& bosses, bool isOver);

// ---- for the rows of BattleMode
template <class Frame>
void FinishOn() {
    Frame::m_pThis->RequestFinishBattle();
}
template <class Frame>
void HeroFell(int hero) {
    if (Frame* frame = Frame::m_pThis.Shown()) frame->HeroDead(hero);
}
template <class Frame>
bool IsFighting() {
    Frame* frame = Frame::m_pThis.existing();
    return frame && frame->IsFighting();
}

// ---- after the battle
void PlayEnding(D_Control& curtain, bool isWon, int wonEffect);  // closes the curtain, with music
void Leave();                                                    // goes back to where the mode was entered
// Lists who fell and what was cast, from the server's text. False: the text tells too little.
bool FillLosses(D_ListBox& attackers, D_ListBox& defenders, const std::string& info);

}  // namespace BattleScreen
