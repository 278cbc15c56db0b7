/*
 * Tells the common reward frame whether the paid track is owned, and opens its sale on demand.
 */
#include "Classes/UI/Event/Dragons/VazeriVizuruvirBPGetFrame.h"

#include "Classes/Logic/Event/Dragons/DragonEvent.h"
#include "Classes/Logic/Event/Dragons/DragonFunctions.h"
#include "Classes/UI/Event/Dragons/VazeriVizuruvirBPBuyFrame.h"

VazeriVizuruvirBPGetFrame::VazeriVizuruvirBPGetFrame() : MiniGameCommonBPGetFrame("VazeriVizuruvirBPGetFrame.xml") {
    m_activity = Activity_Dragons;
}

// Only the value 1 counts as owned, just as in the pass frame and its sale.
bool VazeriVizuruvirBPGetFrame::_isOwned() const { return my<Player_Evolution>()->GetEvolutionInfo().hasPass == 1; }
void VazeriVizuruvirBPGetFrame::_offer() { VazeriVizuruvirBPBuyFrame::m_pThis->Show(); }
