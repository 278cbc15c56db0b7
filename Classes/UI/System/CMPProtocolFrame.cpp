/*
 * Asks for consent in one window with three views: the entry at login, the details behind it, and
 * the settings. Both show functions set the mode and the texts before they call Show, because
 * _initData fills the controls from them. The player's ticks change m_agreed, and the buttons pass
 * it, or a fixed yes, to _sign or _save. Signing belongs to the login and goes on to connect to
 * the login server; saving hands the choice to the platform and closes the window.
 */
#include "Classes/UI/System/CMPProtocolFrame.h"

#include "Classes/DBC/StaticDB_Language.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/UI/System/Links.h"
#include "platform/PlatformImpl.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

constexpr const char* Content = "CanvasMain.CanvasContentLab";
constexpr const char* Ground = "CanvasMain.CanvasContentLab.Bkg";

static GameLogic* logic() { return GameLogic::m_pThis; }

void CMPProtocolFrame::showOnGameEnter(const std::array<std::string, 8>& texts) {
    if (IsShow()) return;
    m_isSettings = false;
    // The eight texts include none for the save button, which this mode hides, so its old text is
    // kept. From index 4 on the array's order therefore differs from that of the fields.
    // Designated initializers reset a field that isn't named, so a new field has to be listed
    // here.
    m_texts = {.refuse = texts[0],
               .acceptAll = texts[1],
               .sign = texts[2],
               .more = texts[3],
               .save = m_texts.save,
               .options = texts[4],
               .agreementLabels = texts[5],
               .title = texts[6],
               .content = texts[7]};
    Show(true);
}

// Does nothing while the window is open, so a login question on the screen isn't turned into the
// settings view halfway.
void CMPProtocolFrame::showOnSettingView() {
    if (IsShow()) return;
    m_isSettings = true;
    m_texts = logic()->GetConsentTexts();
    Show(true);
}

void CMPProtocolFrame::_initUI() {
    Click("#CanvasProtocol1.SelectCanvas", [this] { _setAgreed(!m_agreed); });
    // The page is read at the click and not now, as _setOptionsText stores it later. If it is
    // empty, Browse opens nothing.
    Click("#CanvasProtocol1.LabCanvasParent.LabCanvas2", [this] { Browse(m_optionsPage); });
    // In the settings, closing drops a changed tick: nothing is stored unless _save runs.
    Click("#ClsoeImg", [this] { m_isSettings ? Close(true) : logic()->Exit(); });
    Click("#BtnRefuse", [] { logic()->Exit(); });
    for (const char* all : {"#BtnAgreeAll", "#BtnAgreeAll2"}) Click(all, &CMPProtocolFrame::_acceptAll);
    Click("#BtnMore", [this] { _showView(View_More); });
    Click("#BtnSave", [this] { _save(m_agreed); });
    Click("#BtnConfirm", [this] { _sign(m_agreed); });
    // Both heights are taken before any view has moved the controls. _showView adds its shifts to
    // these values and not to the current position, so going from one view to another never adds
    // the shifts up.
    m_groundY = Get(Ground)->getPositionY();
    m_linksY = Get("#CanvasProtocol")->getPositionY();
    HideLeftovers({"#CanvasProtocol2"});
    Get("#CanvasProtocol1.LabCanvasParent.LabCanvas2")->SetZoomEnable(false);
    for (const char* label : {".ContentLab", ".ContentLab2"})
        Get<D_Label>(std::string(Content) + label)->SetVerticalAlignment(Text_Top);
}

void CMPProtocolFrame::_initData() {
    Text("CanvasMain.TitleCavnas.TitleLab", m_texts.title);
    Text("#BtnRefuse.Label", m_texts.refuse);
    Text("#BtnAgreeAll.Label", m_texts.acceptAll);
    Text("#BtnAgreeAll2.Label", m_texts.acceptAll);
    Text("#BtnConfirm.Label", m_texts.sign);
    Text("#BtnMore.Label", m_texts.more);
    Text("#BtnSave.Label", m_texts.save);
    // The tick starts from the stored choice at each filling, not from what was ticked and left
    // unsaved last time.
    _setAgreed(logic()->GetProtocolIsSelect(Purpose_Analytics));
    _setOptionsText();
    _setAgreementText();
    _showView(m_isSettings ? View_Settings : View_Entry);
}

// To make room for the options, the text above them gets a smaller box, and the links move up.
void CMPProtocolFrame::_showView(View view) {
    const bool isEntry = view == View_Entry, isSettings = view == View_Settings;
    Visible({{"#ClsoeImg", isSettings},
             {"#CanvasProtocol1", !isEntry},
             {"#BtnAgreeAll", !isSettings},
             {"#BtnAgreeAll2", isSettings},
             {"#BtnMore", isEntry},
             {"#BtnConfirm", view == View_More},
             {"#BtnSave", isSettings},
             {"#BtnRefuse", !isSettings}});
    // One of the two labels gets the content and the other is emptied, so that the text never
    // stands there twice. ContentLab2 serves the entry, ContentLab the other two views.
    ScrollText("CanvasMain.CanvasContentLab.ContentLab", isEntry ? "" : m_texts.content);
    ScrollText("CanvasMain.CanvasContentLab.ContentLab2", isEntry ? m_texts.content : "");
    auto& ground = *Get(Ground);
    // The entry uses the full height of the content area. The other views use a box of 132, raised
    // by 90, and links raised by 105, each passed through GetFixedSize. The zero shift for the
    // entry puts both controls back where the layout had them.
    const float height = isEntry ? Get(Content)->getContentSize().height : GetFixedSize(132);
    ground.setContentSize({ground.getContentSize().width, height});
    ground.setPositionY(m_groundY + (isEntry ? 0 : GetFixedSize(90)));
    Get("#CanvasProtocol")->setPositionY(m_linksY + (isEntry ? 0 : GetFixedSize(105)));
}

// Changes only the window's own state and its mark; the platform hears of it in _save or _sign.
void CMPProtocolFrame::_setAgreed(bool agreed) {
    m_agreed = agreed;
    Visible("#CanvasProtocol1.SelectCanvas.Img2", agreed);
}

// The options' text has the form "Before the link#not shown#after the link+the link+its page". The link lies over the
// first words of the text after it.
void CMPProtocolFrame::_setOptionsText() {
    // For "Read our #x#, please+policy+page" the items are "Read our #x#, please", "policy" and
    // "page", and the pieces are "Read our ", "x" and ", please". Piece 1 is never used.
    const auto items = SplitStdString(m_texts.options, "+"), pieces = SplitStdString(items[0], "#");
    // Without a third item the texts are still laid out, but a click on the link does nothing.
    m_optionsPage = items.size() > 2 ? items[2] : "";
    if (items.size() < 2 || pieces.size() < 3) return;
    auto& row = *Get<D_Canvas>("#CanvasProtocol1.LabCanvasParent");
    // LabCanvas3 begins with the link's own words, here "policy, please", which keeps room for the
    // link that is later laid over them. The numbers are extra height for the canvas; only the
    // link gets some.
    const std::tuple<const char*, std::string, int> texts[] = {
        {"LabCanvas1", pieces[0], 0}, {"LabCanvas2", items[1], 8}, {"LabCanvas3", items[1] + pieces[2], 0}};
    for (const char* label : {"LabCanvas1.Label", "LabCanvas3.Label"}) row.Get<D_Label>(label)->SetMultline(true);
    for (const auto& [name, text, room] : texts) {
        auto& canvas = *row.Get<D_Canvas>(name);
        auto& label = *canvas.Get<D_Label>("Label");
        label.SetText(text, true);
        FitToText(canvas);
        const engine::Size size = canvas.getContentSize();
        canvas.setContentSize({size.width, size.height + GetFixedSize(room)});
        if (IsArial()) canvas.setPositionX(float(row._width() - canvas._width()));
        // Moves the label to the canvas's upper edge again, since the height may just have grown
        // by the extra room.
        label.setPositionY(canvas.getContentSize().height - label.getContentSize().height);
    }
    // A language without an entry is laid out with no extra spacing.
    const T_LangInfo* language = StaticDB::GetLangInfo(g_Lang);
    Tool_forceDoLayout(&row, language ? language->HighLineSpacing / 2 : 0, {.column = true});

    // Has to follow the layout, because it reads where LabCanvas3 ended up. The upper edges of
    // both are made to meet: with LabCanvas3 at 10 and 60 high, a link 28 high goes to 10 + 60 -
    // 28 = 42, and both end at 70. With IsArial the right edges meet instead of the left ones.
    D_Control &link = *row.Get("LabCanvas2"), &after = *row.Get("LabCanvas3");
    const engine::Size size = link.getContentSize();
    const float end = after.getPositionX() + after.getContentSize().width;
    link.setPosition(IsArial() ? end - size.width : row.Get("LabCanvas1")->getPositionX(),
                     after.getPositionY() + after.getContentSize().height - size.height);
}

// The labels have the form "Terms+page;Privacy+page".
void CMPProtocolFrame::_setAgreementText() {
    constexpr float Gap = 25;
    auto& row = *Get<D_Canvas>("#CanvasProtocol");
    const auto entries = SplitStdString(m_texts.agreementLabels, ";");
    row.ForEach("LabCanvas%d", 1, 2, [&](D_Canvas& link, int n) {
        // The links count from 1 and the entries from 0, so link 2 takes entries[1]. A link
        // without an entry, or whose entry isn't exactly a label and a page, is hidden and keeps
        // no new click.
        const auto parts = SplitStdString(size_t(n) <= entries.size() ? entries[n - 1] : "", "+");
        link.setVisible(parts.size() == 2);
        if (parts.size() != 2) return;
        link.Text("Label", parts[0]);
        // The page is copied into the handler, because parts is gone when the player clicks.
        link.OnClick([page = parts[1]](D_Control*) { Browse(page); });
    });
    // Comes after the texts are set, as the links are sized by their labels.
    LayOutLinks(row, Gap);
}

// ---- answers

void CMPProtocolFrame::_acceptAll() {
    // Sets the tick as well, so that the window agrees with the answer that is given, whatever was
    // ticked before.
    _setAgreed(true);
    m_isSettings ? _save(true) : _sign(true);
}

// Stores the choice with the platform, which then tells the game.
void CMPProtocolFrame::_save(bool agreed) {
    // The first argument names the purposes agreed to, the second those refused; the purpose
    // stands in exactly one of them.
    PlatformImpl::agreementDialogUpdateUserConsent(agreed ? Purpose_Analytics : "", agreed ? "" : Purpose_Analytics);
    Close(true);
}

void CMPProtocolFrame::_sign(bool agreed) {
    // The lists are emptied first, so that an earlier answer can't be sent along with this one or
    // contradict it. After the next line exactly one of them holds the purpose.
    logic()->CleanVecCMPAgreeAndDisAgree();
    agreed ? logic()->SetVecCMPAgree(Purpose_Analytics) : logic()->SetVecCMPDisAgree(Purpose_Analytics);
    PlatformImpl::agreementDialogSignClick(logic()->GetCMPProtocolAgrees(), logic()->GetCMPProtocolDisagrees());
    Close(false);
    // The login server is contacted only after the answer has been handed over.
    logic()->SetConSrvStep(ConSrv_Idle, true);
    logic()->ConnectLoginSrv();
}
