#pragma once
#include "Classes/DBC/ResInfo.h"
#include "uitoolkit/D_Custom.h"

class BaseFrame;

// A small picture of an item or another reward, with its amount. A tap explains it.
class D_ItemFrameCanvas : public D_Custom {
  public:
    using D_Custom::D_Custom;
    void SetItem(const T_GiftItem& content, BaseFrame* owner, bool showCount);     // content: numbered as in gifts
    void SetItem(const TypeResInfoBig& reward, BaseFrame* owner, bool showCount);  // reward: numbered as in rewards
    void SetIconBKGVisible(bool visible);  // the background, for pictures that have none of their own

  private:
    void _begin(BaseFrame* owner, int count, bool showCount);
    void _icon(const std::string& picture, const std::string& ground = "");
    void _drawItem(u16 item);
    void _drawHero(u16 hero, bool isSoul);
    void _drawPet(u16 pet);
    void _drawEquip(u16 piece);
    void _drawHoly(u16 relic, bool isChip);

    BaseFrame* m_owner = nullptr;
    TypeResInfoBig m_reward{};
    bool m_hasOwnGround = false;  // equipment and relics stand in frames of their qualities
};
