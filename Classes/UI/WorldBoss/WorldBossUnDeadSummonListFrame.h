#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The attributes that the Bone King can have when he is called.
class WorldBossUnDeadSummonListFrame : public FormBase2 {
  public:
    static inline Single<WorldBossUnDeadSummonListFrame> m_pThis;
    WorldBossUnDeadSummonListFrame() : FormBase2("WorldBossUnDeadSummonListFrame.xml", Frame_Centred) {}
    bool IsMutex() const override { return true; }

  private:
    enum E_List { List_Heroes, List_Talents, List_Runes, List_MoreRunes, List_SoulArms };

    void _initUI() override;
    void _initData() override;
    void _setListType(int type);
    void _fillHero(D_Canvas& cell, u16 hero);
    void _fillTalent(D_Canvas& cell, u16 talent);
    void _fillRune(D_Canvas& cell, u16 rune);
    void _fillSoulArms(D_Canvas& cell, u16 skill);
    void _openCodex(u16 id);

    int m_type = List_Heroes;
    std::array<D_ListBox_Binder<u16>, 4> m_lists;  // both kinds of runes share a list
};
