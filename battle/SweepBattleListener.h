#pragma once
#include "battle/IBaseProcessor.h"

class SweepBattleProcessor;

// The listener of a Battle of Cards, for events that other battles lack. It also shows what the battle makes. This
// class is for battles that nobody watches. Bar 0 is the player's, bar 1 the enemy's.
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
