/*
 * Declares the dialog in which a weapon is picked; it does not start the work itself, but leaves
 * that to its caller.
 */
#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

// Chooses the next weapon to make in the great forge.
class ForgeSelFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<ForgeSelFrame> m_pThis;
    ForgeSelFrame() : AlertSimpleEmptyFrame("ForgeSel.xml") {}
    using AlertSimpleEmptyFrame::Show;
    // The callback gets the weapon's ID, not its position, and is not called if nothing is chosen.
    void Show(std::function<void(int weapon)> chosen);
    void Refresh();

  private:
    void _initUI() override;
    void _initData() override;
    void _setText() override;
    void _choose(int option);
    std::function<void(int weapon)> m_chosen;
};
