#pragma once
#include "engine/Std.h"

template <class Entry>
class RecordList;
struct MSG_RESP_HEROINFO_TEMPEX;

struct Recruit {
    u16 hero;    // in his present look
    u8 souls;    // the soul stones that he was turned into; 0: he came himself
    bool isNew;  // no form of him was there before
};

// What a draw has brought, in the order in which it is revealed. Who is new it tells by those who were there when the
// draw was asked for: cards may lie in the bag before the answer comes.
class Recruits {
  public:
    Recruits();
    static void Await();  // a draw is asked for
    void add(u16 hero, u8 souls = 0);
    const std::vector<Recruit>& all() const { return m_all; }
    size_t size() const { return m_all.size(); }

    bool isTen = false;  // of a draw of ten, however many heroes came
    bool isForHonour = false;

  private:
    std::vector<Recruit> m_all;
    std::set<u16> m_known;  // marks
};

// An answer that has come before: after a connection that fell silent the server sends its last one again.
bool HaveJoined(const RecordList<MSG_RESP_HEROINFO_TEMPEX>& heroes);
