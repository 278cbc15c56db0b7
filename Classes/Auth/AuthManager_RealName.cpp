// One edition's players have to be known to the regional publisher by their telephone numbers.
#include <json/value.h>

#include "Classes/Auth/AccountService.h"
#include "Classes/Auth/AuthManager.h"
#include "Classes/Logic/Game/Cm.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "engine/Http.h"
#include "engine/Log.h"
#include "platform/PlatformImpl.h"
#include "platform/Service.h"

// Only Unknown lets an unforced check go out; Linked and Asked both hold it back.
enum E_RealName : u8 { RealName_Unknown, RealName_Linked, RealName_Asked };

void AuthManager::CheckRealName(bool force) {
    if (!g_bIsVNRealname || m_accountId < 1 || (g_VnRealName != RealName_Unknown && !force)) return;
    // Set before the request leaves, so a second unforced call returns at once while the answer is
    // pending.
    g_VnRealName = RealName_Asked;
    const std::string key = Service::getText("realNameKey"), user = std::to_string(m_accountId), time = _now();
    // The digest joins key, user, time and secret in this order with '|'. The address repeats the
    // first three, so both must be built from the same values; the secret goes out only within the
    // digest.
    const std::string hash = CMD5::MDString(key + '|' + user + '|' + time + '|' + Service::getText("realNameSecret"));
    engine::HttpClient::instance()->get(Service::getText("realNameService") + "/copub/check-account?api_key=" +
                                            UrlEncode(key) + "&copub_user_id=" + user + "&ts=" + time + "&hash=" + hash,
                                        this, &AuthManager::_completeCheckRealName, {.connect = 3, .read = 3});
}

// An answer that can't be used lets the loading ask again.
void AuthManager::_completeCheckRealName(engine::HttpResponse& response) {
    const std::string user = std::to_string(m_accountId);
    // The closing '&' keeps account 12 from matching a request made for 123. An answer for another
    // account leaves the state as it is.
    if (response.request->url.find("&copub_user_id=" + user + '&') == std::string::npos) return;  // changed since
    g_VnRealName = RealName_Unknown;
    Json::Value reply;
    if (!response.succeeded || !CreateJsonValue(response.body, reply) || !reply.isObject()) return;
    const Json::Value &error = reply["error_code"], &data = reply["data"];
    if (!error.isInt() || error.asInt() != 0 || !data.isObject()) return;
    const Json::Value& linked = data["account_linked"];
    // JsonCpp counts null as convertible to a boolean, so a missing field is ruled out first; the
    // numbers 0 and 1 pass like false and true.
    if (linked.isNull() || !linked.isConvertibleTo(Json::booleanValue)) return;
    engine::log("AuthManager:VN account_linked = %d", linked.asBool());
    // Asked keeps later unforced checks from opening the page again.
    g_VnRealName = linked.asBool() ? RealName_Linked : RealName_Asked;
    if (linked.asBool()) return;
    PlatformImpl::getInstance()->OpenGrowserSkip(
        Service::getText("realNamePage") + "/v1/verify_phone?api_key=" + UrlEncode(Service::getText("realNameKey")) +
            "&game_user_id=" + user,
        false);
}
