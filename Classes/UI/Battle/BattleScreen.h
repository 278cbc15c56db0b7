// What the screens over battles have in common. Their layouts name these parts alike.
#pragma once
#include "engine/Ref.h"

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
constexpr int Preparing = 1501, Fighting = 1502, End = 1504;  // texts
constexpr float PrepareTime = 30, FightTime = 180;
constexpr int FightFrames = 5400;

std::string ClockText(float seconds);
// The last ones in large numbers, each with a beat of its own
void ShowClock(D_Paths& screen, float seconds, const std::string& clock = UsualClock);
void HideBigClock(D_Paths& screen, const std::string& clock = UsualClock);

// ---- the user's heroes, and who watches over them
Hero* FighterOf(int id);  // his own, or lent to him for this battle
void ShowHp(D_Canvas& fighter, int most, int hp, int shield);
void ShowProtector(D_Paths& screen, const std::vector<Hero*>& heroes);    // in the battle that runs
void ShowProtectorOf(D_Paths& screen, const std::vector<Hero*>& heroes);  // of a team that may fight later
void ShowProtectorEnergy(D_Paths& screen, int energy);
void PlayProtectorSkill(D_Paths& screen);

// ---- sending
bool IsDefended(int* x, int* y);  // around the opponent's buildings nobody can land; says so
// He lands looking anywhere, and walks as fast as the battle has him walk. False: he has no picture.
bool Place(INode* node, GameObject* object, int x, int y, int layer, int speed);
bool SendHero(Hero& hero, int x, int y);  // with his pet
bool SendSoldier(int kind, int x, int y);

// A spell that comes with the battle, and no hero casts
void CastFromNowhere(engine::Ptr<INode>& caster, const T_MagicInfo& magic, u16 skill, int camp, int level);

// Those that were just won, of the three places; 0: hides them.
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
bool IsFighting() {
    Frame* frame = Frame::m_pThis.existing();
    return frame && frame->IsFighting();
}

// ---- afterwards
void PlayEnding(D_Control& curtain, bool isWon, int wonEffect);  // with its music
void Leave();                                                    // to where the mode is entered
// Who fell and what was cast, as the server tells it. False: it tells too little.
bool FillLosses(D_ListBox& attackers, D_ListBox& defenders, const std::string& info);

}  // namespace BattleScreen
