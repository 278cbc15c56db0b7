#include "Classes/Logic/Player.h"
#include "Classes/UI/Payment/GiftBagFrame.h"
#include "Classes/UI/Payment/PrivilegeFrame.h"
#include "desktop/Shots.h"

static void openBag(int tab) {
    GetMainPlayer()->DoRequestGiftTaskInfo(0);
    shots::waitFor([] { return GetMainPlayer()->IsGiftInfoComplete(); });
    GiftBagFrame::m_pThis->Show(tab);
    int frames = 0;
    shots::waitFor([&] { return ++frames > 60; });  // pictures arrive
}

static const Shot s_shots[] = {
    {"GiftBagFrame", [] { openBag(201); }},
    {"GiftBagFrame.first", [] { openBag(GiftTab_First); }},
    {"GiftBagFrame.cards", [] { openBag(GiftTab_Weeks); }},
    {"GiftBagFrame.bargains", [] { openBag(2); }},
    {"GiftBagFrame.thanks", [] { openBag(9); }},
    {"GiftBagFrame.trail", [] { openBag(1); }},
    {"GiftBagFrame.credit", [] { openBag(GiftTab_CashShop); }},
    {"GiftBagFrame.diamonds", [] { openBag(GiftTab_DiamondShop); }},
    {"GiftBagFrame.fund", [] { openBag(GiftTab_Fund); }},
    {"GiftBagFrame.circle", [] { openBag(GiftTab_Subscription); }},
    {"GiftBagFrame.videos", [] { openBag(GiftTab_Videos); }},
    {"PrivilegeFrame", [] { PrivilegeFrame::m_pThis->Show(true); }},
};
