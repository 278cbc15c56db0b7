/*
 * Runs a small dialog that asks for a group's name or puts one of two questions. Show picks the
 * texts and the visible part by type, and the confirm button leads to _confirm, which has a name
 * checked by _confirmName before the window closes. The callback belongs to a single showing.
 */
#include "Classes/UI/Common/PreferAlertFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "uitoolkit/D_EditBox.h"

constexpr const char* Edit = "AlertCanvas.EditCanvas.AlertEdit";
constexpr int LongestName = 15;  // bytes

void PreferAlertFrame::_initUI() {
    Click("AlertCanvas.CloseImg", [this] { Close(false); });
    Click(
        "CanvasShade", [this] { Close(false); }, Audio_None);
    Click("AlertCanvas.BlueBtn", &PreferAlertFrame::_confirm, Audio_None);
    auto* edit = Get<D_EditBox>(Edit);
    if (!edit) return;
    edit->setInputMaxLength(LongestName);
    // In UTF-8, letters of two bytes fit seven times into the 15 bytes, since 7 * 2 = 14.
    edit->SetTip(FormatText(GetTextInfo(36023), {IsArial() ? 7 : 14}));  // letters
}

void PreferAlertFrame::_setText() {
    TextId("AlertCanvas.Label", Phrase::TapBeside);
    TextId("AlertCanvas.BlueBtn.Label", 1);
}

void PreferAlertFrame::Show(E_Alert_Type type) {
    Show(true);
    // A callback left over from a cancelled showing must not receive the next name.
    m_named = {};
    m_type = type;
    Text(Edit, "");
    Visible({{"AlertCanvas.EditCanvas", type == Prefer_Name}, {"AlertCanvas.AlertLabel", type != Prefer_Name}});
    if (type < Prefer_Name || type > Prefer_Unsaved) return;
    TextId("AlertCanvas.TitleLabel", 68);
    if (type == Prefer_Name)
        TextId("AlertCanvas.EditCanvas.Label", 34750);
    else
        TextId("AlertCanvas.AlertLabel", type == Prefer_Tip ? 2431 : 2434);
}

void PreferAlertFrame::_confirm() {
    // A refused name leaves the window open, so the player can type another.
    if (m_type == Prefer_Name && !_confirmName()) return;
    PreferData* list = GetMainPlayer()->GetPreferSelectData();
    if (m_type == Prefer_Unsaved && list) list->changed = false;
    Close(false);
}

bool PreferAlertFrame::_confirmName() {
    constexpr std::string_view Forbidden = ",;#&";  // separators in the stored groups
    const auto* edit = Get<D_EditBox>(Edit);
    std::string name = edit ? edit->GetText().substr(0, LongestName) : "";
    // The cut at 15 bytes can split a character: one ASCII letter and five characters of three
    // bytes make 16, so the last would lose a byte.
    CutInvalidUTF8Tail(name);
    const auto isForbidden = [&](char c) { return Forbidden.find(c) != Forbidden.npos; };
    // Separators don't refuse the name: "a,b" goes on as "a*b", and the player is told.
    if (std::ranges::any_of(name, isForbidden)) {
        std::ranges::replace_if(name, isForbidden, '*');
        ShowMsg(2522);
    }
    if (name.empty()) {
        ShowMsg(2438);
        return false;
    }
    // Emptied before the call, so it runs once and may itself set a new callback.
    if (const auto named = std::exchange(m_named, {})) named(name);
    return true;
}
