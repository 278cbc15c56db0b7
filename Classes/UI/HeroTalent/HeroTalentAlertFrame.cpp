#include "Classes/UI/HeroTalent/HeroTalentAlertFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/UI/HeroTalent/HeroRerollFrame.h"

constexpr const char* Lit[] = {"#CanvasEffect", "CanvasMain.ImageTalent"};

int HeroTalentAlertFrame::_title() const { return 34472; }
std::string HeroTalentAlertFrame::_levelText(int level) const {
    return FormatText(GetTextInfo(Phrase::Level), {level});
}

void HeroTalentAlertFrame::_initUI() {
    Click("#ButtonGo", [this] {
        Close(false);  // while it shrinks, the screen below takes no clicks
        m_screen->GoTab(HeroRerollFrame::Tab_Once);
    });
    Click("#ButtonGoon", [this] {
        for (const char* control : Lit) _stopUIEffect(control);
        _setStateStop(true);
        m_screen->ContinueRun();
    });
    Click("#ButtonStop", [this] { m_screen->StopRun(); });
}

void HeroTalentAlertFrame::_initData() {
    SetTitleId(_title());
    SetButtonOKVisible(false);
    Visible({{"CanvasMain", false}, {"CanvasMain.ImageNumBg", IsArial()}});
    _setStateStop(true);
}

void HeroTalentAlertFrame::Show(HeroRerollFrame* screen, bool animated) {
    m_screen = screen;
    AlertSimpleFrame::Show(animated);
}

void HeroTalentAlertFrame::Close(bool animated) {
    if (GetRoot())
        for (const char* control : Lit) _stopUIEffect(control);
    AlertSimpleFrame::Close(animated);
    if (m_screen && m_screen->IsRunning()) m_screen->StopRun();
}

void HeroTalentAlertFrame::_setStateStop(bool running) {
    Visible({{"#ButtonGo", !running}, {"#ButtonGoon", !running}, {"#ButtonStop", running}});
    Enable("#ButtonGoon", m_screen && m_screen->GetRemaining() > 0);
}

void HeroTalentAlertFrame::Refresh() {
    if (!IsShow()) return;
    _fill();
    if (!m_screen->IsRunning()) return ShowStopped();
    const bool isOver = !m_screen->GetRemaining() || m_screen->IsWanted(m_screen->GetDrawn());
    isOver ? m_screen->StopRun() : m_screen->GoonTalentWithAction();
}

void HeroTalentAlertFrame::ShowStopped() {
    constexpr u16 Stopped = 429, Shine = 420;
    if (!IsShow() || m_closing) return;
    _setStateStop(false);
    for (const auto& [effect, control] : {std::pair{Stopped, Lit[0]}, {Shine, Lit[1]}}) {
        _stopUIEffect(control);
        _playUIEffect(effect, control);
    }
}

void HeroTalentAlertFrame::_fill() {
    constexpr int Remaining = 2416;
    const u16 drawn = m_screen->GetDrawn();
    const std::optional<HeroRerollFrame::Look> look = m_screen->GetLook(drawn);
    Visible("CanvasMain", look.has_value());
    if (!look) return;
    auto& main = *Get<D_Canvas>("CanvasMain");
    const bool isWanted = m_screen->IsWanted(drawn);
    main.Image("ImageTalent", look->picture);
    main.Text("LabelLevel", _levelText(look->level));
    main.TextId("LabelName", look->name);
    main.TextId("LabelCount", Remaining, m_screen->GetRemaining());
    main.Visible({{"ImageBingo", isWanted}, {"LabelBingo", isWanted}});
}

void HeroTalentAlertFrame::Server_RespFreshTalentSkip(MSG_RESP_REFRESHHEROTALENT2_SKIP* message) {
    if (IsShow()) m_screen->RespSkip(message->asked, message->done);
}
