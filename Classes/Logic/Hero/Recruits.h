#pragma once
#include "engine/Std.h"

template <class Entry>
class RecordList;
struct MSG_RESP_HEROINFO_TEMPEX;

struct Recruit {
    u16 hero;    // in the present look
    u8 souls;    // the soul stones into which the hero was turned; 0: the hero joined
    bool isNew;  // true: the player had no form of the hero before
};

bool IsAnnounced(const Recruit& recruit);  // true: he is new, and good enough to fill the whole screen

// What a draw has brought, in the order in which it is revealed. New heroes are told from those who were there when the
// draw was asked for, because cards may lie in the bag before the answer comes.
class Recruits {
  public:
    Recruits();
    static void Await();  // call before a draw is asked for
    void add(u16 hero, u8 souls = 0);
    const std::vector<Recruit>& all() const { return m_all; }
    size_t size() const { return m_all.size(); }

    bool isTen = false;  // true for a draw of ten, however many heroes came
    bool isForHonour = false;

  private:
    std::vector<Recruit> m_all;
    std::set<u16> m_known;  // marks of the heroes whom the player had before the draw
};

// True for an answer that came before: after a silent connection the server sends its last answer again.
bool HaveJoined(const RecordList<MSG_RESP_HEROINFO_TEMPEX>& heroes);
