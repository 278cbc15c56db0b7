#pragma once
#include "Classes/Net/NetCenter/MiniGameRecords.h"

enum E_CarnivalOperation : u8 { Carnival_Merge, Carnival_Add, Carnival_Delete, Carnival_Serve, Carnival_Move };

// What has caused a record of the server.
enum E_CarnivalChange : u8 {
    Carnival_Merged = 1,
    Carnival_Added,
    Carnival_Deleted,
    Carnival_Served = 5,
    Carnival_NewTargets,
    Carnival_Moved,
};

enum E_CarnivalCell : u8 { Cell_Open, Cell_Locked, Cell_Covered };

// The lantern feast's board as it is shown. It lags behind the server's record: each box is brought up to date when a
// flying dish leaves or reaches it.
class CarnivalBoard {
  public:
    static constexpr int Boxes = CarnivalSide * CarnivalSide;
    static constexpr int None = 255;  // no box
    static int BoxOf(CarnivalPlace place);
    static CarnivalPlace PlaceOf(int box);

    void Copy(const MSG_RESP_AC_CARNIVAL_INFO& record);
    void CopyTargets(const MSG_RESP_AC_CARNIVAL_INFO& record);
    void CopyCell(const MSG_RESP_AC_CARNIVAL_INFO& record, int box) { m_cells[size_t(box)] = record.cells[box]; }

    const CarnivalCell& operator[](int box) const { return m_cells[size_t(box)]; }
    const std::vector<CarnivalDishTarget>& GetTargets() const { return m_targets; }
    bool IsFull() const;  // no open box is free

    // The boxes from which a target's dishes would come: two boxes for two dishes, even if the dishes are equal. None:
    // there is no such dish on the board.
    std::array<int, 2> DishesFor(const CarnivalDishTarget& target) const;
    bool CanServe(const CarnivalDishTarget& target) const;
    bool IsAsked(u16 dish) const;     // true if any target asks for the dish
    bool IsServable(u16 dish) const;  // true if the dish belongs to a target for which all dishes are there

    static bool IsHighest(u16 dish);  // true for the highest dish of a kind

  private:
    std::array<CarnivalCell, Boxes> m_cells{};
    std::vector<CarnivalDishTarget> m_targets;
};
