#pragma once
#include "Classes/DBC/StaticDB_Monopoly.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Packs for The long journey: for diamonds, or for a video.
class MonopolyGiftFrame : public FormBase {
  public:
    static inline Single<MonopolyGiftFrame> m_pThis;
    MonopolyGiftFrame() : FormBase("MonopolyGift.xml", Frame_Centred) {}
    void Refresh();
    bool IsWatching() const { return m_watched; }  // the player watches a video for a pack
    void ForgetVideo() { m_watched = 0; }          // another one has begun
    void RequestByAds();                           // the video was watched to its end

  private:
    void _initUI() override;
    void _initData() override;
    void _fillGift(D_Canvas& row, const T_MonopolyGift* gift, int place);
    void _onClickItemButton(const T_MonopolyGift& gift);

    D_ListBox_Binder<const T_MonopolyGift*> m_gifts;
    bool m_hasEntered = false;
    int m_watched = 0;  // the pack for which the last video was watched
};
