/*
 * Shows one window with three faces: a plain notice, a privacy form with a tick box, and
 * agreements handed over by the platform. Opening it always starts with the notice, and checkShow
 * or checkShowEUNormal then switches to another face. The role's versionNotice chooses the text
 * and is cleared by _confirm, while accepting the platform's agreements goes on to the login
 * server instead.
 */
#include "Classes/UI/Login/NoticeVersionFrame.h"

#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/Player_Notify.h"
#include "Classes/Logic/Player/Player_Role.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/System/Links.h"
#include "platform/PlatformImpl.h"
#include "platform/Service.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

static std::string PoliciesPage() {
    return Service::getText(g_Lang == Lang_TraditionalChinese ? "policiesPageTraditionalChinese"
                            : g_Lang == Lang_Japanese         ? "policiesPageJapanese"
                                                              : "policiesPage");
}

void NoticeVersionFrame::_initUI() {
    Click("CanvasInfo.CanvasMain.GoCanvas", [] { Browse(PoliciesPage(), true); });
    for (const char* confirm : {"CanvasInfo.CanvasMain.SubMitCanvas", "#BtnSubmit"})
        Click(confirm, &NoticeVersionFrame::_confirm);
    Click("#PrivacyCanvas.SelectCanvas", &NoticeVersionFrame::_toggle);
    Click("#PrivacyCanvas.LabCanvas1", [] { Browse(g_strTermsofServiceUrl); });
    Click("#PrivacyCanvas.LabCanvas3", [] { Browse(g_strPrivacyPolicyUrl); });
    Click("#BtnAgree", &NoticeVersionFrame::_onClickAgree);
    Click("#ClsoeImg", [] { GameLogic::m_pThis->Exit(); });
    Get<D_Label>("CanvasInfo.CanvasMainEUNormal.LabelContent")->SetVerticalAlignment(Text_Top);
    const D_Control& link = *Get("CanvasInfo.CanvasMainEUNormal.CanvasLabelAgreement1");
    // The right edge of the first link in the layout, kept because checkShowEUNormal changes the
    // link's width and must place it anew.
    m_firstLinkEnd = link.getPosition().x + float(link._width());
}

void NoticeVersionFrame::_setText() {
    TextId("CanvasInfo.TitleLabel", 563);
    TextId("CanvasInfo.CanvasMain.SubMitCanvas.Label", 218);
    TextId("CanvasInfo.CanvasMain.GoCanvas.Label", 34080);
    auto* policies = Get<D_Canvas>("CanvasInfo.CanvasMain.GoCanvas");
    if (policies->GetControls().size() > 1) PlaceRow(policies, Gaps_Between);  // some layouts have a picture beside it
    LayOutLinks(*Get<D_Canvas>("#PrivacyCanvas"), 5);
}

void NoticeVersionFrame::_initData() {
    constexpr u32 OfTerms = 1;
    // The tick never survives from an earlier opening, so the player has to set it each time.
    m_agreed = false;
    TextId("CanvasInfo.CanvasMain.LabelContent", my<Player_Role>()->GetRole().versionNotice == OfTerms ? 558 : 559);
    _showFace(Face_Notice);
}

// The notice and the privacy form share CanvasMain and differ in their lower part: two buttons on
// one, tick box, links and submit button on the other. The agreements replace all of it.
void NoticeVersionFrame::_showFace(Face face) {
    const bool isPrivacy = face == Face_Privacy, isAgreements = face == Face_Agreements;
    Visible({{"CanvasInfo.CanvasMain", !isAgreements},
             {"CanvasInfo.TitleLabel", !isAgreements},
             {"CanvasInfo.CanvasMainEUNormal", isAgreements},
             {"#PrivacyCanvas", isPrivacy},
             {"#BtnSubmit", isPrivacy},
             {"CanvasInfo.CanvasMain.GoCanvas", !isPrivacy},
             {"CanvasInfo.CanvasMain.SubMitCanvas", !isPrivacy}});
}

// ---- changed terms, in the city or while the game loads

void NoticeVersionFrame::setEUProtocol(bool known, bool needed) {
    m_isKnown = known;
    m_isNeeded = needed;
}

// Can be asked repeatedly while loading. It answers true only when the window is closed, the
// requirement is known and no express consent is needed. Otherwise loading waits, and with
// versionNotice 1 the form opens. _confirm leaves both flags alone, so only setEUProtocol can turn
// the answer to true.
bool NoticeVersionFrame::checkShow() {
    if (IsShow() || !m_isKnown) return false;
    if (!m_isNeeded) return true;
    if (my<Player_Role>()->GetRole().versionNotice == 1) {
        Show();
        // Has to follow Show, whose _initData sets the notice's face and text.
        refreshView();
    }
    return false;
}

void NoticeVersionFrame::refreshView() {
    _showFace(Face_Privacy);
    TextId("CanvasInfo.CanvasMain.LabelContent", my<Player_Role>()->GetRole().versionNotice == 2 ? 601 : 595);
    _refreshAllAgreementState();
}

void NoticeVersionFrame::_refreshAllAgreementState() {
    Visible("#PrivacyCanvas.SelectCanvas.Img2", m_agreed);
    // The submit button works only while the box is ticked, which is what makes the consent
    // express.
    Enable("#BtnSubmit", m_agreed);
}

void NoticeVersionFrame::_toggle() {
    m_agreed = !m_agreed;
    _refreshAllAgreementState();
}

void NoticeVersionFrame::_confirm() {
    my<Player_Role>()->GetRole().versionNotice = 0;  // before Close, which opens the next notice
    RequestNoticeVersion();
    Close(false);
    // Runs after the window has closed, so that a further notice finds it free.
    my<Player_Notify>()->CheckNotify();
}

// ---- agreements of the platform

void NoticeVersionFrame::checkShowEUNormal(const std::string& title, const std::string& content,
                                           const std::string& button, const std::string& agreements) {
    constexpr size_t Links = 2;
    // A second request while the window is open is ignored and doesn't replace the texts.
    if (IsShow()) return;
    Show();
    _showFace(Face_Agreements);
    auto& canvas = *Get<D_Canvas>("CanvasInfo.CanvasMainEUNormal");
    canvas.Text("LabelTitle", title);
    ScrollText("CanvasInfo.CanvasMainEUNormal.LabelContent", content);
    canvas.Text("#BtnAgree.Label", button);
    // "A+x;B+y" gives link A to address x and link B to address y. Neither names nor addresses may
    // contain "+" or ";", as both are split there.
    const std::vector<std::string> items = SplitStdString(agreements, ";");
    for (size_t i = 0; i < Links; ++i) {
        D_Canvas& link = *canvas.Get<D_Canvas>(FormatText("CanvasLabelAgreement%d", {i + 1}));
        // Runs over both links of the layout, not over the items, so a link without an item gets
        // no parts and is hidden.
        const auto parts = i < items.size() ? SplitStdString(items[i], "+") : std::vector<std::string>();
        link.setVisible(parts.size() == 2);
        if (parts.size() != 2) continue;
        link.Text("Label", parts[0]);
        FitToText(link);
        // The first link keeps its right edge and grows to the left. With the edge at 300 and a
        // text 140 wide it starts at 160.
        if (i == 0) link.setPositionX(m_firstLinkEnd - float(link._width()));
        // The address is copied into the handler, because parts is gone by the time of the click.
        link.OnClick([address = parts[1]](D_Control*) { Browse(address); });
    }
}

void NoticeVersionFrame::_onClickAgree() {
    // The platform hears of the consent first. Then the connection is set to idle and the login
    // server is called.
    PlatformImpl::getInstance()->agreementDialogSignClickOther();
    Close(false);
    GameLogic::m_pThis->SetConSrvStep(ConSrv_Idle, true);
    GameLogic::m_pThis->ConnectLoginSrv();
}
