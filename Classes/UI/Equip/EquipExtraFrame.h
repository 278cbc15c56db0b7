/*
 * Answers each call by handing the method's own name to Unbuilt, or to UnbuiltScreen in the case
 * of Show; the methods with a result return what Unbuilt yields, as a bool or an int, and
 * arguments are ignored.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// More about equipment.
class EquipExtraFrame : public BaseFrame {
  public:
    static inline Single<EquipExtraFrame> m_pThis;
    void Update(float) { Unbuilt("EquipExtraFrame::Update"); }
    void ClearAll() { Unbuilt("EquipExtraFrame::ClearAll"); }
    bool GetIsFree() { return Unbuilt("EquipExtraFrame::GetIsFree"); }  // the next cast
    void SetTopLabel() { Unbuilt("EquipExtraFrame::SetTopLabel"); }
    int GetReelPrice(u16) { return Unbuilt("EquipExtraFrame::GetReelPrice"); }
    int GetReelRoom() { return Unbuilt("EquipExtraFrame::GetReelRoom"); }  // for more of them
    void BuyReels(int) { Unbuilt("EquipExtraFrame::BuyReels"); }
    void Show() override { UnbuiltScreen("EquipExtraFrame::Show"); }
};
