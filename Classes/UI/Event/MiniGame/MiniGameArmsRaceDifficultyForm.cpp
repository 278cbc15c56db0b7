/*
 * Collects the race and the protection for a new run and sends both in one request. _initUI
 * gathers the check boxes of the options, whose tags are the race numbers; _choose stores a race
 * in m_race and ticks the box with that tag. The choices stay in the form between openings until
 * _initData resets them.
 */
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceDifficultyForm.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Resource.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/MiniGameHandler.h"
#include "uitoolkit/CanvasesIn.h"
#include "uitoolkit/D_Canvas.h"

constexpr const char* Protection = "CanvasMain.Canvas.CheckBox";

static bool hasProtection() { return Player_MiniGame::m_pThis->GetArmsRaceInfo().protections > 0; }

void MiniGameArmsRaceDifficultyForm::_initUI() {
    for (D_Canvas* option : CanvasesIn(Get<D_Canvas>("CanvasMain.CanvasItems"))) {
        auto* box = option->Get<D_Canvas>("CheckBox");
        if (!box) continue;
        m_options.push_back(box);
        box->OnClick([this](D_Control* chosen) { _choose(chosen->getTag()); });
    }
    // A tick is taken back at once when the player has no protection left, so _start can't read it
    // as chosen.
    _bindCheckBoxClick(
        Protection,
        [this](D_Control* box, bool on) {
            if (on && Refuse(!hasProtection(), Phrase::NothingOfTheKind)) _setCheckBoxSelected(box, false);
        },
        false);
    Click("CanvasMain.ButtonStart", &MiniGameArmsRaceDifficultyForm::_start);
}

void MiniGameArmsRaceDifficultyForm::_setText() {
    constexpr int Title = 194801, Uses = 194838, Item = 1054;
    SetTitle(Title);
    const auto* item = StaticDB::GetPlayerResInfo(Item);
    if (!item) return;
    TextId("CanvasMain.Canvas.Label", Uses, GetTextInfo(item->NameID));
    CentreRow(Get<D_Canvas>("CanvasMain.Canvas"), 5);
}

void MiniGameArmsRaceDifficultyForm::_initData() {
    // Another user starts with the race of CanvasItem3 and without protection. For the same user
    // the race stays, but the tick is removed if the protections have been used up since.
    const bool isNewUser = m_lastUser != GetUserId();
    if (isNewUser) _choose(Get("CanvasMain.CanvasItems.CanvasItem3.CheckBox")->getTag());
    if (isNewUser || !hasProtection()) _setCheckBoxSelected(Protection, false);
}

void MiniGameArmsRaceDifficultyForm::_choose(int race) {
    m_race = race;
    // Going through all boxes also clears the one ticked before.
    for (D_Canvas* box : m_options) _setCheckBoxSelected(box, box->getTag() == race);
}

void MiniGameArmsRaceDifficultyForm::_start() {
    const bool isProtected = _isCheckBoxSelected(Protection);
    Close(false);
    RequestMiniGameArmsRaceBegin(isProtected, u8(m_race));
}
