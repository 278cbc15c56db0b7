#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/Record.h"
#include "battle/Kq_Point_.h"

class Hero;
struct T_HeroCampLvlInfo;
union MSG_RESP_HERO_INVADE_HERO;
union MSG_RESP_INSTANCE_HERO;
union MSG_RESP_INSTANCE_PET;
union MSG_RESP_INSTANCE_SOLDIER;

struct WIRE InstanceHero {
    u16 baseId, talent;
    u8 skillLevel, level, id, group;  // group: in an invasion, heroes of one group stand together
};

struct WIRE InstancePet {
    u16 skillLevel, baseId, level, hero;
    u32 filler;
};

struct WIRE InstanceSoldiers {
    u8 baseId, level;
    u16 count;
};

// The attackers of the player's city: collected as the server tells them, and sent onto the map once all are known.
class GameInstanceManager {
  public:
    static inline Single<GameInstanceManager> m_pThis;
    void PushGameHero(MSG_RESP_INSTANCE_HERO* message);
    void PushGamePet(MSG_RESP_INSTANCE_PET* message);
    void PushGameSoldier(MSG_RESP_INSTANCE_SOLDIER* message);
    void PushGameHero(MSG_RESP_HERO_INVADE_HERO* message);
    void Reset();

    // The camp that most of the heroes belong to; null and -1 when there is none, or two are even.
    // Only camps with an active protector count.
    static const T_HeroCampLvlInfo* GetProtectorData(const std::vector<Hero*>& heroes);
    static int GetProtectorRace(const std::vector<int>& heroes);  // heroes: ids in the hero table

  private:
    template <class T>
    struct Waved {
        T entry;
        u8 wave;
    };
    void _attack();
    void _invade();
    void _sendHero(const InstanceHero& entry, Kq_Point_ around);

    std::vector<Waved<InstanceHero>> m_heroes;
    std::vector<Waved<InstanceSoldiers>> m_soldiers;
    std::vector<InstancePet> m_pets;
    u8 m_lastWave = 0;
};
