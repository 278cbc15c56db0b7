#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct T_CampDungeonInfo;

// Explains The Stairs, and lists what their floors bring each day.
class CampDungeonHelpNewFrame : public FormBase2 {
  public:
    static inline Single<CampDungeonHelpNewFrame> m_pThis;
    CampDungeonHelpNewFrame() : FormBase2("CampDungeonHelpNewFrame.xml", Frame_Centred) {}

  private:
    void _initUI() override;
    void _initData() override;
    static void _fillFloors(D_Canvas& cell, const T_CampDungeonInfo* floor);
    D_ListBox_Binder<const T_CampDungeonInfo*> m_floors;
};
