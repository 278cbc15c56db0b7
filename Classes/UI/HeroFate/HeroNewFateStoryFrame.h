#pragma once
#include "Classes/UI/Common/BaseFrame2.h"

// The story of a fate map, chapter by chapter, and the chest with a reward for each.
class HeroNewFateStoryFrame : public BaseFrame2 {
  public:
    static inline Single<HeroNewFateStoryFrame> m_pThis;
    HeroNewFateStoryFrame() : BaseFrame2("HeroNewFateStoryFrame.xml", Frame_Centred | Frame_Mutex) {}
    virtual void Show(u8 map);

  private:
    using BaseFrame2::Show;
    void _initUI() override;
    void _initData() override;
    void _openChapter(D_Control* tab);
    void _refreshChest();
    void _openChest();

    u8 m_map = 0;
};
