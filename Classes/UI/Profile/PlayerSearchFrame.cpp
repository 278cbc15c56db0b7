/*
 * Sends the typed text to the server as a search and shows the player that comes back, with a
 * button to befriend him. _setType prepares the edit box and hides the last result, both on
 * opening and after each request. The answer arrives later through RespSearchUser, which fills the
 * summary and remembers whom the add button means.
 */
#include "Classes/UI/Profile/PlayerSearchFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Friends/Player_Friends.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "uitoolkit/D_EditBox.h"
#include "uitoolkit/D_Frame.h"

static const std::string View = "SearchView.", Found = View + "CanvasRet.PlayerSummary.";

void PlayerSearchFrame::_initUI() {
    GetRoot()->SetEvtPriority(-3);  // gets touches before the screen below
    Click(View + "BtnSearch", &PlayerSearchFrame::_search);
    Click(Found + "BtnAdd", &PlayerSearchFrame::_befriend);
    if (GetControl(View + "CloseImg")) Click(View + "CloseImg", [this] { Close(true); });
    for (const char* part : {"CheckName", "TipName", "CheckId", "TipId"}) HideLeftovers({(View + part).c_str()});
    // Pastes the name that was copied on a player's card. _setType hides the button while no name
    // is held.
    Click("#BtnCopy", [this] { Get<D_EditBox>(View + "TxtEdit")->SetText(my<Player_Profile>()->GetCopyedString()); });
}

void PlayerSearchFrame::_setText() {
    TextId(View + "TitleLabel", 34857);
    TextId(View + "BtnSearch.Label", 34859);
    TextId(View + "TipLable", 38098);
    Visible(View + "TipLable");
    TextId(Found + "BtnAdd.Label", 34108);
}

void PlayerSearchFrame::_initData() { _setType(Search_Name); }

void PlayerSearchFrame::_setType(E_PlayerSearchFrame type) {
    constexpr int MostOfId = 16, MostOfName = 32, TypeId = 34861, TypeName = 34860;
    m_type = type;
    _showFound(false);
    Visible("#BtnCopy", !my<Player_Profile>()->GetCopyedString().empty());
    auto* box = Get<D_EditBox>(View + "TxtEdit");
    box->SetText("");
    // The kind of search decides what can be typed, how much of it, and which hint is shown.
    box->SetNumberOnly(type == Search_Id);
    box->setInputMaxLength(type == Search_Id ? MostOfId : MostOfName);
    box->SetTip(GetTextInfo(type == Search_Id ? TypeId : TypeName));
    box->SetTipColor({251, 235, 211});
    box->SetTipSize(GetFixedSize(24 + g_FontFixed));
}

void PlayerSearchFrame::_showFound(bool found) {
    Visible(View + "CanvasRet.PlayerSummary", found);
    Visible(View + "CanvasRet.PlayerNull", !found);
}

void PlayerSearchFrame::_search() {
    // A copy of the text is needed, because _setType empties the box at the end. Empty text sends
    // nothing.
    const std::string text = Get<D_EditBox>(View + "TxtEdit")->GetText();
    if (text.empty()) return;
    if (m_type == Search_Id)
        RequestSearchUser(Search_Id, "", strtoll(text.c_str(), nullptr, 10));
    else
        RequestSearchUser(Search_Name, text.c_str(), 0);
    _setType(m_type);
}

void PlayerSearchFrame::RespSearchUser(const MSG_RESP_SEARCHUSER* message) {
    constexpr int Nobody = 34870;
    // An answer that comes after the form was closed is dropped, and a result other than 0 means
    // that nobody was found. m_found is then left as it was.
    if (!IsShow() || Refuse(message->result, Nobody)) return;
    m_found = message->user;
    Get<D_EditBox>(View + "TxtEdit")->SetText("");
    _showFound(true);
    Text(Found + "Name", PlainText(message->name()));
    Text(Found + "Power", "%d", message->power);
    Get<D_AvatarCanvas>(Found + "CanvasAvatar")->SetAvatar(HeadInfo(message->avatar));
}

// The 0 asks for friendship; PlayerSummaryFrame passes 1 to end one.
void PlayerSearchFrame::_befriend() { my<Player_Friends>()->Addfriend(0, m_found); }
