/*
 * Declares the banner chooser, whose two lists share one fill method and one highlight method.
 */
#pragma once
#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Chooses the alliance's banner, which is the window's return value.
class ConsortiaNewFlagsFrame : public FormBase2 {
  public:
    static inline Single<ConsortiaNewFlagsFrame> m_pThis;
    ConsortiaNewFlagsFrame() : FormBase2("ConsortiaNewFlagsFrame.xml", Frame_Centred) {}
    using FormBase2::Show;
    void Show(int banner, bool animated);

  private:
    using Banner = const T_CorpsBannerInfo*;
    void _initUI() override;
    void _setText() override;
    void _fill(D_Canvas& cell, Banner banner);
    void _highlight(D_ListBox_Binder<Banner>& list, int banner);

    // Show splits the banners by their Cash: below 1 they go to m_free, otherwise to m_priced.
    D_ListBox_Binder<Banner> m_priced, m_free;
};
