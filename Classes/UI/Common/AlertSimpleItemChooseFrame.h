/*
 * A question dialog whose OK button waits for a pick from a list. The reward overloads convert
 * their lists and end in the SetItems for cells. Call it after Show, because _beginData enables OK
 * again.
 */
#pragma once
#include "Classes/UI/Common/AlertSimpleItemFrame.h"

// Lets the player choose one of several items. GetReturnValue() is the item's id.
class AlertSimpleItemChooseFrame : public AlertSimpleFrame {
  public:
    static inline Single<AlertSimpleItemChooseFrame> m_pThis;
    AlertSimpleItemChooseFrame() : AlertSimpleFrame("AlertSimpleItemChooseFrame.xml") {}
    void SetItems(const ItemCells& items);
    void SetItems(const std::vector<TypeResInfoBig>& rewards) { SetItems(ToItemCells(rewards)); }
    void SetItems(const std::vector<TypeResInfo>& rewards) { SetItems(ToItemCells(rewards)); }

  private:
    void _initUI() override;
    void _pick(const T_ItemCustomData& item);
    D_ListBox_Binder<T_ItemCustomData> m_list;
};
