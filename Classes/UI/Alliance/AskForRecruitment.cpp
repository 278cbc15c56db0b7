/*
 * Shows the cost and the power needed to join, and sends the request to publish once the player
 * confirms and the cost reaches the configured minimum.
 */
#include "Classes/UI/Alliance/AskForRecruitment.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"

void AskForRecruitment(int cost) {
    constexpr int Publish = 115092, Cost = 115091, PowerToJoin = 36010, TooCheap = 115089;
    // Serves the text alone. On confirmation the power is read again, so the request carries the
    // value of that moment.
    const u32 power = GetMainPlayer()->GetConsortiaMySelf()->joinPower;
    AlertSimpleFrame::m_pThis->Show(
        Phrase::Notice, FormatText("%s%d\n\n%s%d", {GetTextInfo(Cost), cost, GetTextInfo(PowerToJoin), power}), [cost] {
            if (!Refuse(cost < StaticDB::GetCorpsSettings().AdvConsumption, TooCheap))
                RequestConsortiaRecruiMentPublish(cost, int(GetMainPlayer()->GetConsortiaMySelf()->joinPower));
        });
    AlertSimpleFrame::m_pThis->SetButtonOKTextId(Publish);
}
