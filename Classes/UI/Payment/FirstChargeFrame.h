#pragma once
#include "Classes/DBC/StaticDB_FirstCharge.h"
#include "Classes/Net/NetCenter/FirstChargeHandler.h"
#include "Classes/UI/Common/BaseFrame2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The first purchase: its gifts, one at once and one for each chapter of battle power, and three tiers sold for
// diamonds.
class FirstChargeFrame : public BaseFrame2 {
  public:
    static inline Single<FirstChargeFrame> m_pThis;
    FirstChargeFrame() : BaseFrame2("FirstCharge.xml", Frame_Centred | Frame_Mutex) {}
    bool IsOpen() const { return m_info.isOpen == 1; }
    bool HasCharged() const { return m_info.isEarned == 1; }
    int GetBuildTimeDiscount() const { return HasCharged() ? StaticDB::GetFirstCharge().Privilege2 : 0; }  // in percent
    using BaseFrame2::Show;
    void Show(bool animated);
    void ShowFrame() override;
    void Close(bool animated) override;
    void Refresh();
    void Server_RespFirstChargeInfo(const MSG_RESP_FIRSTCHARGE_INFO* message);
    void Server_RespUpdateFirstChargeInfo(const MSG_RESP_UPDATE_FIRSTCHARGE_INFO* message);

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _fillBase(D_Canvas& cell, const TypeResInfoBig& reward);
    void _fillGift(D_Canvas& cell, const TypeResInfoBig& reward);
    // claim none: the reward can't be claimed now
    static void _showReward(D_Canvas& cell, const TypeResInfoBig& reward, bool isTaken,
                            const std::function<void()>& claim);
    void _fillChapter(D_Canvas& cell, int chapter);
    static void _light(D_Canvas& cell, u16 effect, bool isOn);
    void _selCharge(int tier);
    void _buyOrClaim();
    void _claim(E_ChargeGain kind, const std::vector<TypeResInfoBig>& rewards);
    bool _isLast(E_ChargeGain kind) const;

    MSG_RESP_FIRSTCHARGE_INFO m_info{};
    D_ListBox_Binder<TypeResInfoBig> m_base, m_gifts;  // m_gifts: of the shown tier
    D_ListBox_Binder<int> m_chapters;                  // from 1
    int m_tier = 0;
};
