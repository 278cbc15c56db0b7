#pragma once
#include "Classes/Net/NetCenter/ForgeEventHandler.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Buyers for a weapon of the great forge, and their prices: the smith, or other players.
class ForgeWeaponSellFrame : public FormBase2 {
  public:
    static inline Single<ForgeWeaponSellFrame> m_pThis;
    ForgeWeaponSellFrame() : FormBase2("ForgeWeaponSellFrame.xml", Frame_Centred) {}
    using FormBase2::Show;
    void Show(int weapon, int held);
    void Server_RespAcForgeWeaponPrice(const MSG_RESP_ACFORGE_WEAPON_PRICE* message);
    void Server_RespAcForgeWeaponSell(const MSG_RESP_ACFORGE_WEAPON_SELL* message);

  private:
    struct Offer {
        i64 user;
        std::string name;
        HeadInfo head;
        int price;
        bool operator==(const Offer&) const = default;
    };
    void _initUI() override;
    void _initData() override;
    void _setHeld(int held);
    void _showWeapon();
    void _showPrices();
    void _fillOffer(D_Canvas& cell, const Offer& offer);
    void _updateOffer(D_Canvas& cell, const Offer& offer);
    void _showTotal(D_Canvas& where, const char* label, int price);
    void _sell(D_Control* button, i64 buyer, int price);

    int m_weapon = 0, m_held = 0, m_count = 0;
    i64 m_smith = 0;  // the smith's id as a buyer
    int m_price = 0;  // that the smith pays
    D_ListBox_Binder<Offer> m_offers;
    engine::Weak<D_Control> m_clicked;
};
