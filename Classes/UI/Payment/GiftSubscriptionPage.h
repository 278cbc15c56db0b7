#pragma once
#include "Classes/Logic/Task/Player_GiftTask.h"
#include "Classes/UI/Payment/GiftPage.h"
#include "uitoolkit/D_ListBox_Binder.h"

// A subscription at the store: it brings a gift every day.
class GiftSubscriptionPage : public GiftPage {
  public:
    static inline Single<GiftSubscriptionPage> m_pThis;
    GiftSubscriptionPage() : GiftPage("SubCanvas", OnGround) {}
    void refreshBtnCliamState();  // after today's gift was claimed
    // the store says that the player has a subscription: a plain purchase prolongs it
    void cantSubAndRefreshSubState();
    void InitFirstData() { m_canSubscribe = true; }

  private:
    void Init() override;
    void Fill() override;
    void Update() override;
    static D_Canvas* _rowsIn(D_Canvas& cell);  // null: each line is a row of the list
    void _showTogether(const std::vector<T_TextIdInfo>& lines);
    void _fillLine(D_Canvas& row, const T_TextIdInfo& line);
    void _claim();

    D_ListBox_Binder<T_TextIdInfo> m_lines;
    bool m_canSubscribe = true;
};
