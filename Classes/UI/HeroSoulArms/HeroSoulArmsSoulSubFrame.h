#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsPage.h"

class D_ItemNewCanvas;
struct SoulArmsSoulInfo;

// The soul of a soul arm. Its level is limited by the arm's own, and rises by one or by as many as the player can pay.
class HeroSoulArmsSoulSubFrame : public HeroSoulArmsPage {
  public:
    static inline Single<HeroSoulArmsSoulSubFrame> m_pThis;
    HeroSoulArmsSoulSubFrame() : HeroSoulArmsPage("HeroSoulArmsSoulSubFrame.xml") {}
    void Refresh(bool keep) override;
    void Close(bool animated) override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

  private:
    void _initUI() override;
    void _initData() override;
    void _plan(const SoulArmsInfoNode& arms);
    void _refreshItems();
    bool _canPay();
    void _showHighest(const SoulArmsSoulInfo& soul);
    void _showNext(const SoulArmsSoulInfo& soul, const SoulArmsSoulInfo& goal);
    bool _takesAll() { return _isCheckBoxSelected("#CheckMax.Ckb"); }
    void _forEachCost(const std::function<void(D_ItemNewCanvas& cell)>& each);
    void _onChanged(int kind, u32 id);
    void _onClickButtonSubmit();
    void _playSoulEffect(u16 effect);

    std::vector<TypeResInfoBig> m_costs;
    int m_level = 0, m_goal = 0;
};
