/*
 * Downloads an XML document of notices and shows the one that belongs to the current activity,
 * with a button for a gift or for another screen. Two answers are needed: RespAcInfo starts the
 * download that _documentArrived reads into m_notices, and Server_RespAcNotice brings m_state.
 * They may come in either order, as each ends in Refresh, which draws only when both fit the
 * activity. Claiming a gift changes m_state and redraws just the lower part.
 */
#include "Classes/UI/Event/Notices/ActivityExNoticeSubFrame.h"

#include <tinyxml2.h>

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Activity.h"
#include "Classes/Logic/Hero/Player_HeroPools.h"
#include "Classes/Logic/Task/Player_GiftTask.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/HeroRecruit/HeroRecruitNew2Frame.h"
#include "Classes/UI/HeroRecruit/HeroRecruitNewFrame.h"
#include "platform/PlatformImpl.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ScrollViewEx.h"

static const ActivityExBaseSubFrame::For s_page(145, ActivityExNoticeSubFrame::m_pThis);

void ActivityExNoticeSubFrame::_initUI() {
    Click("CanvasMain.CanvasBottom.ButtonGo", &ActivityExNoticeSubFrame::_go);
    Click("CanvasMain.CanvasBottom.ButtonGet", [this] { RequestAcNotticeReward(m_activity); });
}

// ---- the document

void ActivityExNoticeSubFrame::RespAcInfo(const MSG_RESP_AC_INFO& info) {
    const std::string address = info.notice();
    // The same address is not fetched twice. ClearData empties m_address, which lets the next call
    // through.
    if (address.empty() || address == m_address) return;
    m_address = address;
    m_notices.clear();
    engine::HttpClient::instance()->get(address, this, &ActivityExNoticeSubFrame::_documentArrived,
                                        {.connect = 3, .read = 4});
}

// A missing element and one without text both give an empty string, which atoi later turns into 0.
static std::string textOf(const tinyxml2::XMLElement& parent, const char* name) {
    const tinyxml2::XMLElement* element = parent.FirstChildElement(name);
    return element && element->GetText() ? element->GetText() : "";
}

void ActivityExNoticeSubFrame::_documentArrived(engine::HttpResponse& response) {
    enum { Text = 1, Picture };
    if (response.request->url != m_address) return;  // another document is awaited by now
    tinyxml2::XMLDocument document;
    // Parse returns zero on success, hence the negation.
    const bool isRead = response.succeeded && !document.Parse(response.body.data(), response.body.size());
    const tinyxml2::XMLElement* root = isRead ? document.RootElement() : nullptr;
    // The notices are the grandchildren of the root: its first child is the list that holds them.
    const tinyxml2::XMLElement* notices = root ? root->FirstChildElement() : nullptr;
    // Forgetting the address after a failure lets the next RespAcInfo try the same document again.
    if (!notices) return ClearData();
    for (auto* one = notices->FirstChildElement(); one; one = one->NextSiblingElement()) {
        Notice notice{textOf(*one, "Title"), "", ""};
        // The count runs on across the lists of a notice, so at most two items are read in all. Of
        // two items of the same type, the later one wins.
        int shown = 0;
        for (auto* list = one->FirstChildElement("List"); list; list = list->NextSiblingElement("List"))
            for (auto* item = list->FirstChildElement(); item && shown < 2;
                 item = item->NextSiblingElement(), ++shown) {
                const int type = atoi(textOf(*item, "Type").c_str());
                if (type == Text) notice.text = textOf(*item, "Content");
                if (type == Picture) notice.picture = textOf(*item, "Content");
            }
        if (!notice.picture.empty() && !m_pictures->IsHere(notice.picture)) m_pictures->Fetch(notice.picture);
        // A missing or unreadable MarkId becomes 0 and the notice is dropped. If an event occurs
        // twice, the later notice replaces the earlier.
        if (const int event = atoi(textOf(*one, "MarkId").c_str()); event >= 1) m_notices[event] = std::move(notice);
    }
    Refresh(true);
}

// The picture stands above the text, whatever its length.
static void placeContent(D_ScrollViewEx& view) {
    // The first layout measures the content, the second arranges it in the final height, which is
    // never less than the view's. In a view 300 high, content of 500 gets the offset -200, while
    // content of 120 is stretched to 300 and gets 0.
    const T_Run column{.column = true};
    const engine::Size seen = view.getViewSize();
    const float height = std::max(Tool_forceDoLayout(view.GetContent(), 0, column), seen.height);
    view.setContentSize({seen.width, height});
    Tool_forceDoLayout(view.GetContent(), 0, column);
    view.AdjustViewOffset({0, seen.height - height});
}

void ActivityExNoticeSubFrame::Refresh(bool isLoaded) {
    const auto notice = m_notices.find(m_activity);
    // m_state may still describe another activity, so its number is compared before anything is
    // drawn.
    if (!IsShow() || !isLoaded || m_state.activity != m_activity || notice == m_notices.end()) return;
    const auto& [title, text, picture] = notice->second;
    auto& view = *Get<D_ScrollViewEx>("CanvasMain.ScrollView");
    Visible("CanvasMain");
    _tint(*this,
          {"CanvasMain.ImageBg", "CanvasMain.CanvasBottom.Image", "#CanvasImage.ImageBg", "#CanvasImage.ImageBox"},
          _theme().Pic1);
    Text("CanvasMain.LabelTitle", title);
    view.Visible("CanvasImage", !picture.empty());
    view.Visible("CanvasImage.Image");
    if (!picture.empty()) m_pictures->Show(view.Get<D_Image>("CanvasImage.Image"), picture);
    view.Text("LabelDesc", text);
    // The height depends on the text and on whether the picture is visible, so this comes after
    // both are set.
    placeContent(view);
    _drawWay();
}

// ---- the button that leads elsewhere

void ActivityExNoticeSubFrame::_drawWay() {
    const bool isGift = m_state.way == Notice_Gift;
    auto& bottom = *Get<D_Canvas>("CanvasMain.CanvasBottom");
    bottom.setVisible(m_state.way != Notice_Plain);
    bottom.Visible({{"ButtonGet", isGift}, {"CanvasRes", isGift}, {"ButtonGo", !isGift}});
    bottom.Text("CanvasRes.Label", "%d", int(m_state.amount));
    bottom.TextId("ButtonGet.Label", m_state.isClaimed ? Phrase::AlreadyTaken : Phrase::ClaimNow);
    bottom.Enable("ButtonGet", !m_state.isClaimed);
    // From Notice_OwnPage on, the button keeps the text of its layout.
    if (m_state.way >= Notice_OwnPage) return bottom.Get<D_Label>("ButtonGo.Label")->ShowLayoutText();
    bottom.TextId("ButtonGo.Label", m_state.way == Notice_Screen ? Phrase::GoThere : Phrase::Go);
}

void ActivityExNoticeSubFrame::_go() {
    enum { ThanksShop = 1, Altar, HeroList, Gifts, ExtraAltar };
    if (m_state.way == Notice_Page || m_state.way == Notice_OwnPage)
        return PlatformImpl::getInstance()->OpenGrowserSkip(m_state.address(), true);
    if (m_state.way == Notice_Browser) return PlatformImpl::getInstance()->BrowserToJump(m_state.address(), true);
    if (m_state.way != Notice_Screen) return;
    switch (m_state.screen) {
        case ThanksShop:
            return my<Player_GiftTask>()->DoRequestGiftTaskInfo(2);
        case ExtraAltar:
            // While the extra activity runs, the button opens its altar, or does nothing if there
            // is none. Otherwise the case falls through to the usual altar.
            if (my<Player_HeroPools>()->IsHeroExtraActivity())
                return HeroRecruitHall::HasAltar() ? HeroRecruitNew2Frame::m_pThis->Show(Recruit_Extraction) : void();
            [[fallthrough]];
        case Altar:
            return HeroRecruitNewFrame::m_pThis->Show(Recruit_Credit);
        case HeroList:
            return HeroEntranceFrame::m_pThis->Show(Entrance_Heroes, Train_Heroes);
        case Gifts:
            return my<Player_GiftTask>()->DoRequestGiftTaskInfo(0);
    }
}

// ---- answers

void ActivityExNoticeSubFrame::Server_RespAcNotice(const MSG_RESP_AC_TAG_NOTICE* message) {
    // The state is stored whatever activity it is for; Refresh then decides whether it fits the
    // open one.
    m_state = *message;
    NC::Notify(EventNewsTold, message->activity, message->isSeen);
    Refresh(true);
}

void ActivityExNoticeSubFrame::Server_RespAcNotticeReward(const MSG_RESP_AC_NOTICE_GAIN* message) {
    constexpr int ClaimedBefore = 3;
    // An answer that the gift was claimed before is handled like a success, so the button is
    // disabled in both cases.
    if (message->activity != m_activity || (!_isGranted(message->result) && message->result != ClaimedBefore)) return;
    NC::Notify(EventNewsTold, message->activity, message->isSeen);
    m_state.isClaimed = 1;
    if (IsShow()) _drawWay();
}
