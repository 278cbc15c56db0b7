/*
 * Fills the explanation of one road from its table entry. Show stores the entrance before it opens
 * the form, because _initData reads it from there.
 */
#include "Classes/UI/Journey/EndlessJourneyIllustrateFrame.h"

#include "Classes/DBC/StaticDB_Resource.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Journey/JourneyTexts.h"
#include "Classes/UI/Reward/ResTipInfoPopFrame.h"
#include "uitoolkit/CanvasesIn.h"

void EndlessJourneyIllustrateFrame::Show(int entrance) {
    m_entrance = entrance;
    Show(true);
}

void EndlessJourneyIllustrateFrame::_initData() {
    constexpr int Score = 182088, Nothing = 182131;
    constexpr size_t MostInOneRow = 6;
    const T_TDInstace* road = StaticDB::GetTDInstaceInfo(m_entrance);
    if (!road) return;
    SetTitle(GetTextInfo(GetJourneyTitle(m_entrance)));
    TextId("#CanvasAdd.LabelAdd", road->IntegralText ? Score : Nothing, road->IntegralText);
    CentreRow(Get<D_Canvas>("#CanvasAdd"), 10);
    TextId("#LabelDes", road->AttributesText ? road->AttributesText : Nothing);

    // Up to 6 signs fit the short layout; 7 or more take the long one, and the other is hidden.
    const bool isLong = road->MonsterTip.size() > MostInOneRow;
    Visible({{"#CanvasOne", !isLong}, {"#CanvasTwo", isLong}});
    size_t next = 0;
    for (D_Canvas* cells : CanvasesIn(Get<D_Canvas>(isLong ? "#CanvasTwo" : "#CanvasOne"))) {
        for (D_Canvas* cell : CanvasesIn(cells)) {
            // The index runs on from one row of cells to the next. Past the end the type is 0,
            // which hides the cell, as an unknown type does.
            const int type = next < road->MonsterTip.size() ? road->MonsterTip[next++] : 0;
            const PlayerResInfo* sign = type ? StaticDB::GetPlayerResInfo(u16(type)) : nullptr;
            cell->setVisible(sign);
            if (!sign) continue;
            cell->Image("ImgIcon", sign->Icon);
            cell->OnClick([=](D_Control*) { ResTipInfoPopFrame::m_pThis->Show(type); });
        }
        // Centred last, when it is settled which cells are visible.
        CentreRow(cells, 15);
    }
}
