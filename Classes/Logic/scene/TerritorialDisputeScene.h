#pragma once
#include "Classes/Logic/scene/ArenaScene.h"

class Hero;
struct T_Positon;

// The battles of the Territorial dispute: heroes stand on the places of their side, and can be exchanged before the
// battle.
class TerritorialDisputeScene : public ArenaScene {
  public:
    static constexpr int Map = 62;
    void InitDispute();
    void AddHero(int side, Hero* hero, int place);  // side: as the map counts them, 0 attacks, 1 defends
    void DelHero(int side, const Hero* hero);
    void DelHero(int side, int place);
    void DelHeroAll(int side);

    static const T_Positon* PlaceOf(u8 id);  // id: as battles count places, defenders from 10 on

  private:
    struct Standing {
        int hero;
        engine::Ptr<INode> node, pet;
    };
    std::array<std::map<int, Standing>, 2> m_standing;  // by side and place
};
