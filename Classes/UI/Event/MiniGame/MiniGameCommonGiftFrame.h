#pragma once
#include "Classes/DBC/StaticDB_MiniGame.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The gifts of a mini-game: some are free or cost a video, others starlight or diamonds. Other events use the same
// window for their packs.
class MiniGameCommonGiftFrame : public FormBase {
  public:
    using Gift = T_MiniGame_CommonFunctionsData;
    static inline Single<MiniGameCommonGiftFrame> m_pThis;
    explicit MiniGameCommonGiftFrame(std::string layout = "VazeriVizuruvirGiftFrame.xml")
        : FormBase(std::move(layout), Frame_Centred) {}
    using FormBase::Show;
    void Show(E_ACTIVITY_TYPEID activity);
    void Refresh();
    virtual void RequestByAds();  // the player has watched the video for a gift to its end
    // Asked before a gift is bought; false: the purchase is off. It counts until the next Show.
    void SetButtonClickPreCallback(std::function<bool(const Gift& gift)> mayBuy) { m_mayBuy = std::move(mayBuy); }

  protected:
    void _beginUI() override;
    void _beginData() override;
    virtual std::vector<const Gift*> _gifts() const;
    virtual std::string _pictureOf(const Gift& gift) const;
    virtual int _boughtOf(const Gift& gift) const;
    virtual bool _isSelling() const;
    virtual void _click(const Gift& gift);
    void _watch(const Gift& gift);
    void _tellTime(const std::string& left);
    u8 m_watched = 0;             // the gift for which the last video was watched
    bool m_isFreeAPrice = false;  // "free" stands where other gifts have their price
    bool m_entersOnce = false;    // else the gifts appear one after another at each show
    bool m_hasEntered = false;

  private:
    void _enter();
    void _fillGift(D_Canvas& cell, const Gift* gift, int index);
    void _updateGift(D_Canvas& cell, const Gift* gift);

    E_ACTIVITY_TYPEID m_activity{};
    D_ListBox_Binder<const Gift*> m_gifts;
    std::function<bool(const Gift& gift)> m_mayBuy;
};
