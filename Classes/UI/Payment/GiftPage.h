#pragma once
#include "Classes/Logic/Payment/GiftOffers.h"
#include "Classes/Logic/Tools/Single.h"
#include "uitoolkit/D_Paths.h"

class BaseFrame;

// The tabs of the gift bags. Offers have the number of their kind of gift.
enum E_GiftTab : int {
    GiftTab_Any = 0,  // the page of all tabs that have none of their own
    GiftTab_Bargains = 2,
    GiftTab_First = 4,
    GiftTab_Credit = 5,
    GiftTab_Weeks = 10,
    GiftTab_Subscription = 200,
    GiftTab_Daily = 201,     // and all others of daily packs
    GiftTab_CashShop = 250,  // starlight for diamonds
    GiftTab_DiamondShop,     // diamonds for money
    GiftTab_Videos,
    GiftTab_Fund,
};

// A page of the gift bag, or of another screen, on a canvas of its own; its paths begin there. Its file enters it for
// its tab:
//   static const GiftPage::For s_page(GiftTab_Fund, GiftFundPage::m_pThis);
class GiftPage : public D_Paths {
  public:
    // WithOffers: the page shows one of its offers, with the "Time" that is left and an "Info", and may list them all
    enum Trait { OnGround = 1, WithOffers = 2 };
    GiftPage(const char* canvas, int traits) : m_name(canvas), m_traits(traits) {}

    // Once, when the window is built. Texts stand elsewhere, as it outlives a change of language.
    virtual void Init() {}
    virtual void Fill() {}  // when the page's tab is chosen, or after changes
    virtual void ShowOffer(const T_GetGiftTaskCommentInfo&) {}
    virtual void Update() {}  // once a second

    void Bind(BaseFrame& host, std::string_view content);  // content: the canvas that holds all pages of the window
    void SetVisible(bool visible);
    bool Has(Trait trait) const { return m_traits & trait; }
    bool IsShown() const;  // on the screen
    void Refresh() {
        if (IsShown()) Fill();
    }
    D_Control* GetControl(std::string_view path) override;

    struct For {
        template <class Page>
        For(E_GiftTab tab, Single<Page>&) {
            All().emplace(tab, []() -> GiftPage* { return Page::m_pThis; });
        }
    };
    static std::map<int, GiftPage* (*)()>& All();
    static GiftPage& Of(int tab);

  private:
    std::string _describe() const override { return std::string("GiftBag.xml, ") + m_name; }
    const char* m_name;
    int m_traits;
    BaseFrame* m_host = nullptr;
    D_Canvas* m_canvas = nullptr;
};

// ---- what pages do with gifts

constexpr float PriceGap = 8;  // between a price and its currency's sign

enum E_CrystalDiamondType : int {  // goods for diamonds
    Diamonds_CreditPack = 1,
    Diamonds_Gift = 2,
    Diamonds_FirstGift = 3,
    Diamonds_Week = 4,
    Diamonds_DailyPack = 5,
    Diamonds_Offer = 11,
    Diamonds_SingleOffer = 12,
    Diamonds_FirstCharge = 24,
    Diamonds_Fund = 38,
};

void ClickGift(int task);  // buys or claims the gift
void BuyForDiamonds(int price, E_CrystalDiamondType kind, int id);
void ShowGiftPicture(D_Paths& canvas, const char* image, int task, const char* otherwise = nullptr);
