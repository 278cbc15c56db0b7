/*
 * Shows packs with up to six places, using the base screen as it is except for the background,
 * which it picks by the offer's kind if the layout has a BkgCanvas.
 */
#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "Classes/UI/Event/Optional/OptionalOfferFrame.h"

class OptionalFrame : public OptionalOfferFrame {
  public:
    static inline Single<OptionalFrame> m_pThis;
    OptionalFrame() : OptionalOfferFrame("Optional.xml", 6, "FormCanvas.Num") {}

  private:
    void _initData() override {
        OptionalOfferFrame::_initData();
        if (!GetControl("FormCanvas.BkgCanvas")) return;  // a ground for each of two kinds of offers
        Visible({{"FormCanvas.BkgCanvas.Bkg", !m_info->kind}, {"FormCanvas.BkgCanvas.Bkg2", m_info->kind}});
    }
};
