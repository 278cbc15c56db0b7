#pragma once
#include "battle/CBaseBuilding.h"

class IBaseProcessor;

// The towers of a camp: they shoot, lob shells that arrive later, and cast spells.
class Fortification {
  public:
    // In card battles towers cast talents of any kind, and have to load for their first shot, too.
    Fortification(IBaseProcessor* battle, bool isCardBattle) : m_battle(*battle), m_isCardBattle(isCardBattle) {}
    void Reset() { m_shells.clear(); }
    void FortificationAI(u8 camp);
    void BarbetteFly();  // each frame

    // Hits the target, and as many others near the cell as the building can. Without a cell it hits others near the
    // building. False if nothing was hit.
    bool FortificationRun(CBaseObject* building, CBaseObject* target, Kq_Point_ cell, int range, bool style);

  private:
    struct T_DelayBarbette {
        CBaseObject* target;  // null for a shell that flies to the cell
        Kq_Point_ cell;
        u8 shots, delay;
    };

    void attack(CBaseObject* tower, u8 enemyCamp);
    void fire(CBaseObject* tower, Kq_Point_ from, Kq_Point_ to, int mode);
    void lob(CBaseObject* tower, Kq_Point_ from, Kq_Point_ to, bool follows);
    void hit(CBaseObject* building, CBaseObject* target, Kq_Point_ cell, bool atOnce, bool style);
    void CallbackFight(CBaseObject* building, T_DelayBarbette& shell);
    CBaseObject* GetAttackObject(CBaseObject* tower, u8 enemyCamp, u8 policy);

    IBaseProcessor& m_battle;
    const bool m_isCardBattle;
    std::map<u16, std::vector<T_DelayBarbette>> m_shells;  // by the building's key
};
