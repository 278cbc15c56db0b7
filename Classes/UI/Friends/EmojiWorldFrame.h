#pragma once
#include "Classes/DBC/StaticDB_Emoticon.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

class Hero;

// Emojis to send in chats, and the player's heroes to show off. The window slides up from the input bar.
class EmojiWorldFrame : public BaseFrame {
  public:
    static inline Single<EmojiWorldFrame> m_pThis;
    EmojiWorldFrame() : BaseFrame("EmojiWorldFrame.xml", Frame_Form) {}
    using BaseFrame::Show;
    void Show(D_Canvas* place, int channel, i64 partner);
    void Close(bool animated) override;
    void SendEmoji();  // also after the player has agreed that everybody will see it
    bool SetShadeVisible(bool, bool) override { return false; }

  private:
    void _initUI() override;
    void _widen(float by);
    void _slide(bool in);
    void _fillTabs();
    void _chooseTab(const T_EmoticonTab* tab);
    void _showHeroes();
    bool _chooseEmoji(int number);
    void _send();
    const T_EmoticonTab* _tab() const;

    engine::Weak<D_Canvas> m_place;  // of the screen that has opened the window
    int m_channel = 0;
    i64 m_partner = -1;
    int m_chosen = 0;  // number of an emoji, or id of a hero; 0: nothing
    bool m_isSliding = false;
    float m_home = 0;
    D_ListBox_Binder<const T_EmoticonTab*> m_tabs;
    D_ListBox_Binder<int> m_emojis, m_large;  // the usual ones, and those of further sets
    D_ListBox_Binder<Hero*> m_heroes;
};
