/*
 * Fetches published data over HTTP and turns them into the game's own records: two activity
 * reports in XML, and the cash shop's offers and an app promotion in JSON. The request methods
 * send their addresses through _get, and a completion method parses each answer. Activity and shop
 * answers are checked before stored data are cleared, so a failed one leaves the former lists in
 * place. Reading is lenient: a missing field gives an empty text or a default, or leaves its
 * target alone. Both reports write the time zone in g_bEventUrlData, which has to be known before
 * the entries' times are worked out.
 */
#include <json/json.h>
#include <tinyxml2.h>

#include "Classes/DBC/StaticDB_Activity.h"
#include "Classes/DBC/StaticDB_CashShop.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/PublishedInfo.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/DeviceClock.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Stage.h"
#include "Classes/UI/BattlePass/BPInfoFrame.h"
#include "Classes/UI/BattlePass/BPInfoFrame2.h"
#include "Classes/UI/Payment/GiftShopPages.h"
#include "Classes/UI/System/AppPromotionFrame.h"
#include "engine/Http.h"
#include "platform/PlatformImpl.h"
#include "xml/KqPublic.h"
#include "xml/Tinyxml_loader.h"

using KqPublic::Number;
using tinyxml2::XMLElement;

EventUrlData g_bEventUrlData;
// Its state is Requested while an answer is awaited and then takes the error number of a readable
// answer.
AppPromotionInfo g_AppPromotionInfo;
bool g_bAppPromotionNotice;

namespace {

// The text of a child element, or "".
const char* textOf(const XMLElement& parent, const char* name) {
    const XMLElement* child = parent.FirstChildElement(name);
    // The result isn't null even if the child is missing or has no text, so callers may look at
    // its first character straight away.
    return child && child->GetText() ? child->GetText() : "";
}

int numberOf(const XMLElement& parent, const char* name) { return Number(textOf(parent, name)); }

// An absent or empty element leaves the value as it was, so defaults and earlier settings survive.
// The cast cuts a number that is too large for a small target.
template <class Value>
void readNumber(const XMLElement& parent, const char* name, Value& value) {
    if (*textOf(parent, name)) value = static_cast<Value>(numberOf(parent, name));
}

void readDate(const XMLElement& parent, const char* name, i64& value) {
    const char* text = textOf(parent, name);
    // A text that can't be read as a date is treated like a missing one: the value stays.
    if (const auto time = *text ? API_StringToTimeEX(text) : std::nullopt) value = *time;
}

// A time in the report's time zone, in seconds since 1970.
int timeOf(const XMLElement& parent, const char* name) {
    // 0 stands for a missing or unreadable time and isn't shifted, so it can still be told from a
    // real one. With an offset of 3600, a parsed time of 1000 becomes 4600.
    i64 time = 0;
    readDate(parent, name, time);
    return time ? static_cast<int>(time + g_bEventUrlData.offset()) : 0;
}

// Calls the reader for each "array" of the sections with this name.
template <class Read>
void forEachEntry(const XMLElement& parent, const char* section, Read read) {
    // A section may occur several times; the entries are then run through like one list, in
    // document order.
    for (const XMLElement* list = parent.FirstChildElement(section); list; list = list->NextSiblingElement(section))
        for (const XMLElement* entry = list->FirstChildElement("array"); entry;
             entry = entry->NextSiblingElement("array"))
            read(*entry);
}

T_ActivityContent readDetail(const XMLElement& entry) {
    T_ActivityContent detail;
    readNumber(entry, "Type", detail.type);
    const std::string content = textOf(entry, "DetailContent");
    // Only type 2 is split into rewards; other types keep their text as it is. "1:20:3,4:50" gives
    // the single reward {1, 20, 3}, because the second piece has fewer than three parts and is
    // dropped.
    if (detail.type != 2) {
        detail.content = content;
        return detail;
    }
    for (const std::string& reward : SplitStdStringChar(content, ',')) {
        const auto parts = SplitStdStringInt(reward, ":");
        if (parts.size() >= 3) detail.rewards.push_back({static_cast<u8>(parts[0]), parts[1], parts[2]});
    }
    return detail;
}

// Services write numbers either as numbers or as texts.
std::string textOf(const Json::Value& object, const char* key) {
    // JsonCpp gives a null value for a missing key, and null converts to "". Lists and objects
    // can't be converted and give "" as well. The parent has to be an object or null for this
    // lookup, so callers check that first.
    const Json::Value& value = object[key];
    return value.isConvertibleTo(Json::stringValue) ? value.asString() : "";
}
// Both 12 and "12" give 12; a text that doesn't begin with a number gives 0.
int numberOf(const Json::Value& object, const char* key) { return atoi(textOf(object, key).c_str()); }

// Reads the fields in groups and stops at the first incomplete one, so an offer may come back
// filled only in part. Without pc_id or pc_name the id keeps its initial value, by which
// _completeShopInfo recognises an unusable answer.
T_CashShopInfo readOffer(const Json::Value& entry) {
    T_CashShopInfo offer;
    auto has = [&](const char* key) { return entry.isObject() && !entry[key].isNull(); };
    if (!has("pc_id") || !has("pc_name")) return offer;
    offer.id = numberOf(entry, "pc_id");
    offer.name = textOf(entry, "pc_name");
    if (!has("pc_point") || !has("pc_free_point") || !has("pc_flag")) return offer;
    offer.points = numberOf(entry, "pc_point");
    offer.freePoints = numberOf(entry, "pc_free_point");
    offer.flag = static_cast<u8>(numberOf(entry, "pc_flag"));
    if (!has("pcc_price_usd")) return offer;
    offer.priceUsd = strtof(textOf(entry, "pcc_price_usd").c_str(), nullptr);
    // "EUR:4.99|GBP:3.99" gives two prices, stored under EUR and GBP. A piece that doesn't split
    // into exactly two parts is skipped, and if a name occurs twice, the later price counts.
    for (const std::string& price : SplitStdStringChar(textOf(entry, "pcc_price_cfg"), '|')) {
        const auto parts = SplitStdStringChar(price, ':');
        if (parts.size() == 2) offer.prices[parts[0]] = strtof(parts[1].c_str(), nullptr);
    }
    return offer;
}

}  // namespace

void GameLogic::_requestConfigInfo() {
    if (GetMainPlayer()->GetUserId() == 0) return;
    // A call that comes too soon is dropped, not postponed; the reports are then the ones from the
    // request before.
    if (!HasPassed(5'000, m_activityRequestTime)) return;
    m_activityRequestTime = engine::Director::instance()->now();
    // Begins with "?", so the event addresses mustn't have a query of their own, whereas the
    // shop's address is continued with "&" and needs one. The changing time keeps caches from
    // answering with an old report.
    const std::string moment = "?rnd_t=" + std::to_string(ServerNow());
    if (!g_strEventUrl.empty()) _get(g_strEventUrl + moment, &GameLogic::_completeActivityInfo);
    if (!g_strEventUrlEx.empty()) _get(g_strEventUrlEx + moment, &GameLogic::_completeActivityInfoEx);
    g_bLinkShowFlag = false;
}

void GameLogic::_completeActivityInfo(engine::HttpResponse& response) {
    const auto document = Tinyxml_loader::LoadTiXmlCodumentOnData(response.body.data(), response.body.size());
    const XMLElement* root = response.succeeded && document ? document->RootElement() : nullptr;
    // A failed request and an unreadable document both leave here, before the list is cleared.
    if (!root) return;
    EventUrlData& report = g_bEventUrlData;
    // Without this element the present setting stays; with it, only 1 means open.
    if (root->FirstChildElement("isOpen")) report.open = numberOf(*root, "isOpen") == 1;
    // The zone has to be read before the entries, because timeOf adds g_bEventUrlData.offset() to
    // their times.
    readNumber(*root, "timezone", report.timeZone);
    readNumber(*root, "skew_timezone", report.timeZoneSkew);
    // The report's own start and end are stored as parsed, without the offset that the entries'
    // times get.
    readDate(*root, "starttime", report.start);
    readDate(*root, "endtime", report.end);

    StaticDB::ClearActivityInfo();
    int index = 0;
    // The index runs on across sections: two sections with 2 and 3 entries give 0 to 4.
    forEachEntry(*root, "ActivityReport", [&](const XMLElement& entry) {
        StaticDB::AddActivityInfo({
            .index = index++,
            .start = timeOf(entry, "starttime"),
            .end = timeOf(entry, "endtime"),
            .taskId = static_cast<u8>(numberOf(entry, "TaskID")),
            .imageIcon = static_cast<u8>(numberOf(entry, "ImageIcon")),
            .smallIcon = static_cast<u8>(numberOf(entry, "SmallIcon")),
            .name = textOf(entry, "Name"),
            .comment = textOf(entry, "Comment"),
            .time = textOf(entry, "Time"),
            .rewardComment = textOf(entry, "RewardComment"),
            .url = textOf(entry, "Url"),
        });
    });
}

void GameLogic::_completeActivityInfoEx(engine::HttpResponse& response) {
    const auto document = Tinyxml_loader::LoadTiXmlCodumentOnData(response.body.data(), response.body.size());
    const XMLElement* root = response.succeeded && document ? document->RootElement() : nullptr;
    if (!root) return;
    // This report writes its names with other capitals than the first one, and XML names are
    // case-sensitive, so the two sets of names can't be exchanged.
    readNumber(*root, "Timezone", g_bEventUrlData.timeZone);

    StaticDB::ClearActivityInfoEx();
    int index = 0;
    forEachEntry(*root, "ActivityReport", [&](const XMLElement& entry) {
        // StartTime and EndTime are each read twice: as a shifted number to calculate with and as
        // the published text.
        T_ActivityInfoEx activity{
            .index = index++,
            .start = timeOf(entry, "StartTime"),
            .end = timeOf(entry, "EndTime"),
            .imageIcon = static_cast<u8>(numberOf(entry, "ImageIcon")),
            .smallIcon = static_cast<u8>(numberOf(entry, "SmallIcon")),
            .name = textOf(entry, "Name"),
            .startText = textOf(entry, "StartTime"),
            .endText = textOf(entry, "EndTime"),
            .details = {},
            .buttons = {},
        };
        forEachEntry(entry, "ActivityDetail",
                     [&](const XMLElement& detail) { activity.details.push_back(readDetail(detail)); });
        forEachEntry(entry, "ActivityButton", [&](const XMLElement& button) {
            activity.buttons.push_back({.type = numberOf(button, "ButtonType"),
                                        .nameId = numberOf(button, "ButtonNameId"),
                                        .name = textOf(button, "ButtonName"),
                                        .url = textOf(button, "ButtonUrl")});
        });
        // Moved only when details and buttons are complete, since the local record mustn't be
        // relied on afterwards.
        StaticDB::AddActivityInfoEx(std::move(activity));
    });
}

static std::string s_askedOffers;  // address of the last request; an earlier one may have been a former account's

void GameLogic::CheckShopInfoInfo() {
    static i64 s_user;  // whose offers were asked for last
    // exchange stores the present user and returns the one before. After a change from user 7 to
    // user 9, the comparison 7 == 9 fails and the offers are requested at once; for the same user,
    // the interval has to pass first.
    if (std::exchange(s_user, GetUserId()) == GetUserId() && !HasPassed(60'000, m_shopRequestTime)) return;
    m_shopRequestTime = engine::Director::instance()->now();
    std::string url = g_strCashShopUrl + "&rnd_t=" + std::to_string(ServerNow());
    UrlAddQueryParam(url, "m_id", std::to_string(GetMainPlayer()->GetUserId()));
    _get(url, &GameLogic::_completeShopInfo);
    s_askedOffers = url;
}

void GameLogic::_completeShopInfo(engine::HttpResponse& response) {
    // The address contains the user and the time, so a late answer that was meant for another
    // account doesn't match and is dropped.
    if (response.request->url != s_askedOffers) return;
    Json::Value offers;
    if (!response.succeeded || !CreateJsonValue(response.body, offers)) return;
    std::vector<T_CashShopInfo> read;
    // Going through an object yields its member values. An answer such as {"error": 5} therefore
    // gives one offer without an id and is rejected below, while an empty list passes and empties
    // the shop.
    for (const Json::Value& entry : offers) read.push_back(readOffer(entry));
    // A service's error message mustn't close the shop.
    if (!offers.empty() && std::ranges::none_of(read, &T_CashShopInfo::id)) return;
    StaticDB::ClearCashShopInfo();
    for (T_CashShopInfo& offer : read) StaticDB::AddCashShopInfo(std::move(offer));
    // The pages are refreshed only after the whole list has been replaced, so they don't draw a
    // half-filled one.
    GiftCashPage::m_pThis->Refresh();
    GiftDiamondPage::m_pThis->Refresh();
    BPInfoFrame::m_pThis->Refresh();
    BPInfoFrame2::m_pThis->Refresh();
}

void GameLogic::RequestAppPromotion(const std::string& url) {
    // Holds back a second request while the first is still under way.
    if (g_AppPromotionInfo.state == AppPromotionInfo::Requested) return;
    g_AppPromotionInfo.state = AppPromotionInfo::Requested;
    _get(url, &GameLogic::_completeAppPromotion);
}

void GameLogic::_completeAppPromotion(engine::HttpResponse& response) {
    Json::Value answer;
    if (!response.succeeded || !CreateJsonValue(response.body, answer) || !answer.isObject()) return;
    AppPromotionInfo& promotion = g_AppPromotionInfo;
    // A number other than 0 stays in the state and leaves the rest of the record as it was. A
    // missing "error" counts as 0, so the check for a result object is needed too.
    promotion.state = numberOf(answer, "error");
    const Json::Value& result = answer["result"];
    if (promotion.state != 0 || !result.isObject()) return;
    // Replaces the whole record, so nothing of a former promotion remains; the state isn't named
    // here and takes its default.
    promotion = {
        .id = textOf(result, "id"),
        .title = textOf(result, "title"),
        .content = textOf(result, "content"),
        .image = textOf(result, "img"),
        .localImage = "",
        .clickUrl = textOf(result, "click_url"),
        .targetApp = textOf(result, "target_app_sign"),
        .pointName = textOf(result, "point_name"),
        .points = numberOf(result, "points"),
    };
    // The notice can only be switched off here; if the app isn't installed, the flag stays as it
    // is.
    if (PlatformImpl::getInstance()->IsInstalled(promotion.targetApp)) g_bAppPromotionNotice = false;
    AppPromotionFrame::m_pThis->DownImg();
}
