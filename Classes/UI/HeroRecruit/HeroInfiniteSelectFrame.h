#pragma once
#include "Classes/UI/Common/BaseFrame.h"

enum E_InfiniteSource : int { Infinite_LastDraw, Infinite_SavedDraw };

// In which form the ten heroes of a draw are taken: themselves, or as cards.
class HeroInfiniteSelectFrame : public BaseFrame {
  public:
    static inline Single<HeroInfiniteSelectFrame> m_pThis;
    HeroInfiniteSelectFrame() : BaseFrame("HeroInfiniteSelectNew.xml", Frame_Centred | Frame_Mutex) {}

    using BaseFrame::Show;
    void Show(E_InfiniteSource source, BaseFrame* opener);
    void SetCallBack(std::function<void()> taken) { m_taken = std::move(taken); }  // after Show; once, unless it is closed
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
