/*
 * Asks one question at a time in a single dialog whose look depends on its kind. Show(type, about)
 * stores the kind and its subject in m_type and m_about, and _fill then picks the title, the
 * visible parts and the message from them. The confirm button closes the dialog and branches on
 * the same two fields: to a request to the server, a jump on the map, a line in the chat or a new
 * name for a line-up. Both fields have to be set before anything is filled, and they must outlast
 * the closing.
 */
#include "Classes/UI/GuildWar/GVGAlertFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/scene/BattlePalacesBaseScene.h"
#include "Classes/UI/Common/Cells/AllianceCells.h"
#include "Classes/UI/GuildWar/GVGChatFrame.h"
#include "Classes/UI/GuildWar/GVGConsortiaFrame.h"
#include "Classes/UI/GuildWar/GVGHeroTeamFrame.h"
#include "Classes/UI/GuildWar/GVGMainFrame.h"
#include "Classes/UI/GuildWar/GVGThumbnailFrame.h"
#include "localdata/UserLocalData.h"
#include "uitoolkit/D_EditBox.h"

// Joined to the string literal behind it when compiled, so it works in front of literals and not
// in front of variables.
#define MAIN "CanvasMain."
constexpr const char *NameBox = MAIN "TeamNameEditBox", *MarkBox = MAIN "GuildLabelCanvas.DesEditBox";
// The edit box counts letters but this counts bytes. Thirteen letters of three bytes each make 39,
// so a name the box accepts can still be refused in _rename.
constexpr int NameLength = 30;  // bytes that are stored

static Player_GVG* war() { return Player_GVG::m_pThis; }

void GVGAlertFrame::Show(E_GVGAlertType type, i32 about) {
    m_type = type;
    m_about = about;
    // A dialog that is already open is filled again at once for the new question. _fill reads both
    // fields, so they are set before.
    IsShow() ? _fill() : Show(true);
}

void GVGAlertFrame::_initUI() {
    Click("CertainBtn", &GVGAlertFrame::_confirm);
    Click(MAIN "ShareTypeCanvas.WarTypeBtn", [this] { _chooseChannel(1); });
    Click(MAIN "ShareTypeCanvas.LaborTypeBtn", [this] { _chooseChannel(2); });
    for (const auto& [box, letters] : {std::pair{NameBox, 13}, std::pair{MarkBox, 40}})
        Get<D_EditBox>(box)->setInputMaxLength(letters);
    // _find passes these texts to atoi, which would turn letters into 0.
    for (const char* box : {MAIN "FindCanvas.PosXEditBox", MAIN "FindCanvas.PosYEditBox"})
        Get<D_EditBox>(box)->SetNumberOnly(true);
}

void GVGAlertFrame::_setText() {
    constexpr std::pair<const char*, int> Texts[] = {{"CertainBtn.Label", 1},
                                                     {MAIN "GuildLabelCanvas.DesTitle", 133189},
                                                     {MAIN "ShareTypeCanvas.WarTypeBtn.Label", 133032},
                                                     {MAIN "ShareTypeCanvas.LaborTypeBtn.Label", 36000}};
    for (const auto& [label, text] : Texts) TextId(label, text);
    for (const char* box : {NameBox, MarkBox}) ShowRoom(*this, box);
}

void GVGAlertFrame::_initData() { _fill(); }

// ---- the questions

static std::string placeOf(i32 lot, const char* form = "(%d,%d)") {
    const WorldGrid::Cell at = GVGRegion::GetMapXY(lot);
    return FormatText(form, {at.x, at.y});
}

// Find and Rename have no message and get an empty text. GiveUp and Mark name the plot, so they
// also give an empty text when the plot isn't known.
std::string GVGAlertFrame::_message() const {
    constexpr int Remember = 133007, Share = 133039, Forget = 133040, GoTo = 133042, GiveUp = 34160, Over = 34481,
                  Unmark = 133191;
    const GVGLot* lot = GetGVGPlayer()->GetLot(m_about);
    const WorldGrid::Cell at = GVGRegion::GetMapXY(m_about);
    // Numbers parted by a space would change their order within a text that is read from right to left.
    const char* form = IsArial() ? "(%d,%d)" : "(%d, %d)";
    // Puts the place behind the text, parted by a space: for the cell 12,40 this adds " (12, 40)".
    // GoTo and Unmark don't use it, because their texts take the two numbers inside the sentence.
    const auto with = [&](int text) { return GetTextInfo(u32(text)) + (" " + placeOf(m_about, form)); };
    switch (m_type) {
        case GVGAlert_Remember:
            return with(Remember);
        case GVGAlert_Share:
            return with(Share);
        case GVGAlert_Forget:
            return with(Forget);
        case GVGAlert_GoTo:
            return FormatText(GetTextInfo(GoTo), {at.x, at.y});
        case GVGAlert_GiveUp:
            return lot ? FormatText("%s %s %s", {GetTextInfo(GiveUp), lot->GetName(), placeOf(m_about)}) : "";
        case GVGAlert_Over:
            return GetTextInfo(Over);
        case GVGAlert_Mark:
            return lot ? lot->GetName() + " " + placeOf(m_about) : "";
        case GVGAlert_Unmark:
            return FormatText(GetTextInfo(Unmark), {at.x, at.y});
        default:
            return "";
    }
}

void GVGAlertFrame::_fill() {
    constexpr int Find = 34859, Mark = 133188, Unmark = 133190;
    TextId("TitleLabel", m_type == GVGAlert_Find     ? Find
                         : m_type == GVGAlert_Mark   ? Mark
                         : m_type == GVGAlert_Unmark ? Unmark
                                                     : Phrase::Notice);
    // One instance serves every question, so each part is switched on or off here. A part missing
    // from this list would stay as the question before left it.
    Visible({{MAIN "ShareTypeCanvas", m_type == GVGAlert_Share},
             {MAIN "FindCanvas", m_type == GVGAlert_Find},
             {NameBox, m_type == GVGAlert_Rename},
             {MAIN "GuildLabelCanvas", m_type == GVGAlert_Mark},
             {MarkBox, m_type == GVGAlert_Mark},
             {"#LabelNameInput", m_type == GVGAlert_Rename},
             {MAIN "PosShareLabel", m_type == GVGAlert_Share},
             {MAIN "PosLabel", m_type != GVGAlert_Share && m_type != GVGAlert_Find && m_type != GVGAlert_Rename &&
                                   m_type != GVGAlert_Mark}});
    // Once the war is over, neither the shade nor the close buttons work, which leaves the confirm
    // button and with it the way out of the main screen. For the other kinds the trait is set
    // again, as the same dialog may have been used for the end of a war.
    _setTrait(Frame_ShadeCloses, m_type != GVGAlert_Over);
    for (const char* close : {"CloseImg", "FormBaseMain.ButtonClose"})
        if (D_Control* button = GetControl(close)) button->setVisible(m_type != GVGAlert_Over);
    // Find and Rename write their empty message into PosLabel, which is hidden for them.
    Text(m_type == GVGAlert_Share  ? MAIN "PosShareLabel"
         : m_type == GVGAlert_Mark ? MAIN "GuildLabelCanvas.Pos"
                                   : MAIN "PosLabel",
         _message());
    Image(MAIN "ShareTypeCanvas.WarTypeBtn.ImgBkg", GVGChatFrame::GetWorldIcon());
    // What was typed for an earlier question must not be sent with this one. Renaming therefore
    // starts with an empty box and not with the present name.
    for (const char* box : {MAIN "FindCanvas.PosXEditBox", MAIN "FindCanvas.PosYEditBox", NameBox, MarkBox})
        Get<D_EditBox>(box)->SetText("");
    // Channel 0 means that nothing is chosen yet. It takes both marks away and makes _share refuse
    // until the player picks one.
    _chooseChannel(0);
}

void GVGAlertFrame::_chooseChannel(int channel) {
    m_channel = channel;
    Visible({{MAIN "ShareTypeCanvas.WarTypeBtn.selectImg", channel == 1},
             {MAIN "ShareTypeCanvas.LaborTypeBtn.selectImg", channel == 2}});
}

// ---- the actions

void GVGAlertFrame::_closeClickEvt(D_Control*) {
    PlayClickSound();
    Close(false);
}

void GVGAlertFrame::_closeClickShade(D_Control* shade) {
    // Names the base class on purpose: a plain call would reach the override above and play its
    // click sound.
    if (_has(Frame_ShadeCloses)) FormBase::_closeClickEvt(shade);
}

// Does nothing while there is no world scene.
static void goTo(i32 lot) {
    if (auto* scene = GetGVGPlayer()->GetWorldScene()) scene->LocationFloorId(lot, true);
}

std::string GVGAlertFrame::_typed(const char* box) { return Get<D_EditBox>(box)->GetText(); }

void GVGAlertFrame::_confirm() {
    Close(false);  // first, because the screen below comes back with that
    switch (m_type) {
        case GVGAlert_Over:
            return GVGMainFrame::m_pThis->CloseUI();
        case GVGAlert_Share:
            return _share();
        case GVGAlert_Find:
            return _find();
        case GVGAlert_Rename:
            return _rename();
        case GVGAlert_Remember:
            war()->GVGWorldChangeFloorInfo(Player_GVG::Favourite_Add, m_about);
            break;
        case GVGAlert_Forget:
            war()->GVGWorldChangeFloorInfo(Player_GVG::Favourite_Remove, m_about);
            break;
        case GVGAlert_GoTo:
            // The alliance screen would otherwise stay open while the map moves to the plot.
            if (auto* alliance = GVGConsortiaFrame::m_pThis.Shown()) alliance->Close(false);
            return goTo(m_about);
        case GVGAlert_GiveUp:
            RequestGVGGiveUpLot(m_about, 0, war()->GetGVGType());
            break;
        case GVGAlert_Mark:
            // The first argument tells what happens to the label: 0 sets it, 1 removes it. That is
            // why Unmark sends an empty text.
            RequestGVGSetLabel(0, m_about, _typed(MarkBox));
            break;
        case GVGAlert_Unmark:
            RequestGVGSetLabel(1, m_about, "");
            break;
    }
}

void GVGAlertFrame::_share() {
    constexpr int ChooseOne = 133078;
    if (Refuse(!m_channel, ChooseOne)) return;
    const bool isForAll = m_channel == 1;
    // The plot travels as its number in plain digits, and GVGChatFrame::_fillLine turns it back
    // into coordinates.
    RequestGVGDoChat(GVGChat_Position, isForAll ? GVGChatFrame::GetWorldChannel() : u8(GVGChat_Alliance),
                     std::to_string(m_about));
    // The tab has to be open before DoSendChatCompleted, which looks at the current tab to decide
    // whether the wait for the world chat begins.
    GVGChatFrame::m_pThis->DoExpand(true, isForAll ? GVGChatTab_World : GVGChatTab_Alliance);
    GVGChatFrame::m_pThis->DoSendChatCompleted();
}

// Without coordinates the map goes to the player's own camp.
void GVGAlertFrame::_find() {
    constexpr int NoSuchPlace = 133075;
    const std::string x = _typed(MAIN "FindCanvas.PosXEditBox"), y = _typed(MAIN "FindCanvas.PosYEditBox");
    const WorldGrid& grid = GVGRegion::GetGrid();
    // One empty box is enough to fall back on the camp; a single coordinate isn't completed.
    const WorldGrid::Cell at = x.empty() || y.empty() ? grid.cell(GetGVGPlayer()->GetSelfGuildLotID())
                                                      : WorldGrid::Cell{atoi(x.c_str()), atoi(y.c_str())};
    // Typed numbers can lie outside the map, so they are checked before grid.id makes a plot
    // number of them.
    if (Refuse(!grid.has(at), NoSuchPlace)) return;
    goTo(grid.id(at));
    GVGThumbnailFrame::m_pThis->SetTouchId(grid.id(at));
}

void GVGAlertFrame::_rename() {
    constexpr int TooLong = 553, NoName = 34750;
    std::string name = _typed(NameBox);
    // One byte replaces one byte, so the length checked below stays the same.
    std::ranges::replace(name, ';', '*');  // the semicolon parts the stored names
    GVGLineup* lineup = GetGVGPlayer()->GetGVGLineup(u8(m_about));
    // An unknown line-up ends this silently, while a name that is too long or empty is refused
    // with a text.
    if (!lineup || Refuse(name.size() > size_t(NameLength), TooLong) || Refuse(name.empty(), NoName)) return;
    UserLocalData* data = UserLocalData::s_pInstance;
    // Line-ups count from 1 and the array from 0, so line-up 1 is stored in names[0].
    auto& stored = data->guildWarTeamNames.names[m_about - 1];
    // std::string::copy writes no closing zero. Without the clearing, a short name would keep the
    // tail of a longer one: "Wolf" over "Dragons" would read "Wolfons".
    std::ranges::fill(stored, '\0');
    name.copy(stored, NameLength);
    data->bChanged[ULD_GVG_TEAM_NAME] = true;
    data->FlushData(ULD_GVG_TEAM_NAME);
    // The stored name alone changes nothing on the screen: the line-up in memory needs it too, and
    // both screens are told to draw it again.
    lineup->SetName(name);
    GVGHeroTeamFrame::m_pThis->UpdateTeamName();
    GVGMainFrame::m_pThis->UpdateTeamCanvas();
}
