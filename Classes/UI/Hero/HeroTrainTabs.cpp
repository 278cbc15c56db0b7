/*
 * Sets up the tab buttons of a training page: hides those without a registered page, marks the
 * shown one, greys what isn't open yet and binds the clicks.
 */
#include "Classes/UI/Hero/HeroTrainTabs.h"

#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/UI/Hero/HostPage.h"

void ShowTrainTabs(D_Paths& page, TrainTab shown) {
    const bool isOpen = Player_Power::m_pThis->IsFeatureOpen(Feature_HeroTraining);
    for (TrainTab tab : {Train_Heroes, Train_PetEggs, Train_Soldiers}) {
        const std::string button = FormatText("#Btn%d", {tab - 1});
        page.Visible(button, HostPage<TrainTab>::Find(tab));
        if (D_Control* mark = page.GetControl(button + ".ImageSelected")) mark->setVisible(tab == shown);
        const std::string picture = button + ".a_1";  // some layouts have one, which alone turns grey
        // The soldiers' tab keeps its colours even while the training feature is closed.
        page.Grey(page.GetControl(picture) ? picture : button, !isOpen && tab != Train_Soldiers);
        page.Click(button, [tab] { HeroEntranceFrame::m_pThis->ShowTrain(tab); });
    }
}
