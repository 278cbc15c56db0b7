#pragma once
#include "Classes/UI/Common/BaseFrame.h"

enum E_InfiniteSource : int { Infinite_LastDraw, Infinite_SavedDraw };

// Chooses whether the ten heroes of a draw come as heroes or as cards.
class HeroInfiniteSelectFrame : public BaseFrame {
  public:
    static inline Single<HeroInfiniteSelectFrame> m_pThis;
    HeroInfiniteSelectFrame() : BaseFrame("HeroInfiniteSelectNew.xml", Frame_Centred | Frame_Mutex) {}

    using BaseFrame::Show;
    void Show(E_InfiniteSource source, BaseFrame* opener);
    // call after Show; `taken` runs once, and never if the player closes the window
    void SetCallBack(std::function<void()> taken) { m_taken = std::move(taken); }
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _initData() override;
    void _choose(std::optional<bool> asCards);
    void _confirm();

    E_InfiniteSource m_source = Infinite_LastDraw;
    std::optional<bool> m_asCards;
    BaseFrame* m_opener = nullptr;
    std::function<void()> m_taken;
};
