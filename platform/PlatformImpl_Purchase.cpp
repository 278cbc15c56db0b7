#include <json/value.h>

#include "Classes/Auth/AuthManager.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/UI/Payment/GiftBagFrame.h"
#include "Classes/UI/Payment/GiftSubscriptionPage.h"
#include "engine/Http.h"
#include "platform/PlatformImpl.h"
#include "platform/Service.h"

using namespace engine;

static i64 s_buyer;  // waits for the address of his payment page; 0: nobody does

// Buys through the store, a payment page on the web, or the application layer's other payment, depending on the
// edition.
void PlatformImpl::BuyItemEx(u32 product) {
    const i64 user = GetUserId();
    if (user < 1) return;
    const std::string productText = std::to_string(product), userText = std::to_string(user);
    if (Service::isEdition("webOrderEditions")) {
        if (s_buyer) return;  // a second tap mustn't order twice, whatever its price
        s_buyer = user;
        const std::string order = Service::getText("paymentService") +
                                  "/api/create_order.php?trade_type=Aptoide_web&pc_id=" + productText +
                                  "&g_id=" + std::to_string(g_GameID) + "&kvo_id=" + userText + "&currency=USD";
        HttpClient::instance()->get(order, this, &PlatformImpl::_completeAptoidePay, {.connect = 3, .read = 3});
    } else if (android_getCheckGoodsState() || Service::isEdition("storeEditions")) {
        android_BuyItem(productText, userText);
    } else {
        android_BuyItemThird(AuthManager::m_pThis->m_accessKey);
    }
}

static std::string paymentPage(const std::string& answer) {  // "": the service has refused
    Json::Value reply;
    if (!CreateJsonValue(answer, reply) || !reply.isObject()) return "";
    const Json::Value &error = reply["error"], &data = reply["data"];
    const bool isOrdered = error.isInt() && error.asInt() == 0 && data.isObject() && data["url"].isString();
    return isOrdered ? data["url"].asString() : "";
}

void PlatformImpl::_completeAptoidePay(HttpResponse& response) {
    constexpr const char* NoBuyer = "-1";  // says that the text before it is a payment page
    constexpr int Failed = 900310;
    if (std::exchange(s_buyer, 0) != GetUserId()) return;
    const std::string page = response.succeeded ? paymentPage(response.body) : "";
    if (!Refuse(page.empty(), Failed)) android_BuyItem(page, NoBuyer);
}

void PlatformImpl::cantSubAndRefreshSubState() { GiftSubscriptionPage::m_pThis->cantSubAndRefreshSubState(); }

void PlatformImpl::onPrimeMemberShipState(bool a, bool b) { GiftBagFrame::m_pThis->PrimeMemberShipState(a, b); }
