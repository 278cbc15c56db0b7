/*
 * Fills a simple alert with the picture, name and story of one soul arm. For an id without a
 * static record nothing opens.
 */
#include "Classes/UI/HeroSoulArms/HeroSoulArmsInfoAlertFrame.h"

#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/UI/Common/Cells/D_SoulArmsCanvas.h"

void HeroSoulArmsInfoAlertFrame::Show(u16 arms, bool animated) {
    const SoulArmsBaseInfo* info = StaticDB::GetSoulArmsBaseInfo(arms);
    if (!info) return;
    AlertSimpleFrame::Show(animated);
    Get<D_SoulArmsCanvas>("#SoulArmsCanvas")->SetSoulArms(info, true);
    SetTitleId(info->NameId);
    SetContentId(info->Storytext);
    SetButtonOKVisible(false);
}
