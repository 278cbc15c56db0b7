/*
 * Declares a window that describes a reward by its kind or shows a given title and text.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// The values index the titles in TipPopFrame.cpp, so a new kind needs an entry there.
enum E_TipPopFrame : int {
    TipPop_Text = 0,
    TipPop_Pet = 1,
    TipPop_HeroSoul = 2,
    TipPop_Hero = 3,
    TipPop_TowerItem = 4,
    TipPop_Dice = 5,
};

// Describes a reward that is neither an item nor a resource.
class TipPopFrame : public BaseFrame {
  public:
    static inline Single<TipPopFrame> m_pThis;
    TipPopFrame() : BaseFrame("TipPopNew.xml", Frame_Centred | Frame_Mutex) {}
    using BaseFrame::Show;
    void Show(E_TipPopFrame kind, u16 id, int count);
    void Show(const char* title, const char* text);
    void updateInfo(const char* title, const char* text);

  private:
    void _initUI() override;
    void _initData() override;
    void _fill(const std::string& name, int textId, int held);

    E_TipPopFrame m_kind = TipPop_Text;
    // A dice id for TipPop_Dice, a hero id for pets, souls and heroes.
    u16 m_id = 0;
    int m_count = 0;
};
