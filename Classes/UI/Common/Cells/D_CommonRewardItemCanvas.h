#pragma once
#include "Classes/DBC/ResInfo.h"
#include "uitoolkit/D_Custom.h"

class BaseFrame;
class D_Label;

// An entry of a list of rewards: its picture on a ground that tells its quality, and the amount. A tap explains the
// reward.
class D_CommonRewardItemCanvas : public D_Custom {
  public:
    using D_Custom::D_Custom;
    void SetItem(const TypeResInfoBig& reward, BaseFrame* owner = nullptr, bool plainGround = false);
    void SetItem(u16 item, u16 count);  // shows only the picture; count 0 keeps the number
    void SetParentFrame(BaseFrame* owner);
    D_Label* GetNumberLabel();

  private:
    void _hideParts();
    bool _draw();  // false: there is no such reward
    bool _drawItem();
    bool _drawHero();
    bool _drawPet();
    bool _drawEquip();
    bool _drawHoly();
    void _icon(const std::string& picture);
    void _onClickItem();

    BaseFrame* m_owner = nullptr;
    TypeResInfoBig m_reward{};
};
