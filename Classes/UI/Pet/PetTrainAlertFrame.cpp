/*
 * Shows one kind of egg and its number. Show stores both before it opens the window, because
 * _initData reads them.
 */
#include "Classes/UI/Pet/PetTrainAlertFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/UI/Pet/PetEggTrainFrame.h"

void PetTrainAlertFrame::Show(int kind, int count) {
    m_eggKind = kind;
    m_eggCount = count;
    AlertSimpleEmptyFrame::Show(true);
    SetTitleId(Phrase::Received);
}

void PetTrainAlertFrame::_initUI() {
    Click("#BtnOk", [this] {
        Close(true);
        // The training window may have been closed meanwhile; it is refreshed only if it is still
        // shown.
        if (auto* training = PetEggTrainFrame::m_pThis.Shown()) training->Refresh();
    });
}

void PetTrainAlertFrame::_initData() {
    Image("#ImgEgg", Player_Pet::GetPetEggResourse(m_eggKind));
    Text("#LabelNum", "%d", m_eggCount);
}
