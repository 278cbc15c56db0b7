#pragma once
#include "uitoolkit/D_Custom.h"

struct T_EquipmentLvlInfo;

// All that a cell for a rune shows.
struct T_RuneCustomData {
    static constexpr i32 NoBound = INT32_MAX;
    static constexpr u16 EmptySlot = 0xFFFF;
    u16 id = 0;
    i32 count = -1;  // -1: no count
    i32 cap = NoBound;
    i32 ownedCount = -1;  // shown while it is below the count
    i32 currency = 0;     // price of changing the rune; -1: as in the table
    u32 isRune = 0;       // 0: an inscription
    bool operator==(const T_RuneCustomData&) const = default;
};

// The cell for a rune or an inscription: its picture, its level, and how many there are.
class D_RuneCanvas : public D_Custom {
  public:
    using D_Custom::D_Custom;
    using Callback = std::function<void(D_Control*)>;
    void SetRune(T_RuneCustomData data, bool shortage = false);  // shortage: the owned count alone, grey when short
    void SetRune(u16 id, int count = -1, int currency = 0, int ownedCount = -1, u32 isRune = 0);
    void SetEmptyRune(u32 isRune) { SetRune({.id = T_RuneCustomData::EmptySlot, .isRune = isRune}); }
    void SetUnknowRune(u32 isRune) { SetRune({.isRune = isRune}); }
    const T_RuneCustomData& GetData() const { return m_data; }
    const T_EquipmentLvlInfo* GetLevelInfo() const { return m_level; }  // null: the rune has no level

    void Refresh(int count, int ownedCount, bool split);
    void RefreshWithNum2();
    int AddNum(int delta);  // returns the real change of the count
    void Clear();
    void SetClickEnabled(bool on);
    void SetCallback(Callback callback) { m_callback = std::move(callback); }  // for taps while too few are owned
    void SetLevelVisible(bool visible);

  private:
    void _draw(const T_EquipmentLvlInfo& level);
    void _drawPlace();
    void _groundCount();
    void _onClick(D_Control*);

    T_RuneCustomData m_data;
    const T_EquipmentLvlInfo* m_level = nullptr;
    Callback m_callback;
    bool m_clickable = false;
};
