/*
 * Fills one lottery button and its price from an offer; place 1 means the first button, any other
 * value the second, while the price's controls are found by the number itself.
 */
#include "Classes/UI/Relics/DrawOffer.h"

#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/Lacking.h"

void ShowDrawOffer(D_Paths& screen, int place, const DrawOffer& offer) {
    auto* button = screen.Get<D_Canvas>(place == 1 ? "#OneCanvas" : "#TenCanvas");
    const std::string icon = FormatText("#CostCanvas.Icon%d", {place}),
                      price = FormatText("#CostCanvas.CostText%d", {place});
    // A price of 0 hides both the icon and the number.
    screen.Visible(icon, offer.price);
    screen.Visible(price, offer.price);
    if (!offer.icon.empty()) screen.Image(icon, offer.icon);
    ShowPrice(screen, price, offer.price, offer.held, {{252, 50, 47}, {254, 254, 255}});

    button->setVisible(true);
    button->SetTouchEnable(true);
    if (button->GetControl("BKG"))
        button->Image("BKG", offer.standsOut ? "ui/res/btn/btn_nor.png" : "ui/res/btn/btn_blue.png");
    button->SetGray(offer.price > offer.held);  // a tap tells what is missing
    button->TextId("Text", offer.text);
}
