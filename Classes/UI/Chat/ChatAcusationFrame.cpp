/*
 * Collects a report about another player and hands it to the platform. Show fills in the accused
 * and his words, _choose marks one reason, and _report sends the whole. m_isPending blocks further
 * reports until SetPending(false) is called.
 */
#include "Classes/UI/Chat/ChatAcusationFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "platform/PlatformImpl.h"
#include "uitoolkit/D_EditBox.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_UI.h"

constexpr int Reasons = 4;
constexpr const char* Accused = "AccusationObject.TargetLab";

void ChatAcusationFrame::_initUI() {
    constexpr int Describe = 153;
    for (int reason = 1; reason <= Reasons; ++reason)
        Click(FormatText("AccusationReason.Reason%d.ReasonRadio", {reason}), [this, reason] { _choose(reason); });
    auto* description = Get<D_EditBox>("AccusationAnother.EditAccusation");
    description->setInputMaxLength(-1);
    description->SetTip(GetTextInfo(Describe));
    description->SetTipSize(GetFixedSize(20));
    description->SetTipColor({152, 88, 32});
    Click("AccusationBtn", &ChatAcusationFrame::_report);
    HideLeftovers({"AccusationObject.TargetKVO"});
}

void ChatAcusationFrame::_choose(int reason) {
    m_reason = reason;
    for (int other = 1; other <= Reasons; ++other)
        Visible(FormatText("AccusationReason.Reason%d.ReasonRadio.ReasonHook", {other}), other == reason);
}

void ChatAcusationFrame::Show(const T_AcusationData& accused) {
    constexpr int NoEvidence = 146, WithEvidence = 1;
    Show(true);
    if (!IsShow()) return;
    // Has to be compared before m_accused is overwritten below. Opening the form again for the
    // same player keeps the description and the reason; another player starts with an empty
    // description and a reason that depends on whether there is evidence.
    if (accused.user != m_accused.user) {
        Get<D_EditBox>("AccusationAnother.EditAccusation")->SetText("");
        _choose(accused.evidence.empty() ? Reasons : WithEvidence);
    }
    m_accused = accused;
    Text(Accused, PlainText(accused.name));
    _placeName();
    Text("AccusationEvidence.Evidencebk.EvidenceLab",
         accused.evidence.empty() ? GetTextInfo(NoEvidence) : PlainText(accused.evidence));
}

// The name follows the caption, whose length depends on the language. Some layouts have a sign before both.
void ChatAcusationFrame::_placeName() {
    const D_Control* sign = GetControl("AccusationObject.ImgCircle");
    auto* caption = Get<D_Label>("AccusationObject.TxtLab");
    if (!sign) return PlaceAfter(caption, Get(Accused), 10);
    const float length = caption->getFontContentSize().width;
    // Measured from the sign: a caption 100 long in font size 20 puts the name 120 to the right.
    // In Arabic, at scale 1, it goes 60 to the left.
    const float aside = IsArial() ? -length / 2 - 10 * D_UI::m_pThis->GetFixedScale() : length + caption->GetFontSize();
    Get(Accused)->setPositionX(sign->getPositionX() + aside);
}

void ChatAcusationFrame::_report() {
    const std::string description = Get<D_EditBox>("AccusationAnother.EditAccusation")->GetText();
    // Without a quoted line, the player's own description serves as the evidence, so one of the
    // two must be filled.
    const std::string& evidence = m_accused.evidence.empty() ? description : m_accused.evidence;
    // The order matters: a refused report must not set the pending flag, or the corrected one
    // would be blocked.
    if (Refuse(evidence.empty(), 149) || std::exchange(m_isPending, true)) return;
    PlatformImpl::getInstance()->onReportingInGame(evidence, std::to_string(m_accused.user), m_accused.name,
                                                   ReportingType(m_reason), description);
}
