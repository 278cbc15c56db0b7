#pragma once
#include "Classes/DBC/StaticDB_MiniGame.h"
#include "Classes/UI/Common/FormBase.h"

// Sells the paid track of a mini-game's pass, and shows what it brings at once.
class MiniGameCommonBPBuyFrame : public FormBase {
  public:
    static inline Single<MiniGameCommonBPBuyFrame> m_pThis;
    MiniGameCommonBPBuyFrame() : MiniGameCommonBPBuyFrame("MiniGameCommonBPBuyFrame.xml") {}
    using FormBase::Show;
    void Show(E_ACTIVITY_TYPEID activity);

  protected:
    struct Offer {
        std::vector<TypeResInfoBig> rewards;  // that the purchase brings at once
        u32 price;
        bool isOwned;
    };
    explicit MiniGameCommonBPBuyFrame(std::string layout) : FormBase(std::move(layout), Frame_Centred) {
        m_closesAnimated = false;
    }
    virtual Offer _offer() const;
    virtual void _buy();
    void _refresh();
    E_ACTIVITY_TYPEID m_activity{};

  private:
    void _initUI() override;
};
