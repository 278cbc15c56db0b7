/*
 * Fills a hero's three rune slots from the running battle and explains a rune when its slot is
 * tapped. The slots are a snapshot, so ShowHeroRunes has to be called again after the runes
 * change.
 */
#include "Classes/UI/Journey/JourneyRunes.h"

#include "Classes/DBC/StaticDB_EndlessRune.h"
#include "Classes/Logic/Journey/Player_Journey.h"
#include "Classes/UI/Common/AlertSkillDesFrame.h"
#include "battle/EndlessTowerProcessor.h"
#include "uitoolkit/D_Canvas.h"

void ExplainRune(int rune) {
    const int level = my<Player_Journey>()->GetEndlessRuneLvById(rune);
    // A rune that the player has at level 0 is described at level 1.
    const T_EndlessRune* info = StaticDB::GetEndlessRune(rune, std::max(level, 1));
    if (info) AlertSkillDesFrame::m_pThis->Show(*info, true);
}

void ShowHeroRunes(D_Canvas& cell, int hero, bool explains) {
    const std::array<u8, 3> runes = EndlessTowerProcessor::Instance()->GetHeroRunes(u16(hero));
    cell.ForEach("CanvasRune.Rune%d", 0, int(runes.size()) - 1, [&](D_Canvas& slot, int i) {
        // Rune 0 is an empty slot: info stays null, which hides the icon and skips loading a
        // picture.
        const int rune = runes[size_t(i)];
        const T_EndlessRune* info = rune ? StaticDB::GetEndlessRune(rune, 1) : nullptr;
        slot.Visible("Icon", info);
        slot.SetTouchEnable(explains);  // an empty one, too: a tap on it doesn't choose the hero below
        slot.SetClipToParents(false);   // it may stick out of the hero's canvas
        slot.OnClick([rune](D_Control*) { ExplainRune(rune); });
        if (info) slot.Image("Icon", "icon/EndlessRune/" + info->Icon);
    });
}
