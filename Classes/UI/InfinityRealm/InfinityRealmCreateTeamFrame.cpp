#include "Classes/UI/InfinityRealm/InfinityRealmCreateTeamFrame.h"

#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/InfinityRealmHandler.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_EditBox.h"

constexpr int NameTip = 195015;
constexpr size_t Letters = 18, Bytes = 31;  // limits of a team's name
constexpr const char *Name = "#CanvasMain.Canvas.EditBox", *Check = "#CanvasMain.CanvasCheck.CheckBox";

void InfinityRealmCreateTeamFrame::_initUI() {
    Get<D_EditBox>(Name)->setInputMaxLength(int(Letters) * 4);
    _bindCheckBoxClick(
        Check, [](D_Control*, bool) {}, false);
}

void InfinityRealmCreateTeamFrame::Open() {
    constexpr int Title = 195012;
    Show(Title, "", [this] { _found(); });
    _setCheckBoxSelected(Check, false);
    CentreRow(Get<D_Canvas>("#CanvasMain.CanvasCheck"), 10);
    auto* box = Get<D_EditBox>(Name);
    box->SetTip(GetTextInfo(NameTip));
    box->SetTipColor({251, 235, 211});
    box->SetText("");
}

// Shortens the typed text to a name's limits, and never cuts a letter in two.
static std::string nameOf(const std::string& typed) {
    size_t end = 0, letters = 0;
    for (size_t i = 0; i <= std::min(typed.size(), Bytes); ++i) {
        constexpr int Continues = 0x80, Kind = 0xC0;
        if (i < typed.size() && (typed[i] & Kind) == Continues) continue;
        end = i;
        if (letters++ == Letters) break;
    }
    return typed.substr(0, end);
}

void InfinityRealmCreateTeamFrame::_found() {
    const std::string name = nameOf(Get<D_EditBox>(Name)->GetText());
    if (Refuse(name.empty(), NameTip)) return;
    RequestInfinityRealmOperate({.operation = Realm_Found, .name = name, .flag = _isCheckBoxSelected(Check)});
}
