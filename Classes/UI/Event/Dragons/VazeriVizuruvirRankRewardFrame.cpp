#include "Classes/UI/Event/Dragons/VazeriVizuruvirRankRewardFrame.h"

#include "Classes/Logic/Event/Dragons/DragonFunctions.h"

void VazeriVizuruvirRankRewardFrame::Show() {
    FormBase2::Show(true);
    m_ranks = DragonFunctions().ranks;
    _list(m_ranks);
}
