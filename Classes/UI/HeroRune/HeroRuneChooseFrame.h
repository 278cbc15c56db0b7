/*
 * Declares a window that keeps a hero and a place from Show onwards and binds two lists, where a
 * choice among the levels refills the runes.
 */
#pragma once
#include "Classes/UI/Common/Cells/D_RuneCanvas.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

class Hero;

// The player's runes that fit one place of a hero. The window closes once a rune is inlaid.
class HeroRuneChooseFrame : public FormBase2 {
  public:
    static inline Single<HeroRuneChooseFrame> m_pThis;
    HeroRuneChooseFrame() : FormBase2("HeroRuneChooseFrame.xml", Frame_Centred) {}
    virtual void Show(Hero* hero, u32 place, bool animated);  // place: 0 or 1
    void Close(bool animated) override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    // The callback gets true and the rune's id at each tap on a rune. Closing the window drops it.
    void SetCallback(std::function<void(bool chosen, int rune)> chosen) { m_chosen = std::move(chosen); }

  private:
    using FormBase2::Show;
    void _initUI() override;
    void _initData() override;
    void _fillLevel(D_Canvas& cell, u8 level);
    bool _chooseLevel(u8 level);
    void _fillRune(D_Canvas& cell, const T_RuneCustomData& rune);
    bool _chooseRune(const T_RuneCustomData& rune);
    int _highestRune() const;

    // Not owned: the hero must exist for as long as the window can use it.
    Hero* m_hero = nullptr;
    u8 m_place = 1;
    std::function<void(bool, int)> m_chosen;
    D_ListBox_Binder<u8> m_levels;  // 0: all levels
    D_ListBox_Binder<T_RuneCustomData> m_runes;
};
