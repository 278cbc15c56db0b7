#pragma once
#include "engine/Std.h"

struct Recruit {
    u16 hero;    // in his present look
    u8 souls;    // the soul stones that he was turned into; 0: he came himself
    bool isNew;  // no form of him was there before
};

// What a draw has brought, in the order in which it is revealed. It is begun before the heroes join the player's own:
// by those it tells who is new.
class Recruits {
  public:
    Recruits();
    void add(u16 hero, u8 souls = 0);
    const std::vector<Recruit>& all() const { return m_all; }
    size_t size() const { return m_all.size(); }

    bool isTen = false;  // of a draw of ten, however many heroes came
    bool isForHonour = false;

  private:
    std::vector<Recruit> m_all;
    std::set<u16> m_known;  // marks
};
