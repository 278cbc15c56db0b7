#pragma once
#include "battle/IBaseProcessor.h"

class SweepBattleProcessor;

// Hears what a Battle of Cards tells beyond other battles, and shows what it makes. This class is for battles that
// nobody watches. Bar 0 is the player's, bar 1 the enemy's.
class SweepBattleListener {
  public:
    virtual ~SweepBattleListener() = default;
    virtual void CreateBuilding(SweepBattleProcessor& battle, const EctypeBuilding& data);
    virtual void CreateSoldier(SweepBattleProcessor& battle, u16 soldier, u8 level, const Kq_Hero_Position& position);
    virtual void CreateMagic(u16 /*spell*/, u8 /*level*/, const Kq_Hero_Position&) {}
    virtual void SetEnergyPoint(int /*tenths*/) {}
    virtual void SetProgressHP(u8 /*bar*/, int /*hp*/) {}
    virtual void InitProgressMaxHP(u8 /*bar*/, int /*hp*/) {}
    virtual void SetWave(int /*left*/) {}
    virtual void SetRangeNumber(int /*x*/, bool /*slowly*/) {}
};
