#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "Classes/UI/Pet/PetAlbumQuestion.h"
#include "uitoolkit/D_ListBox_Binder.h"

// All levels of the pets' album, and a button that activates many at once.
class HeroPetSpaceManualMore : public FormBase2 {
  public:
    static inline Single<HeroPetSpaceManualMore> m_pThis;
    HeroPetSpaceManualMore() : FormBase2("HeroPetSpaceManualMore.xml", Frame_Centred) {}

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh();
    void _fillLevel(D_Canvas& cell, const T_PetAlbum* level);

    D_ListBox_Binder<const T_PetAlbum*> m_levels;
    PetAlbumQuestion m_question;
};
