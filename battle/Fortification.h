#pragma once
#include "battle/CBaseBuilding.h"

class IBaseProcessor;

// Runs the towers of a camp in card battles: they shoot, lob shells that arrive later, and cast.
class Fortification {
  public:
    explicit Fortification(IBaseProcessor* processor) : m_processor(processor) {}
    void Reset() { m_shells.clear(); }
    void FortificationAI(u8 camp);
    void BarbetteFly();  // each frame

  private:
    struct T_DelayBarbette {
        CBaseObject* building;
        CBaseObject* target;
        u8 x, y, shots, delay;
    };

    IBaseProcessor* m_processor;
    std::map<i32, std::vector<T_DelayBarbette>> m_shells;  // by the building's key
};
