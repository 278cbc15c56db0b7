/*
 * Declares the window that explains one infinite pool and holds the binder for its list of
 * contents.
 */
#pragma once
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The rules of one pool of the infinite recruitment.
class HeroNewInfiniteHelpFrame : public FormBase2 {
  public:
    static inline Single<HeroNewInfiniteHelpFrame> m_pThis;
    HeroNewInfiniteHelpFrame() : FormBase2("HeroNewInfiniteHelpFrame.xml", Frame_Centred) {}
    using FormBase::Show;
    // `pool` is an index into the player's pools, not a pool's id.
    void Show(int pool, bool animated);

  private:
    void _initUI() override;
    D_ListBox_Binder<T_ItemCustomData> m_content;
};
