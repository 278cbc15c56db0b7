/*
 * Draws a soul arm's picture and frame and, if asked, the player's level in it. The form that
 * takes an id looks up the table row and passes it on; without a row the cell stays as it was.
 */
#include "Classes/UI/Common/Cells/D_SoulArmsCanvas.h"

#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/Logic/Hero/Player_SoulArms.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "uitoolkit/D_CustomCache.h"

static CRegist<D_SoulArmsCanvas> s_regist("SoulArmsCanvas.xml", {"ImageNumBg"});

void D_SoulArmsCanvas::SetSoulArms(u16 arms, bool showLevel) {
    SetSoulArms(StaticDB::GetSoulArmsBaseInfo(arms), showLevel);
}

void D_SoulArmsCanvas::SetSoulArms(const SoulArmsBaseInfo* info, bool showLevel) {
    constexpr int LevelsOfAStage = 20;
    if (!info) return;
    const SoulArmsInfoNode* arms = showLevel ? GetMainPlayer()->GetSoulArm(info->ID) : nullptr;
    Image("ImageIcon", info->Image);
    Image("ImageFrame", Player_SoulArms::m_pThis->GetSoulArmsFrame(info->ID));
    Visible({{"LabelNum", arms}, {"ImageNumBg", arms && IsArial()}});
    // The second number is the highest level at the present stage: level 45 with a breach number
    // of 3 reads "45/60".
    if (arms) Text("LabelNum", "%d/%d", arms->level, LevelsOfAStage * Player_SoulArms::GetBreachNum(arms));
}
